/*
 * Joins the details from the caller with the preferences read here into the one record that the
 * signed-in application uses, and adds the operations on the session. Those operations write to
 * the query cache, so their changes come back as new `details` or `preferences` and lead to a new
 * record. Two effects copy the same data to session storage and to the store.
 */
import { useEffect, useMemo } from "react";
import { StorageKey } from "~/services/flags/StorageService";
import { setSessionPreferences, setSessionUser } from "~/services/session/SessionReducer";
import type { UserDetails } from "~/services/session/UserContext";
import type { SessionRecord } from "~/services/session/UserDetailsContext";
import { useGetUsersPreferencesV1Query } from "~/services/slices/user.slice";
import { sessionJson } from "~/services/storage/useStorage";
import { store } from "~/services/store";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { activatePushNotifications } from "../push/usePushNotifications";
import { impersonate, reloadSessionInfo, stopImpersonating } from "./sessionOperations";

/** No record until the preferences have been read; a later read that fails leaves the record as it stands. */
export function useSessionRecord(details: UserDetails): SessionRecord | "loading" | "failed" {
  const { data: preferences, isError } = useGetUsersPreferencesV1Query();
  const { enqueueErrorSnackbar } = useSnackbar();

  useEffect(() => sessionJson.write(StorageKey.account, details), [details]);
  useEffect(() => {
    store.dispatch(setSessionUser(details));
    // The phone number of the details is only a default: one in the preferences replaces it.
    if (preferences) store.dispatch(setSessionPreferences({ phoneNumber: details.phoneNumber, ...preferences }));
  }, [details, preferences]);

  // Later spreads win. `impersonate` sets `isImpersonating` in the cached details, and that value
  // replaces the one derived from the name above it.
  const record = useMemo(
    () =>
      preferences && {
        isImpersonating: Boolean(details.impersonatorName),
        ...details,
        ...preferences,
        reloadSessionInfo,
        activatePushNotifications,
        stopImpersonating,
        // The failure ends here in a message, so the promise resolves either way and callers can't
        // tell from it whether the change took place.
        startImpersonating: (dealerId: string, path: string) =>
          impersonate(dealerId, path).catch(() => void enqueueErrorSnackbar("Unable to impersonate dealer")),
      },
    [details, preferences, enqueueErrorSnackbar],
  );
  return record ?? (isError ? "failed" : "loading");
}
