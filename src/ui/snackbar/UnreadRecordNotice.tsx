import Button from "@mui/material/Button";
import { useEffect } from "react";
import { onUnreadRecord } from "~/services/lateReports";
import { useSnackbar } from "./useSnackbar";

const TEXT = "The change was saved, but the present state could not be read.";

/** Stays until it is answered: what the screen shows meanwhile is what was written, not what was read. */
export function UnreadRecordNotice() {
  const { enqueueWarningSnackbar, closeSnackbar } = useSnackbar();

  useEffect(() => {
    const waiting = new Set<() => unknown>();
    return onUnreadRecord((readAgain) => {
      waiting.add(readAgain);
      const reload = () => {
        closeSnackbar(TEXT);
        const reads = [...waiting];
        waiting.clear();
        for (const read of reads) read();
      };
      const button = (
        <Button color="inherit" variant="outlined" size="small" onClick={reload} sx={{ position: "relative", zIndex: 1 }}>
          Reload
        </Button>
      );
      enqueueWarningSnackbar(
        <>
          {TEXT} {button}
        </>,
        { key: TEXT, persist: true },
      );
    });
  }, [enqueueWarningSnackbar, closeSnackbar]);

  return null;
}
