/*
 * Checks that the time in the status message grows while the row stays the same. The row is
 * rendered once and never passed again, so only the cell's own timer can bring the new text.
 */
import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { controlTime, passTime, renderInApp } from "~test/render";
import { DeviceStatusMessageCell } from "./DeviceStatusMessageCell";

it("keeps counting the time for which an unchanged device is away", async () => {
  controlTime();
  const row = { connectionState: "STATE4", hasNotificationsEnabled: true, lastSeenTime: new Date().toISOString() } as DeviceListItem;
  renderInApp(<DeviceStatusMessageCell row={row} />);
  await screen.findByText(/^Offline for \d+ second/);
  // 135 seconds are 2 minutes and 15 seconds, which leaves room for a tick that comes late.
  await passTime(135_000);
  expect(screen.getByText("Offline for 2 minutes")).toBeVisible();
});
