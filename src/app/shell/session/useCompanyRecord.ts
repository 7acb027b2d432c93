/*
 * Keeps the current company in the cache entry of the companies query. The hook reads it there and
 * `update` writes it back to the same place, so a change reaches the hook's users without a
 * request.
 */
import { type SetStateAction, useEffect, useMemo } from "react";
import type { Company } from "~/services/session/CompanyContext";
import { companiesApi, useGetCompaniesV1Query } from "~/services/slices/companies.slice";
import { store } from "~/services/store";
import { useApiErrorSnackbar } from "~/ui/snackbar/useApiErrorSnackbar";

function update(next: SetStateAction<Partial<Company>>) {
  // The empty argument must be the same here, in the upsert and in the hook, because it is part of
  // the cache entry's key.
  const { data: answer } = companiesApi.endpoints.getCompaniesV1.select({})(store.getState() as never);
  const company = typeof next === "function" ? next(answer?.items[0] ?? {}) : next;
  // The defaults count only while there is no answer to spread over them; `items` comes last, so
  // the new company replaces the list.
  const value = { totalCount: 1, offset: 0, limit: 1, updateType: "NONE", ...answer, items: [company] };
  store.dispatch(companiesApi.util.upsertQueryEntries([{ endpointName: "getCompaniesV1", arg: {}, value }]));
}

/** The value of `CompanyContext`. */
export function useCompanyRecord() {
  const { data, error } = useGetCompaniesV1Query({});
  const reportFailure = useApiErrorSnackbar();
  useEffect(() => {
    if (error) reportFailure(error);
  }, [error, reportFailure]);

  const company = data?.items[0];
  return useMemo(() => ({ ...company, update }), [company]);
}
