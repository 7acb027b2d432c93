import type { InfiniteData } from "@tanstack/react-query";
import { useDeferredValue, useState } from "react";
import { CustomersActions } from "~/services/facades/CustomersActions";
import { LocationsActions } from "~/services/facades/LocationsActions";
import { queryClient } from "~/services/queryClient";
import type { PagedResult } from "~/services/serviceAnswer";
import type { Customer } from "~/services/slices/Customer";
import { useGetCustomersCountsV1Query } from "~/services/slices/customersCountsV1.slice";
import { customersV2Api } from "~/services/slices/customersV2.slice";
import type { LocationSummary } from "~/services/slices/Location";
import { store } from "~/services/store";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type CustomerListFilter, customerFilterText } from "../list/CustomerListFilter";
import { useAskToDisable } from "../useNotificationSwitch";
import { CUSTOMER_LIST, usePagedList } from "./pagedLists";

const FILTER_KEY = "customerList-table-filterBy";

export const FILTERS = [
  { id: "moreLocations__all", name: "All", value: "all", count: "customerCount" },
  { id: "customerList__sharedIn", name: "Shared With", value: "isSharedIn", count: "sharedInCount" },
  { id: "customerList__sharedOut", name: "Shared Out", value: "isSharedOut", count: "sharedOutCount" },
  { id: "customerList__firmware", name: "Firmware Update", value: "hasFirmwareUpdates", count: "firmwareUpdateCount" },
  { id: "customerList__attention", name: "Needs Attention", value: "hasOfflineDevices", count: "needsAttentionCount" },
  { id: "customerList__pro", name: "Pro Locations", value: "licenseType", count: "proLocationsCount" },
] as const;

const idOf = (customer: Customer) => customer.customerId;

export function useLegacyCustomers() {
  const [typed, setSearch] = useState("");
  const search = useDeferredValue(typed);
  const counts = useGetCustomersCountsV1Query(undefined, { refetchOnMountOrArgChange: true });
  const [chosen, setChosen] = useState<CustomerListFilter>();
  // The last choice comes back only while some customer needs attention.
  const wanted = chosen ?? (counts.currentData?.needsAttentionCount ? sessionStorage.getItem(FILTER_KEY) : undefined);
  const filter = FILTERS.find(({ value }) => value === wanted) ?? FILTERS[0];

  const queryKey = [CUSTOMER_LIST, search, filter.value];
  const list = usePagedList({
    queryKey,
    idOf,
    refetchInterval: 300_000,
    readPage: async (offset) =>
      (await CustomersActions.readv2({ filter: customerFilterText(filter.value), search, offset, limit: 100 })).data,
  });

  return {
    list,
    bells: useBells(queryKey),
    setSearch,
    filter,
    labelOf: ({ name, count }: (typeof FILTERS)[number]) =>
      counts.isError && !counts.currentData ? name : `${name} (${counts.currentData?.[count] ?? 0})`,
    chooseFilter(value: CustomerListFilter) {
      sessionStorage.setItem(FILTER_KEY, value);
      setChosen(value);
    },
  };
}

const switched = (location: LocationSummary, enable: boolean) => ({ ...location, hasNotificationsEnabled: enable });

export type Bells = ReturnType<typeof useBells>;

/** A bell shows its new state at once, and goes back when the service refuses. */
function useBells(queryKey: string[]) {
  const askToDisable = useAskToDisable();
  const { enqueueErrorSnackbar } = useSnackbar();

  function show(customer: Customer) {
    const withCustomer = (page: PagedResult<Customer>) => ({
      ...page,
      items: page.items.map((listed) => (idOf(listed) === idOf(customer) ? customer : listed)),
    });
    queryClient.setQueryData<InfiniteData<PagedResult<Customer>>>(
      queryKey,
      (list) => list && { ...list, pages: list.pages.map(withCustomer) },
    );
  }

  async function change(customer: Customer, failureText: string, send: () => Promise<unknown>) {
    try {
      await queryClient.cancelQueries({ queryKey });
      await send();
      store.dispatch(customersV2Api.util.invalidateTags(["customersV2"]));
      // The other searches and filters are read again when they are next shown.
      void queryClient.invalidateQueries({ queryKey: [CUSTOMER_LIST], refetchType: "none" });
    } catch {
      show(customer);
      enqueueErrorSnackbar(failureText);
    }
  }

  async function switchCustomer(customer: Customer) {
    const enable = !customer.hasNotificationsEnabled;
    if (!enable && !(await askToDisable("customer"))) return;
    await change(customer, `Unable to ${enable ? "enable" : "disable"} customer notifications, please try again.`, () => {
      show({ ...customer, hasNotificationsEnabled: enable, locations: customer.locations.map((location) => switched(location, enable)) });
      return CustomersActions.updateNotifications({ customerId: customer.customerId, enable });
    });
  }

  async function switchLocation(customer: Customer, { locationId, hasNotificationsEnabled }: LocationSummary) {
    const enable = !hasNotificationsEnabled;
    const buttons = { confirmButtonId: "disableNotifications__button", closeButtonId: "disableClose__button" };
    if (!enable && !(await askToDisable("location", buttons))) return;
    await change(customer, `Unable to ${enable ? "enable" : "disable"} location notifications, please try again.`, async () => {
      // The customer's bell is on while any location's is, and the record lists only the first few.
      const { items } = (await LocationsActions.readv2({ customerId: customer.customerId })).data;
      const isOn = (location: { locationId: string; hasNotificationsEnabled?: boolean }) =>
        location.locationId === locationId ? enable : Boolean(location.hasNotificationsEnabled);
      const locations = customer.locations.map((listed) =>
        switched(listed, isOn(items.find((fresh) => fresh.locationId === listed.locationId) ?? listed)),
      );
      show({ ...customer, hasNotificationsEnabled: [...locations, ...items].some(isOn), locations });
      await LocationsActions.updateNotifications({ locationId, enable });
    });
  }

  return { switchCustomer, switchLocation };
}
