import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { castDeviceOf } from "~service/av/castDevices.routes";
import { openDevicePage } from "~test/devicePage";
import { service } from "~test/service";

async function renameAndSwitch() {
  const { user } = openDevicePage("cast-streamer-1/configure");
  await user.click(await screen.findByLabelText("Bluetooth"));
  await user.type(screen.getByLabelText("Name"), " East{Enter}");
}

it("saves the name and the switched service, and keeps the others", async () => {
  await renameAndSwitch();
  await screen.findByText("Configuration saved");
  expect(castDeviceOf(service.world, "cast-streamer-1")).toEqual({
    deviceName: "Marina Bar East",
    services: { airplay: true, bluetooth: true, googleCast: true, spotify: true },
  });
});

it("sends no services after a refused name, and keeps the draft", async () => {
  service.refuse("POST /v1/quorin/details");
  await renameAndSwitch();
  await screen.findByText("Unable to save configuration. Please try again.");
  expect(service.requests("POST /v1/quorin/services")).toEqual([]);
  expect(screen.getByLabelText("Bluetooth")).toBeChecked();
});

it("offers no Save before both reads have answered", async () => {
  service.refuse("GET /v1/quorin/services");
  openDevicePage("cast-streamer-1/configure");
  await screen.findByText("The casting settings could not be read.");
  expect(screen.queryByText("Save")).toBeNull();
});
