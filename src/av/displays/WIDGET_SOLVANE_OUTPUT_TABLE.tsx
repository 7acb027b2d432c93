/*
 * Shows what a display currently puts out as a table with a single row. The output query runs only
 * for an authorized display, and its answer is turned into rows for `DisplayTable`, with
 * formatters for values that would read badly as they come.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { DisplayTable } from "./DisplayTable";
import { useSolvaneAuthorizationStatus } from "./displayAuthorization";
import { type DisplayOutput, useGetSolvaneOutputV1Query } from "./displays.slice";

/**
 * Spread first in each column, so a column may override these defaults.
 */
const shown = { minWidth: 50, isImportant: true };

const columns: GridColumn<DisplayOutput & { id: string }>[] = [
  { field: "id", headerName: "ID", isKey: true, hide: true, togglable: false },
  { ...shown, field: "currentSource", headerName: "Current Source", width: 250, flex: 1, isTitle: true },
  {
    ...shown,
    field: "audioFormat",
    headerName: "Audio Format",
    width: 250,
    // A format of "pcm" shows as "PCM"; an absent one leaves the cell blank.
    valueFormatter: (_, row) => row.audioFormat?.toUpperCase() ?? "",
  },
  { ...shown, field: "resolution", headerName: "Resolution", width: 200 },
  { ...shown, field: "volume", headerName: "Volume", width: 150, valueFormatter: (volume) => (volume === undefined ? "" : `${volume}%`) },
  { ...shown, field: "mute", headerName: "Mute", width: 150, valueFormatter: (mute) => (mute ? "On" : "Off") },
];

export default function SolvaneOutputTableWidget({ deviceId }: WidgetProps) {
  const { data: isAuthenticated } = useSolvaneAuthorizationStatus(deviceId);
  const read = useGetSolvaneOutputV1Query({ deviceId }, { skip: !isAuthenticated });
  if (!isAuthenticated) return null;

  const answer = read.currentData;
  // Three cases: no answer gives undefined and so the wait or failure text, an answer without
  // `response` gives an empty grid, and a full answer gives one row. The output has no id of its
  // own that the grid relies on, so the device's id keys the row.
  const rows = answer && (answer.response ? [{ ...answer.response, id: deviceId }] : []);
  return <DisplayTable hasColumnsButton id="solvaneOutputTable" title="Output" read={read} rows={rows} columns={columns} />;
}
