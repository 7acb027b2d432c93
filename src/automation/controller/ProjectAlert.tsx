/*
 * Gives the project notices one common look, built on the MUI Alert, with a text button that is a
 * router link and so changes the page without a reload.
 */
import Alert, { type AlertColor } from "@mui/material/Alert";
import AlertTitle from "@mui/material/AlertTitle";
import Button from "@mui/material/Button";
import type { ReactNode } from "react";
import { Link } from "react-router";

type Props = { severity?: AlertColor; title?: string; action?: ReactNode; children: ReactNode };

/** On a phone the action stands under the text. */
export function ProjectAlert({ severity = "info", title, action, children }: Props) {
  // A condition that fails hands over false as the action. It is turned into undefined because MUI
  // leaves out the action area just for null and undefined, and would otherwise render it empty.
  return (
    <Alert
      severity={severity}
      action={action || undefined}
      sx={{ mb: 2, flexWrap: { xs: "wrap", sm: "nowrap" } }}
      slotProps={{
        message: { sx: { flex: 1, fontSize: "body2.fontSize" } },
        action: { sx: { pt: 0, flexBasis: { xs: "100%", sm: "auto" }, justifyContent: "flex-end", whiteSpace: "nowrap" } },
      }}
    >
      {title && <AlertTitle>{title}</AlertTitle>}
      {children}
    </Alert>
  );
}

export function AlertLink({ to, state, children }: { to: string; state?: object; children: string }) {
  // The button takes its colour from the alert's severity through "inherit".
  return (
    <Button component={Link} to={to} state={state} variant="text" color="inherit" size="small">
      {children}
    </Button>
  );
}
