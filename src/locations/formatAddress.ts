/*
 * Builds a one-line address from the parts that are there.
 */
import type { Address } from "~/services/slices/Location";
import { shownAddressPart } from "./addressParts";

/**
 * A blank part becomes an empty array, which `flatMap` drops along with its separator.
 */
const join = (parts: (string | undefined)[], separator: string) => parts.flatMap((part) => part?.trim() || []).join(separator);

export function formatAddress({ address1, address2, city, state, postalCode, country }: Partial<Address> = {}, includeAddress2 = false) {
  const region = join([state, postalCode].map(shownAddressPart), " ");
  return join([address1, includeAddress2 ? address2 : "", shownAddressPart(city), region, country], ", ");
}
