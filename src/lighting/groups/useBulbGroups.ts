/*
 * Reads bulb groups and shapes them for the screens. The list becomes grid rows with a computed
 * health status, while a single group comes from its own record or, after a 404, from the list.
 */
import { useMemo } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { failureStatus, isFailedRead } from "~/services/failure";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { type BulbGroupRow, groupHealth } from "../bulb";
import { useGetBulbGroupDetailsQuery, useGetBulbGroupsQuery } from "../bulbReads.slice";

export function useBulbGroups() {
  const { locationId } = useLocationIds();
  const read = useGetBulbGroupsQuery({ locationId }, { skip: !locationId, ...ON_OPENING });
  useReadFailureMessage(read, "Failed to load bulb groups.");
  // `currentData` is undefined while a new location's groups load, whereas `data` would still hold
  // the previous location's.
  const groups = read.currentData?.response?.groups;
  // Memoized on the raw list, so the rows keep their identity until the data changes.
  const bulbGroups = useMemo(
    (): BulbGroupRow[] => (groups ?? []).map((group) => ({ ...group, display_type: group.display_as, status: groupHealth(group) })),
    [groups],
  );
  return {
    bulbGroups,
    isLoading: read.isLoading,
    refetchBulbGroups: read.refetch,
    isFetchingBulbGroups: read.isFetching,
    isErrorBulbGroups: isFailedRead(read),
  };
}

export function useBulbGroupDetails(locationId: string, groupId: number) {
  const read = useGetBulbGroupDetailsQuery({ locationId, groupId }, ON_OPENING);
  // The controller knows a new group's own record only after a while. Until then the list, which holds the same, has it.
  const list = useGetBulbGroupsQuery({ locationId }, { skip: failureStatus(read.error) !== 404 });
  const listed = list.currentData?.response?.groups?.find(({ id }) => id === groupId);
  // The group's own record wins once it is there. A match in the list ends the loading state
  // early.
  return { groupDetails: read.currentData ?? listed, isLoading: read.isLoading && !listed, read };
}
