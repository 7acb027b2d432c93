import { useSelector } from "react-redux";
import { isOnline } from "~/services/devices/ConnectionState";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { selectRebootingDevices } from "~/services/devices/rebootingDevices";
import { type DevicesQuery, useGetDevicesV1Query } from "~/services/slices/devices.slice";

const PROGRESS_POLL_MS = 10_000;
const NOTHING = {};

/** A job that waits for an offline device may do so for days. */
const isBeingUpdated = ({ firmwareUpdateStatus, connectionState }: DeviceListItem) =>
  firmwareUpdateStatus === "IN-PROGRESS" || (firmwareUpdateStatus === "WAITING" && isOnline(connectionState));

/** While one of the devices is being updated or rebooted, their list is read more often than every two minutes. */
export function useProgressPolling(query: DevicesQuery, devices: readonly DeviceListItem[]) {
  const rebooting = useSelector(selectRebootingDevices);
  useGetDevicesV1Query(query, {
    skip: !devices.some((device) => isBeingUpdated(device) || device.deviceId in rebooting),
    pollingInterval: PROGRESS_POLL_MS,
    selectFromResult: () => NOTHING,
  });
}
