/*
 * Draws the panel that stands in for the application after a failure, with three buttons that
 * differ in the address they load. "Try Again" reloads the current one, "Reload Application" goes
 * to the root, and "Cancel" steps back in the history first.
 */
import RefreshIcon from "@mui/icons-material/Refresh";
import RestartAltIcon from "@mui/icons-material/RestartAlt";
import Button from "@mui/material/Button";
import Container from "@mui/material/Container";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { reloadPage } from "~/services/page";

/** The last resort: every way out of it loads the page anew. It never shows what went wrong. */
export function ErrorFallbackPanel() {
  return (
    <Container maxWidth="sm" sx={{ height: "100%", display: "grid", alignContent: "center" }}>
      <Paper role="alert" elevation={3} sx={{ p: 5, textAlign: "center" }}>
        <Typography variant="h2" component="h1" gutterBottom>
          Something went wrong
        </Typography>
        <Typography color="textSecondary">We encountered an unexpected issue while processing your request.</Typography>
        <ErrorFallbackActions />
      </Paper>
    </Container>
  );
}

/**
 * history.back() returns before the address has changed, so a reload at once could load the failed
 * page again. The reload is still needed after a step within the application, which changes the
 * address but leaves this panel standing.
 */
function goBack() {
  setTimeout(() => reloadPage(), 500);
  history.back();
}

function ErrorFallbackActions() {
  return (
    <Stack direction={{ xs: "column-reverse", lg: "row" }} sx={{ mt: 5, gap: 2 }}>
      <Button size="small" variant="text" onClick={goBack} sx={{ mr: { lg: "auto" } }}>
        Cancel
      </Button>
      <Button size="small" variant="outlined" startIcon={<RestartAltIcon />} onClick={() => reloadPage("/")}>
        Reload Application
      </Button>
      <Button size="small" startIcon={<RefreshIcon />} onClick={() => reloadPage()}>
        Try Again
      </Button>
    </Stack>
  );
}
