/*
 * Tells which kinds a camera belongs to by looking up its model in lists that its own record
 * carries. `findModelLists` searches the widget tree for them, and the hook turns each list into a
 * flag.
 */
import { useMemo } from "react";
import type { WidgetDescriptor } from "~/services/devices/WidgetDescriptor";

const MODEL_LISTS = ["ptzDevices", "activeDeterrenceDevices", "floodlightDevices", "fisheyeDevices", "floodlightWirelessDevices"] as const;

/** The models of each kind, as the service writes them into the node of the camera's settings widget. */
export type CameraModelLists = Partial<Record<(typeof MODEL_LISTS)[number], string[]>>;

/**
 * Searches depth first, taking a node's `options` before the node and the node before its
 * children. The first carrier ends the search, so lists spread over several nodes are not merged.
 */
function findModelLists(nodes: WidgetDescriptor[] = []): CameraModelLists | undefined {
  for (const node of nodes) {
    const carrier = [node.options, node].find((candidate) => candidate && MODEL_LISTS.some((list) => list in candidate));
    const found = (carrier as CameraModelLists | undefined) ?? findModelLists(node.widgets);
    if (found) return found;
  }
  return undefined;
}

export function useCameraDeviceType(record?: { model?: string; widgets?: WidgetDescriptor[] }) {
  // The tree is searched again only when `widgets` is a different array. With no lists found,
  // every flag is false.
  const deviceTypeConfig = useMemo(() => findModelLists(record?.widgets) ?? {}, [record?.widgets]);
  // The match is exact, including case. A model that stands in two lists sets both flags, so the
  // kinds don't exclude each other.
  const isIn = (models: string[] = []) => models.includes(record?.model ?? "");
  return {
    isFisheyeCamera: isIn(deviceTypeConfig.fisheyeDevices),
    isFloodlightCamera: isIn(deviceTypeConfig.floodlightDevices),
    isWirelessFloodlightCamera: isIn(deviceTypeConfig.floodlightWirelessDevices),
    isPtzCamera: isIn(deviceTypeConfig.ptzDevices),
    isActiveDeterrenceCamera: isIn(deviceTypeConfig.activeDeterrenceDevices),
    deviceTypeConfig,
  };
}
