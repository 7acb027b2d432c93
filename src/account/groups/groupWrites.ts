import { carriedOut } from "~/services/carriedOut";
import { store } from "~/services/store";
import { storedRecord } from "~/services/storedRecord";
import { changeAccess } from "../accessChanges";
import { ALL_GROUPS, type GroupBody, groupsApi, type UserGroup } from "./groups.slice";

const UNTRACKED = { track: false };

const readGroups = async () => (await storedRecord(groupsApi.endpoints.getGroupsV1, ALL_GROUPS).read()).items;

const isMadeFrom = (body: GroupBody) => (group: UserGroup) =>
  group.name === body.name &&
  group.hasAllCustomers === body.hasAllCustomers &&
  group.hasAdministrationActions === body.hasAdministrationActions &&
  group.hasDeleteActions === body.hasDeleteActions &&
  group.hasSurveillanceActions === body.hasSurveillanceActions &&
  group.userCount === body.userIds.length;

/** The service takes a second group of the same name, so a lost answer must not lead to one. */
export const createGroup = (body: GroupBody & { companyId: string }, wasLost?: { current: boolean }) =>
  changeAccess(() =>
    carriedOut(
      () => store.dispatch(groupsApi.endpoints.postGroupsV1.initiate(body, UNTRACKED)).unwrap(),
      async () => (await readGroups()).some(isMadeFrom(body)),
      wasLost,
    ),
  );

/** The service refuses to delete a group twice. Rejects only when nothing has happened, or nobody can tell. */
export const removeGroups = ({ ids }: { ids: string[] }) =>
  changeAccess(() =>
    carriedOut(
      () => store.dispatch(groupsApi.endpoints.deleteGroupsV1.initiate({ ids }, UNTRACKED)).unwrap(),
      async () => !(await readGroups()).some(({ groupId }) => ids.includes(groupId)),
    ),
  );
