import Box from "@mui/material/Box";
import { formatBadgeCount } from "../customerDisplay";

/** A red dot, with the count if it is asked for. Without offline devices it only keeps its place. */
export function OfflineMark({ count = 0, showsCount }: { count?: number; showsCount?: boolean }) {
  return (
    <Box
      component="span"
      role="img"
      title="Monitored Devices Offline"
      aria-label={`Monitored Devices Offline: ${count}`}
      sx={{
        display: "inline-flex",
        alignItems: "center",
        gap: 0.5,
        flex: "none",
        minWidth: 24,
        visibility: count > 0 ? undefined : "hidden",
      }}
    >
      <Box component="span" sx={{ width: 8, height: 8, borderRadius: "50%", bgcolor: "error.main" }} />
      {showsCount && (
        <Box component="span" sx={{ typography: "caption", color: "ink.error" }}>
          {formatBadgeCount(count)}
        </Box>
      )}
    </Box>
  );
}
