/*
 * Shows one customer's locations beneath its header, with search, filter and sort sent to the
 * service and the answer read in pages of fifty. Search, filter and sort are state here and part
 * of the query key, so a change to one of them leads to a list of its own. Typed text reaches that
 * state after a pause, while a new sort first throws the cached lists away. The table receives the
 * rows read so far and reports a chosen sort back to this component.
 */
import Add from "@mui/icons-material/Add";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { Link } from "react-router";
import { apiClient } from "~/services/apiClient";
import { filterPair } from "~/services/filters";
import { queryClient } from "~/services/queryClient";
import type { PagedResult } from "~/services/serviceAnswer";
import type { Customer } from "~/services/slices/Customer";
import type { LocationSummary } from "~/services/slices/Location";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useWaitingReport } from "~/ui/fields/useWaitingReport";
import { Filter, FilterOption } from "~/ui/menus/Filter";
import { LegacySearchInput } from "~/ui/older/fields/LegacySearchInput";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { readStoredSort } from "~/ui/older/table/tableSort";
import { customerPaths, NO_LOCATION_FOR_SHARED } from "../customerPaths";
import { LegacyCustomerHeader } from "./LegacyCustomerHeader";
import { LegacyLocationsTable, type LocationSort, sortStorageKey } from "./LegacyLocationsTable";
import { NextPage, Refusal } from "./listParts";
import { LOCATION_LIST, usePagedList } from "./pagedLists";

const SEARCH_DELAY_MS = 400;

type Connection = "all" | "connected" | "disconnected";

/**
 * Stands outside the hook so that each render passes the same function.
 */
const idOf = (location: LocationSummary) => location.locationId;

/**
 * The key names everything that shapes the request except the offset, which the paged list passes
 * to `readPage`. Constant and customer come first because the header resets the lists by just
 * these two; a value put before them would break that match.
 */
function useLocationPages(customerId: string, search: string, filter: Connection, { column, order }: LocationSort) {
  return usePagedList({
    queryKey: [LOCATION_LIST, customerId, search, filter, column, order],
    idOf,
    refetchInterval: 90_000,
    async readPage(offset) {
      // Undefined entries don't reach the query, so the filter `all` and an empty search send no
      // parameter. Sorting by `isp` upwards is sent as `isp:asc`.
      const params = {
        customerId,
        offset,
        limit: 50,
        filter: filter === "all" ? undefined : filterPair("connected", filter === "connected"),
        search: search || undefined,
        sort: `${column}:${order}`,
      };
      return (await apiClient.get<PagedResult<LocationSummary>>("/v1/locations/morelocations", { params, list: "items" })).data;
    },
  });
}

export function LegacyLocationList({ customer }: { customer: Customer }) {
  const { customerId, isSharedIn } = customer;
  const [search, setSearch] = useState("");
  const waitingSearch = useWaitingReport<string>(setSearch, SEARCH_DELAY_MS);
  const [filter, setFilter] = useState<Connection>("all");
  // The stored sort is read on mount only, as React calls the initializer once. A customer without
  // a stored sort starts with the names in ascending order.
  const [sort, setSort] = useState<LocationSort>(() => readStoredSort(sortStorageKey(customerId)) ?? { column: "name", order: "asc" });
  const list = useLocationPages(customerId, search, filter, sort);

  // Emptying the field brings the full list back without the pause. The empty text has to be
  // handed over before the flush, which would otherwise report the text typed before it.
  function type(text: string) {
    waitingSearch.later(text);
    if (!text) waitingSearch.flush();
  }

  // Removes the location lists of every customer, not just of this one, before the new sort is
  // set. Without that, a sort used earlier would come back with all the pages it had read; now 60
  // rows shrink to the first 50 again.
  function sortAnew(next: LocationSort) {
    queryClient.removeQueries({ queryKey: [LOCATION_LIST] });
    setSort(next);
  }

  // A failed first read takes the place of the table. When a later page fails, the rows stay and
  // `NextPage` tells of it below them. For a customer that is shared in, the button is disabled
  // and `Refusal` says why.
  return (
    <Stack sx={{ gap: 1, py: 3 }}>
      <LegacyCustomerHeader customer={customer} />
      <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", gap: 2 }}>
        <Box sx={{ width: { xs: "100%", md: "50%", lg: "33%" } }}>
          <LegacySearchInput id="searchMoreLocations__input" placeholder="Search Locations" maxLength={50} onChange={type} />
        </Box>
        <Refusal text={isSharedIn && NO_LOCATION_FOR_SHARED}>
          <Button
            id="addLocation__button"
            component={Link}
            to={customerPaths(customer).addLocation}
            size="large"
            disabled={isSharedIn}
            startIcon={<Add />}
          >
            Add Location
          </Button>
        </Refusal>
        <Box id="moreLocations__filter" sx={{ ml: "auto" }}>
          <Filter<Connection> defaultSelection="All" onChange={(choice) => setFilter(choice.filter ?? "all")}>
            <FilterOption id="moreLocations__all" label="All" value="all" />
            <FilterOption id="moreLocations__connected" label="Connected" value="connected" />
            <FilterOption id="moreLocations__disconnected" label="Disconnected" value="disconnected" color="error" />
          </Filter>
        </Box>
      </Stack>
      {list.isLoadingError ? (
        <ReadFailure text="The locations could not be loaded." onReload={() => list.refetch()} />
      ) : (
        <LegacyLocationsTable customerId={customerId} locations={list.items} sort={sort} onSort={sortAnew} />
      )}
      <NextPage list={list} wait={<LegacyProgress variant="horizontal" />} />
    </Stack>
  );
}
