/*
 * Works out the top-level nodes of a device's page from its record and two flags. Live protocols
 * take the place of the "Details" tab, each tab repeating the details widgets before its own data.
 * Protocols known only from persisted data get tabs after that, and activities and notes close the
 * list. The record's own arrays are left unchanged, since changes are made on copies.
 */
import { type DeviceFacts, DeviceSource } from "~/services/devices/deviceDetails";
import type { WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import { encodeSegment } from "~/services/requests";

export type TabFlags = { snmpQuery: boolean; deviceRelationships: boolean };

const SNMP_INFO = { type: "SNMP_INFO", title: "SNMP Info" };

// On a phone a tab with a glyph shows no title, so protocols can't share one.
const protocolTabIcon = (protocol: string) => (protocol === "SNMP" ? "network-hubfound-plus" : "");

function protocolTab(protocol: string, widgets: WidgetDescriptor[]): WidgetDescriptor {
  // The name comes from the site's network, and must stay one segment below the device.
  const localPath = `/${encodeSegment(protocol) ?? "-"}`;
  return { type: "CONTAINER_TAB", key: `protocol-${protocol}`, title: protocol, icon: protocolTabIcon(protocol), localPath, widgets };
}

/** With `snmpQuery`, SNMP settings have a widget of their own. */
export function persistedProtocolData({ persistData }: DeviceFacts, snmpQuery: boolean) {
  // Leaving SNMP out here also keeps `buildDeviceTabs` from making a second SNMP tab for a
  // discovered device.
  return (persistData ?? []).filter(({ protocol }) => !(snmpQuery && protocol === "SNMP"));
}

function withRelationships(details: WidgetDescriptor): WidgetDescriptor {
  const widgets = details.widgets ?? [];
  // Adding 1 turns "not found" into 0 and a hit into the place to insert: details at index 0 put
  // the new widget at index 1.
  const after = widgets.findIndex(({ type }) => type === "DEVICE_DETAILS") + 1;
  if (after === 0) return details;
  const relationships = { type: "DEVICE_RELATIONSHIPS", title: "Device Relationships", icon: "", localPath: "" };
  return { ...details, widgets: [...widgets.slice(0, after), relationships, ...widgets.slice(after)] };
}

const comesLast = ({ title }: WidgetDescriptor) => title === "Activities" || title === "Notes";

/** The top level of a device's tree: the service's own nodes, and the tabs that its protocols add. */
export function buildDeviceTabs(device: DeviceFacts, { snmpQuery, deviceRelationships }: TabFlags): WidgetDescriptor[] {
  const protocols = Object.entries(device.protocols ?? {});
  // An empty `widgets` array is truthy and goes on, so such a device can still get tabs from
  // persisted data. With no `widgets` at all and no protocols, persisted data add nothing.
  if (!device.widgets && protocols.length === 0) return [];
  const hasProtocol = (name: string) => protocols.some(([protocol]) => protocol === name);

  const nodes = device.widgets ?? [];
  // `filter` makes a new array, which the assignment and the `splice` below may change without
  // touching the record.
  const tabs = nodes.filter((node) => !comesLast(node));
  const detailsAt = tabs.findIndex(({ title }) => title === "Details");
  // Has to come before the protocol tabs are made, as they copy the widgets of "Details", this
  // addition included.
  if (detailsAt >= 0 && deviceRelationships && device.type === "VOLTARO") tabs[detailsAt] = withRelationships(tabs[detailsAt]);

  if (protocols.length > 0) {
    const detailsWidgets = tabs[detailsAt]?.widgets ?? [];
    const protocolTabs = protocols.map(([protocol, data]) =>
      protocolTab(protocol, [...detailsWidgets, { type: "3PP", data, protocol }, ...(snmpQuery && protocol === "SNMP" ? [SNMP_INFO] : [])]),
    );
    // With "Details" and "Configure", protocols A and B give A, B, "Configure". Without "Details"
    // they go to the end, where the count of 1 finds nothing to remove.
    tabs.splice(detailsAt >= 0 ? detailsAt : tabs.length, 1, ...protocolTabs);
  }

  // The set gives one tab to a protocol with several entries; a protocol that is also live has its
  // tab already.
  for (const protocol of new Set(persistedProtocolData(device, snmpQuery).map((entry) => entry.protocol))) {
    if (!protocol || hasProtocol(protocol)) continue;
    tabs.push(protocolTab(protocol, [{ type: "3PP", protocol, data: [{ component: "Properties", children: "", props: {} }] }]));
  }
  if (snmpQuery && device.class === DeviceSource.Discovered && !hasProtocol("SNMP")) tabs.push(protocolTab("SNMP", [SNMP_INFO]));

  return [...tabs, ...nodes.filter(comesLast)];
}
