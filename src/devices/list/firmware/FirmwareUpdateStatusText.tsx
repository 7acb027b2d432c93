/*
 * Shows the label of a device's firmware job. While a firmware job still waits, the label is a
 * link-like button that asks to cancel it.
 */
import Link from "@mui/material/Link";
import Typography from "@mui/material/Typography";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { firmwareStatusLabels } from "./firmwareRules";
import { useCancelFirmwareUpdate } from "./useCancelFirmwareUpdate";

export function FirmwareUpdateStatusText({ row, tabIndex }: { row: DeviceListItem; tabIndex?: number }) {
  const cancelFirmwareUpdate = useCancelFirmwareUpdate();
  const label = firmwareStatusLabels[row.firmwareUpdateStatus];
  // Only a waiting job of type FIRMWARE can be cancelled here. IN-PROGRESS, or another update
  // type, gives plain text.
  if (row.firmwareUpdateStatus !== "WAITING" || row.updateType !== "FIRMWARE") return <Typography variant="caption">{label}</Typography>;

  return (
    <Link
      component="button"
      type="button"
      variant="caption"
      title="Cancel the update"
      tabIndex={tabIndex}
      sx={{ fontStyle: "italic" }}
      onClick={(click) => cancelFirmwareUpdate(click, row.deviceId)}
    >
      {label}
    </Link>
  );
}
