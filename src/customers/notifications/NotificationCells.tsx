/*
 * Supplies the cell contents for the list of device notifications, in both its table and card
 * views. The customer and device cells take a row and speak for it through its first event,
 * greying out a row that has been read. `DeviceStatus` and `GoToDeviceButton` know nothing of rows
 * and can be used for a single event.
 */
import ArrowForward from "@mui/icons-material/ArrowForward";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import MuiLink from "@mui/material/Link";
import type { ReactNode } from "react";
import { Link } from "react-router";
import type { ConnectionState } from "~/services/devices/ConnectionState";
import { TooltipGlyph } from "~/ui/older/fields/TooltipGlyph";
import {
  connectionStatus,
  connectionWarnings,
  deviceDetailsAddress,
  deviceTabAddress,
  firstEvent,
  isUnread,
  type NotificationRow,
} from "./notification";
import type { DeviceNotificationEvent } from "./notifications.slice";

/**
 * `minWidth: 0` lets a flex item shrink below the width of its text; without it the ellipsis would
 * not appear.
 */
const oneLine = { minWidth: 0, overflow: "hidden", textOverflow: "ellipsis", whiteSpace: "nowrap" } as const;
const textColorOf = (row: NotificationRow) => (isUnread(row) ? "text.primary" : "text.disabled");

type CellProps = { row: NotificationRow; isCardView: boolean };

/**
 * `tabIndex` comes from the caller and goes to the element that takes focus, here the link.
 */
export function CustomerCell({ row, isCardView, tabIndex }: CellProps & { tabIndex: number }) {
  const event = firstEvent(row);
  const look = { ...oneLine, color: textColorOf(row), fontWeight: isCardView && isUnread(row) ? 700 : 400 };
  // Only a row with exactly one event links to a device, as a link on a longer row would stand for
  // its first event alone. A row without events gives an empty box.
  if (!event || row.events.length > 1) return <Box sx={look}>{event?.customerName}</Box>;
  return (
    <MuiLink component={Link} to={deviceDetailsAddress(event)} tabIndex={tabIndex} sx={look}>
      {event.customerName}
    </MuiLink>
  );
}

/**
 * A row without events shows a "Disconnected" dot, no name and no warning. The row's colour is
 * passed on in card view only.
 */
export function DeviceCell({ row, isCardView, tabIndex }: CellProps & { tabIndex: number }) {
  const event = firstEvent(row);
  return (
    <DeviceStatus state={event?.type} color={isCardView ? textColorOf(row) : undefined} tabIndex={tabIndex}>
      {event?.deviceName?.trim()}
    </DeviceStatus>
  );
}

type StatusProps = { state?: ConnectionState; color?: string; hidesWarning?: boolean; tabIndex?: number; children: ReactNode };

/** A text between the dot of a connection state and, where only one side reaches the device, the warning that says which. */
export function DeviceStatus({ state, color, hidesWarning, tabIndex, children }: StatusProps) {
  const status = connectionStatus(state);
  // Only states with an entry in `connectionWarnings` show the glyph; an absent state is stopped
  // before the lookup.
  const warning = state && !hidesWarning && connectionWarnings[state];
  return (
    <Box sx={{ display: "flex", alignItems: "center", gap: 1.5, minWidth: 0, color }}>
      <Box role="img" aria-label={status.word} sx={{ flex: "none", width: 8, height: 8, borderRadius: "50%", bgcolor: status.color }} />
      <Box sx={oneLine}>{children}</Box>
      {warning && (
        <TooltipGlyph
          variant="popup-alert"
          color="warning"
          size="large"
          background="warning"
          anchor="right"
          content={warning}
          tabIndex={tabIndex}
        />
      )}
    </Box>
  );
}

/**
 * Opens the device at the tab of the event's protocol, or at its details if it has none.
 */
export function GoToDeviceButton({ event, tabIndex }: { event: DeviceNotificationEvent; tabIndex?: number }) {
  return (
    <Button
      component={Link}
      to={deviceTabAddress(event)}
      variant="text"
      size="small"
      endIcon={<ArrowForward />}
      tabIndex={tabIndex}
      sx={{ flex: "none", whiteSpace: "nowrap" }}
    >
      Go To Device
    </Button>
  );
}
