/*
 * Shows a device's outputs as a table without editing. Each output becomes a row keyed by its
 * channel, with its mode as a name.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { SystemTable } from "./SystemTable";
import { useGetAurixOutputsV1Query } from "./tables.slice";

/**
 * The position is the mode's number, so the order matters: mode 2 reads "70V", and mode 4 gives an
 * empty text.
 */
const modeNames = ["4 Ohm", "8 Ohm", "70V", "100V"];

const columns = [
  { field: "outputName", headerName: "Name", width: 250, isTitle: true },
  { field: "type", headerName: "Type", isImportant: true, width: 100 },
  { field: "volume", headerName: "Volume", isImportant: true, width: 100 },
];

export default function AurixOutputsWidget({ deviceId }: WidgetProps) {
  const read = useGetAurixOutputsV1Query({ deviceId });
  const rows = (read.currentData?.outputs ?? []).map(({ ch, outputname, mode, mute }) => ({
    id: ch,
    outputName: outputname,
    type: modeNames[mode] ?? "",
    volume: mute ? "Muted" : "On",
  }));
  return <SystemTable id="AURIXOutput" storageKey="AURIXOutput" title="Outputs" reads={[read]} columns={columns} rows={rows} />;
}
