/*
 * Shows the general settings of a bulb or a bulb group, with the factory reset as its main action.
 * Groups get an extra row for the power-on behaviour, recognised by "group" in the device id. A
 * reset passes through the confirmation dialog first, then goes to the mock for sample devices or
 * to the real request for others, and its outcome is reported in a snackbar.
 */
import Divider from "@mui/material/Divider";
import MenuItem from "@mui/material/MenuItem";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { mockFactoryReset } from "~/lighting/mockBulbs";
import { isSampleDevice } from "~/services/devices/sampleBulbs";
import { failureText } from "~/services/failure";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { WidgetProps } from "../WidgetProps";
import { FactoryResetButton } from "./FactoryResetButton";
import { requestReset, resetAddress } from "./resetAddress";

type Props = Pick<WidgetProps, "deviceId" | "widgetData">;

/** The general settings of a bulb or of a group of bulbs. */
export default function LightingGeneralSettingsWidget(props: Props) {
  return (
    <Stack spacing={3} divider={<Divider />} sx={{ pt: 2 }}>
      <Typography variant="h5" component="h2">
        General Settings
      </Typography>
      {props.deviceId.includes("group") && <PowerOnBehaviour />}
      <ResetCard {...props} />
    </Stack>
  );
}

/**
 * Shared by both rows, so that their text and control line up alike and wrap when space is short.
 */
const rowStyle = { flexWrap: "wrap", alignItems: "center", justifyContent: "space-between", gap: 3 };

function PowerOnBehaviour() {
  return (
    <Stack direction="row" sx={rowStyle}>
      <div>
        <Typography sx={{ fontWeight: "medium" }}>Power-on Behaviour</Typography>
        <Typography color="textSecondary">Previous color/brightness state</Typography>
      </div>
      <TextField select id="group-config-lamp-mode" label="Lamp Mode" defaultValue="colorScene" sx={{ width: 220 }}>
        <MenuItem value="colorScene">Color Scene</MenuItem>
        <MenuItem value="previousColor">Previous Color</MenuItem>
      </TextField>
    </Stack>
  );
}

function ResetCard({ deviceId, widgetData }: Props) {
  const { open } = useDialog();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  // Handles its own failures, so the promise chain in `ask` needs no further catch for them.
  async function reset() {
    const address = resetAddress(widgetData);
    // The button is drawn even if there is no address, so a missing one is reported only here,
    // after the confirmation.
    if (!deviceId || !address) return enqueueErrorSnackbar("Unable to reset factory settings. Please try again.");
    try {
      // Sample devices take the mock and send no reset request. Both branches are awaited inside
      // the `try`, so a failure of either ends in the same message.
      await (isSampleDevice(deviceId) ? mockFactoryReset() : requestReset(address, deviceId));
      enqueueSuccessSnackbar("Reset to factory settings.");
    } catch (failure) {
      // The empty fallback makes `reason` falsy when the failure offers no text, which selects the
      // general message below.
      const reason = failureText(failure, "", ["description", "ownMessage"]);
      enqueueErrorSnackbar(
        reason ? `Error resetting factory settings: ${reason}` : "An error occurred while resetting factory settings. Try again.",
      );
    }
  }

  // `open` gives a promise: fulfilment leads to `reset`, rejection to the second handler. As both
  // are passed to one `then`, that handler sees only the dialog's rejections and not those of
  // `reset`.
  function ask() {
    open({
      v2: true,
      variant: "confirm",
      color: "warning",
      titleContent: "Factory Default Device",
      content:
        "Resetting this device cannot be undone and will change all configuration back to its original state. Are you sure you wish to continue?",
      confirmText: "RESET",
      reason: "To reset this device",
      confirmButtonContent: "Reset Device",
      confirmButtonId: "factoryResetConfirmButton",
      closeButtonId: "factoryResetCancelButton",
    }).then(reset, (cause) => {
      // A rejection with exactly false passes without a message; any other cause is shown as an
      // error.
      if (cause !== false) enqueueErrorSnackbar("There was an error while requesting the reset. Please try again.");
    });
  }

  return (
    <Stack direction="row" sx={rowStyle}>
      <div>
        <Typography component="h3" sx={{ fontWeight: "medium" }}>
          Reset to Factory Settings
        </Typography>
        <Typography color="textSecondary">
          Reset the device to its original factory state. This will remove it from its group and associated daylight settings.
        </Typography>
      </div>
      <FactoryResetButton label="Restore Factory Settings" onClick={ask} />
    </Stack>
  );
}
