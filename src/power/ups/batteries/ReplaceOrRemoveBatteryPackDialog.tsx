/*
 * Asks for confirmation before a battery is marked as replaced or a pack is removed. Both
 * questions share one dialog and one submit callback; the type selects the wording, and the owner
 * selects what the callback does. Replacing means sending the same battery with a new install
 * date.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Typography from "@mui/material/Typography";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { INTERNAL_BATTERY_ID, replacedNow } from "./batteries";
import type { BatteryPack, BatteryPackFields } from "./batteryPacks.slice";

type Props = {
  batteryPack?: BatteryPack;
  /** The dialog that the battery list has open; this one answers to "replace" and "delete". */
  type?: string;
  /**
   * Shows the confirm button as loading, which also keeps it from being pressed twice.
   */
  isLoading: boolean;
  handleSubmit(batteryPack: BatteryPackFields): unknown;
  handleCloseDialog(): void;
};

/**
 * The order of the checks matters: a removal has no text, so the dialog names the pack instead,
 * and what is left is a replacement, worded differently for battery 0 because that resets the
 * unit's metrics.
 */
function dialogTexts(type: "replace" | "delete", { id, name }: BatteryPack) {
  if (type === "delete") return { title: "Are you sure you want to remove the extended battery pack?", confirmText: "Yes, remove" };
  if (id === INTERNAL_BATTERY_ID) {
    return {
      title: "Did you replace the internal batteries for this UPS?",
      text: "This action should be performed only when the internal batteries have been replaced. This will reset battery metrics for Battery Age, AC Connect Lost, and Time On Battery. This is irreversible.",
      confirmText: "Yes, reset metrics",
    };
  }
  return {
    title: "Are you sure you want to replace the extended battery pack?",
    text: `Replacing the ${name || "battery pack"} will restart the battery timer.`,
    confirmText: "Yes, reset",
  };
}

export function ReplaceOrRemoveBatteryPackDialog({ batteryPack, type, isLoading, handleSubmit, handleCloseDialog }: Props) {
  // The type is a plain string, and this check narrows it for dialogTexts. It also closes the
  // dialog when the pack drops out of the list, as it does after a removal.
  if (!batteryPack || (type !== "replace" && type !== "delete")) return null;
  const { title, text, confirmText } = dialogTexts(type, batteryPack);
  // The date is worked out at the click and not here, since the dialog may have been open for a
  // while. For a pack in Denver at 02:30 UTC on 15 July it becomes the last millisecond of 14
  // July, the user's own day; battery 0 gets the exact moment. A removal ignores the date.
  const { id, name, model } = batteryPack;
  return (
    <Dialog open fullWidth onClose={handleCloseDialog}>
      <DialogTitle>{title}</DialogTitle>
      <DialogContent>{text ? <Typography>{text}</Typography> : <QuestionTarget lines={[name, model]} />}</DialogContent>
      <DialogActions>
        <Button id="AddEditBatteryPackDialog__cancelBtn" variant="text" onClick={handleCloseDialog}>
          Cancel
        </Button>
        <Button
          id="AddEditBatteryPackDialog__submitBtn"
          {...(type === "delete" ? { color: "error" } : { variant: "text" })}
          loading={isLoading}
          onClick={() => handleSubmit({ id, name, model, dateAdded: replacedNow(id) })}
        >
          {confirmText}
        </Button>
      </DialogActions>
    </Dialog>
  );
}
