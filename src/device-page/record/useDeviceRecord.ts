import { DeviceSource } from "~/services/devices/deviceDetails";
import { locationsHeaderV1Api } from "~/services/slices/locationsHeaderV1.slice";
import { useDeviceFacts } from "./useDeviceFacts";
import { DEVICE_STATUS_CACHE_KEY, usePowerUnitStatus } from "./usePowerUnitStatus";
import { useSteadyData } from "./useSteadyData";

/** The lighter record: it follows the cache at once, patches included, and the record wins over a power unit's status. */
export function useDeviceRecord(deviceId = "") {
  const { data: device = {}, isLoading } = useDeviceFacts(deviceId);
  const { class: source = DeviceSource.Discovered, locationId = "", type = "", hasUps } = device;
  const { currentData: header } = locationsHeaderV1Api.endpoints.getLocationsHeaderV1.useQueryState({ locationId });
  const power = usePowerUnitStatus(deviceId, type !== "VOLTARO", DEVICE_STATUS_CACHE_KEY);

  // What the service last heard of a discovered device is worth nothing while the agent that reports it is away.
  const isInSight = source !== DeviceSource.Discovered || Boolean(header?.hasScanDevice && header.isHubOnline);
  const data = useSteadyData({
    ...power.data,
    ...device,
    class: source,
    connected: Boolean(device.connected) && isInSight,
    hasUps,
    isScanning: header?.isScanning ?? false,
    locationId,
    type,
  });
  return { data, isLoading: isLoading || power.isLoading };
}
