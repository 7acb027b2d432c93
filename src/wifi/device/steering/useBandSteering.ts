import { use } from "react";
import { DEVICE_POLL_MS } from "~/device-page/record/deviceQueryOptions";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isOnline } from "~/services/devices/ConnectionState";
import { actionPath } from "~/services/devices/WidgetDescriptor";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { SnackbarQueueContext } from "~/ui/snackbar/SnackbarQueueProvider";
import { requirePath } from "../deviceSource";

/** What the switches of both kinds of device have in common. Each reads and writes the record that its network forms use. */
export function useBandSteering({ deviceDetails, widgetData }: WidgetProps) {
  const { enqueue } = use(SnackbarQueueContext);
  const isDeviceConnected = isOnline(deviceDetails.connectionState);

  function reportFailure() {
    const content = "There was an issue updating band steering. Please try again.";
    enqueue({ content, color: "danger", lifespan: 3000, position: "top-right" });
  }

  return {
    isDeviceConnected,
    /** Saving a network, which can be done on the same page, switches steering off. */
    reading: { ...ON_OPENING, pollingInterval: DEVICE_POLL_MS, skip: !widgetData.sources?.length || !isDeviceConnected },
    reportFailure,
    async save(isOn: boolean, send: (path: string) => Promise<unknown>) {
      try {
        await send(requirePath(actionPath(widgetData, isOn ? "enable" : "disable")));
      } catch {
        reportFailure();
      }
    },
  };
}
