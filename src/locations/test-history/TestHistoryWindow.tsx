/*
 * Wraps the test history chart in a dialog with a close action, and passes on all props but its
 * own two.
 */
import Dialog from "@mui/material/Dialog";
import { DialogCloseActions } from "~/ui/dialogs/DialogCloseActions";
import { colors } from "~/ui/theme/ThemeTokens";
import { TestHistoryChart, type TestHistoryProps } from "./TestHistoryChart";

/**
 * On screens up to 600 px wide, the paper takes nearly the full width.
 */
const paperLook = { bgcolor: colors.gray.lightest, "@media (max-width: 600px)": { width: "98%", mx: 0 } };

/** The history over the page. Each opening starts at the current week. */
export function TestHistoryWindow({ isOpen, handleClose, ...chart }: TestHistoryProps & { isOpen: boolean; handleClose: () => void }) {
  // A Material UI dialog unmounts its content once closed, so the chart's filter, span and week
  // are lost with it.
  return (
    <Dialog
      open={isOpen}
      onClose={handleClose}
      fullWidth
      maxWidth="md"
      slotProps={{ backdrop: { transitionDuration: 500 }, paper: { "aria-label": "Test history", sx: paperLook } }}
    >
      <TestHistoryChart {...chart} />
      <DialogCloseActions onClose={handleClose} />
    </Dialog>
  );
}
