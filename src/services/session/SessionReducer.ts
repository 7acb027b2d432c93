import { createAction, createReducer } from "@reduxjs/toolkit";
import { rootReducer } from "../store";
import type { SessionRecord } from "./UserDetailsContext";

const USER_FIELDS = [
  "companyId",
  "userId",
  "username",
  "firstName",
  "lastName",
  "canAddCustomer",
  "canEditNewCustomerGroups",
  "canTransferFromInventory",
  "canViewAccountsNav",
  "canViewMapNav",
  "canViewUnverifiedLocationsNav",
  "locationCount",
  "offlineLocationCount",
  "proLocationCount",
  "updateLocationCount",
  "unreadNotificationCount",
  "verifiedLocationCount",
  "verifiedOfflineLocationCount",
  "verifiedProLocationCount",
  "verifiedUpdateLocationCount",
  "verifiedSharedIn",
  "verifiedSharedOut",
] as const;

const SETTINGS_FIELDS = [
  "notificationsEnabled",
  "emailEnabled",
  "inAppEnabled",
  "deviceOnline",
  "deviceOffline",
  "deviceDegraded",
  "mfaEnabled",
  "mfaMethod",
  "phoneNumber",
] as const;

type Field = (typeof USER_FIELDS)[number] | (typeof SETTINGS_FIELDS)[number];
type Session = Partial<Pick<SessionRecord, Field>>;

export const setSessionUser = createAction<Session>("Session/setUser");
export const setSessionPreferences = createAction<Session>("Session/setPreferences");

function replaceFields(fields: readonly Field[]) {
  return (session: Session | null, { payload }: { payload: Session }): Session => ({
    ...session,
    ...Object.fromEntries(fields.map((field) => [field, payload[field]])),
  });
}

/** The store's older copy of the session record. Screens read `useUserDetails`, never this. */
export const SessionReducer = createReducer<Session | null>(null, (builder) => {
  builder.addCase(setSessionUser, replaceFields(USER_FIELDS)).addCase(setSessionPreferences, replaceFields(SETTINGS_FIELDS));
});

rootReducer.inject({ reducerPath: "Session", reducer: SessionReducer });
