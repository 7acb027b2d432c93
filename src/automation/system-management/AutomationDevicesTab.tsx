/*
 * Shows a location's automation devices as two grids, those in rooms and those only discovered,
 * under the controller banner. The first controller with a project, together with the category,
 * determines which devices are read. Both grids draw from that one read, so they load, refresh and
 * fail together. Only the first grid feeds the selection, whose actions reach the content through
 * DeviceActionsContext and whose dialog is drawn after it.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Link, useParams } from "react-router";
import { BulkActionDialog } from "~/devices/list/bulk-actions/BulkActionDialog";
import { DeviceActionsContext } from "~/devices/list/DeviceActionsContext";
import { useDeviceSelection } from "~/devices/list/useDeviceSelection";
import { ScanDevicesButton } from "~/locations/ScanDevicesButton";
import { useLocationIds } from "~/locations/useLocationIds";
import { isFailedRead } from "~/services/failure";
import { sentenceCase } from "~/services/format/capitalize";
import { isFirstLoad } from "~/services/isFirstLoad";
import { locationAddress } from "~/services/session/addresses";
import { ListWait } from "~/ui/feedback/ListWait";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";
import type { ResponsiveDataGridProps } from "~/ui/grid/ResponsiveDataGridProps";
import { Placeholder } from "~/ui/page/Placeholder";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { AutomationControllerBanner, BelowControllerBanner } from "../controller/AutomationControllerBanner";
import { useAutomationControllers } from "../project/useAutomationControllers";
import { automationDeviceListColumns, automationDeviceListNoRoomsColumns, type ColumnsByView } from "./automationDeviceColumns";
import { type AutomationDeviceRow, useAutomationDevices } from "./useAutomationDevices";

/**
 * The line break shows only because the grid of discovered devices is styled with pre-line.
 */
const NONE_DISCOVERED = "No discovered devices found.\nEnsure devices are plugged in and run a scan to detect additional devices.";
/**
 * Must match the field of the actions column in automationDeviceColumns. Being outside the
 * component, it stays the same object from render to render.
 */
const PINNED = { right: ["options"] };

/**
 * A data grid takes a row's id by default, but here that field is shown as the Mac address, so
 * rows are identified by deviceId instead.
 */
const getRowId = ({ deviceId }: AutomationDeviceRow) => deviceId;

export function AutomationDevicesTab() {
  const { locationId } = useLocationIds();
  // Any category other than "entertainment", or none at all, counts as keystead.
  const deviceType = useParams().categoryId === "entertainment" ? "orrin" : "keystead";
  const { dealerNotVerified, locationControllersWithProjects } = useAutomationControllers({ locationId });
  // Until a controller with a project is known, the third argument is undefined.
  const { read, assigned, discovered } = useAutomationDevices(locationId, deviceType, locationControllersWithProjects.at(0)?.deviceId);
  // Discovered devices can't be ticked, so bulk actions apply to devices in rooms only.
  const selection = useDeviceSelection(assigned);
  useReadFailureMessage(read, "Unable to retrieve device information");

  // Has to stay below all the hooks, because React needs the same hooks to run in the same order
  // at each render.
  if (isFailedRead(read)) return <WaitOrFailure read={read} text="The devices could not be loaded." />;
  // The length of the first list decides where the second one stands.
  const isLoading = isFirstLoad(read);
  // Requires an answer, so that a list still being read isn't announced as empty. With 0 devices
  // in rooms and 3 discovered this is false, and both grids are drawn, the first one empty.
  const isEmpty = Boolean(read.currentData) && !assigned.length && !discovered.length;

  // An empty location gets the placeholder in place of everything else, banner and scan button
  // included. The first load shows one wait for both grids; later reads keep the grids in place
  // and pass isFetching to their loading state.
  return (
    <DeviceActionsContext value={selection.actions}>
      {isEmpty ? (
        <NoDevicesEmptyState />
      ) : (
        <>
          {!dealerNotVerified && <AutomationControllerBanner isParentLoading={isLoading} />}
          <BelowControllerBanner>
            {isLoading ? (
              <ListWait />
            ) : (
              <>
                <DevicesGrid
                  id="automation_devices_assigned_to_room"
                  label="Devices in rooms"
                  rows={assigned}
                  columnsByView={automationDeviceListColumns}
                  loading={read.isFetching}
                  checkboxSelection
                  rowSelectionModel={selection.selectedIds}
                  onRowSelectionModelChange={selection.setSelectedIds}
                />
                <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", gap: 2, mt: 5, mb: 1 }}>
                  <Typography component="h2" variant="h5">
                    Discovered {sentenceCase(deviceType)}-Enabled Devices
                  </Typography>
                  <ScanDevicesButton id="automation-devices-scan-button">SCAN</ScanDevicesButton>
                </Stack>
                <DevicesGrid
                  id="automation_devices_unassigned_to_room"
                  label="Discovered devices"
                  rows={discovered}
                  columnsByView={automationDeviceListNoRoomsColumns}
                  loading={read.isFetching}
                  slotProps={{ noRowsOverlay: { text: NONE_DISCOVERED } }}
                  sx={{ whiteSpace: "pre-line" }}
                />
              </>
            )}
          </BelowControllerBanner>
        </>
      )}
      {selection.dialog && <BulkActionDialog {...selection.dialog} />}
    </DeviceActionsContext>
  );
}

/**
 * The columns are left out because DevicesGrid picks them from columnsByView.
 */
type GridProps = Omit<ResponsiveDataGridProps<AutomationDeviceRow>, "columns"> & { id: string; columnsByView: ColumnsByView };

/**
 * The one id also serves as name, storage key and key of the card toggle, so each grid needs its
 * own. The caller's props are spread first, so the settings written after them win.
 */
function DevicesGrid({ id, columnsByView, ...props }: GridProps) {
  // Decides which set of columns is used, and goes to the grid as well so that both follow the
  // same view.
  const cardToggle = useCardToggle(id);
  return (
    <ResponsiveDataGrid
      {...props}
      id={id}
      name={id}
      storageKey={id}
      getRowId={getRowId}
      columns={cardToggle.isCardView ? columnsByView.cards : columnsByView.table}
      cardToggle={cardToggle}
      pinnedColumns={PINNED}
      toolbar
      disableRowSelectionOnClick
    />
  );
}

function NoDevicesEmptyState() {
  // Built from the route's location ids, so the new device is added to the location on screen.
  const addDevicePage = locationAddress(useLocationIds(), "add-device");
  return (
    <Placeholder
      icon="cloud-add"
      title="No Devices Found"
      description="Start controlling and monitoring the devices remotely by adding them into this location."
    >
      <Button variant="contained" component={Link} to={addDevicePage}>
        Add Device
      </Button>
    </Placeholder>
  );
}
