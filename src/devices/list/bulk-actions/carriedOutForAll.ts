import { carriedOut } from "~/services/carriedOut";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { locationDevicesQuery } from "~/services/devices/useLocationDevices";
import { getDevicesV1 } from "~/services/slices/devices.slice";
import { storedRecord } from "~/services/storedRecord";

/** After a lost answer, the location's fresh list tells of each device whether the request has reached it. */
export function carriedOutForAll<Answer>(
  locationId: string,
  deviceIds: string[],
  send: () => Promise<Answer>,
  isDoneFor: (listed: DeviceListItem | undefined) => boolean,
) {
  return carriedOut(send, async () => {
    const { items } = await storedRecord(getDevicesV1, locationDevicesQuery(locationId)).read();
    return deviceIds.every((id) => isDoneFor(items.find(({ deviceId }) => deviceId === id)));
  });
}

export const hasLeft = (listed: DeviceListItem | undefined) => !listed;
