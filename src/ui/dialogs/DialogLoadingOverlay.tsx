/*
 * Dims an area and centres a named spinner in it. The box also catches clicks meant for what lies
 * beneath.
 */
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";

/** Covers its positioned parent. */
export function DialogLoadingOverlay() {
  return (
    <Box sx={{ position: "absolute", inset: 0, zIndex: 1300, display: "grid", placeItems: "center", bgcolor: "rgba(0, 0, 0, 0.1)" }}>
      <CircularProgress size={32} thickness={4} aria-label="Loading" />
    </Box>
  );
}
