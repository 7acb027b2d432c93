import LinearProgress from "@mui/material/LinearProgress";

/** Stands in for a page or a form while its data load. */
export function PageLoadingIndicator() {
  return <LinearProgress aria-label="Loading" sx={{ width: "100%", flexShrink: 0 }} />;
}
