import Alert, { type AlertColor, type AlertProps } from "@mui/material/Alert";
import { floatingEdge } from "../theme/floatingEdge";
import { elevation2 } from "../theme/ThemeTokens";

/** Over the top bar's account row: a screen's own way back, its menu and its tabs stay free. */
export const SNACKBAR_TOP = "env(safe-area-inset-top, 0px)";

/** The one look of every snackbar. */
export function SnackbarMessage(props: Pick<AlertProps, "children" | "style" | "ref"> & { severity: AlertColor }) {
  return (
    <Alert
      role="alert"
      variant="filled"
      {...props}
      sx={(theme) => ({
        ...elevation2,
        // The left edge has the severity's colour.
        borderBlock: floatingEdge(theme).border,
        borderRight: floatingEdge(theme).border,
        py: 1.5,
        width: { xs: "100%", sm: "auto" },
        minWidth: { sm: 288 },
        maxWidth: { sm: 520 },
        "& .MuiAlert-message": { fontSize: "0.875rem", fontWeight: 400, overflowWrap: "anywhere", whiteSpace: "pre-line" },
        "&& .MuiAlert-message > :first-of-type": { color: "inherit" },
      })}
    />
  );
}
