/*
 * Draws the two tables of the amplifier's details: its zones with their sources, and its inputs
 * with their types. Both take their entries from the controller's lists, turn them into rows that
 * carry their own change functions, and let the cells call those. The zones table also joins each
 * receiver with the unit's zone list, which supplies the configuration and the menu. A change of
 * input type is written first and then patched into the cached transmitter list.
 */
import type { CastlineTransmitter, CastlineTxChoice } from "~/av/controller/castlineRecords";
import { patchList } from "~/av/controller/controllerLists";
import { transmittersQuery } from "~/av/controller/systemQueries";
import { formatSupportedValue } from "~/av/endpoints/fieldOptions";
import { PairingSelect } from "~/av/endpoints/PairingSelect";
import { isFailedRead } from "~/services/failure";
import { capitalize } from "~/services/format/capitalize";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import type { GridAction, GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";
import { useCommand } from "~/ui/writes/useCommand";
import { SettingSelect } from "../../SettingControls";
import { ampEndpointsApi } from "../ampEndpoints.slice";
import { configurationOf } from "../channels/zoneConfigurations";
import type { AmpUnit } from "../useAmpUnit";
import { type useAmpZones, useOwnEntries } from "./useAmpZones";
import { useZoneActions } from "./zoneActions";

const gridSettings = {
  noTitle: true,
  autoHeight: true,
  hideFooterRowCount: true,
  hideMobileSearch: true,
  slotProps: { noRowsOverlay: { text: "Looks like there's nothing here" } },
};

type ZoneRow = Record<"zoneName" | "zoneConfiguration" | "volume" | "status", string> & {
  /**
   * The index in the controller's receiver list, neither an endpointId nor the zone's position in
   * the unit.
   */
  id: number;
  pairedTx: number;
  tx: CastlineTxChoice[];
  onChange(txId: number): Promise<unknown>;
  actions: GridAction[];
};

const zoneColumns: GridColumn<ZoneRow>[] = [
  { field: "id", isKey: true, hide: true },
  { field: "zoneName", headerName: "Zone Name", flex: 1, minWidth: 140, isTitle: true },
  { field: "zoneConfiguration", headerName: "Configuration", width: 150, isImportant: true },
  {
    field: "pairedTx",
    headerName: "Source",
    flex: 1,
    minWidth: 220,
    isImportant: true,
    // Makes the source's name the value of the cell; an id that is not among the choices gives
    // undefined. The select below reads the id from the row, so it does not depend on this value.
    valueGetter: (id, { tx }) => tx.find((choice) => choice.id === id)?.name,
    renderCell: ({ row }) => (
      <PairingSelect
        label={`Source of ${row.zoneName}`}
        pairedTx={row.pairedTx}
        choices={row.tx}
        onPair={row.onChange}
        success="Receiver source updated."
        failure="Could not pair with given Transmitter. Please try again."
      />
    ),
  },
  { field: "volume", headerName: "Volume", width: 110, isImportant: true },
  { field: "status", headerName: "Status", width: 140, isImportant: true, valueFormatter: (state) => capitalize(String(state)) },
  { field: "actions", type: "actions", width: 50, getActions: ({ row }) => row.actions },
];

export function AmpZonesTable({ unit, read, audioRx, updateGroupRx }: { unit: AmpUnit } & ReturnType<typeof useAmpZones>) {
  const actionsAt = useZoneActions(unit);
  if (isFailedRead(read)) return <WaitOrFailure read={read} text="The zones could not be read." />;

  // Until the first answer audioRx is empty, so the grid has no rows and shows its loading state.
  const rows = audioRx.map(({ endpointId, name, pairedTx, zoneConfig, supportedTx, volume, state }, id): ZoneRow => {
    // The controller lists its receivers in an order of its own.
    const position = unit.zones.findIndex(({ groupRxId }) => groupRxId === endpointId);
    // With zones [Foyer, Cinema] and receivers [Cinema, Foyer], the positions are 1 and 0. A
    // receiver that the unit does not list gets -1, which finds nothing in either list: the
    // configuration then falls back to the receiver's own zoneConfig, and the menu is empty.
    return {
      id,
      zoneName: name ?? "",
      pairedTx: pairedTx ?? 0,
      zoneConfiguration: configurationOf(unit.zoneList[position] ?? zoneConfig)?.name ?? "",
      tx: supportedTx ?? [],
      volume: volume ? `${volume}%` : "",
      status: state ?? "",
      // The promise is passed on, so that the select learns of a refusal and can report it.
      onChange: (txId) => updateGroupRx(endpointId, txId),
      actions: actionsAt(position),
    };
  });
  return (
    <ResponsiveDataGrid
      id="amp-zones"
      label="Zones"
      {...gridSettings}
      pinActionsColumn
      loading={!read.currentData}
      columns={zoneColumns}
      rows={rows}
    />
  );
}

/**
 * Here source is a single string, while the write of the same setting takes a list.
 */
type AmpInput = CastlineTransmitter & { frequency?: number; resolution?: number; supportedSource?: string[]; source?: string };

type InputRow = Pick<AmpInput, "frequency" | "resolution" | "source"> & {
  id: number;
  input: number;
  deviceName: string;
  status: string;
  inputType: string[];
  updateInputType(type: string): Promise<unknown>;
};

/**
 * A component of its own because hooks cannot be called in renderCell for a varying number of
 * rows; each input so has its own command state. The newest entry of underWay takes precedence
 * over the stored source, which shows again once there is none.
 */
function InputTypeSelect({ row }: { row: InputRow }) {
  const { run, underWay } = useCommand<string>();
  return (
    <SettingSelect
      native={false}
      options={row.inputType.map((value) => ({ value, label: formatSupportedValue(value, "source") }))}
      value={underWay.at(-1) ?? row.source}
      slotProps={{ htmlInput: { "aria-label": `Type of input ${row.input}` } }}
      onChange={(type) =>
        run({ asked: type, send: () => row.updateInputType(type), success: "Settings updated", failure: "Could not update settings" })
      }
    />
  );
}

const inputColumns: GridColumn<InputRow>[] = [
  { field: "input", headerName: "Input", width: 90, isKey: true },
  { field: "deviceName", headerName: "Name", flex: 1, minWidth: 160, isTitle: true },
  { field: "source", headerName: "Input Type", width: 180, isImportant: true, renderCell: ({ row }) => <InputTypeSelect row={row} /> },
  {
    field: "frequency",
    headerName: "Frequency",
    width: 130,
    valueFormatter: (_, row) => String(formatSupportedValue(row.frequency, "rate")),
  },
  {
    field: "resolution",
    headerName: "Resolution",
    width: 130,
    valueFormatter: (_, row) => String(formatSupportedValue(row.resolution, "depth")),
  },
  { field: "status", headerName: "Status", width: 140, isImportant: true, valueFormatter: (_, row) => capitalize(row.status ?? "") },
];

/**
 * Numbers the amplifier's own transmitters from 1, in the order of the controller's list. Other
 * devices' entries are filtered out first and do not use up a number.
 */
export function AmpInputsTable({ controllerId }: { controllerId: string }) {
  const { entries, read } = useOwnEntries(transmittersQuery(controllerId));
  const [updateAmpInputSource] = ampEndpointsApi.useUpdateAmpInputSourceMutation();
  if (isFailedRead(read)) return <WaitOrFailure read={read} text="The inputs could not be read." />;

  // The order matters: unwrap rejects when the write fails, so the cached list is patched only
  // after success and the error reaches the select's command. The write sends ["optical"], whereas
  // the patch stores "optical", the form that the rows read.
  async function updateInputType(endpointId: number, source: string) {
    await updateAmpInputSource({ deviceId: controllerId, endpointId, settings: { source: [source] } }).unwrap();
    patchList("transmitters", controllerId, (one) => (one.endpointId === endpointId ? { ...one, source } : one));
  }

  // Entries are undefined before the first answer, which gives an empty table that is marked as
  // loading.
  const rows = (entries ?? []).map(
    ({ endpointId = 0, name, state, supportedSource = [], frequency, resolution, source }: AmpInput, position): InputRow => ({
      ...{
        id: endpointId,
        input: position + 1,
        deviceName: name,
        status: state,
        inputType: supportedSource,
        frequency,
        resolution,
        source,
      },
      // Binds the endpointId, so the select needs to pass only the type.
      updateInputType: (type) => updateInputType(endpointId, type),
    }),
  );
  return (
    <ResponsiveDataGrid
      id="amp-inputs"
      label="Inputs"
      {...gridSettings}
      noMobileMenu
      loading={!entries}
      columns={inputColumns}
      rows={rows}
    />
  );
}
