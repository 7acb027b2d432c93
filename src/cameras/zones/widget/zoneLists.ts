/*
 * Turns the stored zone records into the rows of the widget's cards, leaving out zones that are
 * not set up. A missing record gives an empty list, and an entry keeps the points or line it will
 * be drawn from.
 */
import {
  type ActivityZoneRecord,
  type IntrusionZoneRecord,
  intrusionAreaTitle,
  isConfiguredLine,
  type LineCrossingRecord,
  lineAreaTitle,
  type ZonePoint,
  zoneColorName,
} from "../zoneRecords";

export type ZoneEntry = { id: string | number; name: string; subtitle: string };

/** One entry for each level, in the order of first appearance. */
export function activityEntries({ sensitivities = [] }: ActivityZoneRecord = {}) {
  // Level 0 marks no zone. A `Set` keeps insertion order, so the rows [0, 3] and [1, 3] give 3,
  // then 1.
  const levels = new Set(sensitivities.flat().filter((level) => level !== 0));
  return [...levels].map((id) => ({ id, name: `${zoneColorName(id)} Grid Zone`, subtitle: "Monitored Zone" }));
}

export function intrusionEntries(record: IntrusionZoneRecord = {}, isLineCrossingOn = false) {
  const subtitle = isLineCrossingOn ? "Disabled - Line Crossing in use" : "";
  return Object.entries(record).flatMap(([id, zone]) => {
    // The record holds other fields beside its areas, hence the tests of name and type. Two points
    // enclose nothing, so listing begins at three.
    const isListed = id.includes("intrusionArea") && Array.isArray(zone) && zone.length > 2;
    return isListed ? [{ id, name: intrusionAreaTitle(id), subtitle, zone: zone as ZonePoint[] }] : [];
  });
}

export function lineEntries(record: LineCrossingRecord = {}, isIntrusionOn = false) {
  const subtitle = isIntrusionOn ? "Disabled - Intrusion Detection in use" : "";
  // `isConfiguredLine` also sorts out fields that are no lines, such as `lightAlarm`.
  return Object.entries(record).flatMap(([id, line]) => (isConfiguredLine(line) ? [{ id, name: lineAreaTitle(id), subtitle, line }] : []));
}
