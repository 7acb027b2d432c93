/*
 * Gives one device a configure tab that holds just the settings link, then opens that tab and
 * checks the address behind the link.
 */
import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { configureTab } from "~service/widgetNodes";
import { openDevicePage, PIER_DEVICES } from "~test/devicePage";
import { changeDevice } from "~test/service";

it("links to the DSP settings below the device, even while that is disconnected", async () => {
  changeDevice("dsp-amplifier-1", {
    connectionState: "STATE4",
    widgets: [configureTab({ type: "AURIX_DSP_SETTINGS_LINK", title: "DSP" })],
  });
  openDevicePage("dsp-amplifier-1/configure");
  const link = await screen.findByRole("link", { name: /DSP Settings/ });
  // `toContain` leaves room for a prefix or a query around the path.
  expect(link.getAttribute("href")).toContain(`${PIER_DEVICES}/dsp-amplifier-1/dsp-settings`);
});
