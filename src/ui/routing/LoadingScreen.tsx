/*
 * Fills the space of a screen that is still loading with a transparent sheet and the page's
 * loading indicator.
 */
import Box from "@mui/material/Box";
import Paper from "@mui/material/Paper";
import { PageLoadingIndicator } from "../feedback/PageLoadingIndicator";

export function LoadingScreen() {
  return (
    <Paper square sx={{ width: "100%", height: "100%", overflow: "hidden", bgcolor: "transparent" }}>
      <PageLoadingIndicator />
      <Box sx={{ height: "100%" }} />
    </Paper>
  );
}
