/*
 * Shows a device's inputs as a table without editing. Each input becomes a row keyed by its
 * channel.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { SystemTable } from "./SystemTable";
import { useGetAurixInputsV1Query } from "./tables.slice";

/**
 * A gain of 0 shows as "0", and a missing one as an empty text instead of "undefined".
 */
const columns = [
  { field: "inputName", headerName: "Input Name", width: 250, isTitle: true },
  // As a text, since a card leaves out a 0.
  { field: "gain", headerName: "Gain", isImportant: true, width: 100, valueFormatter: (gain: unknown) => String(gain ?? "") },
  { field: "volume", headerName: "Volume", isImportant: true, width: 100 },
];

export default function AurixInputsWidget({ deviceId }: WidgetProps) {
  const read = useGetAurixInputsV1Query({ deviceId });
  // The volume column tells only whether the input is muted, not a level.
  const rows = (read.currentData?.inputs ?? []).map((input) => ({
    id: input.ch,
    inputName: input.inputname,
    gain: input.pre_gain,
    volume: input.pre_mute ? "Muted" : "On",
  }));
  return <SystemTable id="AURIXInput" storageKey="AURIXInput" title="Inputs" reads={[read]} columns={columns} rows={rows} />;
}
