/*
 * Adds the read of the user's notification count to the shared `api`. With no argument there is
 * one cache entry, fetched again when its tag is invalidated while in use.
 */
import { api } from "../api";
import { get } from "../requests";

export type NotificationCount = { unackedNotificationCount: number };

export const usersNotificationsCountV2Api = api.enhanceEndpoints({ addTagTypes: ["usersNotificationsCountV2"] }).injectEndpoints({
  endpoints: (build) => ({
    getUsersNotificationsCountV2: build.query<NotificationCount, void>({
      query: get("v2/users/notifications/count"),
      providesTags: ["usersNotificationsCountV2"],
    }),
  }),
});

export const { useGetUsersNotificationsCountV2Query } = usersNotificationsCountV2Api;
