import Box from "@mui/material/Box";
import { deviceHealthStatuses } from "~/ui/health/DeviceHealth";

type Props = {
  health: "Critical" | "Limited" | "Healthy";
  /** How many devices cause it. */
  count?: string | number;
};

/** The health of a customer or a location. */
export function HealthStatus({ health, count }: Props) {
  const [, label, , icon] = deviceHealthStatuses[health];
  return (
    <Box
      component="span"
      role="img"
      aria-label={count === undefined ? label : `${label}: ${count}`}
      title={label}
      sx={{ display: "inline-flex", alignItems: "center", gap: 1, flexShrink: 0 }}
    >
      {icon}
      {count}
    </Box>
  );
}
