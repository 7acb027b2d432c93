/*
 * Reads the users and groups to choose from and carries out the transfer. `submitTransfer` goes
 * from check to write to message, and leaves the screen only after success. The filter for
 * candidates and the owner-first order are used by the older page as well.
 */
import { withLostAnswer } from "~/services/failure";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { usersAddress } from "../accountAddress";
import { ALL_GROUPS, useGetGroupsV1Query } from "../groups/groups.slice";
import { useGetMoreUsersV1Query } from "../users/users.slice";
import { transferOwnership } from "../users/userWrites";

export type TransferForm = { newOwnerUserId: string; transferOwnerToGroupIds: { id: string }[] };

/** Who can become the owner. */
export const CANDIDATES = { filter: "isOwner:false,isExternal:false,status:ENABLED", sort: "lastName:asc,fullName:asc" };

/**
 * A negative result puts `a` first: an owner group against another gives 0 - 1 = -1. Two of a kind
 * give 0, so callers can add the name after `||`.
 */
export const ownerGroupsFirst = (a: { isOwner: boolean }, b: { isOwner: boolean }) => Number(!!b.isOwner) - Number(!!a.isOwner);

export function useTransferOwnership() {
  const usersRead = useGetMoreUsersV1Query({ ...CANDIDATES, fields: "userId,fullName", limit: 1000, offset: 0 }, ON_OPENING);
  const groupsRead = useGetGroupsV1Query({ ...ALL_GROUPS, fields: "groupId,name,isOwner" }, ON_OPENING);
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const { leaveTo, goBackOr } = useLeaveScreen();
  const reads = [usersRead, groupsRead];

  async function submitTransfer({ newOwnerUserId, transferOwnerToGroupIds: groups }: TransferForm) {
    if (!newOwnerUserId || !groups?.length) return void enqueueErrorSnackbar("Please select a user and at least one group");
    try {
      await transferOwnership({ newOwnerUserId, transferOwnerToGroupIds: groups.map(({ id }) => id) });
    } catch (failure) {
      // Returning here keeps the user on the form, with no success message and no move to "/".
      return void enqueueErrorSnackbar(withLostAnswer("Failed to transfer ownership", failure));
    }
    enqueueSuccessSnackbar("Ownership transferred successfully");
    leaveTo("/");
  }

  // A failed read counts as an error only while it has no data, so a list that was read before
  // stays in use when a later read fails.
  return {
    users: usersRead.currentData?.items ?? [],
    groups: groupsRead.currentData?.items.toSorted((a, b) => ownerGroupsFirst(a, b) || a.name.localeCompare(b.name)) ?? [],
    isLoadingUsers: usersRead.isLoading,
    isLoadingGroups: groupsRead.isLoading,
    isLoading: reads.some((read) => read.isLoading),
    isError: reads.some((read) => read.isError && !read.currentData),
    // Repeats both reads, even if only one has failed.
    reload() {
      for (const read of reads) void read.refetch();
    },
    submitTransfer,
    handleCancel: () => goBackOr(usersAddress()),
  };
}
