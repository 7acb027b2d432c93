/*
 * Lists a device's zones with source, output level and volume, and lets the user change the
 * source. The zone hook supplies the rows with their write function; the choices are added to each
 * row here, because the columns can reach them only that way.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { useAurixZones } from "../zones/useAurixZones";
import { outputGainLevels } from "../zones/zone";
import { type SourceChoice, SourceSelect, useSourceChoices } from "./SourceSelect";
import { SystemTable } from "./SystemTable";

type Row = ReturnType<typeof useAurixZones>["rows"][number] & { allSources: SourceChoice[] };

const columns: GridColumn<Row>[] = [
  { field: "zoneName", headerName: "Zone Name", minWidth: 120, flex: 1, isTitle: true },
  {
    field: "allSources",
    headerName: "Source",
    isImportant: true,
    minWidth: 160,
    flex: 1,
    // Undefined for a zone without a source, as the choices hold no "none" entry; the select then
    // shows its hidden one.
    valueGetter: (_, row) => row.allSources.find(({ id }) => id === row.source)?.label,
    renderCell: ({ row, tabIndex }) => (
      <SourceSelect
        name={row.zoneName}
        choices={row.allSources}
        source={row.source}
        tabIndex={tabIndex}
        onChange={(source) => row.postAURIXZone(row.id, source)}
      />
    ),
  },
  {
    field: "outputs",
    headerName: "Outputs",
    isImportant: true,
    minWidth: 90,
    flex: 1,
    // Turns a known gain into its label, as the tests show with 2 and "+4 dBu"; an unknown gain is
    // shown as it is.
    valueGetter: (gain) => outputGainLevels.find(({ value }) => value === gain)?.config ?? gain,
  },
  { field: "volume", headerName: "Volume", isImportant: true, minWidth: 90, flex: 1 },
];

export default function AurixZonesWidget({ deviceId }: WidgetProps) {
  const { read, rows } = useAurixZones(deviceId);
  const { reads, choices } = useSourceChoices(deviceId);
  return (
    <SystemTable
      id="AURIXZones"
      title="Zones"
      reads={[read, ...reads]}
      columns={columns}
      rows={rows.map((row) => ({ ...row, allSources: choices }))}
    />
  );
}
