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

/** The last place chosen in one mode, with the text that the search showed for it. */
export type AddressVerification = ParsedAddress & Geometry & { searchAddress: string };

export type AddressValues = AddressVerification & Pick<Address, "address2"> & { postalCodeOnly: boolean };

export type StoredAddress = Partial<Pick<Location, "addressV2" | "geometry" | "postalCodeOnly">>;

export const NO_PLACE: AddressVerification = { ...parseAddressComponents(), lat: 0, lng: 0, searchAddress: "" };

export const isVerified = ({ searchAddress, lat, lng }: Pick<AddressVerification, "searchAddress" | "lat" | "lng">) =>
  Boolean(searchAddress && lat && lng);

export function storedPlace({ addressV2, geometry, postalCodeOnly }: StoredAddress): AddressVerification {
  const [city, state, postalCode] = [addressV2?.city, addressV2?.state, addressV2?.postalCode].map(shownAddressPart);
  return {
    address1: addressV2?.address1 ?? "",
    city,
    state,
    postalCode,
    country: addressV2?.country ?? "",
    countryShortCode: addressV2?.countryShortCode ?? "",
    lat: geometry?.lat ?? 0,
    lng: geometry?.lng ?? 0,
    searchAddress: postalCodeOnly ? city || state || postalCode : formatAddress(addressV2),
  };
}

export function startingVerifications(address: StoredAddress): Record<AddressEntryMode, AddressVerification> {
  const place = storedPlace(address);
  if (address.postalCodeOnly) return { addressFinder: NO_PLACE, enterManually: place };
  // A street that was never found is likely to be entered by hand next.
  return { addressFinder: place, enterManually: { ...NO_PLACE, address1: place.lat && place.lng ? "" : place.address1 } };
}

export function chosenPlace(mode: AddressEntryMode, { addressComponents, geometry }: Place): AddressVerification {
  const parts = parseAddressComponents(addressComponents);
  const region = getAddressFieldForPlace(addressComponents);
  return {
    ...parts,
    lat: roundCoordinate(geometry?.lat) ?? 0,
    lng: roundCoordinate(geometry?.lng) ?? 0,
    searchAddress: mode === "addressFinder" ? formatAddress(parts) : region && parts[region],
  };
}

/** What the form holds while the search shows `text`: the place's coordinates and country count only under its own text. */
export function valuesUnderText(mode: AddressEntryMode, place: AddressVerification, text: string): Partial<AddressVerification> {
  const { address1, ...region } = place;
  const stillHolds = text === place.searchAddress && isVerified(place);
  return {
    ...region,
    searchAddress: text,
    ...(!stillHolds && { lat: 0, lng: 0, country: "", countryShortCode: "" }),
    ...(mode === "addressFinder" && { address1: address1 || (stillHolds ? "" : text) }),
  };
}

/** What the form holds once a place is chosen, or its mode is shown again. A street typed by hand stays. */
export function valuesOfPlace(mode: AddressEntryMode, place: AddressVerification): Partial<AddressVerification> {
  return { ...(place.address1 && { address1: place.address1 }), ...valuesUnderText(mode, place, place.searchAddress) };
}
