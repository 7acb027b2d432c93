import { Navigate, useParams } from "react-router";
import { customerAddress, locationAddress } from "~/services/session/addresses";
import { RoutePath } from "~/services/session/RoutePath";
import type { LocationSummary } from "~/services/slices/Location";
import { useGetLocationsMorelocationsV1Query } from "~/services/slices/locationsMorelocationsV1.slice";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";

function landingAddress(customerId: string, locations: LocationSummary[]) {
  if (locations.length > 1) return customerAddress(customerId, "more-locations");
  const locationId = locations.at(0)?.locationId;
  return locationId ? locationAddress({ customerId, locationId }, "dashboard") : customerAddress(customerId, "edit");
}

/** Decides by the customer's locations where the bare address of a customer leads. */
export function FirstLocation() {
  const { customerId = "" } = useParams();
  const { currentData, isFetching, isError } = useGetLocationsMorelocationsV1Query({ customerId }, { skip: !customerId });
  if (isFetching) return <LoadingScreen />;
  return <Navigate replace to={isError || !currentData ? RoutePath.customers : landingAddress(customerId, currentData.items)} />;
}
