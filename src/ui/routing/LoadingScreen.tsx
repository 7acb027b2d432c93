import Box from "@mui/material/Box";
import LinearProgress from "@mui/material/LinearProgress";
import Paper from "@mui/material/Paper";

export function LoadingScreen() {
  return (
    <Paper square sx={{ width: "100%", height: "100%", overflow: "hidden", bgcolor: "transparent" }}>
      <LinearProgress aria-label="Loading" />
      <Box sx={{ height: "100%" }} />
    </Paper>
  );
}
