/*
 * Asks a device for its properties, network data and summary in one batch and lays the answers out
 * in cards. The template named in the device's widgets selects the methods to ask for, and
 * `resultOf` then picks each card's part out of the shared answer by method name. Only the
 * "display" template also asks for external inputs and shows them in a grid with its own export.
 */
import Tv from "@mui/icons-material/Tv";
import Stack from "@mui/material/Stack";
import { DetailCard } from "~/device-page/cards/DetailCard";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { listOf } from "~/services/listOf";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { CsvButton } from "~/ui/grid/export/CsvButton";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { useGrid } from "~/ui/grid/GridContext";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { GridToolbarContainer } from "~/ui/grid/toolbar/GridToolbarContainer";
import { resultOf, toBatch, useDeviceJsonRpcBatch } from "./deviceJsonRpc.slice";
import { methodsOf, templateOf } from "./displayTemplates";
import { type DeviceProperties, DevicePropertiesCard, type NetworkProperties, NetworkPropertiesCard } from "./propertyCards";

/**
 * `value` may be of any type, since it is turned into text before it is shown.
 */
type SummaryEntry = { key: string; value?: unknown; icon?: string; percent?: string };
/**
 * Each field is optional; `InputsGrid` fills the gaps.
 */
type ExternalInput = Partial<Record<"id" | "label" | "inputName" | "name" | "type", string>>;

export default function DisplayDetailsWidget({ deviceId, deviceDetails }: WidgetProps) {
  const template = templateOf(deviceDetails.widgets);
  // This array is new at each render, but RTK Query compares arguments by their serialized
  // content, so an equal list keeps the same cache entry and doesn't ask again.
  const read = useDeviceJsonRpcBatch({ deviceId, methods: toBatch(methodsOf(template)) });
  const answer = read.currentData;
  const summary = resultOf<SummaryEntry[]>(answer, "device_summary_get");

  // The two property cards are there from the start and show "N/A" until answered, whereas the
  // summary card appears only with a result. In the summary a value of 0 shows as "0", and only
  // null or undefined becomes "N/A".
  return (
    <Stack sx={{ gap: 2, py: 2 }}>
      <WaitOrFailure read={read} wait={null} text="The display could not be asked for its details." />
      <DevicePropertiesCard properties={resultOf<DeviceProperties>(answer, "device_properties_get")} />
      <NetworkPropertiesCard properties={resultOf<NetworkProperties>(answer, "device_network_properties_get")} />
      {summary && (
        <CollapseCard open={false} title="Display Details" startTitleAdornment={<Tv color="action" />}>
          <Stack direction={{ sm: "row" }} sx={{ flexWrap: "wrap", gap: 2 }}>
            {listOf(summary).map(({ key, value, ...fields }) => (
              <DetailCard key={key} {...fields} title={key} value={String(value ?? "N/A")} />
            ))}
          </Stack>
        </CollapseCard>
      )}
      {template === "display" && (
        <InputsGrid
          isAsked={read.isFetching && !answer}
          inputs={listOf(resultOf<ExternalInput[]>(answer, "display_external_inputs_get"))}
        />
      )}
    </Stack>
  );
}

/**
 * Kept apart from the id column because the export uses these alone, which leaves the row key out
 * of the file.
 */
const shownColumns: GridColumn<object>[] = [
  { field: "inputName", headerName: "Input Name", flex: 1, maxWidth: 200, isTitle: true },
  { field: "type", headerName: "Type", flex: 1, maxWidth: 200, isImportant: true },
];
const columns = [{ field: "id", headerName: "ID", width: 0, isKey: true, hide: true, togglable: false }, ...shownColumns];

/**
 * The rows are fetched when the button asks for the file, so the export follows the filters set at
 * that moment.
 */
function InputsToolbar() {
  const { api } = useGrid();
  return (
    <GridToolbarContainer sx={{ justifyContent: "flex-end" }}>
      <CsvButton getFile={() => ({ name: "input-data-export", rows: api.getFilteredRows() as object[], columns: shownColumns })} />
    </GridToolbarContainer>
  );
}

const slots = { toolbar: InputsToolbar };

/**
 * `isAsked` is true only while fetching without an answer, so a later refetch leaves the rows in
 * view without the loading state.
 */
function InputsGrid({ inputs, isAsked }: { inputs: ExternalInput[]; isAsked: boolean }) {
  // The position stands in for a missing id, so { name: "HDMI 1" } in third place becomes id
  // "input-2", name "HDMI 1" and type "N/A". The name uses `||`, which lets an empty label fall
  // through to the next candidate; `??` would keep it and show a blank cell.
  const rows = inputs.map(({ id, label, inputName, name, type }, position) => ({
    id: id ?? `input-${position}`,
    inputName: label || inputName || name || "N/A",
    type: type ?? "N/A",
  }));
  return (
    <ResponsiveDataGridV2
      id="InputDataGrid"
      title="Input"
      autoHeight
      noStickyHeaders
      noMobileMenu
      loading={isAsked}
      rows={rows}
      columns={columns}
      slots={slots}
    />
  );
}
