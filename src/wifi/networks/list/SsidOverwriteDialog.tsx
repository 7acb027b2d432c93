/*
 * Asks before one shared network takes the place of another, and names both. The names are looked
 * up in the networks of the site and of its controller together. The dialog sends nothing itself:
 * the change is left to its caller.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Typography from "@mui/material/Typography";
import { useLocationIds } from "~/locations/useLocationIds";
import { useManagedWifiController } from "../../controller/useManagedWifiController";
import { useSiteWifiManagement } from "../../site/useSiteWifiManagement";
import { orbTemplateId } from "../SsidTemplate";

type Props = {
  open: boolean;
  /** The network to be shared. An `ORB` network may also be named by the controller's own id. */
  cloudSsidTemplateId?: string;
  /** The form's, for the name of a network that is in no list yet. */
  formControls?: { values: { ssid: string } };
  /**
   * Also runs on Escape or a click outside, which MUI reports through the dialog's `onClose`.
   */
  onClose(): void;
  /**
   * Confirm calls only this, so the caller has to close the dialog as well.
   */
  onSubmit?(): void;
};

export function SsidOverwriteDialog({ open, cloudSsidTemplateId = "", formControls, onClose, onSubmit }: Props) {
  const { locationId } = useLocationIds();
  const site = useSiteWifiManagement(locationId);
  const controller = useManagedWifiController(locationId);
  // Both searches below take the first match in this order: wireless, guest, controller.
  const networks = [...site.ssidItems, ...site.guestSsidItems, ...controller.ssidItems];
  const shared = networks.find(({ isKTSharedSSID }) => isKTSharedSSID);
  // Tries the id as given and the template id built from it, so that a bare controller id finds
  // its network too.
  const next = networks.find((network) =>
    [cloudSsidTemplateId, orbTemplateId({ id: cloudSsidTemplateId })].includes(network.cloudSsidTemplateId),
  );
  // `||` lets an empty name fall through as well: first the listed name, then the SSID in the
  // form, then neutral words.
  const nextName = <strong data-testid="ssid-to-be-shared-name">{next?.name || formControls?.values.ssid || "current network"}</strong>;

  return (
    <Dialog open={open} fullWidth data-testid="ssid-overwrite-dialog" onClose={onClose}>
      <DialogTitle>Overwrite Shared SSID in Keystead?</DialogTitle>
      <DialogContent>
        <Typography sx={{ mb: 3 }}>
          You already have <strong>{shared?.name || "current network"}</strong> enabled for sharing in Keystead. Enabling {nextName} will
          overwrite the previous selection, and only {nextName} SSID will be visible in the Keystead app and touchscreens.
        </Typography>
        <Typography>Would you like to continue this change?</Typography>
      </DialogContent>
      <DialogActions>
        <Button variant="text" data-testid="dialog-close-button" onClick={onClose}>
          Cancel
        </Button>
        <Button variant="text" data-testid="dialog-submit-button" onClick={onSubmit}>
          Confirm
        </Button>
      </DialogActions>
    </Dialog>
  );
}
