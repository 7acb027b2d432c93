import { encodeSegment } from "../requests";
import { RoutePath } from "./RoutePath";

export type LocationIds = { customerId: string; locationId: string };
/** Without a location: the inventory. */
export type Place = { customerId?: string | null; locationId?: string | null };
export type DevicePlace = Place & { deviceId: string };

// No record has this id, so an unusable one leads to "not found" and not to a neighbouring page.
const id = (value: string) => encodeSegment(value) ?? "-";
const below = (base: string, page: string) => (page ? `${base}/${page.replace(/^\//, "")}` : base);

/** Addresses inside the application. Ids are encoded; `page` is the application's own text, such as "more-locations". */
export function customerAddress(customerId: string, page = ""): string {
  return below(`${RoutePath.customers}/${id(customerId)}`, page);
}

export function locationAddress({ customerId, locationId }: LocationIds, page = ""): string {
  return below(customerAddress(customerId, id(locationId)), page);
}

export function placeAddress({ customerId, locationId }: Place, page = ""): string {
  return customerId && locationId ? locationAddress({ customerId, locationId }, page) : below(RoutePath.inventory, page);
}

export function deviceAddress({ deviceId, ...place }: DevicePlace, page = ""): string {
  return below(placeAddress(place, `device/${id(deviceId)}`), page);
}

/** Mail addresses can come from outside and must not add a subject or a body to the link. */
export function mailtoAddress(email: string): string {
  return `mailto:${encodeURIComponent(email).replaceAll("%40", "@")}`;
}

/** The state of a link that opens a device list with its firmware updates on top. The older list reads the first, the grid the second. */
export const UPDATES_FIRST = { sortValue: "update:asc", rdgSortOverride: "update:desc" };
