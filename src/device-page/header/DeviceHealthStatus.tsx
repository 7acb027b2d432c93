/*
 * Shows a device's health as a coloured dot and a line of text, or nothing when healthLine has
 * nothing to tell. The caller passes the connection and authentication findings; the battery and
 * over-current findings are read here, and healthLine weighs them all together.
 */
import type { SxProps, Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { useBatteryCountMismatch } from "~/power/ups/useBatteryCountMismatch";
import type { PoeNotice } from "~/services/devices/deviceDetails";
import { HealthDot } from "~/ui/health/HealthDot";
import { sxList } from "~/ui/theme/sxList";
import { DEVICE_STATUS_CACHE_KEY } from "../record/furtherReads";
import { usePowerUnitStatus } from "../record/usePowerUnitStatus";
import { type HealthFindings, healthLine } from "./healthLine";

type Props = Pick<HealthFindings, "connectionState" | "doesSolvaneNeedAuthentication" | "tempSensorActiveAlarms"> & {
  deviceId?: string;
  deviceType?: string;
  poe?: PoeNotice;
  sx?: SxProps<Theme>;
};

export function DeviceHealthStatus({ deviceId = "", deviceType = "", poe, sx, ...findings }: Props) {
  const hasCountMismatch = useBatteryCountMismatch(deviceId, deviceType);
  // The second argument is true for each type but VOLTARO; power may be undefined, so its fields
  // are read with a question mark.
  const { data: power } = usePowerUnitStatus(deviceId, deviceType !== "VOLTARO", DEVICE_STATUS_CACHE_KEY);
  // A missing battery reading becomes the text "UNDEFINED", which is not "BAD", so it raises no
  // alarm; "bad" and "Bad" both do.
  const line = healthLine({
    ...findings,
    notifyPoe: poe?.notifyPoe,
    overCurrent: power?.isOcpTriggered,
    batteryNeedsAttention: hasCountMismatch || String(power?.batteryHealth).toUpperCase() === "BAD",
  });
  if (!line) return null;

  return (
    <Typography variant="body2" sx={[{ display: "flex", alignItems: "baseline", gap: 1 }, ...sxList(sx)]}>
      <HealthDot health={line.health} sx={{ flexShrink: 0 }} />
      {line.text}
    </Typography>
  );
}
