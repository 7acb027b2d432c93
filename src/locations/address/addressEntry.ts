/*
 * Pure functions that turn stored, typed and chosen addresses into one flat shape that the form
 * can hold. A stored address yields a starting place for each mode; later, typed text is compared
 * with the mode's last place, and a looked-up place replaces it. Coordinates of 0 stand for "not
 * found" throughout, and `postalCodeOnly` records which mode an address belongs to.
 */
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

/** The last place that was chosen in a mode, or an empty one, and `searchAddress`, the text that the search showed for it. */
export type EnteredAddress = ParsedAddress & Geometry & { searchAddress: string; postalCodeOnly: boolean };

export type AddressValues = EnteredAddress & Pick<Address, "address2">;

export type StoredAddress = Partial<Pick<Location, "addressV2" | "geometry" | "postalCodeOnly">>;

/**
 * The blank that other results are spread over. Its zero coordinates keep an address unverified
 * until real ones replace them.
 */
const noPlace = (mode: AddressEntryMode): EnteredAddress => ({
  ...parseAddressComponents(),
  lat: 0,
  lng: 0,
  searchAddress: "",
  postalCodeOnly: mode === "enterManually",
});

export const isVerified = ({ searchAddress, lat, lng }: EnteredAddress) => Boolean(searchAddress && lat && lng);

export function storedAddress({ addressV2, geometry, postalCodeOnly = false }: StoredAddress): EnteredAddress {
  // Turns the stored dash back into an empty text and a numeric postal code into a string, so
  // 28202 becomes "28202".
  const [city, state, postalCode] = [addressV2?.city, addressV2?.state, addressV2?.postalCode].map(shownAddressPart);
  const { address1 = "", country = "", countryShortCode = "" } = addressV2 ?? {};
  return {
    address1,
    city,
    state,
    postalCode,
    country,
    countryShortCode,
    lat: geometry?.lat ?? 0,
    lng: geometry?.lng ?? 0,
    searchAddress: postalCodeOnly ? city || state || postalCode : formatAddress({ address1, city, state, postalCode, country }),
    postalCodeOnly,
  };
}

export function startingPlaces(address: StoredAddress): Record<AddressEntryMode, EnteredAddress> {
  const place = storedAddress(address);
  // A region-only record belongs to manual entry, street included, and leaves the finder blank.
  if (place.postalCodeOnly) return { addressFinder: noPlace("addressFinder"), enterManually: place };
  // A street that was never found is likely to be entered by hand next.
  const street = place.lat && place.lng ? "" : place.address1;
  return { addressFinder: place, enterManually: { ...noPlace("enterManually"), address1: street } };
}

/** The address while the search shows `text`. Another house number stays in the town of the last `place`; any other text stands alone. */
export function typedAddress(mode: AddressEntryMode, text: string, place: EnteredAddress): EnteredAddress {
  // Typing the chosen text again brings back the whole place, coordinates included.
  if (text === place.searchAddress) return place;
  const typed = text.trim();
  const unplaced = { ...noPlace(mode), searchAddress: text };
  // One digit is enough to make it a postal code: "28202" fills `postalCode`, "Charlotte" fills
  // `city`.
  if (mode === "enterManually") return { ...unplaced, [/\d/.test(typed) ? "postalCode" : "city"]: typed };

  const { city, state, postalCode } = place;
  const [street] = typed.split(",");
  // For "14 Oak St, Charlotte" the street is "14 Oak St" and the rest "Charlotte". Without a comma
  // the slice starts past the end and gives "".
  const rest = typed.slice(street.length + 1).trim();
  const isSameTown = street && city && (!rest || rest.startsWith(city));
  // With Charlotte as the last city, "14 Oak St" keeps city, state and postal code, while "14 Oak
  // St, Raleigh" goes into `address1` whole. Either way the coordinates are back at 0.
  return isSameTown ? { ...unplaced, address1: street, city, state, postalCode } : { ...unplaced, address1: typed };
}

/** Without a text where the place says nothing of where it is. */
export function chosenAddress(mode: AddressEntryMode, { addressComponents, geometry }: Place): EnteredAddress {
  const parts = parseAddressComponents(addressComponents);
  const region = getAddressFieldForPlace(addressComponents);
  const searchAddress = mode === "enterManually" ? (region ? parts[region] : "") : formatAddress(parts);
  const lat = roundCoordinate(geometry?.lat);
  const lng = roundCoordinate(geometry?.lng);
  // A place lacking its text or a coordinate keeps the zeros of `noPlace` and loses its country.
  // This must be spread after `parts` to clear the country that they brought.
  const found = searchAddress && lat && lng ? { lat, lng } : { country: "", countryShortCode: "" };
  return { ...noPlace(mode), ...parts, ...found, searchAddress };
}
