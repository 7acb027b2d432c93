/*
 * Reads a location's automation account and narrows the query's state for its callers. It hands
 * out currentData, so after a change of location the former location's account is not shown while
 * the next one loads. A dealer mapping failure sets both isError and isDealerMappingError.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { failureMessage } from "~/services/failure";
import { isFirstLoad } from "~/services/isFirstLoad";
import { useGetAccountsAutomationV2Query } from "~/services/slices/automationAccounts.slice";

/** Another dealer manages the location's project. */
export const isDealerMappingFailure = (failure: unknown) => /dealer mapping/i.test(failureMessage(failure)?.internalError ?? "");

/** Without a location nothing is read. */
export function useLocationAutomationAccount(locationId: string | undefined, options?: { refetchOnMountOrArgChange: boolean | number }) {
  const read = useGetAccountsAutomationV2Query(locationId ? { locationId } : skipToken, options);
  return {
    data: read.currentData,
    isLoading: isFirstLoad(read),
    isFetching: read.isFetching,
    isError: read.isError,
    isDealerMappingError: isDealerMappingFailure(read.error),
    refetch: read.refetch,
  };
}
