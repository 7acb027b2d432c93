/*
 * Shows a dialog that lists the access points held in BulkFirmwareUpdateContext and sends one
 * firmware update for all of them. The exported component looks only at the context's open flag;
 * the table, release notes and buttons belong to an inner component that is mounted while the flag
 * is set. One hook supplies the devices and the submit handler, which passes the device ids to the
 * mutation through useCommand and clears the flag once the update has started. Cancelling or
 * dismissing the dialog clears the same flag without sending anything.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Typography from "@mui/material/Typography";
import { use } from "react";
import { DataGrid } from "~/ui/grid/DataGrid";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { useCommand } from "~/ui/writes/useCommand";
import type { AccessPointItem } from "../access-points/AccessPointItem";
import { useUpdateAccessPointFirmwareMutation } from "./accessPointFirmware.slice";
import { BulkFirmwareUpdateContext } from "./BulkFirmwareUpdateContext";
import { FirmwareReleaseNotesList } from "./FirmwareReleaseNotesList";

const columns: GridColumn<AccessPointItem>[] = [
  { field: "name", headerName: "Device Name", flex: 1, minWidth: 80 },
  { field: "model", headerName: "Model", flex: 1, minWidth: 80 },
  { field: "updateCandidate", headerName: "New Firmware", flex: 1, minWidth: 80 },
];
const ROW_HEIGHT = 36;
/**
 * Ceiling for the grid's height, which is one row per device, one for the header and 4 more. Two
 * devices give 3 * 36 + 4 = 112; five would give 220 and are held at 200.
 */
const MAX_TABLE_HEIGHT = 200;
/**
 * Used for the grid's rows and for the ids in the request, so what is listed and what is updated
 * are identified alike.
 */
const getRowId = ({ deviceId }: AccessPointItem) => deviceId;

function useBulkFirmwareUpdate() {
  const { devices, setOpen } = use(BulkFirmwareUpdateContext);
  const [update] = useUpdateAccessPointFirmwareMutation();
  const { run, isBusy } = useCommand();
  const isStillShown = useIsStillShown();

  async function handleUpdate() {
    const isSingle = devices.length === 1;
    const hasStarted = await run({
      // An RTK Query mutation resolves even when the request fails; unwrap turns that into a
      // rejection, which lets run choose the failure message.
      send: () => update({ deviceIds: devices.map(getRowId) }).unwrap(),
      success: isSingle ? "Device is updating" : "Devices are updating",
      failure: isSingle ? "Device failed to update" : "Devices failed to update",
    });
    // A failed update leaves the dialog open for another try. The second check comes after the
    // await because the user may have left the screen in the meantime.
    if (hasStarted && isStillShown()) setOpen(false);
  }

  return { devices, setOpen, handleUpdate, isBusy };
}

/**
 * While the flag is false the inner component does not exist, so the release notes are not read
 * before the dialog opens.
 */
export function BulkFirmwareUpdateDialog() {
  return use(BulkFirmwareUpdateContext).open && <AvailableUpdates />;
}

function AvailableUpdates() {
  const { devices, setOpen, handleUpdate, isBusy } = useBulkFirmwareUpdate();
  const isPhone = useIsBelow("sm");
  return (
    <Dialog open fullWidth fullScreen={isPhone} data-testid="bulk-firmware-update-dialog" onClose={() => setOpen(false)}>
      <DialogTitle>Available updates</DialogTitle>
      <DialogContent sx={{ display: "flex", flexDirection: "column", gap: 2 }}>
        <Typography>The following device(s) will be updated with the latest firmware.</Typography>
        <div data-testid="bulk-firmware-update-dialog-devices">
          <DataGrid
            label="Devices to update"
            rows={devices}
            columns={columns}
            getRowId={getRowId}
            rowHeight={ROW_HEIGHT}
            columnHeaderHeight={ROW_HEIGHT}
            height={Math.min((devices.length + 1) * ROW_HEIGHT + 4, MAX_TABLE_HEIGHT)}
            disableColumnMenu
            disableRowSelectionOnClick
            hideFooter
          />
        </div>
        <FirmwareReleaseNotesList devices={devices} />
      </DialogContent>
      <DialogActions>
        <Button variant="text" data-testid="bulk-firmware-update-dialog-cancel" onClick={() => setOpen(false)}>
          Cancel
        </Button>
        <Button data-testid="bulk-firmware-update-dialog-submit" variant="contained" loading={isBusy} onClick={handleUpdate}>
          Apply updates
        </Button>
      </DialogActions>
    </Dialog>
  );
}
