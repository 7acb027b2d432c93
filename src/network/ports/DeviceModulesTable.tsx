/*
 * Shows the modules of a switch in a small table of number, name and status. The rows come from
 * listModules, which derives them from the module ports, so the caller passes ports and not
 * modules. Nothing is drawn while the feature flag is off or when there are no modules.
 */
import Typography from "@mui/material/Typography";
import { dividerBorder, WidgetSurface } from "~/device-page/cards/WidgetSurface";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { DataGrid } from "~/ui/grid/DataGrid";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { listModules, moduleStatusText, type PortControlRow } from "./portRows";

const columns: GridColumn<PortControlRow>[] = [
  { field: "number", headerName: "No.", width: 52, align: "center", disableColumnMenu: true },
  { field: "name", headerName: "Name", width: 210, crowdedWidth: 130 },
  {
    field: "actualSpeed",
    headerName: "Status",
    flex: 1,
    minWidth: 120,
    // A missing speed is passed on as empty text, so moduleStatusText gets a string in either
    // case.
    valueGetter: (_, port) => moduleStatusText(port.actualSpeed ?? ""),
  },
];

export function DeviceModulesTable({ modulePorts }: { modulePorts: PortControlRow[] }) {
  const [isOffered] = useSplitTreatment(FeatureFlag.switchR70DeviceModules);
  const modules = listModules(modulePorts);
  // Returning null drops the heading as well, so no empty card stands above the port tables.
  if (!isOffered || !modules.length) return null;
  return (
    <WidgetSurface v2 sx={dividerBorder}>
      <Typography variant="h2">Device Modules</Typography>
      <DataGrid autoHeight hideFooter disableRowSelectionOnClick label="Device Modules" rows={modules} columns={columns} />
    </WidgetSurface>
  );
}
