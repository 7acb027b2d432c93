import { DeviceSource } from "~/services/devices/deviceDetails";
import { isFailedRead } from "~/services/failure";
import { locationHeaderApi } from "~/services/slices/locationHeader.slice";
import { DEVICE_STATUS_CACHE_KEY } from "./furtherReads";
import { useDeviceFacts } from "./useDeviceFacts";
import { usePowerUnitStatus } from "./usePowerUnitStatus";
import { useSteadyData } from "./useSteadyData";

/** The lighter record: it follows the cache at once, patches included, and the record wins over a power unit's status. */
export function useDeviceRecord(deviceId = "") {
  const { data: device = {}, isLoading } = useDeviceFacts(deviceId);
  const { class: source = DeviceSource.Discovered, locationId = "", type = "", hasUps } = device;
  const site = locationHeaderApi.endpoints.getLocationsHeaderV1.useQueryState({ locationId });
  const header = site.currentData;
  const power = usePowerUnitStatus(deviceId, type !== "VOLTARO", DEVICE_STATUS_CACHE_KEY);

  // What the service last heard of a discovered device is worth nothing while the agent that reports it is away.
  const isAgentAway = !isFailedRead(site) && !(header?.hasScanDevice && header.isHubOnline);
  const isInSight = source !== DeviceSource.Discovered || !isAgentAway;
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
