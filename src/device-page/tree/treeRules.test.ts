/*
 * Pins down the pure rules behind a device's page: which tabs a device gets and in what order,
 * what a list of widget descriptors is turned into for drawing, and how firmware versions compare.
 * Nothing is rendered. The two table-driven groups build small descriptors with the helpers below,
 * run the real function and squeeze its result into short strings through a local `outline`, so
 * that a case reads as input and expected picture on one line.
 */
import { describe, expect, it } from "vitest";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { isBelowMinimumFirmware } from "~/services/devices/firmwareVersion";
import type { WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import { tab } from "~service/widgetNodes";
import { buildDeviceTabs, type TabFlags } from "./buildDeviceTabs";
import { type ParseRules, planWidgets } from "./planWidgets";

/**
 * The fields are spread after the type, so a case can add `options` or the like to a descriptor.
 */
const widget = (type: string, fields: WidgetDescriptor = {}) => ({ type, ...fields });
/**
 * The widgets of such a tab carry nothing but their type, which is the one thing about them that
 * the outlines print.
 */
const tabOf = (title: string, ...types: string[]) =>
  tab(
    title,
    "",
    types.map((type) => widget(type)),
  );

// Protocol tabs take the place of Details and each repeat its widgets before their own, as in
// "/UPnP(DEVICE_DETAILS,X,3PP)". Where there is no Details they stand after Configure and before
// the notes. A protocol name must not change the depth of the address: "../../x" becomes
// "..%2F..%2Fx", and "..", which has nothing to escape, becomes "-".
describe("the tab list", () => {
  // Notes stands first here, so that finding it last proves a move. The "X" in Details shows where
  // an added widget lands: relationships go between the details card and "X".
  const [notes, details, configure] = [tabOf("Notes"), tabOf("Details", "DEVICE_DETAILS", "X"), tabOf("Configure")];
  const widgets = [notes, details, configure];
  // Repeated and empty names pass through as given, which lets a case check that "A", "B", "",
  // "B", "SNMP" end up as three tabs.
  const kept = (...protocols: string[]) => protocols.map((protocol) => ({ protocol, property: "p", value: "" }));
  // Prints a tab as its path and its widget types. An array inside a template string is joined by
  // commas, so two widgets give "/details(DEVICE_DETAILS,X)" and an empty list gives "/notes()".
  const outline = (tabs: WidgetDescriptor[]) => tabs.map((node) => `${node.localPath}(${node.widgets?.map(({ type }) => type)})`).join(" ");

  // biome-ignore format: one case a line
  it.each<[what: string, device: DeviceFacts, flags: Partial<TabFlags>, tabs: string]>([
    ["notes come last", { widgets }, {}, "/details(DEVICE_DETAILS,X) /configure() /notes()"],
    ["no tree and no protocols", { class: "DISCOVERED", persistData: kept("HTTP") }, { snmpQuery: true }, ""],
    ["protocols replace Details", { widgets, protocols: { UPnP: [], SNMP: [] } }, { snmpQuery: true }, "/UPnP(DEVICE_DETAILS,X,3PP) /SNMP(DEVICE_DETAILS,X,3PP,SNMP_INFO) /configure() /notes()"],
    ["protocols without Details", { widgets: [notes, configure], protocols: { SNMP: [] } }, {}, "/configure() /SNMP(3PP) /notes()"],
    ["persisted protocols, once each", { widgets: [notes], protocols: { A: [] }, persistData: kept("A", "B", "", "B", "SNMP") }, {}, "/A(3PP) /B(3PP) /SNMP(3PP) /notes()"],
    ["SNMP queries for a discovered device", { widgets: [notes], class: "DISCOVERED", persistData: kept("SNMP") }, { snmpQuery: true }, "/SNMP(SNMP_INFO) /notes()"],
    ["a protocol's name stays one segment", { protocols: { "../../x": [], "..": [] } }, {}, "/..%2F..%2Fx(3PP) /-(3PP)"],
    ["a power unit's relationships", { widgets: [details], type: "VOLTARO" }, { deviceRelationships: true }, "/details(DEVICE_DETAILS,DEVICE_RELATIONSHIPS,X)"],
    ["none without the flag", { widgets: [details], type: "VOLTARO" }, {}, "/details(DEVICE_DETAILS,X)"],
    ["none without a details card", { widgets: [tabOf("Details", "X")], type: "VOLTARO" }, { deviceRelationships: true }, "/details(X)"],
  ])("%s", (_what, device, flags, tabs) => {
    // Both flags start as off, so a case names only those it turns on.
    expect(outline(buildDeviceTabs(device, { snmpQuery: false, deviceRelationships: false, ...flags }))).toBe(tabs);
  });
});

// Most rules come in two versions. For the first parser something is drawn in place of the
// outdated widget, such as a banner or an update message, while otherwise the Configure tab is
// just left out and the zones widget stays. The minimum comes from the first node of a run of
// tabs: with "5" on Details and "1" on Configure, a parent at 4.2.0 still loses Configure.
describe("the plan of a list", () => {
  // Rules under which nothing is held back. `parentFirmware` is absent, which means that there is
  // no parent version to compare.
  const plain = { isFirstParser: false, isReduced: false, isDisplayUnauthorized: false, isCameraOutdated: false, switchedOffTypes: [] };
  const first = { isFirstParser: true };
  const [details, configure] = [tabOf("Details"), tabOf("Configure")];
  const [zones, ampZones] = [widget("OCULIN_ZONES"), widget("DORVIK_ZONES_INPUTS")];

  // Shows a run of tabs in brackets, a widget by its module's name and anything else by its text.
  function outline(nodes: WidgetDescriptor[], rules: Partial<ParseRules>, isProtocolMode = false) {
    return planWidgets(nodes, { ...plain, ...rules }, isProtocolMode).map((planned) => {
      // An empty run prints as "[]", which keeps it apart from a run that was dropped and leaves
      // no entry.
      if (planned.kind === "tabs") return `[${planned.tabs.map(({ title }) => title)}]`;
      // Only "WIDGET_" is cut off, so a name with the prefix "3PP_" stays recognisable.
      return planned.kind === "widget" ? planned.moduleName.replace("WIDGET_", "") : planned.text;
    });
  }

  // biome-ignore format: one case a line
  it.each<[what: string, nodes: WidgetDescriptor[], rules: Partial<ParseRules>, drawn: string[]]>([
    ["a run of tabs", [details, configure, widget("X")], {}, ["[Details,Configure]", "X"]],
    ["a broken run", [details, widget("X"), configure], {}, ["[Details]", "X", "[Configure]"]],
    ["what is never drawn", [widget("VIDEO_MASK"), widget("ThirdParty"), {}, widget("X")], {}, ["X"]],
    ["one module for many types", [widget("OLD_WIRELESS_NETWORK_BREVIK_WAP_2")], {}, ["CONFIGURE_WIRELESS_NETWORK_BREVIK_WAP"]],
    ["the reduced set", [details, configure, widget("X"), widget("DEVICE_NOTES")], { isReduced: true }, ["[Details]", "DEVICE_NOTES"]],
    ["an emptied run", [configure], { isDisplayUnauthorized: true }, []],
    ["an emptied run, first parser", [configure], { ...first, isDisplayUnauthorized: true }, ["[]"]],
    ["an outdated camera", [details, configure, zones], { isCameraOutdated: true }, ["[Details]", "OCULIN_ZONES"]],
    ["an outdated camera, first parser", [zones], { ...first, isCameraOutdated: true }, ["R70_BANNER"]],
    ["an outdated parent", [details, configure, ampZones], { parentFirmware: "4.1.9" }, ["[Details]", "DORVIK_ZONES_INPUTS"]],
    ["an outdated parent, first parser", [ampZones], { ...first, parentFirmware: "4.1.9" }, ["FIRMWARE_UPDATE_MESSAGE"]],
    ["a parent at the minimum", [details, configure], { parentFirmware: "4.2.0" }, ["[Details,Configure]"]],
    ["the minimum of the run's first node", [{ ...details, options: [{ minver: "5" }] }, { ...configure, options: [{ minver: "1" }] }], { parentFirmware: "4.2.0" }, ["[Details]"]],
    ["an unreadable version", [configure], { parentFirmware: "abc" }, ["[Configure]"]],
    ["an unreadable version, first parser", [configure], { ...first, parentFirmware: "abc" }, ["Firmware upgrade check got bad version: abc", "[Configure]"]],
    ["options without a minimum", [{ ...configure, options: [{}] }], { parentFirmware: "4.1" }, []],
    ["options without a minimum, first parser", [{ ...configure, options: [{}] }], { ...first, parentFirmware: "4.1" }, ["Firmware upgrade check got bad minimum version: ", "[Configure]"]],
    ["a flag that is off", [widget("X")], { switchedOffTypes: ["X"] }, ["X"]],
    ["a flag that is off, first parser", [widget("X")], { ...first, switchedOffTypes: ["X"] }, []],
  ])("%s", (_what, nodes, rules, drawn) => expect(outline(nodes, rules)).toEqual(drawn));

  // In protocol mode the same types lead to "3PP_" modules, and a tab becomes a container module
  // of its own instead of joining a run.
  it("gives protocol data neither widgets nor tabs", () => {
    expect(outline([widget("FACTORY_RESET"), details], {}, true)).toEqual(["3PP_FACTORY_RESET", "3PP_CONTAINER_TAB"]);
  });

  // "Last" is meant within a stretch of widgets, which ends at a run of tabs or at the end of the
  // list. Of X, X, Details, X, the second and the fourth are last.
  it("counts a widget before a tab as the last", () => {
    const plan = planWidgets([widget("X"), widget("X"), details, widget("X")], plain);
    // The empty object matches the entry of the tabs whatever it holds.
    expect(plan).toMatchObject([{ isLastWidget: false }, { isLastWidget: true }, {}, { isLastWidget: true }]);
    // Keys must differ even between the three widgets of the same type.
    expect(new Set(plan.map(({ key }) => key)).size).toBe(4);
  });
});

// Parts compare as numbers, so 4.10.0 is above 4.2.0 although it sorts before it as text. A
// missing part counts as zero, and a leading "v", leading zeros and a suffix do not matter. What
// cannot be read as a version is not called below the minimum, so an odd string alone holds
// nothing back.
it.each([
  ["4.2", false],
  ["4.10.0", false],
  ["v4.1.12-beta", true],
  ["0.9", true],
  ["04.01.00", true],
  ["abc", false],
])("firmware %s is below 4.2.0: %s", (firmware, isBelow) => expect(isBelowMinimumFirmware("4.2.0", firmware)).toBe(isBelow));
