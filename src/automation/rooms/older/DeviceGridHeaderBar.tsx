/*
 * Renders the bar above the grid: a select that starts bulk actions on the ticked devices, a scan
 * button and a link to the page for adding a device. The select works as a menu, passing the
 * chosen action and the selected devices to the shared selection, which opens the dialog.
 */
import Add from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import MenuItem from "@mui/material/MenuItem";
import Select from "@mui/material/Select";
import Stack from "@mui/material/Stack";
import { Link } from "react-router";
import type { DeviceSelection } from "~/devices/list/useDeviceSelection";
import { ScanDevicesButton } from "~/locations/ScanDevicesButton";
import { useLocationIds } from "~/locations/useLocationIds";
import { locationAddress } from "~/services/session/addresses";
import { useIsBelow } from "~/ui/theme/useIsBelow";

/**
 * The keys other than default are passed on as action names, so renaming one breaks the call to
 * selectAndOpen.
 */
const options = { default: "Bulk Actions", assignToRoom: "Move to Room", delete: "Delete Devices" };

/**
 * The select's value is fixed at "default", so it shows "Bulk Actions" again after a choice and
 * the same action can be picked twice in a row. The check against "default" also narrows the type
 * to the two real actions.
 */
export function DeviceGridHeaderBar({ selection: { selected, actions } }: { selection: DeviceSelection }) {
  const addDevicePage = locationAddress(useLocationIds(), "add-device");
  const isPhone = useIsBelow("sm");
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 2, mb: 2 }}>
      <Select<keyof typeof options>
        id="device-list_bulk-actions_select"
        size="small"
        value="default"
        disabled={!selected.length}
        inputProps={{ "aria-label": "Bulk Actions" }}
        sx={{ mr: "auto" }}
        onChange={({ target: { value } }) => value !== "default" && actions.selectAndOpen(value, selected)}
      >
        {Object.entries(options).map(([key, label]) => (
          <MenuItem key={key} id={`device-list_bulk-actions_${key}`} value={key}>
            {label}
          </MenuItem>
        ))}
      </Select>
      <ScanDevicesButton />
      <Button id="addDevice__button" component={Link} to={addDevicePage} startIcon={<Add />}>
        {isPhone ? "Add" : "Add Device"}
      </Button>
    </Stack>
  );
}
