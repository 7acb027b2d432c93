import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import { deviceAddress } from "~/services/session/addresses";
import type { WidgetProps } from "../WidgetProps";

/** Stands in for an amplifier's zones while the firmware of its controller is too old for them. */
export default function FirmwareUpdateMessage({ deviceDetails: { parentHubDeviceId }, match }: WidgetProps) {
  return (
    <Stack spacing={3} sx={{ alignItems: "center", py: 6, textAlign: "center" }}>
      <Typography>Update the firmware of the controller to configure zones and inputs.</Typography>
      {parentHubDeviceId && (
        <Button component={Link} variant="outlined" to={deviceAddress({ ...match.params, deviceId: parentHubDeviceId }, "update-firmware")}>
          Update Now
        </Button>
      )}
    </Stack>
  );
}
