/*
 * Reads the accounts with their required actions and returns them as grid rows, together with a
 * filtered list and the count for each health tile. Filter and counts use the same comparison, so
 * a tile's number equals the rows that its filter leaves. Counts are taken from the unfiltered
 * accounts and don't change with the filter.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { useMemo } from "react";
import { AccountHealthState, getAccountHealth } from "../required-actions/requiredActions";
import { formatKeysteadAccount, type KeysteadAccountRow } from "./accountRows";
import { useGetKeysteadCustomersV1Query } from "./keysteadAccounts.slice";

/**
 * The keys double as filter names: a new entry extends `AccountHealthFilter` too, but its count
 * must be added to `AccountStats` by hand.
 */
export const healthOfTile = {
  healthy: AccountHealthState.HEALTHY,
  needUpgrade: AccountHealthState.WARNING_UPDATE,
  accountIssues: AccountHealthState.WARNING_INCOMPATIBLE,
  unmapped: AccountHealthState.WARNING_UNMAPPED,
};

export type AccountHealthFilter = "all" | keyof typeof healthOfTile;

export type AccountStats = Record<"total" | "healthy" | "needUpgrade" | "accountIssues" | "unmappedAccounts", number>;

const filterAccounts = (accounts: KeysteadAccountRow[], filter: AccountHealthFilter) =>
  filter === "all" ? accounts : accounts.filter((account) => getAccountHealth(account) === healthOfTile[filter]);

export function useKeysteadAccounts(filter: AccountHealthFilter = "all", skip = false) {
  // The skip token prevents the request, which leaves the accounts empty and `isLoading` false.
  // Otherwise each mount reads again, even when a cached answer exists.
  const read = useGetKeysteadCustomersV1Query(skip ? skipToken : { includeRequiredAction: true }, { refetchOnMountOrArgChange: true });
  const customers = read.currentData?.customers;
  // Memoized on the response so that the fallback array keeps its identity and the filter below
  // isn't rerun on each render.
  const accounts = useMemo(() => customers?.map(formatKeysteadAccount) ?? [], [customers]);
  const filteredAccounts = useMemo(() => filterAccounts(accounts, filter), [accounts, filter]);

  const count = (tile: AccountHealthFilter) => filterAccounts(accounts, tile).length;
  const accountStats: AccountStats = {
    total: accounts.length,
    healthy: count("healthy"),
    needUpgrade: count("needUpgrade"),
    accountIssues: count("accountIssues"),
    unmappedAccounts: count("unmapped"),
  };

  // `isLoading` covers only the first read without data, while `isFetching` is also true during a
  // refetch.
  const { isFetching, isLoading, isError, refetch } = read;
  return { accounts, filteredAccounts, accountStats, isFetching, isLoading, isError, refetch };
}
