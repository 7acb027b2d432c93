import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { activitiesOf } from "~service/activities";
import { openDevicePage } from "~test/devicePage";
import { service } from "~test/service";

it("lists the newest first, in local time, and marks what a user did", async () => {
  const dateTime = new Date(2024, 2, 4, 9, 5).toISOString();
  activitiesOf(service.world, "hub-1").push({ activityId: "a", source: "Dana", display: "Renamed", dateTime });
  openDevicePage("hub-1/activities");

  const byUser = (await screen.findByText("Renamed")).closest("li");
  expect(byUser).toHaveTextContent(/^Renamed9:05AM March 4, 2024 \S+$/);
  expect(byUser?.querySelector(".icon-user")).not.toBeNull();
  expect(byUser?.nextElementSibling).toHaveTextContent("Device came online");
  expect(byUser?.nextElementSibling?.querySelector(".icon-user")).toBeNull();
  expect(service.requests("GET /v1/devices/activities")[0].query).toEqual({ offset: "0", limit: "100", filter: "deviceId:hub-1" });
});

it("says when there are none", async () => {
  openDevicePage("discovered-phone-1/activities");
  expect(await screen.findByText("No device activity reported at this time.")).toBeVisible();
});
