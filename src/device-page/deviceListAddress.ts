import { type LocationIds, locationAddress } from "~/services/session/addresses";
import { RoutePath } from "~/services/session/RoutePath";

/** The list in which a device at this place stands. */
export function deviceListAddress({ customerId, locationId }: Partial<LocationIds>): string {
  return customerId && locationId ? locationAddress({ customerId, locationId }, "devices") : `${RoutePath.inventory}/devices`;
}
