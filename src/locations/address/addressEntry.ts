import type { Address, Geometry, Location } from "~/services/slices/Location";
import { getAddressFieldForPlace } from "~/ui/places/getAddressFieldForPlace";
import { type ParsedAddress, parseAddressComponents } from "~/ui/places/parseAddressComponents";
import type { Place, PlaceType } from "~/ui/places/places";
import { roundCoordinate } from "~/ui/places/roundCoordinate";
import { shownAddressPart } from "../addressParts";
import { formatAddress } from "../formatAddress";

export type AddressEntryMode = "addressFinder" | "enterManually";

export const placeTypesByMode: Record<AddressEntryMode, PlaceType[]> = {
  addressFinder: ["address"],
  enterManually: ["locality", "administrative_area_level_1", "postal_code"],
};

/** What both modes write. `searchAddress` is the text of the search in the mode that wrote last, the manual one if `postalCodeOnly`. */
export type EnteredAddress = ParsedAddress & Geometry & { searchAddress: string; postalCodeOnly: boolean };

export type AddressValues = EnteredAddress & Pick<Address, "address2">;

export type StoredAddress = Partial<Pick<Location, "addressV2" | "geometry" | "postalCodeOnly">>;

const NO_PLACE = { ...parseAddressComponents(), lat: 0, lng: 0 };

const ownText = (mode: AddressEntryMode, address: ParsedAddress) =>
  mode === "addressFinder" ? formatAddress(address) : address.city || address.state || address.postalCode;

/** The text of a mode's search. Showing a mode writes nothing, so this may be an address that the other one wrote. */
export function searchText(mode: AddressEntryMode, address: EnteredAddress) {
  const isOwn = address.postalCodeOnly === (mode === "enterManually");
  return isOwn ? address.searchAddress : ownText(mode, address);
}

/** A street typed by hand was not found, even where its region was. */
export const isVerified = (mode: AddressEntryMode, address: EnteredAddress) =>
  Boolean(searchText(mode, address) && address.lat && address.lng && (mode === "enterManually" || !address.postalCodeOnly));

export function storedAddress({ addressV2, geometry, postalCodeOnly = false }: StoredAddress): EnteredAddress {
  const [city, state, postalCode] = [addressV2?.city, addressV2?.state, addressV2?.postalCode].map(shownAddressPart);
  const { address1 = "", country = "", countryShortCode = "" } = addressV2 ?? {};
  const parts = { address1, city, state, postalCode, country, countryShortCode };
  return {
    ...parts,
    lat: geometry?.lat ?? 0,
    lng: geometry?.lng ?? 0,
    searchAddress: ownText(postalCodeOnly ? "enterManually" : "addressFinder", parts),
    postalCodeOnly,
  };
}

/**
 * The address once `text` stands in the search and `address1` in the street's own field. A text for which no place was chosen is
 * kept as it is, and nothing of another place with it. The texts of the `known` address bring that one back.
 */
export function typedAddress(mode: AddressEntryMode, text: string, address1: string, known: EnteredAddress): EnteredAddress {
  const isKnownText = text === searchText(mode, known);
  const typed = text.trim();
  if (mode === "addressFinder") {
    return isKnownText ? known : { ...NO_PLACE, address1: typed, searchAddress: text, postalCodeOnly: false };
  }
  if (isKnownText && address1 === known.address1) return known;
  const region = isKnownText ? known : { ...NO_PLACE, [/\d/.test(typed) ? "postalCode" : "city"]: typed };
  return { ...region, address1, searchAddress: text, postalCodeOnly: true };
}

/** Undefined for a place that says nothing of where it is. A street typed by hand stays beside another region. */
export function chosenAddress(
  mode: AddressEntryMode,
  { addressComponents, geometry }: Place,
  address1: string,
): EnteredAddress | undefined {
  const parts = parseAddressComponents(addressComponents);
  const region = getAddressFieldForPlace(addressComponents);
  const postalCodeOnly = mode === "enterManually";
  const searchAddress = postalCodeOnly ? region && parts[region] : formatAddress(parts);
  if (!searchAddress) return undefined;

  const lat = roundCoordinate(geometry?.lat);
  const lng = roundCoordinate(geometry?.lng);
  const isPlaced = lat && lng;
  return { ...NO_PLACE, ...parts, ...(isPlaced && { lat, lng }), ...(postalCodeOnly && { address1 }), searchAddress, postalCodeOnly };
}
