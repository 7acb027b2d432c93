import type { WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import { EMPTY_TAB } from "./inPage";
import { sampleWorld } from "./tours";

const builtTypes = new Set(Object.keys(import.meta.glob("/src/**/WIDGET_*.tsx")).map((file) => file.replace(/^.*\/WIDGET_|\.tsx$/g, "")));

/** What the page itself puts on the tabs that it adds for a device's protocols. */
const PROTOCOL_WIDGETS = [{ type: "3PP" }, { type: "SNMP_INFO" }];

const lacksModule = ({ type = "", widgets = [] }: WidgetDescriptor): boolean => !builtTypes.has(type) || widgets.some(lacksModule);

/** A device's tab may be empty while a widget of it has no module. This goes when the last widget has one. */
export function isNotBuiltYet(address: string, fault: string): boolean {
  const [, deviceId, tabPath] = address.match(/\/device\/([^/]+)(\/[^/?]+)/) ?? [];
  const tabs = sampleWorld.devices.get(deviceId)?.widgets as WidgetDescriptor[] | undefined;
  if (fault !== EMPTY_TAB || !tabs) return false;
  return (tabs.find(({ localPath }) => localPath === tabPath)?.widgets ?? PROTOCOL_WIDGETS).some(lacksModule);
}
