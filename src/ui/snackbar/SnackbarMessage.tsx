import Alert, { type AlertColor, type AlertProps } from "@mui/material/Alert";
import { elevation2 } from "../theme/ThemeTokens";

/** Below the top bar at its tallest (two rows), and below the scanner's close button. */
export const SNACKBAR_TOP = "calc(90px + env(safe-area-inset-top))";

/** The one look of every snackbar. */
export function SnackbarMessage(props: Pick<AlertProps, "children" | "style" | "ref"> & { severity: AlertColor }) {
  return (
    <Alert
      variant="filled"
      {...props}
      sx={{
        ...elevation2,
        py: 1.5,
        width: { xs: "100%", sm: "auto" },
        minWidth: { sm: 288 },
        maxWidth: { sm: 520 },
        "& .MuiAlert-message": { fontSize: "0.875rem", fontWeight: 400, overflowWrap: "anywhere", whiteSpace: "pre-line" },
        "&& .MuiAlert-message > :first-of-type": { color: "inherit" },
      }}
    />
  );
}
