/*
 * Turns the service's groups of events into grid rows, and answers what the screens ask of them:
 * whether a row is read, what to send to acknowledge a selection, where a device is found, and how
 * states and times are worded.
 */
import dayjs from "dayjs";
import { ConnectionState } from "~/services/devices/ConnectionState";
import { deviceAddress } from "~/services/session/addresses";
import type { Acknowledgement, DeviceNotificationEvent, DeviceNotificationGroup } from "./notifications.slice";

/** The first event speaks for the row; all of them decide whether it is read. */
export type NotificationRow = Required<DeviceNotificationGroup> & { id: string };

/**
 * A group without events takes its id from its place, such as "no-events-2" for the third, so that
 * id changes if the order does.
 */
export function toNotificationRows(groups: DeviceNotificationGroup[] = []): NotificationRow[] {
  return groups.map(({ referenceId, count, events }, place) => ({
    id: events?.[0]?.eventId ?? `no-events-${place}`,
    count: count ?? 0,
    events: events ?? [],
    referenceId,
  }));
}

export const firstEvent = (row: NotificationRow) => row.events.at(0);

/**
 * One unacknowledged event is enough. A row without events counts as read.
 */
export const isUnread = (row: NotificationRow) => row.events.some((event) => !event.ack);

/**
 * With three unread rows, ticking all three sends `{ all: "all" }`, while ticking two sends the
 * ids of their unacknowledged events. Ids of read or vanished rows are dropped. The length check
 * matters when nothing is unread: 0 would equal 0, and an empty selection would ask for
 * everything.
 */
export function acknowledgementOf(rows: NotificationRow[], selectedIds: (string | number)[]): Acknowledgement {
  const unread = rows.filter(isUnread);
  const selected = selectedIds.flatMap((id) => unread.find((row) => row.id === id) ?? []);
  if (selected.length > 0 && selected.length === unread.length) return { all: "all" };
  return { items: selected.flatMap((row) => row.events.filter((event) => !event.ack).map((event) => event.eventId)) };
}

export const deviceDetailsAddress = (event: DeviceNotificationEvent) => deviceAddress(event, "details");

/**
 * `||` also sends an empty protocol to "details".
 */
export const deviceTabAddress = (event: DeviceNotificationEvent) =>
  deviceAddress(event, encodeURIComponent(event.deviceProtocol || "details"));

export function connectionStatus(state: ConnectionState = ConnectionState.Disconnected) {
  if (state === ConnectionState.Connected) return { word: "Connected", color: "success.main" };
  if (state === ConnectionState.Disconnected) return { word: "Disconnected", color: "error.main" };
  return { word: "Limited", color: "warning.main" };
}

export const connectionWarnings: Partial<Record<ConnectionState, string>> = {
  STATE2: "This device was not detected by the Velmora Pro Agent",
  STATE3: "This device is not connecting to the Velmora servers",
};

/**
 * The check comes first because `dayjs(undefined)` means the present moment.
 */
export const formatEventTime = (timestamp: string | undefined) => (timestamp ? dayjs(timestamp).format("YYYY-MM-DD HH:mm:ss") : "");

/** The date, a blank, and the time. */
export const formatNotificationTimestamp = (timestamp: string | undefined) =>
  timestamp ? dayjs(timestamp).format("MM/DD/YYYY h:mm:ss A") : "";
