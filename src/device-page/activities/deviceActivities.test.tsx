import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { activitiesOf } from "~service/devices/activities";
import { openDevicePage } from "~test/devicePage";
import { openScreens } from "~test/screens";
import { service } from "~test/service";
import { DeviceProvider } from "../DeviceProvider";
import { ActivitiesScreen } from "./ActivitiesScreen";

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

it("finds the open device by itself where it gets no widget props", async () => {
  activitiesOf(service.world, "hub-1").push({
    activityId: "a",
    source: "Dana",
    display: "Renamed",
    dateTime: service.world.clock.isoNow(),
  });
  const element = (
    <DeviceProvider deviceId="hub-1">
      <ActivitiesScreen />
    </DeviceProvider>
  );
  openScreens([{ path: "/device/:deviceId", element }], { path: "/device/hub-1" });
  expect(await screen.findByText("Renamed")).toBeVisible();
});
