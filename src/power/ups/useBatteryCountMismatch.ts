import { useGetDevicesDetailsV1Query } from "~/services/slices/devices.slice";

/** Whether a UPS finds fewer extension packs than it was set up with. Its record says so; no other type of device is asked. */
export function useBatteryCountMismatch(deviceId: string, deviceType = "VOLTARO"): boolean {
  return useGetDevicesDetailsV1Query(
    { deviceId },
    {
      skip: !deviceId || deviceType !== "VOLTARO",
      selectFromResult: ({ currentData }) => ({ hasMismatch: Boolean(currentData?.hasBatteryCountMismatch) }),
    },
  ).hasMismatch;
}
