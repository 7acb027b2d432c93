import { DeviceApiPath } from "~/services/devices/DeviceApiPath";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import type { WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import { readAhead } from "~/services/readAhead";
import { DEVICE_STATUS_CACHE_KEY, keepsOwnNetworkSettings } from "./record/furtherReads";
import { widgetRegistry } from "./tree/widgetModuleRegistry";

/** Their reads name a span of time too. */
const HISTORIES = ["NETWORK_TRAFFIC_CHART", "INTERNET_TEST_HISTORY"];

const withChildren = (nodes: WidgetDescriptor[] = []): WidgetDescriptor[] => nodes.flatMap((node) => [node, ...withChildren(node.widgets)]);

/** Starts what a device's record calls for, the further reads of its frame and the code and sources of a tab's widgets. */
export function openWidgetsAhead(deviceId: string, record: DeviceFacts, tabPath = "details") {
  const nodes = withChildren(record.widgets?.find(({ localPath }) => localPath === `/${tabPath}`)?.widgets);
  for (const { type } of nodes) widgetRegistry.load(`WIDGET_${type}`).catch(() => {});

  if (record.type === "VOLTARO") readAhead("/v1/voltaro/status", { deviceId, cacheKey: DEVICE_STATUS_CACHE_KEY });
  if (keepsOwnNetworkSettings(record)) readAhead(DeviceApiPath.NetworkSettings, { deviceId });
  const sources = nodes.flatMap((node) => (HISTORIES.includes(node.type ?? "") ? [] : (node.sources ?? [])));
  for (const path of new Set(sources)) {
    if (path !== DeviceApiPath.GetDeviceDetails) readAhead(path, { deviceId });
  }
}
