/*
 * Turns the zones, outputs and inputs of an io answer into three cards of the same build. Each
 * exported card maps its items to flat rows whose keys match the `field` names of its columns, and
 * hands both to `GridCard`, which numbers the rows and draws the grid. A missing list becomes an
 * empty one, so the cards can be drawn before the answer is there.
 */
import { CollapseCard } from "~/ui/cards/CollapseCard";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";
import type { IoInput, IoOutput, IoZone } from "./io.slice";

/**
 * Flat, because a column finds its cell by `field`; a row may also carry values that no column
 * shows, for use by a formatter.
 */
type Row = Record<string, string | number | undefined>;

const flexible = { flex: 1, minWidth: 150, maxWidth: 300 };

// Names and rooms can repeat or be empty, so a row is known by its position.
const keyColumn: GridColumn<Row> = { field: "id", isKey: true, hide: true, togglable: false };

const zoneColumns: GridColumn<Row>[] = [
  keyColumn,
  { field: "label", headerName: "Zone", isTitle: true, ...flexible },
  { field: "roomName", headerName: "Room", isImportant: true, ...flexible, valueFormatter: (name) => String(name || "--") },
  { field: "state", headerName: "State", isImportant: true, width: 150 },
  { field: "volume", headerName: "Volume", isImportant: true, width: 150 },
];

const outputColumns: GridColumn<Row>[] = [
  keyColumn,
  {
    field: "room",
    headerName: "Room",
    isTitle: true,
    ...flexible,
    // The id decides, not the name: a row with the name "Den" but no `roomId` reads "Unassigned",
    // and so does one with an id but no name.
    valueFormatter: (name, { roomId }) => String((roomId && name) || "Unassigned"),
  },
  { field: "input", headerName: "Input", isImportant: true, ...flexible },
  {
    field: "volume",
    headerName: "Volume",
    isImportant: true,
    width: 150,
    // Compared with undefined so that a volume of 0 still reads "0%".
    valueFormatter: (volume) => (volume === undefined ? "" : `${volume}%`),
  },
];

const inputColumns: GridColumn<Row>[] = [
  keyColumn,
  { field: "source", headerName: "Source", isTitle: true, ...flexible },
  { field: "inputType", headerName: "Input Type", isImportant: true, width: 150 },
  { field: "resolution", headerName: "Resolution", isImportant: true, width: 150 },
  { field: "state", headerName: "State", isImportant: true, width: 150 },
];

/**
 * Derived from the full list, so a change to the other columns reaches both forms.
 */
const inputColumnsWithoutResolution = inputColumns.filter(({ field }) => field !== "resolution");

type CardProps = { id: string; title: string; columns: GridColumn<Row>[]; rows: Row[]; isLoading: boolean };

/**
 * The position is set after the spread, so it wins over an `id` that a row might bring along. It
 * is the key that `keyColumn` names.
 */
function GridCard({ id, title, columns, rows, isLoading }: CardProps) {
  return (
    <CollapseCard title={title} data-testid={title}>
      <ResponsiveDataGrid
        id={id}
        name={id}
        label={title}
        noTitle
        autoHeight
        hideFooterRowCount
        hideMobileSearch
        noMobileMenu
        isLoading={isLoading}
        columns={columns}
        rows={rows.map((row, position) => ({ ...row, id: position }))}
      />
    </CollapseCard>
  );
}

export function ZonesCard({ zones = [], isLoading }: { zones?: IoZone[]; isLoading: boolean }) {
  // `roomName` goes through as it is, since its column's formatter puts in the "--".
  const rows = zones.map(({ roomName, roomId, state, label, volume }) => ({
    roomName,
    roomId: roomId || "--",
    state: state || "--",
    label: label || "--",
    volume: volume || "--",
  }));
  return <GridCard id="orrin-io-zones" title="Zones" columns={zoneColumns} rows={rows} isLoading={isLoading} />;
}

export function OutputsCard({ outputs = [], isLoading }: { outputs?: IoOutput[]; isLoading: boolean }) {
  // `roomId` has no column here, but the formatter of the room column reads it from the row.
  const rows = outputs.map(({ roomId, roomName, currentInput, volume }) => ({ roomId, room: roomName, input: currentInput, volume }));
  return <GridCard id="orrin-io-outputs" title="Outputs" columns={outputColumns} rows={rows} isLoading={isLoading} />;
}

export function LocalInputsCard({ inputs = [], isLoading }: { inputs?: IoInput[]; isLoading: boolean }) {
  const rows = inputs.map(({ name, type, resolution, state }) => ({ source: name, inputType: type, resolution, state }));
  // One input with a resolution is enough to show the column for all. With no inputs, as during
  // loading, it is left out.
  const columns = inputs.some(({ resolution }) => resolution) ? inputColumns : inputColumnsWithoutResolution;
  return <GridCard id="orrin-io-inputs" title="Local Inputs" columns={columns} rows={rows} isLoading={isLoading} />;
}
