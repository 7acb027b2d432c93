import Chip from "@mui/material/Chip";
import { skipToken } from "@reduxjs/toolkit/query";
import { Link, useLocation } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { locationAddress } from "~/services/session/addresses";
import { useGetProSettingsQuery } from "~/services/slices/proSettings.slice";
import { FirmwareUpdateChip } from "../firmware/FirmwareUpdateChip";
import { DeviceNameCell } from "./DeviceNameCell";
import { DeviceStatusCell } from "./DeviceStatusCell";
import { MonitoringBell } from "./MonitoringBell";

/** For the card: the margin in which its health and its bell stand. */
export const deviceCardStyle = { pl: 8 };

const statusPlace = { position: "absolute", top: 14, left: 12 };
const bellPlace = { position: "absolute", top: 48, left: 16 };

export function DeviceListNameCell({ row, isCardView, tabIndex }: { row: DeviceListItem; isCardView?: boolean; tabIndex?: number }) {
  const isCategoryPage = useLocation().pathname.includes("categories");
  const marks = (
    <>
      {isCategoryPage && <PrimaryAgentChip deviceId={row.deviceId} tabIndex={tabIndex} />}
      <MonitoringBell isEnabled={row.hasNotificationsEnabled} sx={isCardView ? bellPlace : undefined} />
    </>
  );
  return (
    <>
      {isCardView && <DeviceStatusCell row={row} sx={statusPlace} />}
      <DeviceNameCell row={row} hideNotification mobileActions={marks} tabIndex={tabIndex} />
      {isCardView && row.isFirmwareUpdateAvailable && <FirmwareUpdateChip row={row} />}
    </>
  );
}

/** Marks the agent that scans the location's network. */
function PrimaryAgentChip({ deviceId, tabIndex }: { deviceId: string; tabIndex?: number }) {
  const ids = useLocationIds();
  const { currentData: settings } = useGetProSettingsQuery(ids.locationId || skipToken);
  if (settings?.deviceDiscovery?.deviceId !== deviceId) return null;
  const configuration = locationAddress(ids, "categories/remote-management/configuration");
  return <Chip clickable component={Link} to={configuration} size="small" label="Primary" tabIndex={tabIndex} />;
}
