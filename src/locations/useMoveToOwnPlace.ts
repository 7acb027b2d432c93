import { type NavigateProps, useLocation } from "react-router";
import { type Place, placeAddress } from "~/services/session/addresses";
import { useLocationIds } from "./useLocationIds";

/**
 * A record says where it stands, whatever the address says. Where the two differ, this leads to the same page, tab included, at
 * the record's own place: `<Navigate {...move} />`. What acts for the record is not drawn before.
 */
export function useMoveToOwnPlace(record: Place | undefined): NavigateProps | undefined {
  const here = useLocationIds();
  const { pathname, search, hash, state } = useLocation();
  if (!record) return undefined;

  const { customerId = here.customerId, locationId } = record;
  const addressed = placeAddress(here);
  const own = placeAddress({ customerId, locationId });
  if (own === addressed) return undefined;
  const page = pathname.split("/").slice(addressed.split("/").length);
  return { replace: true, to: { pathname: [own, ...page].join("/"), search, hash }, state };
}
