/*
 * Works the configure page of a cast device as a user would, then compares the service's stored
 * device and the requests it received. The cases cover a full save, a change made elsewhere, a
 * refused name and a failed read.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { castDeviceOf } from "~service/av/castDevices.routes";
import { openDevicePage } from "~test/devicePage";
import { service } from "~test/service";

/**
 * Enter in the name field submits the form, so callers press no Save. The typed text is appended:
 * "Marina Bar" becomes "Marina Bar East".
 */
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

it("keeps and then shows what was changed elsewhere while the tab stood open", async () => {
  const { user } = openDevicePage("cast-streamer-1/configure");
  await user.click(await screen.findByLabelText("Bluetooth"));
  const device = castDeviceOf(service.world, "cast-streamer-1");
  // Changed behind the page's back: the form has already read the old name and still holds it.
  device.deviceName = "Deck Bar";
  device.services.spotify = false;
  await user.click(screen.getByRole("button", { name: "Save" }));
  await screen.findByText("Configuration saved");
  expect(device).toMatchObject({ deviceName: "Deck Bar", services: { bluetooth: true, spotify: false } });
  // An untouched name must stay unsent, or the old one would overwrite "Deck Bar".
  expect(service.requests("POST /v1/quorin/details")).toEqual([]);
  await waitFor(() => expect(screen.getByLabelText("Spotify Connect")).not.toBeChecked());
  expect(screen.getByLabelText("Name")).toHaveValue("Deck Bar");
});

it("sends no services after a refused name, and keeps the draft", async () => {
  service.refuse("POST /v1/quorin/details");
  await renameAndSwitch();
  await screen.findByText("Unable to save configuration. Please try again.");
  // The name is sent first, and its refusal must stop the services write.
  expect(service.requests("POST /v1/quorin/services")).toEqual([]);
  expect(screen.getByLabelText("Bluetooth")).toBeChecked();
});

it("offers no Save before both reads have answered", async () => {
  service.refuse("GET /v1/quorin/services");
  openDevicePage("cast-streamer-1/configure");
  await screen.findByText("The casting settings could not be read.");
  expect(screen.queryByText("Save")).toBeNull();
});
