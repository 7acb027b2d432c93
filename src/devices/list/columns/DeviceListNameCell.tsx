/*
 * Draws a device's name for the table and for the card, adding on category pages a chip for the
 * agent chosen for device discovery. In the table the chip goes below the name. The card instead
 * places the health and the bell in its left margin, and passes the chip and the bell to the name
 * cell as its actions.
 */
import Box from "@mui/material/Box";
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

/**
 * Both places are absolute and rely on the left padding of `deviceCardStyle` to keep the name
 * clear of them; a smaller padding would bring the name under the icons.
 */
const statusPlace = { position: "absolute", top: 14, left: 12 };
const bellPlace = { position: "absolute", top: 48, left: 16 };

/** In a table's narrow column the chip beside the name would leave one letter of it. */
const nameAboveChip = {
  display: "grid",
  gridTemplateColumns: "minmax(0, 1fr)",
  flex: 1,
  minWidth: 0,
  // Both fit into a compact row.
  lineHeight: "18px",
  "& > .MuiChip-root": { justifySelf: "start", height: 16 },
};

export function DeviceListNameCell({ row, isCardView, tabIndex }: { row: DeviceListItem; isCardView?: boolean; tabIndex?: number }) {
  const isCategoryPage = useLocation().pathname.includes("categories");
  // Created only on a category page, so rows elsewhere do not mount the chip and its settings
  // query.
  const chip = isCategoryPage && <PrimaryAgentChip deviceId={row.deviceId} tabIndex={tabIndex} />;
  if (!isCardView) {
    return (
      <Box sx={nameAboveChip}>
        <DeviceNameCell row={row} tabIndex={tabIndex} />
        {chip}
      </Box>
    );
  }

  // The name cell gets these with `hideNotification`, so it does not draw a second bell of its
  // own.
  const marks = (
    <>
      {chip}
      <MonitoringBell isEnabled={row.hasNotificationsEnabled} sx={bellPlace} />
    </>
  );
  return (
    <>
      <DeviceStatusCell row={row} sx={statusPlace} />
      <DeviceNameCell row={row} hideNotification mobileActions={marks} tabIndex={tabIndex} />
      {row.isFirmwareUpdateAvailable && <FirmwareUpdateChip row={row} />}
    </>
  );
}

/** Marks the agent that scans the location's network. */
function PrimaryAgentChip({ deviceId, tabIndex }: { deviceId: string; tabIndex?: number }) {
  const ids = useLocationIds();
  // `currentData` is empty while another location's settings load, so the former location's agent
  // is not marked meanwhile. Without a location id the query is skipped.
  const { currentData: settings } = useGetProSettingsQuery(ids.locationId || skipToken);
  if (settings?.deviceDiscovery?.deviceId !== deviceId) return null;
  const configuration = locationAddress(ids, "categories/remote-management/configuration");
  return <Chip clickable component={Link} to={configuration} size="small" label="Primary" tabIndex={tabIndex} />;
}
