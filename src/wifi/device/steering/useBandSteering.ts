import { useQuery } from "@tanstack/react-query";
import { use } from "react";
import { DEVICE_POLL_MS, deviceQueryOptions } from "~/device-page/record/deviceQueryOptions";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isOnline } from "~/services/devices/ConnectionState";
import { actionPath } from "~/services/devices/WidgetDescriptor";
import { isFailedRead } from "~/services/failure";
import { readKey, upToDate } from "~/services/lateReports";
import type { ReadEndpoint } from "~/services/storedRecord";
import { SnackbarQueueContext } from "~/ui/snackbar/SnackbarQueueProvider";
import { readSource, requirePath } from "../deviceSource";

/**
 * What the switches of both kinds of device have in common. The device names the path of their state. `formsRead` is the network
 * forms' own read of the same record: what was written through it counts until the device reports it.
 */
export function useBandSteering<Settings extends object>({ deviceId, deviceDetails, widgetData }: WidgetProps, formsRead: ReadEndpoint) {
  const { enqueue } = use(SnackbarQueueContext);
  const isDeviceConnected = isOnline(deviceDetails.connectionState);
  const source = widgetData.sources?.at(0) ?? "";

  const { data, error, isFetching, refetch } = useQuery({
    ...deviceQueryOptions,
    // Saving a network, which can be done on the same page, switches steering off.
    refetchInterval: isDeviceConnected && DEVICE_POLL_MS,
    queryKey: [source, deviceId, "steering"],
    queryFn: async () => upToDate(readKey(formsRead.name, { deviceId }), await readSource<Settings>(source, { deviceId })),
    enabled: Boolean(source),
  });
  const read = { currentData: data, error, isFetching, refetch };

  function reportFailure() {
    const content = "There was an issue updating band steering. Please try again.";
    enqueue({ content, color: "danger", lifespan: 3000, position: "top-right" });
  }

  return {
    isDeviceConnected,
    read,
    /** A disconnected device may well not answer: its switch is disabled. */
    hasFailed: isDeviceConnected && isFailedRead(read),
    reportFailure,
    async save(isOn: boolean, send: (path: string) => Promise<unknown>) {
      try {
        await send(requirePath(actionPath(widgetData, isOn ? "enable" : "disable")));
        await refetch();
      } catch {
        reportFailure();
      }
    },
  };
}
