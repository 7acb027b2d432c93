/*
 * Lays out the scores it is given as one bordered strip of tiles, in the order of the list. Each
 * score's type picks its icon, caption and element id from a fixed table, and the row's loading
 * state is joined with the score's own before it reaches the tile.
 */
import CheckCircleIcon from "@mui/icons-material/CheckCircle";
import CloudDownloadIcon from "@mui/icons-material/CloudDownload";
import ConfirmationNumberIcon from "@mui/icons-material/ConfirmationNumber";
import DevicesOtherIcon from "@mui/icons-material/DevicesOther";
import ErrorIcon from "@mui/icons-material/Error";
import WarningIcon from "@mui/icons-material/Warning";
import WifiIcon from "@mui/icons-material/Wifi";
import Paper from "@mui/material/Paper";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { HealthTile, type HealthTileConfig, type HealthTileValue } from "./HealthTile";

/**
 * The Record type makes the compiler ask for an entry for every type a score can have. The ids end
 * up in the page, so they must stay unique there.
 */
const configs: Record<HealthTileValue["type"], HealthTileConfig> = {
  critical: { id: "health_critical", icon: <ErrorIcon color="error" />, description: "Critical" },
  limited: { id: "health_limited", icon: <WarningIcon color="warning" />, description: "Limited" },
  healthy: { id: "health_healthy", icon: <CheckCircleIcon color="success" />, description: "Healthy" },
  updates: { id: "health_updates", icon: <CloudDownloadIcon color="info" />, description: (count) => (count === 1 ? "Update" : "Updates") },
  total: { id: "health_total", icon: <DevicesOtherIcon color="primary" />, description: "Total" },
  tickets: {
    id: "health_tickets",
    icon: <ConfirmationNumberIcon color="primary" />,
    description: (count) => (count === 1 ? "Open Ticket" : "Open Tickets"),
  },
  wirelessClients: { id: "health_wirelessClients", icon: <WifiIcon color="primary" />, description: "Wi-Fi Clients" },
};

/**
 * The type is also the React key, so a type may occur only once in scores. A score that is still
 * loading shows a spinner alone, while isLoading puts one in every tile.
 */
export function HealthTileRow({ scores, isLoading }: { scores: HealthTileValue[]; isLoading: boolean }) {
  const [isBelowMd] = useIsBelowMd();
  return (
    <Paper
      component="section"
      aria-label="Device health"
      variant="outlined"
      sx={{
        display: "flex",
        overflow: "hidden",
        "& > *": { flex: "1 1 auto", minWidth: 0 },
        "&& > * + *": { borderLeft: 1, borderColor: "divider" },
      }}
    >
      {scores.map((score) => (
        <HealthTile
          key={score.type}
          statusValue={score}
          config={configs[score.type]}
          isLoading={isLoading || score.isLoading}
          isCenterBox={isBelowMd}
        />
      ))}
    </Paper>
  );
}
