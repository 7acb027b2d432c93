/*
 * Reads the signed-in user's details and preferences and saves the notification switches. Both
 * reads take no argument, so each has a single cache entry. A save patches the cached preferences
 * once it has succeeded, and the tag then has them read again.
 */
import { api } from "../api";
import { patchOne, patchOnSuccess } from "../cachePatches";
import { get, post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import type { UserDetails } from "../session/UserContext";

export type TwoFactorMethod = "TEXT" | "EMAIL" | "BOTH";

export type LinkedAccount = { integrationType: string; username: string; timestamp: number };

export type NotificationSwitches = Record<
  "notificationsEnabled" | "inAppEnabled" | "emailEnabled" | "deviceOnline" | "deviceOffline" | "deviceDegraded",
  boolean
>;

/** A missing switch counts as off. */
export type UserPreferences = Partial<NotificationSwitches> & {
  /**
   * This field and those below aren't part of what the save here sends.
   */
  mfaEnabled?: boolean;
  mfaMethod?: TwoFactorMethod;
  accountsLinked?: LinkedAccount[];
  accountsLinkedVantyr?: LinkedAccount[];
};

export const userApi = api.enhanceEndpoints({ addTagTypes: ["usersMydetailsV1", "usersPreferencesV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getUsersMydetailsV1: build.query<UserDetails, void>({ query: get("v1/users/mydetails"), providesTags: ["usersMydetailsV1"] }),
    getUsersPreferencesV1: build.query<UserPreferences, void>({ query: get("v1/users/preferences"), providesTags: ["usersPreferencesV1"] }),
    postUsersPreferencesV1: build.mutation<ServiceAnswer, NotificationSwitches & { darkmode?: boolean }>({
      query: post("v1/users/preferences"),
      invalidatesTags: ["usersPreferencesV1"],
      // `darkmode` is sent but kept out of the patch, since the cached preferences have no such
      // field. The rest is merged in: saving `emailEnabled` false changes that switch and leaves
      // `mfaEnabled` and the linked accounts as they were.
      onQueryStarted: ({ darkmode: _, ...switches }, mutation): void =>
        patchOnSuccess(
          mutation,
          patchOne(userApi.endpoints.getUsersPreferencesV1, undefined, (stored) => Object.assign(stored, switches)),
        ),
    }),
  }),
});

export const { useGetUsersMydetailsV1Query, useGetUsersPreferencesV1Query, usePostUsersPreferencesV1Mutation } = userApi;
