/*
 * Gathers what the access points section works with: the site, its controller, the merged list of
 * items, the family choice and the editing flag. The items on screen come from the subscribed
 * hooks and are rebuilt when their inputs change. readItems takes the same path through
 * buildAccessPointItems but starts from new requests, so an editor can open and save on current
 * settings.
 */
import { useMemo, useState } from "react";
import { useDispatch } from "react-redux";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { READ_ONCE } from "~/services/requestOrder";
import type { LocationIds } from "~/services/session/addresses";
import type { AppDispatch } from "~/services/store";
import { managedControllerApi } from "../controller/managedController.slice";
import { useManagedWifiController } from "../controller/useManagedWifiController";
import { normalizeSiteAccessPoints } from "../site/normalizeSiteAccessPoints";
import { siteWifiApi } from "../site/siteWifi.slice";
import { useLocationDevicesById } from "../site/useLocationDevicesWithRooms";
import { useSiteWifiManagement } from "../site/useSiteWifiManagement";
import { familyLabels, WirelessFamily } from "../site/WirelessFamily";
import { buildAccessPointItems } from "./AccessPointItem";

export type FamilyOption = { label: string; value: WirelessFamily };
/**
 * Derived from the hook, so a change to what it returns reaches the hooks that take the section as
 * a parameter.
 */
export type AccessPointsSectionState = ReturnType<typeof useAccessPointsSection>;

export function useAccessPointsSection({ customerId, locationId }: LocationIds) {
  const dispatch = useDispatch<AppDispatch>();
  const site = useSiteWifiManagement(locationId);
  const { hasORB } = site.familyData;
  const controller = useManagedWifiController(locationId, !hasORB);
  const { data: locationDevices } = useLocationDevicesById(locationId, true);
  const [isEditing, setIsEditing] = useState(false);
  // Outlasts the form, which a push takes off the screen.
  const [familySelected, setFamilySelected] = useState<WirelessFamily>();
  const [isInTarnelWifi6And7Split] = useSplitTreatment(FeatureFlag.wifiManagementTarnelWifi6And7);

  const countryCode = site.countryCode || "US";
  // Memoized so that the array keeps its identity between renders; useAccessPointsForm lists it as
  // a dependency of its own memo.
  const accessPointsItems = useMemo(
    () =>
      buildAccessPointItems({
        customerId,
        locationId,
        siteDevices: site.devices,
        orbDevices: controller.devices,
        locationDevices,
        countryCode,
      }),
    [customerId, locationId, site.devices, controller.devices, locationDevices, countryCode],
  );

  // The site's families have already been merged, or not, by the flag for Wi-Fi 6 and 7.
  const deviceFamilyOptions: FamilyOption[] = Object.values(WirelessFamily)
    .filter((family) => site.families.includes(family))
    .map((value) => ({ value, label: familyLabels[value] }));

  /** The family's access points as the service has them now, also when the screen has been left. Rejects when a read fails. */
  async function readItems(family: WirelessFamily) {
    const { getSiteAccessPoints, getRadioTemplates } = siteWifiApi.endpoints;
    const { getOrbRadioTemplates } = managedControllerApi.endpoints;
    const isOrb = family === WirelessFamily.ORB;
    // ORB radios are read through the controller and those of other families from the site's
    // templates. The undefined placeholders keep the three results in their positions, and unwrap
    // makes a failed request reject the whole read.
    const [list, radios, orbRadios] = await Promise.all([
      dispatch(getSiteAccessPoints.initiate({ locationId }, READ_ONCE)).unwrap(),
      isOrb ? undefined : dispatch(getRadioTemplates.initiate({ locationId }, READ_ONCE)).unwrap(),
      isOrb ? dispatch(getOrbRadioTemplates.initiate({ deviceId: controller.controllerId, locationId }, READ_ONCE)).unwrap() : undefined,
    ]);
    // For ORB no site templates were requested, so radioItems is empty here and the radios join in
    // the next step through toOrbDevices.
    const siteDevices = normalizeSiteAccessPoints({ devices: list.items ?? [], radioItems: radios?.items ?? [], isInTarnelWifi6And7Split });
    const orbDevices = controller.toOrbDevices(siteDevices, orbRadios?.currentSettingsOrb);
    // locationDevices and countryCode are not read again; they come from the render that created
    // this function.
    const items = buildAccessPointItems({ customerId, locationId, siteDevices, orbDevices, locationDevices, countryCode });
    return items.filter(({ deviceFamily }) => deviceFamily === family);
  }

  // The remembered family is the default only while the site still offers it. With AX and LA on
  // offer in that order and LA remembered, the default is LA; once LA is gone it is AX, and with
  // no options it is undefined. Controller loading holds up the section only when the site has
  // ORB.
  return {
    locationId,
    site,
    controller,
    accessPointsItems,
    channelOptimizationMode: controller.channelOptimizationMode,
    deviceFamilyOptions,
    defaultDeviceFamily: (deviceFamilyOptions.find(({ value }) => value === familySelected) ?? deviceFamilyOptions.at(0))?.value,
    setFamilySelected,
    readItems,
    isEditing,
    setIsEditing,
    isLoading: site.isLoading || site.isLoadingTable || (hasORB && (controller.isLoading || controller.areDevicesLoading)),
    isFetching: controller.isOptimizationUpdateInProgress || controller.isSetupInProgress,
  };
}
