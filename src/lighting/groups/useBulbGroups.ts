import { useMemo } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { isFailedRead } from "~/services/failure";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { type BulbGroupRow, groupHealth } from "../bulb";
import { useGetBulbGroupDetailsQuery, useGetBulbGroupsQuery } from "../bulbReads.slice";

export function useBulbGroups() {
  const { locationId } = useLocationIds();
  const read = useGetBulbGroupsQuery({ locationId }, { skip: !locationId, ...ON_OPENING });
  useReadFailureMessage(read, "Failed to load bulb groups.");
  const groups = read.currentData?.response?.groups;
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
  return { groupDetails: read.currentData, isLoading: read.isLoading, read };
}
