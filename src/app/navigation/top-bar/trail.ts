/*
 * Turns a path into the breadcrumbs above a page. buildTrail splits the path into decoded segments
 * and looks at each from its own position; isHidden drops segments by their neighbours and the
 * path's length, and crumbAt names the rest and asks crumbTarget where they lead. Names come from
 * the caller's sources first and from segmentLabels second, and a segment without a name gets no
 * crumb. Nothing is kept between calls.
 */
import type { BreadcrumbChoice } from "~/ui/breadcrumbs/BreadcrumbContext";
import { segmentLabels } from "./segmentLabels";

export type CrumbOption = { id: string; name: string; to: string };
/**
 * Either a link or a select, told apart by the presence of `options`. `position` is the segment's
 * index in the path, so numbers are skipped where segments are hidden.
 */
export type Crumb = { position: number } & ({ label: string; to: string } | { value: string; options: CrumbOption[] });

export type TrailSources = {
  breadcrumbIDs: Record<string, string>;
  breadcrumbSelectIDs: BreadcrumbChoice[];
  thirdPartyBreadcrumbIDs: string[];
  isNarrow: boolean;
};

/** One segment, seen from where it stands: `at(0)` is itself, `at(1)` the next, and past either end the empty text. */
type Place = { segments: string[]; position: number; at: (distance: number) => string };

const SELECT_PARENTS = ["room-management", "categories", "project-settings"];
const DEVICE_TABS = ["details", "configure", "activities", "notes", "SNMP"];
/** Tabs of the location workspace whose pages are one level down. */
const SECTION_TABS = ["client-services", "project-settings", "room-management"];

function decode(segment: string) {
  // decodeURIComponent throws on malformed escapes such as "%E0". The raw segment is kept then, so
  // a mistyped address cannot break the top bar.
  try {
    return decodeURIComponent(segment);
  } catch {
    return segment;
  }
}

/**
 * Segments come from the address, so a word like "constructor" must not find what every object
 * inherits.
 */
const lookUp = (labels: Record<string, string>, segment: string) => (Object.hasOwn(labels, segment) ? labels[segment] : undefined);
const toPath = (segments: string[]) => `/${segments.map(encodeURIComponent).join("/")}`;

/**
 * Without a match `first` is -1, which equals no position, and the segments come back unchanged.
 */
function replaceFirst(segments: string[], word: string, replacement: string) {
  const first = segments.indexOf(word);
  return segments.map((segment, position) => (position === first ? replacement : segment));
}

/** Not every beginning of a path is a page. This finds the nearest that is. */
function crumbTarget({ segments, position, at }: Place): string[] {
  if (at(0) === "settings" && at(1) === "wifi-management") {
    return [...segments.slice(0, position), "categories", "networking", "configuration"];
  }
  // The order matters: "details" has to be appended before the later lines can swap it. For D in
  // device/D/configure-ip-settings the target grows to device/D/details and then becomes
  // device/D/configure.
  let target = segments.slice(0, position + 1);
  if (at(0) === "device") target = replaceFirst(target, "device", "devices");
  if (at(-1) === "customer-coverage") target.pop();
  if (at(1) === "add-device") target.push("devices");
  if (at(-1) === "device") target.push("details");
  if (at(1) === "users" && ["add", "edit"].includes(at(2))) target.push("users");
  if (at(0) === "client-services" && at(2) === "add-profile") target.push("network-controls");
  if (at(1).startsWith("configure-")) target = replaceFirst(target, "details", "configure");
  if (at(1) === "add-schedule") target = replaceFirst(target, "details", "schedule");
  if (at(2).startsWith("configure-")) target = replaceFirst(target, "details", "configure");
  return target;
}

/** A crumb is left out when it would lead nowhere, or to the page that is already open. */
function isHidden({ segments, position, at }: Place, { thirdPartyBreadcrumbIDs, isNarrow }: TrailSources): boolean {
  const count = segments.length;
  const inCustomers = segments[0] === "customers";
  // A path of one segment keeps its crumb, so /customers still shows "Customers".
  const isOpenPage = position === count - 1 && count > 1;

  // One true rule is enough to hide the segment. Several rules count segments, so a change in the
  // depth of a route can change which crumbs appear.
  return [
    isOpenPage && !(isNarrow && SELECT_PARENTS.includes(at(-1))),

    // The owner of the open tab
    at(-1) === "device" && [...DEVICE_TABS, ...thirdPartyBreadcrumbIDs].includes(at(1)),
    SECTION_TABS.includes(at(0)) && position === count - 2,
    inCustomers && count === 4 && position === 2 && !["add-device", "linked-resources"].includes(at(1)),
    count === 5 && [...SECTION_TABS, "categories"].includes(at(1)),
    at(1) === "categories" || (!isNarrow && at(0) === "categories"),
    at(1) === "more-locations",
    inCustomers && at(1) === "users",

    // Segments without a page of their own
    at(0).endsWith("port-information"),
    at(0) === "automation-project-settings",
    at(-1) === "routines",
    at(-1) === "feedback" || at(-2) === "feedback",
    at(0) === "edit" && at(-2) === "client-services",
    at(0) === "network-controls" && count === 6,
    at(0) === "network-settings" && count === 5,
    at(0).startsWith("guest_radio_") || at(1).startsWith("guest_radio_"),
    at(-1) === "network-controls" && at(1) === "edit-profile",
    at(0) === "settings" && ["port-scan-settings", "vlan-settings", "castline"].includes(at(1)),
  ].includes(true);
}

function crumbAt(place: Place, { breadcrumbIDs, breadcrumbSelectIDs, isNarrow }: TrailSources): Crumb | undefined {
  const { position, at } = place;
  const target = crumbTarget(place);
  // Only a narrow window offers siblings, and only for a segment directly below one of the select
  // parents.
  const siblings = isNarrow && SELECT_PARENTS.includes(at(-1)) ? breadcrumbSelectIDs.filter(({ dataType }) => dataType === at(-1)) : [];
  // A sibling's id can span two segments, as "networking/configuration" does.
  const options = siblings.map(({ id, name }) => ({
    id,
    name,
    to: toPath(target.flatMap((segment, index) => (index === position ? id.split("/") : segment))),
  }));

  if (options.length > 1) return { position, value: at(0), options };
  if (options.length === 1) return { position, label: options[0].name, to: options[0].to };
  const label = lookUp(breadcrumbIDs, at(0)) ?? lookUp(segmentLabels, at(0));
  // An empty name counts as no name, and `??` does not fall back to segmentLabels for it.
  return label ? { position, label, to: toPath(target) } : undefined;
}

export function buildTrail(pathname: string, sources: TrailSources): Crumb[] {
  // Splitting comes before decoding, so an escaped slash stays inside its segment. Empty pieces
  // from leading, doubled or trailing slashes are dropped and do not shift positions.
  const segments = pathname.split("/").filter(Boolean).map(decode);
  return segments.flatMap((_segment, position) => {
    const place = { segments, position, at: (distance: number) => segments[position + distance] ?? "" };
    return isHidden(place, sources) ? [] : (crumbAt(place, sources) ?? []);
  });
}
