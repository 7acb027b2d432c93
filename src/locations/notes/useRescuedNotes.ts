import { useEffect, useState } from "react";
import { failureStatus } from "~/services/failure";
import { useUser } from "~/services/session/UserContext";

/**
 * An expired session reloads the page, which would take the notes along that it has just refused.
 * They wait in this tab for the same user's next visit to the record.
 */
export function useRescuedNotes(recordId: string) {
  const key = `unsavedNotes-${useUser().user?.userId}-${recordId}`;
  const [rescued, setRescued] = useState(() => sessionStorage.getItem(key) ?? undefined);
  useEffect(() => sessionStorage.removeItem(key), [key]);

  return {
    rescued,
    rescueIfExpired(failure: unknown, notes: string) {
      if (failureStatus(failure) === 401) sessionStorage.setItem(key, notes);
    },
    forgetRescued: () => setRescued(undefined),
  };
}
