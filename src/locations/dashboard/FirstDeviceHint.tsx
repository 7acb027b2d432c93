import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import { Link } from "react-router";
import { useLocationDevices } from "~/services/devices/useLocationDevices";
import { locationAddress } from "~/services/session/addresses";
import { useLocationIds } from "../useLocationIds";

/** A new location opens on its dashboard, whose row of zeros does not say how to go on. */
export function FirstDeviceHint() {
  const ids = useLocationIds();
  const { data: devices } = useLocationDevices(ids.locationId);
  if (devices?.length !== 0) return null;

  return (
    <Alert
      severity="info"
      role="status"
      sx={{ alignItems: "center" }}
      slotProps={{ action: { sx: { pt: 0, mr: 0, flexShrink: 0 } } }}
      action={
        <Button component={Link} to={locationAddress(ids, "add-device")}>
          Add Device
        </Button>
      }
    >
      This location has no devices yet.
    </Alert>
  );
}
