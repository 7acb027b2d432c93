/*
 * Switches notifications for a single location, or for a customer and then the locations in its
 * record. Both hooks hand useNotificationSwitch the record and the write to make.
 */
import { useDispatch } from "react-redux";
import type { Customer } from "~/services/slices/Customer";
import { usePutCustomersNotificationsV1Mutation } from "~/services/slices/customers.slice";
import type { LocationSummary } from "~/services/slices/Location";
import { locationsApi, usePutLocationsNotificationsV1Mutation } from "~/services/slices/locations.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useNotificationSwitch } from "../useNotificationSwitch";

/**
 * The returned function is a new one on each render; a caller that memoizes on it has to steady it
 * first.
 */
export function useLocationNotificationSwitch() {
  const switchNotifications = useNotificationSwitch("location");
  const [putLocation] = usePutLocationsNotificationsV1Mutation();
  return (location: LocationSummary) => switchNotifications(location, (enable) => putLocation({ locationId: location.locationId, enable }));
}

/** The customer's locations follow the customer. */
export function useCustomerNotificationSwitch(customer: Customer) {
  const switchNotifications = useNotificationSwitch("customer");
  const [putCustomer] = usePutCustomersNotificationsV1Mutation();
  const [putLocation] = usePutLocationsNotificationsV1Mutation();
  const { enqueueErrorSnackbar } = useSnackbar();
  const dispatch = useDispatch();

  // A failure is reported by name and not thrown, so the other locations carry on and the refresh
  // at the end still takes place.
  async function follow({ locationId, name }: LocationSummary, enable: boolean) {
    const { error } = await putLocation({ locationId, enable });
    if (error) enqueueErrorSnackbar(`Unable to ${enable ? "enable" : "disable"} location notifications for ${name}, please try again.`);
  }

  return async () => {
    if (!(await switchNotifications(customer, (enable) => putCustomer({ customerId: customer.customerId, enable })))) return;
    // The target is the opposite of the customer's state, not of each location's: if the customer
    // was on, a listed location that is already off is written as off again. The flag still has
    // its old value after the wait, because customer belongs to the render that made this
    // function.
    await Promise.all(customer.locations.map((location) => follow(location, !customer.hasNotificationsEnabled)));
    // The record lists only the first few locations; the rows of the others have not been patched.
    dispatch(locationsApi.util.invalidateTags(["locationsMorelocationsV1"]));
  };
}
