import type { Address } from "~/services/slices/Location";

/** The service takes no empty city, state or postal code. */
export const EMPTY_ADDRESS_PART = "-";

/** A stored part as forms and address lines show it. A postal code can come as a number. */
export const shownAddressPart = (part: string | number | undefined) => (part === EMPTY_ADDRESS_PART ? "" : String(part ?? ""));

/** The `addressV2` of a create or an update, picked from a form's values. */
export function toSentAddress({ address1, address2, city, state, postalCode, country, countryShortCode }: Address): Address {
  return {
    address1,
    address2,
    city: city || EMPTY_ADDRESS_PART,
    state: state || EMPTY_ADDRESS_PART,
    postalCode: postalCode || EMPTY_ADDRESS_PART,
    country,
    countryShortCode,
  };
}
