import { useEffect } from "react";
import { Navigate, useParams } from "react-router";
import { customerAddress, locationAddress } from "~/services/session/addresses";
import { RoutePath } from "~/services/session/RoutePath";
import type { Customer } from "~/services/slices/Customer";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useFreshCustomer } from "./useCustomer";

function landingAddress({ customerId, locations }: Customer) {
  if (locations.length > 1) return customerAddress(customerId, "more-locations");
  const locationId = locations.at(0)?.locationId;
  return locationId ? locationAddress({ customerId, locationId }, "dashboard") : customerAddress(customerId, "edit");
}

/** Decides where the bare address of a customer leads, by the record that each of those pages needs next. */
export function FirstLocation() {
  const { customerId } = useParams();
  return <Landing key={customerId} customerId={customerId} />;
}

function Landing({ customerId }: { customerId: string | undefined }) {
  // A deletion leads here, and the cached record still lists the location that has gone.
  const { data: customer, isLoading, hasFailed } = useFreshCustomer(customerId);
  const { enqueueErrorSnackbar } = useSnackbar();
  useEffect(() => {
    if (hasFailed) enqueueErrorSnackbar("The customer could not be loaded.");
  }, [hasFailed, enqueueErrorSnackbar]);

  if (isLoading) return <LoadingScreen />;
  return <Navigate replace to={customer ? landingAddress(customer) : RoutePath.customers} />;
}
