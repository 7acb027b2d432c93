/*
 * Shows the devices of the current location in a grid, or an invitation to add the first one when
 * the location is known to have none. The hook results decide between the two: an empty answer
 * leads to the invitation, while a missing answer still renders the list, with the interim devices
 * or the reload overlay. The storage key for the linked health filter is built from the same id
 * that the list receives, so both must keep using one constant.
 */
import Add from "@mui/icons-material/Add";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import { ScanDevicesButton } from "~/locations/ScanDevicesButton";
import { useLocationIds } from "~/locations/useLocationIds";
import { useLocationDevices } from "~/services/devices/useLocationDevices";
import { locationAddress } from "~/services/session/addresses";
import { useDefaultBulkDeviceActions } from "./bulk-actions/useBulkActions";
import { DeviceList, deviceListStorageKey } from "./DeviceList";
import { useFirstDevices } from "./useFirstDevices";
import { useLinkedHealthFilter } from "./useLinkedHealthFilter";

const ID = "DeviceManagementList";
/**
 * A module constant, so each render hands the list the same object.
 */
const WITH_MANUFACTURER = { columns: { columnVisibilityModel: { brand: true } } };

/** The Devices tab of a location. */
export function DeviceManagementList() {
  const ids = useLocationIds();
  const { data: devices, isLoading, refetch } = useLocationDevices(ids.locationId);
  const firstDevices = useFirstDevices(isLoading);
  // Taking monitor out lets it come first, with update second, because the order of the keys is
  // the order shown.
  const { monitor, ...laterActions } = useDefaultBulkDeviceActions().bulkActions;
  useLinkedHealthFilter(deviceListStorageKey(ID, ids));

  // Undefined is not zero: while loading or after a failed read the list stays. This return must
  // follow the hooks above, which have to run on every render.
  if (devices?.length === 0) return <NoDevices />;
  return (
    <Box sx={{ py: 3 }}>
      <DeviceList
        id={ID}
        devices={devices ?? firstDevices}
        isLoading={isLoading}
        initialState={WITH_MANUFACTURER}
        bulkActionsOptions={{ monitor, update: "Update", ...laterActions }}
        noRowsOverlay={{ text: "The devices could not be loaded.", btnText: "Reload", onBtnClick: refetch }}
      />
    </Box>
  );
}

function NoDevices() {
  const addDevicePage = locationAddress(useLocationIds(), "add-device");
  return (
    <Stack spacing={2} sx={{ alignItems: "center", textAlign: "center", py: 12 }}>
      <Typography variant="h3" component="h2">
        No Devices Yet
      </Typography>
      <Typography color="textSecondary">Add the first device of this location. An on-site agent finds the others by a scan.</Typography>
      <Stack direction="row" spacing={2} sx={{ pt: 1 }}>
        <ScanDevicesButton />
        <Button component={Link} to={addDevicePage} startIcon={<Add />}>
          Add Device
        </Button>
      </Stack>
    </Stack>
  );
}
