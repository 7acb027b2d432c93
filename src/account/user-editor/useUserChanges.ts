import { useState } from "react";
import { failureText } from "~/services/failure";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useApiErrorSnackbar } from "~/ui/snackbar/useApiErrorSnackbar";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { changeAccess } from "../accessChanges";
import {
  type OpsUserDetails,
  useDeleteOpsusersV1Mutation,
  usePostOpsusersV1Mutation,
  usePutOpsusersV1Mutation,
} from "../users/opsUsers.slice";
import { useDeleteUsersV1Mutation, usePostUsersV1Mutation, usePutUsersGroupsV1Mutation } from "../users/users.slice";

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
  const [deleteUsers] = useDeleteUsersV1Mutation();
  const [createOpsUser] = usePostOpsusersV1Mutation();
  const [assignOpsGroups] = usePutOpsusersV1Mutation();
  const [deleteOpsUser] = useDeleteOpsusersV1Mutation();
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
    const { error } = await (isOps ? assignOpsGroups({ userId, groupIds }) : assignGroups({ userIds: [userId], groupIds }));
    if (error) enqueueErrorSnackbar("Unable to edit group, please try again");
    else succeed("User edited successfully");
  }

  async function addUsers(addresses: string[], groupIds: string[]) {
    if (new Set(addresses).size < addresses.length) return void enqueueErrorSnackbar("Remove duplicate emails");
    try {
      const usernames = addresses.filter((address) => !createdIds.has(address));
      if (usernames.length > 0) {
        const { ids } = await createUsers({ usernames }).unwrap();
        for (const [index, id] of ids.entries()) createdIds.set(usernames[index], id);
      }
      await assignGroups({ userIds: addresses.flatMap((address) => createdIds.get(address) ?? []), groupIds }).unwrap();
      succeed("User(s) created successfully");
    } catch (failure) {
      enqueueErrorSnackbar(failureText(failure, "This user has already been added"));
    }
  }

  async function addOpsUser({ opsusers = [], usersGroups: groupIds }: UserForm) {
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
    const { error } = await changeAccess(async () => (isOps ? deleteOpsUser({ userId }) : deleteUsers({ ids: [userId] })));
    if (error) enqueueErrorSnackbar("Unable to delete a user.");
    else succeed("User deleted");
  }

  return { save: (values: UserForm) => changeAccess(() => send(values)), askToDelete };
}
