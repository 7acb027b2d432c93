/*
 * Supplies three sample rows, their columns and a component that shows them in the responsive
 * grid. It reads the current path, so it must be drawn inside a router.
 */
import { useLocation } from "react-router";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGridV2, type ResponsiveDataGridV2Props } from "~/ui/grid/ResponsiveDataGridV2";

/**
 * Lamp and Fan share room and status, so sorting by either meets a tie.
 */
export const rows = [
  { id: "a", name: "Pump", room: "Cellar", mac: "0A", clients: 0, status: "Critical", connectionState: "STATE4" },
  { id: "b", name: "Lamp", room: "Hall", mac: "0B", clients: 3, status: "Healthy", connectionState: "STATE1" },
  { id: "c", name: "Fan", room: "Hall", mac: "0C", clients: 1, status: "Healthy", connectionState: "STATE1" },
];
export type Row = (typeof rows)[number];

export const columns: GridColumn<Row>[] = [
  { field: "id", isKey: true, hide: true, togglable: false },
  { field: "name", headerName: "Name", isTitle: true },
  { field: "room", headerName: "Room", isImportant: true },
  { field: "mac", headerName: "MAC", hide: true },
  { field: "clients", headerName: "Clients" },
];

/** A grid of the three, which is gone at the path "/away". */
export function Devices(props: Partial<ResponsiveDataGridV2Props<Row>>) {
  const isAway = useLocation().pathname === "/away";
  // The spread comes last, so a test's props replace these defaults, rows and columns included.
  return isAway ? null : <ResponsiveDataGridV2 id="devices" name="devices" storageKey="site" rows={rows} columns={columns} {...props} />;
}
