/*
 * Turns stored locations into list entries, and creates, changes and deletes them in the world's
 * maps. Creation runs through the same change function as an update, so both share its checks.
 * None of these functions checks who is asking, so a route has to do that first.
 */
import type { LocationFields } from "~/services/slices/Location";
import { type Call, Refusal } from "../answers";
import { isRegisteredController } from "../automation/automationSites";
import type { Health } from "../devices/health";
import { devicesAt } from "../records";
import type { Location, World } from "../world";
import { zoneWithId } from "./timeZones.routes";

/**
 * Leaves out empty parts and the "-" that createLocation stores as a placeholder: address1 "1
 * Quay", city "-" and country "US" give "1 Quay, US".
 */
export function addressLine({ addressV2 }: Location) {
  const { address1, address2, city, state, postalCode, country } = addressV2;
  return [address1, address2, city, state, postalCode, country].filter((part) => part && part !== "-").join(", ");
}

/** A location as the customer and location lists carry it. */
export function locationSummary(world: World, location: Location, health: Health) {
  const { locationId, customerId, name, ispName, jobCode, geometry, hasNotificationsEnabled } = location;
  // A customer id without a record leaves the name and phone undefined and both flags false, so
  // canDelete is then true.
  const { displayAs, phone, isSharedIn = false, isSharedOut = false } = world.customers.get(customerId) ?? {};
  return {
    locationId,
    name,
    address: addressLine(location),
    ispName,
    jobCode,
    geometry,
    hasNotificationsEnabled,
    ...health,
    customerId,
    customerName: displayAs,
    customerPhone: phone,
    isSharedIn,
    isSharedOut,
    canDelete: !isSharedIn,
  };
}

export type LocationChange = Partial<LocationFields> & { timeZoneId?: string };

/** What is not sent stays as it is. */
export function changeLocation(location: Location, change: LocationChange) {
  // Only the name has a default, because the blank check below needs a string even when no name
  // was sent.
  const { name = location.name, notifyMe, addressV2, geometry, timeZoneId, ispName, jobCode, rescom, postalCodeOnly } = change;
  if (!name.trim()) throw new Refusal(400, "A location needs a name.");
  // An empty id skips the lookup and is stored as it is, which leaves the location without a zone.
  if (timeZoneId && !zoneWithId(timeZoneId)) throw new Refusal(400, "There is no such time zone.");
  const fields = { name, hasNotificationsEnabled: notifyMe, geometry, timeZoneId, ispName, jobCode, rescom, postalCodeOnly };
  // Filters on undefined alone, so false, 0 and "" are written while an omitted field keeps its
  // stored value.
  Object.assign(location, Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined)));
  // The address merges part by part: sending only a city keeps the stored street and postal code.
  location.addressV2 = { ...location.addressV2, ...addressV2 };
}

export function createLocation(world: World, customerId: string, fields: LocationChange): Location {
  const location: Location = {
    locationId: world.newId("location"),
    customerId,
    name: "",
    addressV2: { address1: "", address2: "", city: "-", state: "-", postalCode: "-", country: "", countryShortCode: "" },
    geometry: { lat: 0, lng: 0 },
    timeZoneId: "",
    ispName: "",
    jobCode: "",
    rescom: "residential",
    hasNotificationsEnabled: false,
  };
  // Has to come before the record enters the map. A missing name falls back to the "" above and is
  // refused, and nothing is stored then.
  changeLocation(location, fields);
  world.locations.set(location.locationId, location);
  return location;
}

export const hasRegisteredController = (world: World, { locationId }: Location) =>
  devicesAt(world, locationId).some(isRegisteredController);

/** The devices go with the location, unless the call's `unclaimDevices` is false: then those that can stand alone go to the inventory. */
export function deleteLocation(call: Call, world: World, { locationId }: Location) {
  const keepsDevices = call.req.query("unclaimDevices") === "false";
  for (const device of devicesAt(world, locationId)) {
    // The inventory is no separate store: the device stays in world.devices and only loses its
    // locationId. Devices of another class are removed even when devices are to be kept.
    if (keepsDevices && device.class === "VELMORA") device.locationId = undefined;
    else world.devices.delete(device.deviceId);
  }
  world.locations.delete(locationId);
}
