/*
 * Shows the site's channel optimization mode and lets a user change it in a dialog with two steps,
 * choosing and confirming. The step, the chosen mode and the state of the request all come from
 * `useChannelOptimizationModeChange`; the components here only draw them. The radio cards carry
 * the name of the form field that the hook watches, so the control has to stand inside a form that
 * holds `orbOptimizationMode`.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { capitalize } from "~/services/format/capitalize";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { SelectCard } from "~/ui/fields/select-cards/SelectCard";
import { SelectCardGroup } from "~/ui/fields/select-cards/SelectCardGroup";
import { useChannelOptimizationModeChange } from "./useChannelOptimizationModeChange";

/**
 * Each `id` is the value that the hook compares with its mode names and with the controller's
 * current mode, so the two places must change together. An `id` the hook does not know would make
 * a request in which all three flags are false.
 */
const modeOptions = [
  { id: "compatibility", label: "Optimize for Compatibility", notes: "Uses no DFS channels, so that every client can connect." },
  { id: "interoperability", label: "Optimize for Interoperability", notes: "Adds the DFS channels that most clients support." },
  { id: "performance", label: "Optimize for Performance", notes: "Uses all DFS channels. Some clients may not find the 5 GHz network." },
];

type Props = { isEditing?: boolean; isEditingDisabled?: boolean; locationId: string };

/**
 * `isEditing` and `isEditingDisabled` both only disable the button that opens the dialog. A dialog
 * that is already open stays open when either becomes true.
 */
export function ChannelOptimizationModeControl({ isEditing = false, isEditingDisabled = false, locationId }: Props) {
  const change = useChannelOptimizationModeChange(locationId);
  const { showConfirm } = change;
  return (
    <>
      <ChannelOptimizationModeSummary
        currentMode={change.currentMode}
        disabled={isEditing || isEditingDisabled || change.isOptimizationUpdateInProgress}
        openDialog={change.openDialog}
      />
      {change.isOpen && (
        <Dialog open fullWidth>
          <DialogTitle>Channel Optimization</DialogTitle>
          <DialogContent>
            <ChannelOptimizationModeOptions confirm={showConfirm} />
          </DialogContent>
          <DialogActions>
            <Button variant="text" onClick={change.onClose}>
              Cancel
            </Button>
            <Button
              // Two buttons, so that a held Enter does not pass both steps.
              key={String(showConfirm)}
              variant="contained"
              disabled={change.isConfirmDisabled}
              loading={change.isSubmitting}
              onClick={showConfirm ? change.onConfirm : change.onApply}
            >
              {showConfirm ? "Confirm" : "Apply"}
            </Button>
          </DialogActions>
        </Dialog>
      )}
    </>
  );
}

function ChannelOptimizationModeSummary({
  currentMode,
  disabled,
  openDialog,
}: {
  currentMode: string;
  disabled: boolean;
  openDialog(): void;
}) {
  // Without a known mode there is nothing to name, and the button goes too, so the dialog can't be
  // opened before the controller has reported a mode.
  if (!currentMode) return null;
  return (
    <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", columnGap: 1.5 }}>
      <Typography variant="overline" color="textSecondary">
        Channel Optimization:
      </Typography>
      <Typography>Optimize for {capitalize(currentMode)}</Typography>
      <ReasonIcon
        placement="right"
        reason="Channel Optimization allows you to choose whether additional Dynamic Frequency Selection (DFS) channels in the 5 GHz band must be available for use by your APs."
      />
      <Button variant="text" disabled={disabled} onClick={openDialog}>
        Change Mode
      </Button>
    </Stack>
  );
}

/**
 * The second step replaces the cards with the warning, so they are unmounted before the request is
 * sent. The choice must therefore live on in the form: if the field were dropped along with its
 * cards, the hook would see no chosen mode and Confirm would be disabled.
 */
function ChannelOptimizationModeOptions({ confirm }: { confirm: boolean }) {
  if (confirm) return <Typography>Changing the optimization mode will reboot the network. Are you sure you want to continue?</Typography>;
  return (
    <SelectCardGroup selectType="radio" name="orbOptimizationMode" label="Channel Optimization">
      {modeOptions.map(({ id, label, notes }) => (
        <SelectCard key={id} value={id} title={label} GridItemProps={{ size: 12 }}>
          {notes}
        </SelectCard>
      ))}
    </SelectCardGroup>
  );
}
