import type { Location, LocationFields } from "~/services/slices/Location";
import type { LocationUpdate } from "~/services/slices/locations.slice";
import { withEditedValues } from "~/ui/form/changedValues";
import { type EnteredAddress, storedAddress } from "../address/addressEntry";
import { toSentAddress } from "../addressParts";
import type { LocationFormValues } from "./LocationFormValues";

export function toLocationValues(location: Partial<Location>): LocationFormValues {
  // The consents were given when the location was created.
  const exists = Boolean(location.locationId);
  return {
    ...storedAddress(location),
    address2: location.addressV2?.address2 ?? "",
    name: location.name ?? "",
    rescom: location.rescom ?? "",
    timezone: location.timeZoneId ?? "",
    jobCode: location.jobCode ?? "",
    ispName: location.ispName ?? "",
    hasNotificationsEnabled: location.hasNotificationsEnabled ?? false,
    autoClaimEnabled: !location.disableAutoClaim,
    releaseTier: location.releaseTier ?? "",
    termsOfService: exists,
    privacyPolicy: exists,
    consent: exists,
  };
}

/**
 * What was entered, and where that is as `shown` what the location has by now: a colleague may have saved since. An address is
 * taken whole, or it would be put together from two.
 */
export function withEditedLocation(fresh: Location, shown: Partial<LocationFormValues>, entered: LocationFormValues): LocationFormValues {
  const values = withEditedValues(toLocationValues(fresh), shown, entered);
  const names = Object.keys(storedAddress(fresh)) as (keyof EnteredAddress)[];
  const hasMoved = names.some((name) => entered[name] !== shown[name]);
  return hasMoved ? { ...values, ...Object.fromEntries(names.map((name) => [name, entered[name]])) } : values;
}

export function toLocationFields(values: LocationFormValues): LocationFields {
  const { name, rescom, ispName, jobCode, lat, lng, postalCodeOnly, hasNotificationsEnabled: notifyMe } = values;
  const place = { addressV2: toSentAddress(values), geometry: { lat, lng }, postalCodeOnly };
  return { name, notifyMe, rescom: rescom || undefined, ispName, jobCode, ...place };
}

export function toLocationUpdate(locationId: string, values: LocationFormValues): LocationUpdate {
  return { locationId, ...toLocationFields(values), timeZoneId: values.timezone };
}
