/*
 * Checks which columns stay pinned when the device table is wider than its space. The real columns
 * pass through the hook that adapts them to the rows, and then through the grid's layout.
 */
import { renderHook } from "@testing-library/react";
import { expect, it } from "vitest";
import { ConnectionState } from "~/services/devices/ConnectionState";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { pinInView } from "~/ui/grid/columns/columnLayout";
import { deviceTableColumns } from "./deviceColumns";
import { useDeviceColumns } from "./useDeviceColumns";

/**
 * The first and the last are hidden by their own definitions; the brand and the model are hidden
 * only for this test.
 */
const HIDDEN = ["deviceId", "brand", "model", "hasNotificationsEnabled"];
const offline = { deviceId: "1", name: "Rack switch", connectionState: ConnectionState.Disconnected } as DeviceListItem;
const healthy = { ...offline, connectionState: ConnectionState.Connected } as DeviceListItem;

// `available` is what the menus and the checkboxes leave of the window.
it.each([
  { window: "1024", rows: [healthy, offline], available: 508, left: ["name"], right: ["statusMessage", "actions"] },
  {
    window: "1280, beside a category's menu",
    rows: [healthy, offline],
    available: 808,
    left: ["name"],
    right: ["statusMessage", "actions"],
  },
  { window: "1024, all healthy", rows: [healthy], available: 508, left: ["name"], right: ["actions"] },
  { window: "1920", rows: [healthy, offline], available: 1450, right: ["actions"] },
])("keeps names and status messages in view where the table scrolls sideways: $window", ({ rows, available, left, right }) => {
  // The remaining columns need 966 pixels even at their crowded widths, counting 170 for the name
  // and 166 for the MAC address. That exceeds 808, while their full widths of 1246 fit into 1450.
  const columns = renderHook(() => useDeviceColumns(deviceTableColumns, rows)).result.current.filter(
    ({ field }) => !HIDDEN.includes(field),
  );
  // The widest case has no `left`, and `toEqual` treats an undefined key like a missing one.
  expect(pinInView(columns, { right: ["actions"] }, {}, available)).toEqual({ left, right });
});
