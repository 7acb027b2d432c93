/*
 * Tells how many discovered devices a location has that are not its own, and offers a dialog for
 * adding them. The location's auto-claim setting picks which of the two counts is used, along with
 * the wording, colour and icon. The banner needs its feature flag, a count above zero and a user
 * who has not closed it. The dialog is rendered beside the banner, not inside it, so its state
 * does not depend on the banner being visible.
 */
import CloseIcon from "@mui/icons-material/Close";
import ErrorOutlinedIcon from "@mui/icons-material/ErrorOutlineOutlined";
import WarningAmberIcon from "@mui/icons-material/WarningAmber";
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import { alpha } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { use, useState } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { countText } from "~/services/format/pluralize";
import { useGetLocationsLocationIdDiscoveredDevicesV1Query } from "~/services/slices/discoveredDevices.slice";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { useDialogState } from "~/ui/dialogs/registry/useDialogState";
import { LocationContext } from "../LocationContext";

/**
 * Leaves the plural to `countText`, whereas the other text has to change its verb as well.
 */
const unclaimedText = (count: number) =>
  `Auto-claim is disabled. We've detected ${countText(count, "unclaimed device")} discovered in this location.`;

const claimedElsewhereText = (count: number) =>
  `We've detected ${count} ${count === 1 ? "device that is" : "devices that are"} claimed to a different location`;

export function UnclaimedDevicesBanner() {
  const [isOn] = useSplitTreatment(FeatureFlag.locationAutoClaim);
  // Until the location has loaded, the id is "" and auto-claim counts as enabled.
  const { locationId = "", disableAutoClaim = false } = use(LocationContext).locationData ?? {};
  // Skipped without the flag or an id, so no request goes out for an empty location. `currentData`
  // is undefined while another location's answer is loading, where `data` would still hold the
  // previous location's counts.
  const { currentData: found } = useGetLocationsLocationIdDiscoveredDevicesV1Query({ locationId }, { skip: !isOn || !locationId });
  const { dialog, openDialog, closeDialog } = useDialogState();
  // Lasts as long as this component stays mounted; a fresh mount shows the banner again.
  const [isClosed, setIsClosed] = useState(false);

  // With auto-claim disabled, 2 unclaimed and 0 claimed give 2; with it enabled the same answer
  // gives 0 and no banner. No answer yet also counts as 0.
  const count = (disableAutoClaim ? found?.unclaimedDevicesNumber : found?.claimedDevicesNumber) ?? 0;
  // Also indexes the theme palette below, so it must remain a name that both the alert and the
  // palette know.
  const severity = disableAutoClaim ? "info" : "warning";
  return (
    <>
      {isOn && !isClosed && count > 0 && (
        <Alert
          severity={severity}
          icon={disableAutoClaim ? <ErrorOutlinedIcon color="primary" /> : <WarningAmberIcon color="warning" />}
          action={
            <IconButton size="small" aria-label="close" onClick={() => setIsClosed(true)}>
              <CloseIcon fontSize="small" />
            </IconButton>
          }
          sx={({ palette }) => ({
            mb: 2,
            py: 0.5,
            alignItems: "center",
            bgcolor: alpha(palette[severity].light, 0.2),
            borderLeft: `0.25rem solid ${palette[severity].main}`,
            "& .MuiAlert-message": {
              flex: 1,
              display: "flex",
              flexWrap: "wrap",
              alignItems: "center",
              justifyContent: "space-between",
              gap: 1,
            },
            "& .MuiAlert-action": { py: 0 },
            // The theme paints an alert's first line amber, which is too faint on this ground.
            "&& .MuiAlert-message > p": { color: "text.primary" },
            "&& .MuiAlert-message > button": { color: "primary.main" },
          })}
        >
          <Typography variant="body2">{disableAutoClaim ? unclaimedText(count) : claimedElsewhereText(count)}</Typography>
          <Button id="add-unclaimed-devices" size="small" variant="text" onClick={() => openDialog([true, "addDevicesToLocationDialog"])}>
            Add Devices
          </Button>
        </Alert>
      )}
      {/* Outlives the banner, which goes as soon as the dialog has added the last device. */}
      <DialogHost dialog={dialog} closeDialog={closeDialog} locationId={locationId} />
    </>
  );
}
