import { coerceVersion, isBelowMinimumFirmware } from "~/services/devices/firmwareVersion";
import { optionList, type WidgetDescriptor } from "~/services/devices/WidgetDescriptor";

/** What decides which nodes of a tree are drawn, and by which module. */
export type ParseRules = {
  /** The first parser swaps and drops more widgets, and complains of unreadable versions. */
  isFirstParser: boolean;
  /** In the inventory, and for a controller whose dealer is not verified: only details, activities and notes. */
  isReduced: boolean;
  isDisplayUnauthorized: boolean;
  isCameraOutdated: boolean;
  /** Only for the networked amplifier, once its parent's record is known. */
  parentFirmware?: string;
  /** Types whose feature flag is off. */
  switchedOffTypes: string[];
};

export type PlannedElement = { key: string } & (
  | { kind: "tabs"; tabs: WidgetDescriptor[] }
  | { kind: "widget"; node: WidgetDescriptor; moduleName: string; isLastWidget: boolean }
  | { kind: "complaint"; text: string }
);

const DEFAULT_MINIMUM_FIRMWARE = "4.2.0";
/** Tabs pass by their title, widgets by their type. An unverified dealer is held to the same list. */
const inventoryWidgetAllowList = [
  { type: "DEVICE_ACTIVITIES_LIST", title: "Activities" },
  { type: "DEVICE_DETAILS", title: "Details" },
  { type: "DEVICE_NOTES", title: "Notes" },
];
const NEEDING_CAMERA_UPDATE = ["OCULIN_ZONES", "LINKED_CAMERAS"];
const skippedWidgetTypes = [
  "AUDIO_SETTINGS",
  "MOTION_DETECTION",
  "VIDEO_MASK",
  "NETWORK_SCAN_FREQUENCY",
  "NETWORK_TEST_FREQUENCY",
  "DEVICE_STATUS_CHECK_FREQUENCY",
  "ThirdParty",
];

/** Has no button in the bar; links lead to it. */
export const isHiddenTab = ({ title }: WidgetDescriptor) => title === "PRO Tools";

function minimumFirmware(node: WidgetDescriptor, { isFirstParser }: ParseRules): string {
  const [first] = optionList(node);
  return String(first?.minver ?? (first && isFirstParser ? "" : DEFAULT_MINIMUM_FIRMWARE));
}

function versionComplaint(minimum: string, firmware: string) {
  if (!coerceVersion(firmware)) return `Firmware upgrade check got bad version: ${firmware}`;
  if (!coerceVersion(minimum)) return `Firmware upgrade check got bad minimum version: ${minimum}`;
}

/** What to draw for one list of nodes. Their own `widgets` are planned when they are drawn. */
export function planWidgets(nodes: WidgetDescriptor[], rules: ParseRules, isProtocolMode = false): PlannedElement[] {
  const plan: PlannedElement[] = [];
  // Protocol data come from the site's network: they get no tabs, and so no addresses.
  const isTab = (node?: WidgetDescriptor) => !isProtocolMode && node?.type === "CONTAINER_TAB";
  const isAllowed = (node: WidgetDescriptor, by: "title" | "type") =>
    !rules.isReduced || inventoryWidgetAllowList.some((allowed) => allowed[by] === node[by]);

  // Namesakes are counted, not places: a node that appears with a poll must not remount those after it.
  const counts = new Map<string, number>();
  function keyOf(name: string) {
    counts.set(name, (counts.get(name) ?? 0) + 1);
    return `${name}-${counts.get(name)}`;
  }

  function isParentOutdated(node: WidgetDescriptor) {
    if (rules.parentFirmware === undefined) return false;
    const minimum = minimumFirmware(node, rules);
    const text = rules.isFirstParser && versionComplaint(minimum, rules.parentFirmware);
    if (text) plan.push({ kind: "complaint", key: keyOf(text), text });
    return isBelowMinimumFirmware(minimum, rules.parentFirmware);
  }

  function planRun(run: WidgetDescriptor[]) {
    const hidesConfigure = rules.isCameraOutdated || isParentOutdated(run[0]) || rules.isDisplayUnauthorized;
    const tabs = run.filter((tab) => !(hidesConfigure && tab.title === "Configure") && isAllowed(tab, "title"));
    if (tabs.length > 0 || rules.isFirstParser) plan.push({ kind: "tabs", key: keyOf("container-tabs"), tabs });
  }

  function typeToDraw(node: WidgetDescriptor): string | undefined {
    const { type } = node;
    if (typeof type !== "string" || skippedWidgetTypes.includes(type) || !isAllowed(node, "type")) return;
    if (rules.isFirstParser) {
      if (rules.isCameraOutdated && NEEDING_CAMERA_UPDATE.includes(type)) return "R70_BANNER";
      if (type === "DORVIK_ZONES_INPUTS" && rules.parentFirmware && isParentOutdated(node)) return "FIRMWARE_UPDATE_MESSAGE";
      if (rules.switchedOffTypes.includes(type)) return;
    }
    return type.includes("WIRELESS_NETWORK_BREVIK_WAP") ? "CONFIGURE_WIRELESS_NETWORK_BREVIK_WAP" : type;
  }

  function planWidget(node: WidgetDescriptor, next?: WidgetDescriptor) {
    const type = typeToDraw(node);
    if (!type) return;
    const moduleName = `${isProtocolMode ? "3PP" : "WIDGET"}_${type}`;
    plan.push({
      kind: "widget",
      key: keyOf(`${moduleName}-${node.key ?? node.title}`),
      node,
      moduleName,
      isLastWidget: !next || isTab(next),
    });
  }

  let run: WidgetDescriptor[] = [];
  for (const [index, node] of nodes.entries()) {
    const next = nodes.at(index + 1);
    if (!isTab(node)) {
      planWidget(node, next);
      continue;
    }
    run.push(node);
    if (isTab(next)) continue;
    planRun(run);
    run = [];
  }
  return plan;
}
