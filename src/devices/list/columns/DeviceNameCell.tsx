/*
 * Draws the line with a device's name, which links to its details except in the table named
 * "Discovered Devices", where it is plain text. After the name come a chip for a primary
 * controller and then either the caller's actions or the monitoring bell.
 */
import Box from "@mui/material/Box";
import Chip from "@mui/material/Chip";
import type { ReactNode } from "react";
import { useLocation } from "react-router";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { useDeviceLinks } from "../useDeviceLinks";
import { CellLink } from "./CellLink";
import { MonitoringBell } from "./MonitoringBell";

type Props = {
  /** `isPrimary` marks the primary controller of the location's automation project. */
  row: DeviceListItem & { isPrimary?: boolean };
  fontSize?: number | string;
  isMobile?: boolean;
  /** Stands in place of the bell with `isMobile` or `hideNotification`. */
  mobileActions?: ReactNode;
  hideNotification?: boolean;
  tableName?: string;
  tabIndex?: number;
};

/**
 * `minWidth: 0` lets the line shrink below the width of its text; otherwise a long name would push
 * the chips out instead of ending in an ellipsis.
 */
const nameLine = { display: "flex", alignItems: "center", gap: 1, flex: 1, minWidth: 0, fontWeight: 500 };

export function DeviceNameCell({ row, fontSize, isMobile, mobileActions, hideNotification = false, tableName = "", tabIndex }: Props) {
  const { deviceDetailsLink } = useDeviceLinks(row);
  const isProjectPage = /room-management|automation_management/.test(useLocation().pathname);
  // The flag on the row is not enough: the chip also needs an Orrin device, a room other than
  // "Unassigned" and one of the two project pages.
  const isPrimary = row.isPrimary && row.type === "ORRIN" && row.roomName !== "Unassigned" && isProjectPage;
  const id = `device-list_${row.deviceId}_name`;

  return (
    <Box sx={nameLine} style={{ fontSize }}>
      {tableName === "Discovered Devices" ? (
        <span id={id} className="cell-text">
          {row.name}
        </span>
      ) : (
        <CellLink id={id} to={deviceDetailsLink} title={row.name} tabIndex={tabIndex}>
          {row.name}
        </CellLink>
      )}
      {isPrimary && <Chip size="small" label="Primary" />}
      {isMobile || hideNotification ? mobileActions : <MonitoringBell isEnabled={row.hasNotificationsEnabled} />}
    </Box>
  );
}
