/*
 * Lists a device's transmitters and lets the user pick a source for each. The columns are defined
 * outside the component, so the choices and the write function reach the cells through the row. A
 * pick goes from the select through the row to the command, which posts it and reports the
 * outcome.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { useCommand } from "~/ui/writes/useCommand";
import { aurixNoSelectionSource } from "../sources/source";
import { type SourceChoice, SourceSelect, toChoice, useSourceChoices } from "./SourceSelect";
import { SystemTable } from "./SystemTable";
import { type AurixCastlineTx, storedTransmitters, useGetAurixCastlinetxsV1Query, usePostAurixCastlinetxV1Mutation } from "./tables.slice";

type Row = AurixCastlineTx & { allSources: SourceChoice[]; postAURIXCastlineTx(id: number, source: number): void };

/**
 * Ids count from 0 but are shown from 1, so id 0 reads as transmitter 1.
 */
const columns: GridColumn<Row>[] = [
  { field: "castlineTxId", headerName: "Castline TX", width: 100, isTitle: true, valueGetter: (_, { id }) => id + 1 },
  {
    field: "allSources",
    headerName: "Source",
    isImportant: true,
    maxWidth: 300,
    flex: 1,
    // The field holds the whole list of choices, so the label of the current one is taken as the
    // cell's value.
    valueGetter: (_, row) => row.allSources.find(({ id }) => id === row.source)?.label,
    renderCell: ({ row, tabIndex }) => (
      <SourceSelect
        name={`transmitter ${row.id + 1}`}
        choices={row.allSources}
        source={row.source}
        tabIndex={tabIndex}
        onChange={(source) => row.postAURIXCastlineTx(row.id, source)}
      />
    ),
  },
];

export default function AurixCastlineTxWidget({ deviceId }: WidgetProps) {
  const read = useGetAurixCastlinetxsV1Query({ deviceId });
  const [postTransmitter] = usePostAurixCastlinetxV1Mutation();
  const { run } = useCommand();
  const { reads, choices } = useSourceChoices(deviceId);
  // Here "none" is a real choice that can be written, which also keeps SourceSelect from adding
  // its hidden one.
  const allSources = [...choices, toChoice("none", aurixNoSelectionSource)];

  const postAURIXCastlineTx = (id: number, source: number) =>
    run({
      send: () => storedTransmitters(deviceId).write(() => postTransmitter({ id, deviceId, source }).unwrap()),
      success: "Successfully updated source",
      failure: "Unable to updated source",
    });

  const rows: Row[] = (read.currentData?.castlineTxs ?? []).map(({ id, source }) => ({ id, source, allSources, postAURIXCastlineTx }));
  return <SystemTable id="AURIXCastlineTxs" title="Castline Transmitters" reads={[read, ...reads]} columns={columns} rows={rows} />;
}
