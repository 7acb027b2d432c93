import { useState } from "react";
import type { Customer } from "~/services/slices/Customer";
import type { Location } from "~/services/slices/Location";
import { useGetLocationsV2Query } from "~/services/slices/locations.slice";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import { useFreshCustomer } from "../useCustomer";

type DeletionFacts = { customer: Customer; location?: Location; locationCount: number };

/**
 * What a deletion is decided by, read when its dialog opens: a colleague may have added a location or a device since the page
 * was loaded. No `facts` unless the customer, and the location if one is named, were read and still exist.
 */
export function useDeletionFacts(customerId: string, locationId?: string) {
  // With every location: the record that the pages share lists only five.
  const { data: customer, isLoading: isCustomerLoading } = useFreshCustomer(customerId, { loclimit: 0 });
  const locationRead = useGetLocationsV2Query({ customerId, locationId }, { ...ON_OPENING, skip: !locationId });
  const locationProgress = useReadOnOpening(locationRead);
  const location = locationProgress === "answered" ? locationRead.currentData?.items.at(0) : undefined;

  // A refused deletion has both read again. The facts follow, but never vanish, and the count never falls: the location that
  // went may be this very one, deleted by a request whose answer was lost, and a second try would then take the customer.
  const [facts, setFacts] = useState<DeletionFacts>();
  if (customer && (location || !locationId) && (customer !== facts?.customer || location !== facts.location)) {
    setFacts({ customer, location, locationCount: Math.max(customer.totalLocations, facts?.locationCount ?? 0) });
  }

  return { facts, isLoading: isCustomerLoading || (Boolean(locationId) && locationProgress === "waiting") };
}
