/*
 * Joins the reads of locations, users and automation accounts into the rows of the access page.
 * Users are shown once their locations are known too, while invitations are added when their read
 * arrives and are left out if the feature is off. The reads are returned beside the rows, so that
 * the page can report their failures.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { useMemo } from "react";
import { maxListLimit } from "~/services/allPages";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useGetConnectVelmoraconnectusersV1Query } from "~/services/slices/endUsers.slice";
import { locationsApi, useGetLocationsMorelocationsV1Query } from "~/services/slices/locations.slice";
import { storedRecord } from "~/services/storedRecord";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useGetCustomerAutomationAccountsQuery } from "../invitations/automationHandoff.slice";
import { buildCustomerUserRows } from "./customerUserRows";

/** The argument of the locations table, so that both tabs share one answer. */
const everyLocationOf = (customerId: string) => ({ customerId, limit: maxListLimit, filter: "" });

/**
 * Hook and stored record take their argument from the same function. The cache is keyed by
 * endpoint and argument, so a differing argument would split them into two entries.
 */
export const useCustomerLocations = (customerId: string) => useGetLocationsMorelocationsV1Query(everyLocationOf(customerId));

export const storedCustomerLocations = (customerId: string) =>
  storedRecord(locationsApi.endpoints.getLocationsMorelocationsV1, everyLocationOf(customerId));

export function useCustomerUsers(customerId: string) {
  const [listsInvitations] = useSplitTreatment(FeatureFlag.multiSiteManagementKT);
  const locationsRead = useCustomerLocations(customerId);
  const usersRead = useGetConnectVelmoraconnectusersV1Query({ customerId }, ON_OPENING);
  // With the feature off, `skipToken` prevents the request and no invitation rows arise.
  const accountsRead = useGetCustomerAutomationAccountsQuery(listsInvitations ? { customerId } : skipToken, ON_OPENING);

  // `currentData` is undefined until the present customer's answer is there, whereas `data` would
  // go on showing the previous customer's.
  const locations = locationsRead.currentData?.items;
  const users = usersRead.currentData?.items;
  const accounts = accountsRead.currentData?.accounts;
  const rows = useMemo(
    // Without the locations every user would look unassigned.
    () => buildCustomerUserRows((locations && users) ?? [], locations ?? [], accounts ?? []),
    [users, locations, accounts],
  );

  // `accountsRead` stays out of `userReads`, since users can be listed without it. Loading covers
  // every refetch of the users, but just the first read of the other two.
  return {
    ...rows,
    userReads: [locationsRead, usersRead],
    accountsRead,
    isLoading: locationsRead.isLoading || usersRead.isFetching || accountsRead.isLoading,
  };
}
