import { useMemo, useReducer, useState } from "react";
import { useDispatch } from "react-redux";
import type { LocationIds } from "~/services/session/addresses";
import type { AppDispatch } from "~/services/store";
import { managedControllerApi } from "../controller/managedController.slice";
import { useManagedWifiController } from "../controller/useManagedWifiController";
import { siteWifiApi } from "../site/siteWifi.slice";
import { useLocationDevicesById } from "../site/useLocationDevicesWithRooms";
import { useSiteWifiManagement } from "../site/useSiteWifiManagement";
import { familyLabels, WirelessFamily } from "../site/WirelessFamily";
import { buildAccessPointItems } from "./AccessPointItem";

export type FamilyOption = { label: string; value: WirelessFamily };
export type AccessPointsSectionState = ReturnType<typeof useAccessPointsSection>;

const ANEW = { subscribe: false, forceRefetch: true };

export function useAccessPointsSection({ customerId, locationId }: LocationIds) {
  const dispatch = useDispatch<AppDispatch>();
  const site = useSiteWifiManagement(locationId);
  const { hasORB } = site.familyData;
  const controller = useManagedWifiController(locationId, !hasORB);
  const { data: locationDevices } = useLocationDevicesById(locationId, true);
  const [isEditing, setIsEditing] = useState(false);
  const [, redraw] = useReducer((count) => count + 1, 0);

  const countryCode = site.countryCode || "US";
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

  /** Rejects when the names or the radios could not be read. */
  async function readSettings(family: WirelessFamily) {
    const { getSiteAccessPoints, getRadioTemplates } = siteWifiApi.endpoints;
    const { getOrbRadioTemplates } = managedControllerApi.endpoints;
    const radios =
      family === WirelessFamily.ORB
        ? dispatch(getOrbRadioTemplates.initiate({ deviceId: controller.controllerId, locationId }, ANEW))
        : dispatch(getRadioTemplates.initiate({ locationId }, ANEW));
    await Promise.all([radios.unwrap(), dispatch(getSiteAccessPoints.initiate({ locationId }, ANEW)).unwrap()]);
    // The store tells of an answer a frame later, by when the editor would have opened on the old items.
    redraw();
  }

  return {
    locationId,
    site,
    controller,
    accessPointsItems,
    channelOptimizationMode: controller.channelOptimizationMode,
    deviceFamilyOptions,
    defaultDeviceFamily: deviceFamilyOptions.at(0)?.value,
    readSettings,
    isEditing,
    setIsEditing,
    isLoading: site.isLoading || site.isLoadingTable || (hasORB && (controller.isLoading || controller.areDevicesLoading)),
    isFetching: controller.isOptimizationUpdateInProgress || controller.isSetupInProgress,
  };
}
