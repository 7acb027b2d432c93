/*
 * Reads and posts the user's preferences through the shared `api`; an answered post invalidates
 * the tag, so a read in use is fetched again.
 */
import { api } from "../api";
import { get, post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export type TwoFactorMethod = "TEXT" | "EMAIL" | "BOTH";

export type LinkedAccount = { integrationType: string; username: string; timestamp: number };

/**
 * A post must carry all six, while a read may leave some out: fill each missing one with `false`
 * before sending them back.
 */
export type NotificationSwitches = Record<
  "notificationsEnabled" | "inAppEnabled" | "emailEnabled" | "deviceOnline" | "deviceOffline" | "deviceDegraded",
  boolean
>;

/** A missing switch counts as off. */
export type UserPreferences = Partial<NotificationSwitches> & {
  /**
   * This field and the three below are only read: the post's argument type has none of them.
   */
  mfaEnabled?: boolean;
  mfaMethod?: TwoFactorMethod;
  accountsLinked?: LinkedAccount[];
  accountsLinkedVantyr?: LinkedAccount[];
};

export const usersPreferencesV1Api = api.enhanceEndpoints({ addTagTypes: ["usersPreferencesV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getUsersPreferencesV1: build.query<UserPreferences, void>({ query: get("v1/users/preferences"), providesTags: ["usersPreferencesV1"] }),
    postUsersPreferencesV1: build.mutation<ServiceAnswer, NotificationSwitches & { darkmode?: boolean }>({
      query: post("v1/users/preferences"),
      invalidatesTags: ["usersPreferencesV1"],
    }),
  }),
});

export const { useGetUsersPreferencesV1Query, usePostUsersPreferencesV1Mutation } = usersPreferencesV1Api;
