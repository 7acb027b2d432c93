/*
 * Reads pages of company users for the older screens and joins their rows in a slice of the shared
 * store. A read first records which list is wanted, then waits for the answer, and the rows are
 * stored only if that list is still the wanted one. The write calls pass straight on to the shared
 * functions and leave the joined rows as they are.
 */
import { createSlice, type PayloadAction } from "@reduxjs/toolkit";
import { useSelector } from "react-redux";
import { api } from "~/services/api";
import { rootReducer, store } from "~/services/store";
import { storedRecord } from "~/services/storedRecord";
import { afterAccessChanges } from "../../accessChanges";
import { type CompanyUser, type UsersQuery, usersApi } from "../users.slice";
import { removeCompanyUsers, transferOwnership } from "../userWrites";

/** `listKey` names the list asked for last, so that the late answer to an earlier search can't replace it. */
type UsersState = { listKey?: string; items?: CompanyUser[] };

/**
 * Offset and limit stay out of the key, so the later pages of one list still match it.
 */
const listKeyOf = ({ sort, filter }: UsersQuery) => JSON.stringify([sort, filter]);

const Users = createSlice({
  name: "Users",
  initialState: {} as UsersState,
  reducers: {
    asked(state, { payload: query }: PayloadAction<UsersQuery>) {
      state.listKey = listKeyOf(query);
    },
    answered(state, { payload: { query, items } }: PayloadAction<{ query: UsersQuery; items: CompanyUser[] }>) {
      // Replaces everything from the offset on: with 100 rows stored, an answer for offset 50
      // keeps the first 50 and adds its own, while one without an offset replaces them all.
      if (state.listKey === listKeyOf(query)) state.items = [...(state.items ?? []).slice(0, query.offset ?? 0), ...items];
    },
  },
  // The joined rows live outside the API cache, so a reset of that cache has to empty them too.
  extraReducers: (builder) => builder.addCase(api.util.resetApiState, () => ({})),
  selectors: { items: (state) => state.items },
}).injectInto(rootReducer);

/** The pages that `UsersActions.read` has brought, joined; nothing before the first. */
export const useStoredUsers = () => useSelector(Users.selectors.items);

/** The user calls of the older screens. */
export const UsersActions = {
  async read(query: UsersQuery) {
    store.dispatch(Users.actions.asked(query));
    // If this rejects, nothing is stored and the caller gets the failure.
    const data = await afterAccessChanges(storedRecord(usersApi.endpoints.getUsersV1, query).read);
    store.dispatch(Users.actions.answered({ query, items: data.items }));
    return { data };
  },
  delete: ({ ids }: { ids: string[] }) => removeCompanyUsers(ids),
  transferOwnership: (newOwnerUserId: string, transferOwnerToGroupIds: string[]) =>
    transferOwnership({ newOwnerUserId, transferOwnerToGroupIds }),
};
