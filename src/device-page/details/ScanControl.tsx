/*
 * Offers a new scan of a discovered device and draws nothing for a device of another class. The
 * scan and its progress come from the device context, while the record decides whether the button
 * is enabled.
 */
import RefreshIcon from "@mui/icons-material/Refresh";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import type { MouseEvent } from "react";
import { type DeviceFacts, DeviceSource } from "~/services/devices/deviceDetails";
import { useDevice } from "../DeviceContext";

/** Has the site's agent look at a discovered device again. */
export function ScanControl({ record }: { record: DeviceFacts }) {
  const { isBeingScanned, performHubScan } = useDevice();
  if (record.class !== DeviceSource.Discovered) return null;
  // The spinner takes the button's place, so no second scan can be started here meanwhile.
  if (isBeingScanned) return <CircularProgress size={24} aria-label="Scanning" />;

  function scan(event: MouseEvent) {
    // The title bar around it would fold the card.
    event.stopPropagation();
    performHubScan();
  }

  return (
    <IconButton
      aria-label="Scan device"
      title="Scan device"
      color="primary"
      disabled={!record.canScanDevice || !record.scanDeviceAction}
      onClick={scan}
      sx={{ my: -2 }}
    >
      <RefreshIcon />
    </IconButton>
  );
}
