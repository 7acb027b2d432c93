/*
 * Gathers one device's record, its site's header, its WAN summary, its network settings, a power
 * unit's status and an access point's interface into a single object. The record comes first,
 * because its `locationId`, `type` and other fields decide which of the further reads run. The
 * answers are then spread over one another in a fixed order and passed through `useSteadyData`,
 * which keeps the last object while one of the main reads is under way.
 */
import { useQuery } from "@tanstack/react-query";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { isSampleDevice } from "~/services/devices/sampleBulbs";
import { isFirstLoad } from "~/services/isFirstLoad";
import { useGetLocationsHeaderV1Query } from "~/services/slices/locationHeader.slice";
import { useGetControllerInterfacesQuery } from "~/wifi/controller/managedController.slice";
import { useWifiControllerId } from "~/wifi/controller/useManagedControllerList";
import type { DeviceContextRecord } from "../DeviceContext";
import { devicePolling, deviceQueryOptions } from "./deviceQueryOptions";
import { DEVICE_STATUS_CACHE_KEY, isManagedAccessPoint, keepsOwnNetworkSettings } from "./furtherReads";
import { hasWanSummary, liftConfigurableInterface, networkSettingsKey, readNetworkSettings, readWanSummary } from "./networkReads";
import { withoutStamps } from "./stamps";
import { useDeviceFacts } from "./useDeviceFacts";
import { usePowerUnitStatus } from "./usePowerUnitStatus";
import { useSteadyData } from "./useSteadyData";

/** A managed access point's network settings are kept by the site's controller. */
function useAccessPointInterface(device: DeviceFacts) {
  const { locationId, macAddress = "" } = device;
  const controller = useWifiControllerId(locationId, !isManagedAccessPoint(device));
  const deviceId = controller.controllerId;
  // Without a controller or a MAC address nothing is asked, and the settings come out as an empty
  // object that changes nothing in the merge.
  const { currentData, isLoading } = useGetControllerInterfacesQuery(
    { deviceId, macAddress },
    { ...devicePolling, skip: !deviceId || !macAddress },
  );
  // The interface has a name of its own, which is not the device's.
  const { name: _, ...settings } = currentData?.interfaces?.find((entry) => entry.macAddress === macAddress) ?? {};
  return { data: settings, isLoading: controller.isLoading || isLoading };
}

/** Reads and polls all that the service knows of a device. `data` changes its identity only with its content. */
export function useDeviceDetailsData(deviceId = "") {
  const record = useDeviceFacts(deviceId, devicePolling);
  // Until the record is there this is empty, so the header read is skipped for want of a
  // `locationId` and the power read for want of a matching `type`.
  const device = record.data ?? {};
  const { locationId = "" } = device;

  const header = useGetLocationsHeaderV1Query({ locationId }, { ...devicePolling, skip: !locationId });
  const wan = useQuery({
    ...deviceQueryOptions,
    queryKey: ["routerSource", deviceId],
    queryFn: () => readWanSummary(deviceId),
    enabled: hasWanSummary(device),
  });
  // `select` works on what the cache hands out, so the cache entry itself keeps the answer as
  // `readNetworkSettings` gave it.
  const network = useQuery({
    ...deviceQueryOptions,
    queryKey: networkSettingsKey(deviceId),
    queryFn: () => readNetworkSettings(deviceId),
    select: liftConfigurableInterface,
    enabled: keepsOwnNetworkSettings(device) && !isSampleDevice(deviceId),
  });
  const power = usePowerUnitStatus(deviceId, device.type !== "VOLTARO", DEVICE_STATUS_CACHE_KEY);
  const accessPoint = useAccessPointInterface(device);

  const results = [header, wan, network] as const;
  // Later spreads win. The device's own record overrides the header, WAN and network answers,
  // while a power unit's status and the controller's interface settings override the record.
  // Changing the order changes which value the page shows.
  const merged: DeviceContextRecord = {
    ...(header.currentData && withoutStamps(header.currentData)),
    ...wan.data,
    ...network.data,
    ...device,
    ...power.data,
    ...accessPoint.data,
  };
  return {
    // Reads that belong together are shown together, never an old answer beside a new one.
    data: useSteadyData(merged, ![record, ...results].some((read) => read.isFetching)),
    details: record.data,
    results,
    isLoading: [record, ...results, accessPoint].some(isFirstLoad),
    releasePowerLatch: power.releaseLatch,
  };
}
