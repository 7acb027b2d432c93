/*
 * Switches the notifications of a customer, or of one of its locations, and patches the cached
 * list pages to match. Both switches derive the new state from the old one, ask before turning
 * off, and hand over a way to work out the resulting customer together with the request to send.
 * The shared routine then runs in the customer's turn: it shows the outcome, sends the request,
 * shows the outcome again, and puts the earlier record back when a step fails.
 */
import type { InfiniteData } from "@tanstack/react-query";
import { CustomersActions } from "~/services/facades/CustomersActions";
import { LocationsActions } from "~/services/facades/LocationsActions";
import { queryClient } from "~/services/queryClient";
import { takeTurn } from "~/services/requestOrder";
import type { PagedResult } from "~/services/serviceAnswer";
import type { Customer } from "~/services/slices/Customer";
import { customersApi } from "~/services/slices/customers.slice";
import type { LocationSummary } from "~/services/slices/Location";
import { store } from "~/services/store";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useAskToDisable } from "../useNotificationSwitch";
import { CUSTOMER_LIST } from "./pagedLists";

type CustomerPages = InfiniteData<PagedResult<Customer>>;
type Switch = {
  subject: "customer" | "location";
  enable: boolean;
  outcomeOf(before: Customer): Promise<Customer>;
  send(): Promise<unknown>;
};

const switched = (location: LocationSummary, enable: boolean) => ({ ...location, hasNotificationsEnabled: enable });

/** The customer's bell is on while any location's is, and the record lists only the first few: so all are read. */
async function withLocationSwitched(customer: Customer, locationId: string, enable: boolean): Promise<Customer> {
  const { items } = (await LocationsActions.readv2({ customerId: customer.customerId })).data;
  // The answer was read before the switch is sent, so for the switched location the wanted state
  // counts and not the one read.
  const isOn = (location: { locationId: string; hasNotificationsEnabled?: boolean }) =>
    location.locationId === locationId ? enable : Boolean(location.hasNotificationsEnabled);
  // A freshly read location wins over the one in the record, which serves only when the answer
  // lacks it.
  const locations = customer.locations.map((listed) =>
    switched(listed, isOn(items.find((fresh) => fresh.locationId === listed.locationId) ?? listed)),
  );
  // With A and B on, switching A off leaves the customer on through B; switching B off as well
  // turns the customer off. A location that stands in both arrays does no harm to this test.
  return { ...customer, hasNotificationsEnabled: [...locations, ...items].some(isOn), locations };
}

export type Bells = ReturnType<typeof useBells>;

/** A bell shows its new state before the service has answered, and goes back when that refuses. */
export function useBells(queryKey: string[]) {
  const askToDisable = useAskToDisable();
  const { enqueueErrorSnackbar } = useSnackbar();

  /** In every search and filter. A read that is out would bring the state of before, and is dropped. */
  async function show(customer: Customer) {
    await queryClient.cancelQueries({ queryKey });
    const withCustomer = (page: PagedResult<Customer>) => ({
      ...page,
      items: page.items.map((listed) => (listed.customerId === customer.customerId ? customer : listed)),
    });
    // The key is only a beginning, so it matches the list of each search and filter. An entry
    // without data yields undefined and stays as it is.
    queryClient.setQueriesData<CustomerPages>(
      { queryKey: [CUSTOMER_LIST] },
      (list) => list && { ...list, pages: list.pages.map(withCustomer) },
    );
  }

  /** One customer's switches take turns, each starting from what the last one has left. */
  function change(customer: Customer, { subject, enable, outcomeOf, send }: Switch) {
    // The customer's own switch and those of its locations share this name, so they queue
    // together.
    return takeTurn(`notifications ${customer.customerId}`, async () => {
      const listed = queryClient.getQueryData<CustomerPages>(queryKey)?.pages.flatMap((page) => page.items);
      // Looked up when the turn comes, because the customer passed in dates from the click and may
      // lack an earlier switch's outcome. It serves only if the list no longer holds the row.
      const before = listed?.find(({ customerId }) => customerId === customer.customerId) ?? customer;
      try {
        // Stands inside the try because it may read locations: if that fails, nothing is sent and
        // the user gets the same message.
        const outcome = await outcomeOf(before);
        await show(outcome);
        await send();
        // Expanding a row meanwhile has read the list again.
        await show(outcome);
        store.dispatch(customersApi.util.invalidateTags(["customersV2"]));
      } catch {
        await show(before);
        enqueueErrorSnackbar(`Unable to ${enable ? "enable" : "disable"} ${subject} notifications, please try again.`);
      }
      // Patching has made every list count as fresh.
      void queryClient.invalidateQueries({ queryKey: [CUSTOMER_LIST], refetchType: "none" });
    });
  }

  async function switchCustomer(customer: Customer) {
    const enable = !customer.hasNotificationsEnabled;
    // A refusal ends here, before anything is shown, queued or sent.
    if (!enable && !(await askToDisable("customer"))) return;
    await change(customer, {
      subject: "customer",
      enable,
      outcomeOf: async (before) => ({
        ...before,
        hasNotificationsEnabled: enable,
        locations: before.locations.map((location) => switched(location, enable)),
      }),
      send: () => CustomersActions.updateNotifications({ customerId: customer.customerId, enable }),
    });
  }

  async function switchLocation(customer: Customer, { locationId, hasNotificationsEnabled }: LocationSummary) {
    const enable = !hasNotificationsEnabled;
    const buttons = { confirmButtonId: "disableNotifications__button", closeButtonId: "disableClose__button" };
    if (!enable && !(await askToDisable("location", buttons))) return;
    await change(customer, {
      subject: "location",
      enable,
      outcomeOf: (before) => withLocationSwitched(before, locationId, enable),
      send: () => LocationsActions.updateNotifications({ locationId, enable }),
    });
  }

  return { switchCustomer, switchLocation };
}
