/*
 * Works out which countries the admin form offers, whether the user may choose among them, and
 * which request stores the choice. ORB groups with the international flag on use the country list
 * and the mutation of their master device; everything else uses the countries shared by the site's
 * access points and the site-wide mutation. `isOrbInternational` makes that choice for the
 * options, the loading state and the update alike, so the three must keep following the same
 * condition.
 */
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { type CountryOption, toCountryOptions } from "../group-settings/CountryCodeCard";
import { groupSettingsApi } from "../group-settings/groupSettings.slice";
import { findOption } from "../site/AccessPointMetadata";
import type { OrbAccessPoint, WirelessAccessPoint } from "../site/WirelessAccessPoint";
import { isAxFamily, WirelessFamily } from "../site/WirelessFamily";
import { wifiAdminApi } from "./wifiAdmin.slice";

type RadioItem = Pick<WirelessAccessPoint, "deviceFamily" | "metadata">;

type Sources = {
  currentFormValues: { deviceFamily?: WirelessFamily };
  hasInternationalDevices: boolean;
  isCountryUnlocked: boolean;
  radioItems: RadioItem[];
  orbDevices: OrbAccessPoint[];
  locationId: string;
};

/**
 * Access points of several families can count towards one chosen family: AX7 also takes in AX
 * devices. A family without an entry matches only itself.
 */
const FAMILY_MEMBERS: Partial<Record<WirelessFamily, string[]>> = { AXMIXED: ["AX", "AXMIXED", "AX7"], AX7: ["AX", "AX7"] };

/** The countries that every access point of the family supports. */
export function sharedCountries(radioItems: RadioItem[], family?: WirelessFamily): CountryOption[] {
  // Without a family all items count. The first item's list is enough to start from, since a
  // country missing there cannot be shared by all: US, CA and DE on the first and US and CA on the
  // second leave US and CA. No items give an empty list.
  const items = radioItems.filter(({ deviceFamily = "" }) => !family || (FAMILY_MEMBERS[family] ?? [family]).includes(deviceFamily));
  return (items.at(0)?.metadata.countries ?? [])
    .filter(({ requestValue }) => items.every(({ metadata }) => findOption(metadata.countries, requestValue)))
    .map(({ requestValue, displayName }) => ({ id: String(requestValue), label: displayName }));
}

export function useCountryCodeOptions(sources: Sources) {
  const { currentFormValues, hasInternationalDevices, orbDevices, locationId } = sources;
  const family = currentFormValues.deviceFamily;
  const [isOrbFlagOn] = useSplitTreatment(FeatureFlag.ORBInternational);
  const isOrb = family === WirelessFamily.ORB;
  const isOrbInternational = isOrb && isOrbFlagOn;
  // Country reads and writes of a group go to its master. While no master is known the id is empty
  // and the query below is skipped.
  const deviceId = orbDevices.find(({ currentSettingsOrb }) => currentSettingsOrb?.role === "master")?.deviceId ?? "";
  const orbCountries = groupSettingsApi.useGetOrbCountriesQuery({ deviceId }, { skip: !isOrbInternational || !deviceId });
  const [updateOrbCountry, orbWrite] = groupSettingsApi.useUpdateOrbCountryMutation();
  const [updateSiteCountry, siteWrite] = wifiAdminApi.useUpdateWifiCountryMutation();

  const offered = isOrbInternational
    ? toCountryOptions(orbCountries.currentData?.OrbCountryInfo)
    : sharedCountries(sources.radioItems, family);
  // An empty list falls back to US, except on sites with international devices, where it stays
  // empty rather than suggest a country that may not be right.
  const countryCodeOptions = offered.length > 0 || hasInternationalDevices ? offered : [{ id: "US", label: "US" }];
  // Any one of three grounds is enough. The last, an unlocked country, does not help an ORB family
  // while its flag is off, and needs at least one option to offer.
  const canChoose =
    (isAxFamily(family) && hasInternationalDevices) ||
    (isOrbInternational && orbDevices.some(({ international }) => international)) ||
    ((!isOrb || isOrbFlagOn) && sources.isCountryUnlocked && countryCodeOptions.length > 0);

  return {
    countryCodeOptions,
    countryCodeOptionsDisabled: !canChoose,
    countriesRead: orbCountries,
    isLoading: orbCountries.isLoading,
    isUpdatingCountryCode: (isOrbInternational ? orbWrite : siteWrite).isLoading,
    // `unwrap` makes a failed request reject, which the save relies on to stop and to report the
    // failure.
    updateCountryCode: ({ countryCode = "" }: { countryCode?: string }) =>
      isOrbInternational ? updateOrbCountry({ deviceId, countryCode }).unwrap() : updateSiteCountry({ locationId, countryCode }).unwrap(),
  };
}
