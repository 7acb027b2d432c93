import { type AddressComponent, AddressComponentType } from "./parseAddressComponents";

/** The form field that a region fills. A place's first component names what kind of place it is. */
export function getAddressFieldForPlace(components: AddressComponent[] = []): "postalCode" | "city" | "state" | "" {
  const types = components.at(0)?.types ?? [];
  if (types.includes(AddressComponentType.PostalCode)) return "postalCode";
  if (types.includes(AddressComponentType.Locality)) return "city";
  return types.includes(AddressComponentType.AdministrativeAreaLevel1) ? "state" : "";
}
