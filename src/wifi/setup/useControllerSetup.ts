/*
 * Gathers what the setup page needs: the candidate controllers, the countries, the progress and
 * the submit action. The site's access points are the base list, to which LAN address, priority
 * and metadata are joined by device or model. An accepted submit begins the countdown, and
 * isInCountdown flows back into the hooks for the priorities and the metadata.
 */
import { useLocationIds } from "~/locations/useLocationIds";
import { useCommand } from "~/ui/writes/useCommand";
import type { WifiModelMetadata } from "../controller/buildOrbBandMetadata";
import { useManagedControllerList } from "../controller/useManagedControllerList";
import { useManagedWifiController } from "../controller/useManagedWifiController";
import { useSkylaneNetworksLocalStorageState } from "../controller/useSkylaneNetworksLocalStorageState";
import { useSkylaneNetworksProgressController } from "../controller/useSkylaneNetworksProgressController";
import { useWifiModelMetadata } from "../controller/useWifiModelMetadata";
import { toCountryOptions } from "../group-settings/CountryCodeCard";
import { groupSettingsApi } from "../group-settings/groupSettings.slice";
import { useLocationDevicesById } from "../site/useLocationDevicesWithRooms";
import { useSiteWifiManagement } from "../site/useSiteWifiManagement";
import type { WirelessAccessPoint } from "../site/WirelessAccessPoint";
import { WirelessFamily } from "../site/WirelessFamily";

/**
 * Swaps the access point's own metadata for that of its model, from which the page reads the
 * encryptions per band.
 */
export type SetupAccessPoint = Omit<WirelessAccessPoint, "metadata"> & { metadata: WifiModelMetadata; masterPriority: number };

export type SetupValues = Record<
  "masterId" | "username" | "password" | "passwordRepeat" | "ssid" | "encryption" | "passphrase" | "countryCode",
  string
> & { isMeshEnabled?: boolean };

export function useControllerSetup() {
  const { locationId } = useLocationIds();
  const site = useSiteWifiManagement(locationId);
  const progress = useSkylaneNetworksProgressController(locationId);
  const { beginWizardCountdown, isInCountdown } = useSkylaneNetworksLocalStorageState(locationId);
  const { getWapByDeviceId } = useManagedWifiController(locationId);
  const prioritiesRead = useManagedControllerList(locationId, isInCountdown);
  const records = useLocationDevicesById(locationId, true);
  const { getMetadataForDevice } = useWifiModelMetadata(locationId, isInCountdown);
  const [setupOrbController] = groupSettingsApi.useSetupOrbControllerMutation();
  const { run, isBusy } = useCommand();

  // Sorted upwards, so the lowest masterPriority leads and becomes the preselected controller: 2
  // and 1 end up as 1, 2. A missing priority counts as 0. The LAN address keeps only what precedes
  // the first colon, so "host:80" becomes "host". Sorting in place is harmless to site.devices
  // because filter and map have made a new array.
  const devices: SetupAccessPoint[] = site.devices
    .filter(({ deviceFamily }) => deviceFamily === WirelessFamily.ORB)
    .map((device) => ({
      ...device,
      metadata: getMetadataForDevice(device.model, device.firmware),
      lanAddress: records.getDeviceById(device.deviceId)?.lanAddress?.split(":")[0] ?? "",
      masterPriority: getWapByDeviceId(device.deviceId)?.masterPriority ?? 0,
    }))
    .sort((a, b) => a.masterPriority - b.masterPriority);

  // The first international device is enough to ask for the countries. With none, the empty id
  // skips the query and the country card stays away.
  const internationalId = devices.find(({ international }) => international)?.deviceId ?? "";
  const countries = groupSettingsApi.useGetOrbCountriesQuery({ deviceId: internationalId }, { skip: !internationalId });
  const countryOptions = toCountryOptions(countries.currentData?.OrbCountryInfo);

  async function handleUpdate({ masterId, countryCode, isMeshEnabled, encryption, passphrase, password, ssid, username }: SetupValues) {
    // Prefers the name in the device records and falls back to the access point's own, so a setup
    // remains possible when the records could not be read.
    const named = records.getDeviceById(masterId) ?? devices.find(({ deviceId }) => deviceId === masterId);
    const deviceName = named?.name ?? "";
    // passwordRepeat is left out, as it serves only the form's comparison. An empty country code
    // is sent as US.
    const settings = { country: countryCode || "US", deviceName, encryption, passphrase, password, ssid, username, mesh: isMeshEnabled };
    const isAccepted = await run({
      send: () => setupOrbController({ deviceId: masterId, settings }).unwrap(),
      success: "Primary network settings updated",
      failure: "Unable to update primary network settings. Please try again.",
    });
    // Only an accepted request begins the countdown; after a refusal the form stays open for
    // another try.
    if (isAccepted) beginWizardCountdown(masterId);
  }

  // isLoading waits for four reads but not for the countries, whose wait or failure the form shows
  // in its own place. With one country or none there is nothing to choose, so the options are
  // disabled.
  return {
    orbFactory: site.orbFactory,
    hasORB: site.familyData.hasORB,
    devices,
    /** Without them no access point can be recommended. */
    prioritiesRead,
    hasInternationalDevice: Boolean(internationalId),
    countryOptions,
    countriesRead: countries,
    countryCodeOptionsDisabled: countryOptions.length <= 1,
    handleUpdate,
    isLoading: [records, progress, site, prioritiesRead].some(({ isLoading }) => isLoading),
    isSetupInProgress: progress.isSetupInProgress,
    isUpdating: isBusy,
  };
}
