/*
 * Edits the name and notes of the found device; both values live in the flow, and each keystroke
 * goes back through its update.
 */
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import type { ClaimFlow } from "./useClaimDeviceFlow";
import { useStepFocus } from "./useStepFocus";

export function DeviceInformation({ flow }: { flow: ClaimFlow }) {
  // Verification makes this the current step. The hook must not pull the caret out of the notes if
  // it arrives while the user is writing there.
  const step = useStepFocus(flow.isVerified);
  // The limit of 31 characters holds for typing, not for a name set by code.
  return (
    <Stack ref={step} spacing={3} sx={{ maxWidth: 692 }}>
      <Typography variant="h5" component="h2">
        Device information
      </Typography>
      <TextField
        id="add-device-device-name"
        label="Device Name"
        required
        value={flow.deviceName}
        onChange={(event) => flow.update({ deviceName: event.target.value })}
        error={flow.deviceNameError}
        helperText={flow.deviceNameError && `Can not contain any of the following: ' " ; / \\`}
        slotProps={{ htmlInput: { maxLength: 31, autoComplete: "off" } }}
      />
      <TextField
        id="add-device-device-notes"
        label="Device Notes"
        placeholder="Device Notes"
        multiline
        minRows={12}
        value={flow.notes}
        onChange={(event) => flow.update({ notes: event.target.value })}
      />
    </Stack>
  );
}
