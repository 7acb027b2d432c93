import Box from "@mui/material/Box";
import { deviceHealthStatuses } from "~/ui/health/DeviceHealth";
import { formatBadgeCount, type HealthCounts } from "./customerDisplay";

function worstOf(health: HealthCounts) {
  if (health.hasOfflineDevices) return { status: deviceHealthStatuses.Critical, count: formatBadgeCount(health.offlineDeviceCount) };
  if (health.hasDegradedDevices) return { status: deviceHealthStatuses.Limited, count: formatBadgeCount(health.degradedDeviceCount) };
  return { status: deviceHealthStatuses.Healthy };
}

/** The health of a customer or a location, with the number of devices that cause it. */
export function HealthStatus({ health, withCount = true }: { health: HealthCounts; withCount?: boolean }) {
  const { status, count } = worstOf(health);
  const [, label, , icon] = status;
  const shownCount = withCount ? count : undefined;
  return (
    <Box
      component="span"
      role="img"
      aria-label={shownCount ? `${label}: ${shownCount}` : label}
      title={label}
      sx={{ display: "inline-flex", alignItems: "center", gap: 1, flexShrink: 0 }}
    >
      {icon}
      {shownCount}
    </Box>
  );
}
