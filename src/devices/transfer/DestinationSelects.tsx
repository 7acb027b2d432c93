/*
 * Renders the two dependent selects that name where a device goes. The customers are read first,
 * the chosen or first customer decides which locations are read, and `offer` filters and sorts
 * these before they are shown. The parent holds the chosen customer; the location stays in the
 * form.
 */
import { maxListLimit } from "~/services/allPages";
import type { Location } from "~/services/slices/Location";
import { useGetLocationsV2Query } from "~/services/slices/locations.slice";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { LegacySelect } from "~/ui/older/fields/LegacySelect";
import { useGetAllCustomersV2Query } from "./allCustomers.slice";

type Props = {
  /** Without it the first customer is the chosen one. */
  customerId: string | undefined;
  onCustomerChange: (customerId: string) => void;
  /** Picks and orders the customer's locations. The first is preselected. */
  offer: (locations: Location[]) => Location[];
  locationSelectId?: string;
};

/**
 * Fetching is tested first, so a repeated read after a failure shows no stale error text.
 */
function placeholder({ isFetching, isError }: { isFetching: boolean; isError: boolean }, things: string) {
  if (isFetching) return undefined;
  return isError ? `The ${things} could not be loaded` : `No ${things} to choose from`;
}

/** The fields `customer` and `location` of the surrounding form. */
export function DestinationSelects({ onCustomerChange, offer, locationSelectId, ...props }: Props) {
  const customerRead = useGetAllCustomersV2Query(undefined, ON_OPENING);
  const customers = customerRead.currentData?.items ?? [];
  // Falling back to the first customer does not call `onCustomerChange`, so the parent's value
  // stays undefined until the user picks one.
  const customerId = props.customerId ?? customers.at(0)?.customerId;

  // Skipped until a customer is known, since the query would have nothing to ask for.
  const locationRead = useGetLocationsV2Query({ customerId, limit: maxListLimit }, { ...ON_OPENING, skip: !customerId });
  // Never `data`: until this customer's locations have come, and for good if they fail, it holds the last customer's.
  const locations = offer(locationRead.currentData?.items ?? []);

  // The customer is controlled, but the location only has a default value. Its key is the customer
  // id, so a change of customer mounts a new select, which drops the old choice and preselects the
  // new customer's first location.
  return (
    <div>
      <LegacySelect
        required
        name="customer"
        label="Customer"
        pluralDescription="customer"
        placeholder={placeholder(customerRead, "customers")}
        isLoading={customerRead.isFetching}
        value={customerId ?? ""}
        onChange={onCustomerChange}
        getItemList={() => customers.map(({ name, customerId }) => ({ name, value: customerId }))}
      />
      <LegacySelect
        key={customerId}
        required
        id={locationSelectId}
        name="location"
        label="Location"
        pluralDescription="location"
        placeholder={customerId && placeholder(locationRead, "locations")}
        isLoading={locationRead.isFetching}
        defaultValue={locations.at(0)?.locationId}
        getItemList={() => locations.map(({ name, locationId }) => ({ name, value: locationId }))}
      />
      <WaitOrFailure read={[customerRead, locationRead]} text="The destinations could not be loaded." wait={null} />
    </div>
  );
}
