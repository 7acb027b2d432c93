import Button from "@mui/material/Button";
import type { SnackbarKey } from "notistack";
import { useEffect } from "react";
import { onUnreadRecords } from "~/services/lateReports";
import { useSnackbar } from "./useSnackbar";

const TEXT = "The change was saved, but the present state could not be read.";

/** Stays until the records have been read: what the screen shows meanwhile is what was written. */
export function UnreadRecordNotice() {
  const { enqueueWarningSnackbar, closeSnackbar } = useSnackbar();

  useEffect(() => {
    let unread: (() => unknown)[] = [];
    let shown: SnackbarKey | undefined;

    function forget() {
      shown = undefined;
    }

    function close() {
      if (shown !== undefined) closeSnackbar(shown);
      forget();
    }

    function reload() {
      close();
      for (const readAgain of unread) readAgain();
    }

    // One that has been closed fades for a moment, and would count as a duplicate.
    const options = { persist: true, preventDuplicate: false, onClose: forget };

    const button = (
      <Button color="inherit" variant="outlined" size="small" onClick={reload} sx={{ position: "relative", zIndex: 1 }}>
        Reload
      </Button>
    );
    const notice = (
      <>
        {TEXT} {button}
      </>
    );
    return onUnreadRecords((reads) => {
      unread = reads;
      if (reads.length) shown ??= enqueueWarningSnackbar(notice, options);
      else close();
    });
  }, [enqueueWarningSnackbar, closeSnackbar]);

  return null;
}
