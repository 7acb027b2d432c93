/*
 * Adds the count of unacknowledged notifications to the shared API as a query with a tag of its
 * own; invalidating that tag makes mounted readers fetch the count again.
 */
import { api } from "~/services/api";
import { get } from "~/services/requests";

export type NotificationCount = { unackedNotificationCount: number };

const unreadCountApi = api.enhanceEndpoints({ addTagTypes: ["usersNotificationsCountV2"] }).injectEndpoints({
  endpoints: (build) => ({
    getUsersNotificationsCountV2: build.query<NotificationCount, void>({
      query: get("v2/users/notifications/count"),
      providesTags: ["usersNotificationsCountV2"],
    }),
  }),
});

export const { useGetUsersNotificationsCountV2Query } = unreadCountApi;
