import Box from "@mui/material/Box";
import type { ReactNode, SubmitEvent } from "react";

/** A form around a dialog's content and actions, in which the content still scrolls by itself. */
export function DialogForm({ onSubmit, children }: { onSubmit: () => void; children: ReactNode }) {
  function submit(event: SubmitEvent) {
    event.preventDefault();
    // React hands events up through portals, to the form of the screen beneath.
    event.stopPropagation();
    onSubmit();
  }

  return (
    <Box
      component="form"
      noValidate
      onSubmit={submit}
      sx={{ display: "flex", flexDirection: "column", minHeight: 0, ".MuiDialogTitle-root + & > .MuiDialogContent-root": { pt: 0 } }}
    >
      {children}
    </Box>
  );
}
