/*
 * Defines the wire types of device notifications and adds a list query and an acknowledge mutation
 * to the shared API. A mutation first patches the cached lists through `markAcknowledged`, so rows
 * turn read before the service has answered. Its tag then invalidates the unread count, but not
 * the list itself.
 */
import { api } from "~/services/api";
import { optimistically, patchAll } from "~/services/cachePatches";
import type { ConnectionState } from "~/services/devices/ConnectionState";
import { getList, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

export type DeviceNotificationEvent = {
  eventId: string;
  ack: boolean;
  referenceId: string;
  customerId: string;
  customerName: string;
  locationId: string;
  locationName: string;
  deviceId: string;
  deviceName: string;
  /** The tab of the device's page that opens in place of "details". */
  deviceProtocol?: string;
  type: ConnectionState;
  timestamp?: string;
  jobCode: string;
};

/** One incident of one device. */
export type DeviceNotificationGroup = { referenceId: string; count?: number; events?: DeviceNotificationEvent[] };

/** `items` are event ids. "all" also reaches the notifications that no list has loaded. */
export type Acknowledgement = { all: "all" } | { items: string[] };

type NotificationList = { items?: DeviceNotificationGroup[] };
type NotificationQuery = { sort: "time"; notifications_per_reference: "true"; limit: number };

/**
 * Changes the events of `list` in place and returns nothing, so the list must be a mutable draft,
 * as RTK Query hands to its cache updates. Groups without events are passed over, and a missing
 * `items` counts as an empty list.
 */
export function markAcknowledged(list: NotificationList, acknowledgement: Acknowledgement) {
  // Undefined stands for "all". An empty `items` array gives an empty Set, which is still truthy,
  // so it marks nothing rather than everything.
  const named = "items" in acknowledgement ? new Set(acknowledgement.items) : undefined;
  for (const event of list.items?.flatMap((group) => group.events ?? []) ?? []) {
    // Events that are not named keep their `ack`, so one event of a group can be read while its
    // sibling is not.
    if (!named || named.has(event.eventId)) event.ack = true;
  }
}

export const notificationsApi = api
  .enhanceEndpoints({ addTagTypes: ["usersNotificationsV2", "usersNotificationsCountV2"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getUsersNotificationsV2: build.query<NotificationList, NotificationQuery>({
        query: getList("v2/users/notifications"),
        providesTags: ["usersNotificationsV2"],
      }),
      acknowledgeUserNotifications: build.mutation<ServiceAnswer, Acknowledgement>({
        query: put("v2/users/notifications/acknowledge"),
        invalidatesTags: ["usersNotificationsCountV2"],
        // The list's tag is not invalidated by this mutation, so this patch is what makes the
        // loaded rows read. It runs for the cached entries of the list query, with the same
        // acknowledgement that is sent.
        onQueryStarted(acknowledgement, mutation) {
          optimistically(
            mutation,
            patchAll(notificationsApi.endpoints.getUsersNotificationsV2, (list) => markAcknowledged(list, acknowledgement)),
          );
        },
      }),
    }),
  });

export const { useGetUsersNotificationsV2Query, useAcknowledgeUserNotificationsMutation } = notificationsApi;
