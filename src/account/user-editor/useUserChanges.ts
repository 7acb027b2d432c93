import { useRef, useState } from "react";
import { carriedOut } from "~/services/carriedOut";
import { failureText, isRefusal } from "~/services/failure";
import { storedRecord } from "~/services/storedRecord";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useApiErrorSnackbar } from "~/ui/snackbar/useApiErrorSnackbar";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { changeAccess } from "../accessChanges";
import { type OpsUserDetails, opsUsersApi, usePostOpsusersV1Mutation, usePutOpsusersV1Mutation } from "../users/opsUsers.slice";
import { type CompanyUser, usePostUsersV1Mutation, usePutUsersGroupsV1Mutation, usersApi } from "../users/users.slice";
import { removeCompanyUsers, removeOpsUser } from "../users/userWrites";

export type UserForm = {
  /** Group ids. */
  usersGroups: string[];
  usernames?: { value: string }[];
  opsusers?: (OpsUserDetails & { phoneNumberIntl: string })[];
};

/** Their ids, when each address has a user who is invited and in no group yet: nobody else's groups may be replaced. */
async function findNewUsers(usernames: string[]): Promise<string[]> {
  const users = await storedRecord(usersApi.endpoints.getMoreUsersV1, { limit: 1000 })
    .read()
    .catch(() => undefined);
  const isSame = (a: string, b: string) => a.toLowerCase() === b.toLowerCase();
  const isNew = ({ status, groups }: CompanyUser) => status === "PENDING" && !groups?.length;
  const ids = usernames.flatMap((address) => users?.items.find((user) => isNew(user) && isSame(user.username, address))?.userId ?? []);
  return ids.length === usernames.length ? ids : [];
}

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
  const wasLost = useRef(false);

  function succeed(text: string) {
    enqueueSuccessSnackbar(text);
    onDone();
  }

  async function changeGroups(userId: string, groupIds: string[]) {
    const { error } = await (isOps ? assignOpsGroups({ userId, groupIds }) : assignGroups({ userIds: [userId], groupIds }));
    if (error) enqueueErrorSnackbar("Unable to edit group, please try again");
    else succeed("User edited successfully");
  }

  /** Answers why it failed. When an answer was lost, now or before, the users that have come to be are found by their addresses. */
  async function create(usernames: string[]) {
    const { data, error } = await createUsers({ usernames });
    if (error) wasLost.current ||= !isRefusal(error);
    const ids = data?.ids ?? (wasLost.current ? await findNewUsers(usernames) : []);
    for (const [index, id] of ids.entries()) createdIds.set(usernames[index], id);
    return ids.length < usernames.length ? error : undefined;
  }

  async function addUsers(addresses: string[], groupIds: string[]) {
    if (new Set(addresses).size < addresses.length) return void enqueueErrorSnackbar("Remove duplicate emails");
    const usernames = addresses.filter((address) => !createdIds.has(address));
    const failure = usernames.length > 0 && (await create(usernames));
    if (failure) {
      const fallback = isRefusal(failure) ? "This user has already been added" : "The user(s) could not be added. Please try again.";
      return void enqueueErrorSnackbar(failureText(failure, fallback));
    }
    const { error } = await assignGroups({ userIds: addresses.flatMap((address) => createdIds.get(address) ?? []), groupIds });
    if (error) enqueueErrorSnackbar(failureText(error, "The user(s) were added, but not to the groups. Please try again."));
    else succeed("User(s) created successfully");
  }

  async function addOpsUser({ opsusers = [], usersGroups: groupIds }: UserForm) {
    const [{ firstName, lastName, technicianId, phoneNumberIntl }] = opsusers;
    const isThere = async () => {
      const { items } = await storedRecord(opsUsersApi.endpoints.getOpsusersV1, {}).read();
      return items.some((user) => user.technicianId === technicianId && user.fullName === `${firstName} ${lastName}`);
    };
    try {
      await carriedOut(
        () => createOpsUser({ firstName, lastName, phoneNumber: phoneNumberIntl, technicianId, groupIds }).unwrap(),
        isThere,
        wasLost,
      );
      succeed("User(s) created successfully");
    } catch (failure) {
      reportFailure(failure);
    }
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
      await (isOps ? removeOpsUser(userId) : removeCompanyUsers([userId]));
      succeed("User deleted");
    } catch {
      enqueueErrorSnackbar("Unable to delete a user.");
    }
  }

  return { save: (values: UserForm) => changeAccess(() => send(values)), askToDelete };
}
