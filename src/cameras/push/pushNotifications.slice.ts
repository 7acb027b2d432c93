/*
 * Reads a recorder's push notification records and writes changes to them. A write patches the
 * cached list for the same device through optimistically, and invalidates the tag so that an open
 * list is read again. The read also carries the channels tag, so whatever invalidates the
 * recorder's channels refreshes this list too.
 */
import { optimistically, patchOne, reportedLate } from "~/services/cachePatches";
import { getListUnder, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { CHANNELS_TAG, recorderChannelsApi } from "~/services/slices/recorderChannels.slice";
import { storedRecord } from "~/services/storedRecord";

/** Which events on one channel of a recorder reach the customer's phone. A write may leave out all but `channelId`. */
export type CameraPushNotification = { channelId: number; cameraName?: string; lineCrossing?: boolean; intrusionZone?: boolean };

export type PushNotificationList = { pushNotifications: CameraPushNotification[] };

const NOTIFICATIONS = "oculinPushnotificationsV1";

/**
 * Injected ahead of the mutation, whose patch needs the finished query endpoint to name the cache
 * entry it changes.
 */
const readApi = recorderChannelsApi.enhanceEndpoints({ addTagTypes: [NOTIFICATIONS] }).injectEndpoints({
  endpoints: (build) => ({
    getOculinPushnotificationsV1: build.query<PushNotificationList, { deviceId: string }>({
      query: getListUnder("pushNotifications")("v1/oculin/pushnotifications"),
      providesTags: [NOTIFICATIONS, CHANNELS_TAG],
    }),
  }),
});

export const { getOculinPushnotificationsV1 } = readApi.endpoints;

/**
 * Object.assign overwrites just the fields the record carries: { channelId: 2, lineCrossing: true
 * } leaves cameraName and intrusionZone as they were. A channel not in the list yet is appended.
 */
function mergeRecord({ pushNotifications }: PushNotificationList, record: CameraPushNotification) {
  const known = pushNotifications.find(({ channelId }) => channelId === record.channelId);
  if (known) Object.assign(known, record);
  else pushNotifications.push(record);
}

export const storedPushNotifications = (deviceId: string) => storedRecord(getOculinPushnotificationsV1, { deviceId });

export const { useGetOculinPushnotificationsV1Query, usePostOculinPushnotificationsV1Mutation } = readApi.injectEndpoints({
  endpoints: (build) => ({
    postOculinPushnotificationsV1: build.mutation<ServiceAnswer, PushNotificationList & { deviceId: string }>({
      query: post("v1/oculin/pushnotifications"),
      invalidatesTags: [NOTIFICATIONS],
      // The patch uses the same { deviceId } argument as the read; a different argument would
      // address another cache entry.
      onQueryStarted: ({ deviceId, pushNotifications }, mutation) =>
        optimistically(
          mutation,
          reportedLate(
            patchOne(getOculinPushnotificationsV1, { deviceId }, (list) => {
              for (const record of pushNotifications) mergeRecord(list, record);
            }),
          ),
        ),
    }),
  }),
});
