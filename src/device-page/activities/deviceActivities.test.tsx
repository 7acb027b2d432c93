import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { activitiesOf } from "~service/devices/activities";
import { setBrowserZone } from "~test/clock";
import { openDevicePage } from "~test/devicePage";
import { openScreens } from "~test/screens";
import { service } from "~test/service";
import { DeviceProvider } from "../DeviceProvider";
import { ActivitiesScreen } from "./ActivitiesScreen";

it("lists the newest first, in local time, and marks what a user did", async () => {
  setBrowserZone("America/New_York");
  const dateTime = "2024-03-04T14:05:00Z";
  activitiesOf(service.world, "hub-1").push({ activityId: "a", source: "Dana", display: "Renamed", dateTime });
  openDevicePage("hub-1/activities");

  const byUser = (await screen.findByText("Renamed")).closest("li");
  expect(byUser).toHaveTextContent(/^Renamed9:05AM March 4, 2024 EST$/);
  expect(byUser?.querySelector(".icon-user")).not.toBeNull();
  expect(byUser?.nextElementSibling).toHaveTextContent("Device came online");
  expect(byUser?.nextElementSibling?.querySelector(".icon-user")).toBeNull();
  expect(service.requests("GET /v1/devices/activities")[0].query).toEqual({ offset: "0", limit: "100", filter: "deviceId:hub-1" });
});

it("names the zone that held when it happened", async () => {
  setBrowserZone("America/New_York");
  for (const dateTime of ["2024-03-09T20:00:00Z", "2024-03-10T19:00:00Z"]) {
    activitiesOf(service.world, "hub-1").push({ activityId: dateTime, source: "DEVICE", display: "Restarted", dateTime });
  }
  openDevicePage("hub-1/activities");
  expect(await screen.findByText("3:00PM March 9, 2024 EST")).toBeVisible();
  expect(screen.getByText("3:00PM March 10, 2024 EDT")).toBeVisible();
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
