/**
 * Turns the typed components of a place into the flat parts of a postal address. Components are
 * looked up by these type names, and each part takes the first name found in its order of
 * preference.
 */
export const AddressComponentType = {
  AdministrativeAreaLevel1: "administrative_area_level_1",
  AdministrativeAreaLevel3: "administrative_area_level_3",
  Country: "country",
  Locality: "locality",
  Neighborhood: "neighborhood",
  Number: "street_number",
  PlusCode: "plus_code",
  PostalCode: "postal_code",
  PostalTown: "postal_town",
  StreetName: "route",
  Sublocality: "sublocality",
  SublocalityLevel1: "sublocality_level_1",
} as const;
export type AddressComponentType = (typeof AddressComponentType)[keyof typeof AddressComponentType];

/**
 * `types` is plain text rather than the union above, so components of other kinds may be present;
 * they are simply never looked up.
 */
export type AddressComponent = { long_name: string; short_name: string; types: string[] };

/** Each part is empty when the place has none. */
export type ParsedAddress = Record<"address1" | "city" | "state" | "postalCode" | "country" | "countryShortCode", string>;

// Letters there are addressed to the postal town, whatever village the house stands in.
const POSTAL_TOWN_COUNTRIES = ["United Kingdom", "Sweden"];

export function parseAddressComponents(components: AddressComponent[] = []): ParsedAddress {
  const Type = AddressComponentType;
  // One component must carry all the wanted types, and the first such component wins.
  const find = (...wanted: AddressComponentType[]) => components.find(({ types }) => wanted.every((type) => types.includes(type)));
  // A missing name becomes an empty text, which lets the `||` chains below move on to their next
  // choice.
  const name = (...wanted: AddressComponentType[]) => find(...wanted)?.long_name?.trim() ?? "";

  const country = name(Type.Country);
  // Number "12" and street "High Street" give "12 High Street"; a street alone loses the leading
  // space, and with neither the plus code is used. For the city, a listed country puts the postal
  // town before the locality, others the reverse. The list holds English names, so a country named
  // in another language follows the general order.
  return {
    address1: `${name(Type.Number)} ${name(Type.StreetName)}`.trim() || name(Type.PlusCode),
    city:
      (POSTAL_TOWN_COUNTRIES.includes(country) && name(Type.PostalTown)) ||
      name(Type.Locality) ||
      name(Type.PostalTown) ||
      name(Type.Sublocality, Type.SublocalityLevel1) ||
      name(Type.Neighborhood) ||
      name(Type.AdministrativeAreaLevel3),
    state: name(Type.AdministrativeAreaLevel1),
    postalCode: name(Type.PostalCode),
    country,
    countryShortCode: find(Type.Country)?.short_name?.trim() ?? "",
  };
}
