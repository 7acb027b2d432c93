/*
 * Opens one dialog for the four kinds of PTZ record and picks title, width and form by `type`. The
 * form inside does the saving; the dialog only supplies the frame and a shared way to close.
 */
import Dialog from "@mui/material/Dialog";
import DialogTitle from "@mui/material/DialogTitle";
import { useOwnClose } from "~/ui/dialogs/useOwnClose";
import { PtzGroupForm, PtzPresetForm, PtzTraceForm } from "./PtzForms";
import { PtzTaskForm } from "./PtzTaskForm";
import type { PtzGroupSlot, PtzPreset, PtzTrace } from "./ptzRecords";

/**
 * `type` tells which other fields exist, so the checks on it below also narrow the props to what
 * the chosen form takes.
 */
export type PtzDialogContent =
  | { type: "Preset"; defaultValues: PtzPreset }
  | { type: "Trace"; defaultValues: PtzTrace }
  | { type: "Group"; defaultValues: PtzGroupSlot }
  | { type: "Task"; editOrAddText: string };

type Props = PtzDialogContent & { isEdit?: boolean; isOpen: boolean; closeModal(): void };

/**
 * A group slot is filled with a trace, hence "Add Trace". The others follow the pattern: "Preset"
 * with `isEdit` gives "Edit Preset".
 */
function titleOf(props: Props) {
  if (props.type === "Task") return props.editOrAddText;
  return props.type === "Group" ? "Add Trace" : `${props.isEdit ? "Edit" : "Add"} ${props.type}`;
}

/**
 * A closed dialog is unmounted, so the next opening starts with fresh form state and the default
 * values of that moment.
 */
export function PtzDialog(props: Props) {
  return props.isOpen && <OpenDialog {...props} />;
}

function OpenDialog(given: Props) {
  // The frame and the forms get this one wrapped function in place of the caller's, so they close
  // in the same way.
  const props = { ...given, closeModal: useOwnClose(given.closeModal) };
  const isWide = props.type === "Trace" || props.type === "Task";

  return (
    <Dialog open fullWidth maxWidth={false} onClose={props.closeModal} slotProps={{ paper: { sx: { maxWidth: isWide ? 673 : 400 } } }}>
      <DialogTitle>{titleOf(props)}</DialogTitle>
      {props.type === "Preset" && <PtzPresetForm {...props} />}
      {props.type === "Trace" && <PtzTraceForm {...props} />}
      {props.type === "Group" && <PtzGroupForm {...props} />}
      {props.type === "Task" && <PtzTaskForm {...props} />}
    </Dialog>
  );
}
