/*
 * Draws the notifications in the older table, with one line per incident that expands into its
 * events. `useNotifications` supplies the rows, the selection and the acknowledging; this
 * component adds which incident is open and how many rows are drawn. `linesOf` turns a row into
 * one or two table lines whose keys match the column names. Selecting works on row ids, and the
 * hook derives the event ids from them when Acknowledge is pressed.
 */
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { LegacyCheckbox } from "~/ui/older/fields/LegacyCheckbox";
import { LegacyButton } from "~/ui/older/LegacyButton";
import { Table } from "~/ui/older/table/Table";
import type { TableColumn, TableRowData } from "~/ui/older/table/tableModel";
import { PageTitle } from "~/ui/page/PageTitle";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { DeviceStatus } from "../NotificationCells";
import { firstEvent, isUnread, type NotificationRow } from "../notification";
import { useNotifications } from "../useNotifications";
import { AcknowledgeCell, DeviceLinkButton, EventsTable, TimestampCell, TitleBlock } from "./rowParts";

/** This table draws every row that it is given. */
const ROWS_AT_A_TIME = 50;

/**
 * The names are the keys under which `linesOf` stores its cells, so a renamed column must be
 * renamed there too.
 */
const wideColumns: TableColumn[] = [
  { name: "acknowledge", label: "", width: 100 },
  { name: "customerName", label: "Customer Name" },
  { name: "locationName", label: "Location" },
  { name: "device", label: "Device Name" },
  { name: "time", label: "Event Timestamp" },
  { name: "link", label: "", align: "right" },
];
/**
 * Customer, location and device share the single "title" cell on a phone, which leaves four
 * columns instead of six.
 */
const phoneColumns: TableColumn[] = [{ name: "acknowledge", width: 36 }, { name: "title" }, { name: "time" }, { name: "link" }];

export function LegacyNotificationsTable() {
  const { rows, selection, setSelection, ...notifications } = useNotifications();
  // Holds one reference, so opening an incident closes the one that was open before.
  const [openReference, setOpenReference] = useState<string>();
  const [shownCount, setShownCount] = useState(ROWS_AT_A_TIME);
  const columns = useIsBelow("sm") ? phoneColumns : wideColumns;
  const shownRows = rows.slice(0, shownCount);
  // Taken from `rows` and not from `shownRows`: with 60 unread rows, "Select all" ticks 60
  // although 50 are drawn.
  const unreadIds = rows.filter(isUnread).map((row) => row.id);

  function linesOf(row: NotificationRow): TableRowData[] {
    const event = firstEvent(row);
    // A row without events has nothing to show or link to, so it gives no line at all.
    if (!event) return [];
    // The first check matters for a row that lacks a reference: undefined would equal the initial
    // state, and the row would be drawn open.
    const isOpen = openReference !== undefined && row.referenceId === openReference;
    // An incident of one event links straight to its device. One of several events gets the expand
    // button instead, because `onOpen` is passed just when this is false.
    const isLink = row.events.length === 1;
    // Carries the cells of both layouts at once; `columnConfig` names the ones that belong to the
    // current width.
    const summary = {
      key: row.id,
      isOpen,
      acknowledge: (
        <AcknowledgeCell
          referenceId={row.referenceId}
          isUnread={isUnread(row)}
          isTicked={selection.includes(row.id)}
          onTick={(isTicked) => setSelection(isTicked ? [...selection, row.id] : selection.filter((id) => id !== row.id))}
          isOpen={isOpen}
          onOpen={isLink ? undefined : (referenceId) => setOpenReference(isOpen ? undefined : referenceId)}
        />
      ),
      title: <TitleBlock event={event} isLink={isLink} />,
      customerName: event.customerName ?? "",
      locationName: event.locationName ?? "",
      device: <DeviceStatus state={event.type}>{event.deviceName}</DeviceStatus>,
      time: <TimestampCell event={event} isLink={isLink} />,
      link: <DeviceLinkButton event={event} isLink={isLink} />,
    };
    if (!isOpen) return [summary];
    // Spans the full width of the current layout, six columns or four.
    const events = (
      <td colSpan={columns.length}>
        <EventsTable events={row.events} />
      </td>
    );
    // The expanded part is a line of its own, stored under "acknowledge" because that is the first
    // column in both layouts. The suffix keeps its key apart from that of the summary line.
    return [summary, { key: `${row.id}-events`, isDropdown: true, acknowledge: events }];
  }

  return (
    <Stack sx={{ gap: 2, pb: 3 }}>
      <PageTitle title="Notifications" />
      {notifications.hasFailed ? (
        <ReadFailure text="The notifications could not be loaded." onReload={notifications.reload} />
      ) : (
        <>
          <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
            <LegacyCheckbox
              disabled={unreadIds.length === 0}
              checked={unreadIds.length > 0 && unreadIds.every((id) => selection.includes(id))}
              onChange={(isTicked) => setSelection(isTicked ? unreadIds : [])}
            >
              Select all
            </LegacyCheckbox>
            <LegacyButton disabled={selection.length === 0} isLoading={notifications.isAcknowledging} onClick={notifications.acknowledge}>
              Acknowledge
            </LegacyButton>
          </Stack>
          <Table
            variant="scale"
            isLoading={notifications.isLoading}
            columnConfig={columns}
            rowData={shownRows.flatMap(linesOf)}
            noResultsIcon="menu-notifications"
            noResultsTitle="No Notifications"
            noResultsDescription={null}
          />
          {rows.length > shownCount && (
            <LegacyButton variant="text" onClick={() => setShownCount(shownCount + ROWS_AT_A_TIME)}>
              Show more
            </LegacyButton>
          )}
        </>
      )}
    </Stack>
  );
}
