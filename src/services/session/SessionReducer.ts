/*
 * Keeps a flat copy of selected session fields in the Redux store, starting from null. Two actions
 * share one reducer factory, each bound to its own list of fields, so the user's data and the
 * settings can be replaced independently.
 */
import { createSlice, type PayloadAction } from "@reduxjs/toolkit";
import { rootReducer } from "../store";
import type { SessionRecord } from "./UserDetailsContext";

/**
 * Must share no name with `SETTINGS_FIELDS`, or each action would overwrite the other's value.
 */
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

/**
 * Each listed field is taken from the payload, so one that the payload lacks becomes undefined
 * instead of keeping its old value. Fields outside the list are ignored. Spreading a null session
 * adds nothing.
 */
function replaceFields(fields: readonly Field[]) {
  return (session: Session | null, { payload }: PayloadAction<Session>): Session => ({
    ...session,
    ...Object.fromEntries(fields.map((field) => [field, payload[field]])),
  });
}

/** The store's older copy of the session record. Screens read `useUserDetails`, never this. */
const sessionSlice = createSlice({
  name: "Session",
  initialState: null as Session | null,
  reducers: { setSessionUser: replaceFields(USER_FIELDS), setSessionPreferences: replaceFields(SETTINGS_FIELDS) },
});
sessionSlice.injectInto(rootReducer);

/** @unlinked The slice joins the store by itself. */
export const SessionReducer = sessionSlice.reducer;
export const { setSessionUser, setSessionPreferences } = sessionSlice.actions;
