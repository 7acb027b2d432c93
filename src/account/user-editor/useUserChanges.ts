/*
 * Sends the writes of the user page. `save` picks one by `userId` and `isOps` and runs it inside
 * `changeAccess`: an existing user gets a new list of groups, a new operations user is sent with
 * the groups in one request, and new company users are created first and put into groups by a
 * second request. Deletion is separate and asks first. A failed write shows a message and leaves
 * `onDone` uncalled.
 */
import { useState } from "react";
import { failureText, isRefusal, withLostAnswer } from "~/services/failure";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useApiErrorSnackbar } from "~/ui/snackbar/useApiErrorSnackbar";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { changeAccess } from "../accessChanges";
import { type OpsUserDetails, usePostOpsusersV1Mutation, usePutOpsusersV1Mutation } from "../users/opsUsers.slice";
import { usePostUsersV1Mutation, usePutUsersGroupsV1Mutation } from "../users/users.slice";
import { removeCompanyUsers, removeOpsUser } from "../users/userWrites";

export type UserForm = {
  /** Group ids. */
  usersGroups: string[];
  usernames?: { value: string }[];
  opsusers?: (OpsUserDetails & { phoneNumberIntl: string })[];
};

/** The writes of the user page. Each tells how it went, and calls `onDone` after a success. */
export function useUserChanges(userId: string | undefined, isOps: boolean, onDone: () => void) {
  const [createUsers] = usePostUsersV1Mutation();
  const [assignGroups] = usePutUsersGroupsV1Mutation();
  const [createOpsUser] = usePostOpsusersV1Mutation();
  const [assignOpsGroups] = usePutOpsusersV1Mutation();
  const { open } = useDialog();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const reportFailure = useApiErrorSnackbar();
  // When only the assignment failed the users exist, and the service would refuse to create them again.
  const [createdIds] = useState(() => new Map<string, string>());

  function succeed(text: string) {
    enqueueSuccessSnackbar(text);
    onDone();
  }

  async function changeGroups(userId: string, groupIds: string[]) {
    // Either request carries the full list of chosen groups, not just what was changed.
    const { error } = await (isOps ? assignOpsGroups({ userId, groupIds }) : assignGroups({ userIds: [userId], groupIds }));
    if (error) enqueueErrorSnackbar("Unable to edit group, please try again");
    else succeed("User edited successfully");
  }

  async function addUsers(addresses: string[], groupIds: string[]) {
    // Checked before anything is sent, because ids are kept by address and two equal addresses
    // would share one entry.
    if (new Set(addresses).size < addresses.length) return void enqueueErrorSnackbar("Remove duplicate emails");
    // If an earlier save created the first of two addresses, only the second is sent now. If both
    // exist, the create request is skipped altogether.
    const usernames = addresses.filter((address) => !createdIds.has(address));
    if (usernames.length > 0) {
      const { data, error } = await createUsers({ usernames });
      if (error) {
        const fallback = isRefusal(error) ? "This user has already been added" : "The user(s) could not be added. Please try again.";
        return void enqueueErrorSnackbar(withLostAnswer(failureText(error, fallback), error));
      }
      // The position is the only link between an id and its address, so the ids must come back in
      // the order of `usernames`.
      for (const [index, id] of data.ids.entries()) createdIds.set(usernames[index], id);
    }
    // Covers every address in the form, including those created by an earlier save. The request is
    // sent even when no group is chosen.
    const { error } = await assignGroups({ userIds: addresses.flatMap((address) => createdIds.get(address) ?? []), groupIds });
    if (error) enqueueErrorSnackbar(failureText(error, "The user(s) were added, but not to the groups. Please try again."));
    else succeed("User(s) created successfully");
  }

  async function addOpsUser({ opsusers = [], usersGroups: groupIds }: UserForm) {
    // Only the first entry is sent, and there must be one: an empty list throws here, before any
    // request.
    const [{ firstName, lastName, technicianId, phoneNumberIntl }] = opsusers;
    const { error } = await createOpsUser({ firstName, lastName, phoneNumber: phoneNumberIntl, technicianId, groupIds });
    if (error) reportFailure(error);
    else succeed("User(s) created successfully");
  }

  function send(values: UserForm) {
    if (userId) return changeGroups(userId, values.usersGroups);
    if (isOps) return addOpsUser(values);
    return addUsers(values.usernames?.map(({ value }) => value) ?? [], values.usersGroups);
  }

  async function askToDelete() {
    const answer = open({
      variant: "confirm",
      color: "danger",
      titleContent: "Delete User?",
      content: "This user will be removed from this company account and all external shared company accounts as well.",
      closeButtonContent: "Cancel",
      closeButtonId: "userEditDeleteCancel__button",
      confirmButtonContent: "Confirm",
      confirmButtonId: "userEditDeleteConfirm__button",
    });
    if (!(await isConfirmed(answer)) || !userId) return;
    try {
      // These helpers report a failure by throwing, while the mutations above return an `error`.
      await (isOps ? removeOpsUser(userId) : removeCompanyUsers([userId]));
      succeed("User deleted");
    } catch (failure) {
      enqueueErrorSnackbar(withLostAnswer("Unable to delete a user.", failure));
    }
  }

  return { save: (values: UserForm) => changeAccess(() => send(values)), askToDelete };
}
