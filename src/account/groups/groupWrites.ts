import { store } from "~/services/store";
import { changeAccess } from "../accessChanges";
import { type GroupBody, groupsApi } from "./groups.slice";

const UNTRACKED = { track: false };

// For the newer and the older screens. Both reject with the failure.

export const createGroup = (body: GroupBody & { companyId: string }) =>
  changeAccess(() => store.dispatch(groupsApi.endpoints.postGroupsV1.initiate(body, UNTRACKED)).unwrap());

export const removeGroups = ({ ids }: { ids: string[] }) =>
  changeAccess(() => store.dispatch(groupsApi.endpoints.deleteGroupsV1.initiate({ ids }, UNTRACKED)).unwrap());
