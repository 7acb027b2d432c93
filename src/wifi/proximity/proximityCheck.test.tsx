/*
 * Checks the limit for a neighbour's signal on the plain row function first, then the whole page
 * against a simulated service.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { press } from "~test/buttons";
import { wifiAt } from "~test/wifi";
import { openWorkspace } from "~test/workspace";
import { toDownloadRow } from "./useApProximityCheck";

/**
 * Bar sits exactly on the limit and is broadcasting. Spa is 1 dBm above it and has no
 * isBroadcasting, so the page must hide its number yet still count it as too close, which gives
 * exactly one chip.
 */
const otherDevices = [
  { deviceName: "Bar", signals: { "5GHz": -65 }, isBroadcasting: { "5GHz": true } },
  { deviceName: "Spa", signals: { "5GHz": -64 } },
];
const warning = { deviceName: "Lobby", macAddress: "AA", otherDevices };

it("draws the line between -65 and -64 dBm", () => {
  expect(toDownloadRow(warning).Warning).toBe("Bar is OK, Spa is too Close");
});

it("reports the last scan and starts another", async () => {
  wifiAt("hotel").proximityWarnings = [warning];
  const { user } = openWorkspace("/customers/seaview/hotel/settings/ap-proximity-check");
  await screen.findByText("-65 dBm");
  expect(screen.queryByText("-64 dBm")).toBeNull();
  expect(screen.getAllByText("Too Close")).toHaveLength(1);
  await press(user, "Run Scan");
  await screen.findByText("Scanning for distance...");
  await waitFor(() => expect(wifiAt("hotel").work).toBe("proximityCheck"));
});
