/*
 * Shows an alert with a fixed text in place of an area that failed, and a button that goes one
 * step back in the history.
 */
import ErrorIcon from "@mui/icons-material/Error";
import Button from "@mui/material/Button";
import Paper from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import { useNavigate } from "react-router";

export function RouteErrorFallback({ error }: { error?: string }) {
  const navigate = useNavigate();
  // `error` only decides whether the alert appears; its text is not displayed. An empty message
  // draws nothing.
  if (!error) return null;
  return (
    <Paper role="alert" variant="outlined" sx={{ m: 2, p: 2, display: "flex", alignItems: "center", gap: 2, borderColor: "error.dark" }}>
      <ErrorIcon color="error" fontSize="large" />
      <Typography sx={{ flexGrow: 1 }}>An unknown application error has occurred, please try again.</Typography>
      <Button variant="text" onClick={() => navigate(-1)} sx={{ flexShrink: 0 }}>
        Go back
      </Button>
    </Paper>
  );
}
