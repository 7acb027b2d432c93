/*
 * Supplies the cells of the older notifications table and the small table of events inside an
 * expanded incident. The cells adapt to two widths, "sm" for phones and "lg" for crowded screens,
 * and a phone is below both. `isLink` tells whether the incident has a single event: then its
 * cells may lead to the device, otherwise the links are left to the lines of `EventsTable`.
 */
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import type { ReactNode } from "react";
import { Link } from "react-router";
import { FontIcon } from "~/ui/icons/FontIcon";
import { LegacyCheckbox } from "~/ui/older/fields/LegacyCheckbox";
import { Table } from "~/ui/older/table/Table";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { DeviceStatus, GoToDeviceButton } from "../NotificationCells";
import { connectionStatus, deviceDetailsAddress, deviceTabAddress, formatNotificationTimestamp } from "../notification";
import type { DeviceNotificationEvent } from "../notifications.slice";

type AcknowledgeProps = {
  referenceId: string;
  isUnread: boolean;
  isTicked: boolean;
  onTick: (isTicked: boolean) => void;
  isOpen: boolean;
  /** Absent for a row that cannot expand. */
  onOpen?: (referenceId: string) => void;
};

/**
 * Clicks stop at this cell, so that ticking or expanding does not also count as a press on the
 * surrounding row. The bar and the checkbox box keep their widths when the row is read, which
 * holds the expand button in the same place from row to row.
 */
export function AcknowledgeCell({ referenceId, isUnread, isTicked, onTick, isOpen, onOpen }: AcknowledgeProps) {
  return (
    <Box sx={{ display: "flex", alignItems: "center", gap: 1 }} onClick={(event) => event.stopPropagation()}>
      <Box sx={{ flex: "none", width: 4, height: 24, borderRadius: 1, bgcolor: isUnread ? "primary.main" : "transparent" }} />
      <Box sx={{ flex: "none", width: 20 }}>
        {isUnread && <LegacyCheckbox name="acknowledge" aria-label="acknowledge" checked={isTicked} onChange={onTick} />}
      </Box>
      {onOpen && (
        <IconButton size="small" aria-label="Events" aria-expanded={isOpen} onClick={() => onOpen(referenceId)}>
          <FontIcon variant={isOpen ? "arrow-up" : "arrow-down"} />
        </IconButton>
      )}
    </Box>
  );
}

type EventProps = { event: DeviceNotificationEvent; isLink: boolean };

/**
 * Without `isLink` the same content is drawn in a plain block, so callers need not tell the two
 * cases apart.
 */
function DetailsLink({ event, isLink, children }: EventProps & { children: ReactNode }) {
  if (!isLink) return <div>{children}</div>;
  return (
    <Box component={Link} to={deviceDetailsAddress(event)} sx={{ display: "block", color: "inherit", fontWeight: "inherit" }}>
      {children}
    </Box>
  );
}

/**
 * The phone layout's single cell for customer, location and device. The warning is hidden here,
 * unlike in the device column of the wide layout.
 */
export function TitleBlock({ event, isLink }: EventProps) {
  return (
    <DetailsLink event={event} isLink={isLink}>
      <Box sx={{ fontWeight: 500 }}>{event.customerName}</Box>
      <div>{event.locationName}</div>
      <Box sx={{ display: "grid" }}>
        <DeviceStatus state={event.type} hidesWarning>
          {event.deviceName}
        </DeviceStatus>
      </Box>
    </DetailsLink>
  );
}

function StackedTimestamp({ timestamp }: Pick<DeviceNotificationEvent, "timestamp">) {
  // Splits at the spaces: "03/04/2025 3:06:07 PM" gives the date "03/04/2025" and the rest
  // "3:06:07" and "PM", which are joined again to "3:06:07 PM". An empty text leaves both lines
  // empty.
  const [date, ...time] = formatNotificationTimestamp(timestamp).split(" ");
  return (
    <Box sx={{ whiteSpace: "nowrap" }}>
      <div>{date}</div>
      <div>{time.join(" ")}</div>
    </Box>
  );
}

/**
 * One line on wide screens, two stacked lines below "lg", and below "sm" the stacked lines also
 * become a link if the incident has one event.
 */
export function TimestampCell({ event, isLink }: EventProps) {
  const isPhone = useIsBelow("sm");
  const isCrowded = useIsBelow("lg");
  // Wide screens are settled first, so the phone check below only has to divide the crowded ones.
  if (!isCrowded) return <Box sx={{ whiteSpace: "nowrap" }}>{formatNotificationTimestamp(event.timestamp)}</Box>;
  if (!isPhone) return <StackedTimestamp timestamp={event.timestamp} />;
  return (
    <DetailsLink event={event} isLink={isLink}>
      <StackedTimestamp timestamp={event.timestamp} />
    </DetailsLink>
  );
}

export function DeviceLinkButton({ event, isLink }: EventProps) {
  const isPhone = useIsBelow("sm");
  const isCrowded = useIsBelow("lg");
  if (!isCrowded) return <GoToDeviceButton event={event} />;
  // On a phone an incident of several events has no button, since its expanded lines link to the
  // device themselves. Between "sm" and "lg" the arrow stays for both kinds.
  if (isPhone && !isLink) return null;
  return (
    <IconButton component={Link} to={deviceTabAddress(event)} size="small" aria-label="Go To Device">
      <FontIcon variant="arrow-right" color="primary" />
    </IconButton>
  );
}

/**
 * Lists the events in the order given. The unlabelled first column indents them beneath their
 * incident and shrinks from 15% to 3% on a phone.
 */
export function EventsTable({ events }: { events: DeviceNotificationEvent[] }) {
  const isPhone = useIsBelow("sm");
  const columns = [
    { name: "blank", label: "", id: "blankNotificationsExpand__header", width: isPhone ? "3%" : "15%" },
    { name: "deviceStatus", label: "Device Status", id: "deviceNotificationsExpand__header", width: isPhone ? "80%" : "24%" },
    { name: "timestamp", label: "Event Timestamp", id: "timestampNotificationsExpand__header", width: isPhone ? "15%" : undefined },
  ];
  // On a phone the whole line leads to the device's tab, so the timestamp is given `isLink` false
  // and does not put a second link inside it. On wider screens the line has no address, because
  // the incident's own row already offers the button.
  const lines = events.map((event) => ({
    key: event.eventId,
    linksTo: isPhone ? deviceTabAddress(event) : undefined,
    blank: "",
    deviceStatus: (
      <DeviceStatus state={event.type} hidesWarning={isPhone}>
        {connectionStatus(event.type).word}
      </DeviceStatus>
    ),
    timestamp: <TimestampCell event={event} isLink={false} />,
  }));
  return <Table variant="scale" columnConfig={columns} rowData={lines} />;
}
