import { useQuery } from "@tanstack/react-query";
import { use } from "react";
import { DEVICE_POLL_MS } from "~/device-page/record/deviceQueryOptions";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { apiClient } from "~/services/apiClient";
import { isOnline } from "~/services/devices/ConnectionState";
import { actionPath } from "~/services/devices/WidgetDescriptor";
import { SnackbarQueueContext } from "~/ui/snackbar/SnackbarQueueProvider";
import { readSource, requirePath, reviseSource, sourceQuery } from "../deviceSource";

/** `field` is the switch in the record that the node's first source answers. */
export function useBandSteering<Settings extends object>({ deviceId, deviceDetails, widgetData }: WidgetProps, field: keyof Settings) {
  const { enqueue } = use(SnackbarQueueContext);
  const source = widgetData.sources?.at(0) ?? "";
  const isDeviceConnected = isOnline(deviceDetails.connectionState);
  const { data, isFetched, isFetching, refetch } = useQuery({
    ...sourceQuery<Settings>(source, deviceId),
    enabled: Boolean(source) && isDeviceConnected,
    refetchOnMount: "always",
    // Saving a network, which can be done on the same page, switches steering off.
    refetchInterval: DEVICE_POLL_MS,
  });

  function reportFailure() {
    const content = "There was an issue updating band steering. Please try again.";
    enqueue({ content, color: "danger", lifespan: 3000, position: "top-right" });
  }

  /** `carried` picks what the device wants back with the switch. It gets a fresh read, or the write would undo later changes. */
  async function save(isOn: boolean, carried: (fresh: Settings) => Partial<Settings>) {
    try {
      const path = requirePath(actionPath(widgetData, isOn ? "enable" : "disable"));
      await apiClient.put(path, { deviceId, [field]: isOn, ...carried(await readSource<Settings>(source, { deviceId })) });
      await reviseSource<Settings>(source, deviceId, (settings) => ({ ...settings, [field]: isOn }));
    } catch {
      reportFailure();
    }
  }

  return {
    card: { isDeviceConnected, isSteeringEnabled: data && data[field] === true },
    /** For `ReadFailure`, while there is nothing to show. */
    readFailure:
      isDeviceConnected && isFetched && !data
        ? { text: "The band steering setting could not be read.", isReloading: isFetching, onReload: refetch }
        : undefined,
    reportFailure,
    save,
  };
}
