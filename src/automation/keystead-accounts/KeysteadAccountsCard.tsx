/*
 * Shows the Keystead accounts with their health tiles and one shared filter. The filter goes into
 * useKeysteadAccounts, whose filtered accounts fill the table and whose stats fill the tiles.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { useMemo, useState } from "react";
import { isFailedRead } from "~/services/failure";
import { useGetCustomersV2Query } from "~/services/slices/customers.slice";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { AccountHealthTiles } from "./AccountHealthTiles";
import { KeysteadAccountsTable } from "./KeysteadAccountsTable";
import { type AccountHealthFilter, useKeysteadAccounts } from "./useKeysteadAccounts";

export function KeysteadAccountsCard() {
  const [filter, setFilter] = useState<AccountHealthFilter>("all");
  const { filteredAccounts, accountStats, isLoading, isError, refetch } = useKeysteadAccounts(filter);

  // Customers are read only if a listed account names one, so the request may start or stop with
  // the filter.
  const customers = useGetCustomersV2Query(filteredAccounts.some(({ customerId }) => customerId) ? { limit: 1000 } : skipToken);
  const listed = customers.currentData?.items;
  // Indexed by ID for the table. While there is no answer the map is empty.
  const locationDataMap = useMemo(() => new Map(listed?.map((customer) => [customer.customerId, customer])), [listed]);

  // After a failed read, accounts that are already known stay visible below the message. With a
  // total of 0 the tiles and table are left out, as they would look like a true lack of accounts.
  return (
    <CollapseCard id="keystead-accounts" title="Keystead Accounts" loading={isLoading}>
      {isError && <ReadFailure text="The Keystead accounts could not be read." onReload={refetch} />}
      {isFailedRead(customers) && (
        <ReadFailure text="The accounts' locations could not be read." isReloading={customers.isFetching} onReload={customers.refetch} />
      )}
      {(!isError || accountStats.total > 0) && (
        <>
          <AccountHealthTiles accountStats={accountStats} isLoading={isLoading} activeFilter={filter} onFilterChange={setFilter} />
          <KeysteadAccountsTable keysteadAccount={filteredAccounts} isLoading={isLoading} locationDataMap={locationDataMap} />
        </>
      )}
    </CollapseCard>
  );
}
