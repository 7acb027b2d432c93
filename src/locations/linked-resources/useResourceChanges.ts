/*
 * Gives the components create, update and remove for one location's list, with a flag for changes
 * under way. Each change sends its request first and edits the cached list after success, so a
 * failure leaves the shown list as it was. The result passes through follow, which counts the
 * change, reports a failure and turns it into false. Callers can therefore await a plain yes or
 * no.
 */
import { use, useMemo, useState } from "react";
import { withLostAnswer } from "~/services/failure";
import { UserDetailsContext } from "~/services/session/UserDetailsContext";
import { store } from "~/services/store";
import { storedRecord } from "~/services/storedRecord";
import { useApiErrorSnackbar } from "~/ui/snackbar/useApiErrorSnackbar";
import { hasAllFavorites } from "./linkedResource";
import { type LinkedResource, linkedResourcesApi } from "./linkedResources.slice";

const { readLinkedResources, createLinkedResource, updateLinkedResource, deleteLinkedResource } = linkedResourcesApi.endpoints;

const without = (list: LinkedResource[], id: string) => list.filter(({ linkedResourceId }) => linkedResourceId !== id);

export type ResourceChanges = ReturnType<typeof useResourceChanges>;

/** The changes of a location's list. They are sent one at a time. Each answers whether it was made, and shows in the list only then. */
export function useResourceChanges(locationId: string) {
  const { firstName = "", lastName = "" } = use(UserDetailsContext) ?? {};
  const reportFailure = useApiErrorSnackbar();
  // A count, because changes can overlap: after three quick clicks it goes 3, 2, 1, 0, whereas a
  // simple flag would be cleared by the first to end.
  const [waitingCount, setWaitingCount] = useState(0);
  const isSaving = waitingCount > 0;

  return useMemo(() => {
    const stored = storedRecord(readLinkedResources, { locationId });
    // Fills in who changed an entry and when, for the cached list alone. The requests are sent
    // without it.
    const stamp = () => ({ lastUserModified: `${firstName} ${lastName}`, dateModified: new Date().toISOString() });

    // Answers true so that a change can end with it and report success in the same step.
    function showInList(change: (list: LinkedResource[]) => LinkedResource[]) {
      store.dispatch(linkedResourcesApi.util.updateQueryData("readLinkedResources", { locationId }, change));
      return true;
    }

    async function follow(change: Promise<boolean>, failureText: string) {
      setWaitingCount((count) => count + 1);
      try {
        // The await is needed: returning the bare promise would run finally at once and let a
        // rejection pass by the catch.
        return await change;
      } catch (failure) {
        reportFailure(failure, withLostAnswer(failureText, failure));
        return false;
      } finally {
        setWaitingCount((count) => count - 1);
      }
    }

    function create(resource: LinkedResource) {
      const change = stored.write(async () => {
        const { id } = await store.dispatch(createLinkedResource.initiate(resource)).unwrap();
        // A read that ended meanwhile may have brought the entry already.
        return showInList((list) => [...without(list, id), { ...resource, linkedResourceId: id, ...stamp() }]);
      });
      return follow(change, "Unable to add the resource. Please try again.");
    }

    /** The entry is sent whole, so it is read first: a colleague may have changed its other fields. */
    function update(id: string, fields: Partial<LinkedResource>) {
      const change = stored.change(async (fresh) => {
        const entry = fresh.find(({ linkedResourceId }) => linkedResourceId === id);
        // Caught in follow, so the user gets the failure message and the caller gets false.
        if (!entry) throw new Error("The resource has been deleted.");
        // The entry itself is left out of the count, so one of five starred entries can be saved
        // again with its star. Turning down a sixth star sends nothing and shows no message.
        if (fields.isFavorite && hasAllFavorites(without(fresh, id))) return false;

        const changed = { ...entry, ...fields };
        await store.dispatch(updateLinkedResource.initiate(changed)).unwrap();
        return showInList((list) => list.map((listed) => (listed.linkedResourceId === id ? { ...changed, ...stamp() } : listed)));
      });
      return follow(change, "Unable to save the resource. Please try again.");
    }

    function remove(id: string) {
      const change = stored.write(async () => {
        await store.dispatch(deleteLinkedResource.initiate({ id, locationId })).unwrap();
        return showInList((list) => without(list, id));
      });
      return follow(change, "Unable to delete the resource. Please try again.");
    }

    // The flag is part of this object, so the object is replaced whenever saving starts or ends.
    return { isSaving, create, update, remove };
  }, [locationId, firstName, lastName, reportFailure, isSaving]);
}
