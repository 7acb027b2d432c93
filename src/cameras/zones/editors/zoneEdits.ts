/*
 * Keeps the edits of intrusion areas and crossing lines as pure reducers, with the rules that
 * decide what a click means and whether an area may be saved. Each reducer copies what it changes
 * and leaves the old state untouched, as React expects. For lines, a click first goes through
 * `editsOfClick`, whose actions must be dispatched in their order to `lineCrossingEditReducer`.
 */
import { crossesOutline } from "../../drawing/outline";
import {
  CLEARED_LINE,
  type CrossingLine,
  type CrossingLines,
  hasNoLength,
  INTRUSION_AREAS,
  type IntrusionAreaName,
  type IntrusionAreas,
  isConfiguredLine,
  type LineAreaName,
  type ZonePoint,
} from "../zoneRecords";

export type IntrusionEdit =
  | { type: "init"; init: IntrusionAreas }
  | { type: "add"; zone: IntrusionAreaName; point: ZonePoint }
  | { type: "clear"; zone: IntrusionAreaName }
  | { type: "UPDATE_INTRUSION_ZONES" | "REVERT_INTRUSION_ZONES"; payload?: IntrusionAreas };

export function intrusionZoneEditReducer(state: IntrusionAreas, action: IntrusionEdit): IntrusionAreas {
  switch (action.type) {
    case "init":
      // Gives every known area an array, empty where `init` has none, and drops any other field
      // that `init` carries.
      return Object.fromEntries(INTRUSION_AREAS.map((name) => [name, action.init[name] ?? []]));
    case "add":
      return { ...state, [action.zone]: [...(state[action.zone] ?? []), action.point] };
    case "clear":
      return { ...state, [action.zone]: [] };
    // Update and revert both lay their payload over the state. Areas missing from the payload keep
    // their points, and without a payload the content stays as it is.
    default:
      return { ...state, ...action.payload };
  }
}

/** Why an area cannot be saved. An empty one can. */
export function intrusionAreaFault(points: ZonePoint[]): string | undefined {
  if (points.length === 0) return undefined;
  if (points.length < 4) return "Zone must have at least 4 points";
  // Tests only the closing side, from the last point back to the first; the sides between the
  // points are not compared with each other here.
  return crossesOutline([points[points.length - 1], points[0]], points) ? "End point can not cross lines to get to start point" : undefined;
}

export type LineEdit =
  | { type: "init"; init?: CrossingLines }
  | { type: "add"; line: LineAreaName; pointType: "startPoint" | "endPoint"; point: ZonePoint }
  | { type: "direction"; line: LineAreaName; direction: string }
  | { type: "clear"; line: LineAreaName }
  | { type: "UPDATE_LINE_CROSSING"; payload: CrossingLines };

export function lineCrossingEditReducer(state: CrossingLines, action: LineEdit): CrossingLines {
  // The order of the spreads matters: defaults, then what the line has, then the change. A
  // direction chosen for a line not yet in the state thus yields a cleared line with that
  // direction.
  const withLine = (name: LineAreaName, changes: Partial<CrossingLine>) => ({
    ...state,
    [name]: { ...CLEARED_LINE, ...state[name], ...changes },
  });
  switch (action.type) {
    case "init":
      return action.init ?? state;
    case "add":
      return withLine(action.line, { [action.pointType]: action.point });
    case "direction":
      return withLine(action.line, { direction: action.direction });
    case "clear":
      return withLine(action.line, CLEARED_LINE);
    case "UPDATE_LINE_CROSSING":
      return { ...state, ...action.payload };
  }
}

/** Between the two clicks that draw it, a line ends where it starts. */
export const lacksEndPoint = (line: CrossingLine) => isConfiguredLine(line) && hasNoLength(line);

/** A click ends the line that has been begun; any other begins the line anew. */
export function editsOfClick(line: LineAreaName, drawn: CrossingLine, point: ZonePoint): LineEdit[] {
  // Only the end moves, so the start and the direction stay. A second click on the very same spot
  // leaves the line without length, and the next click sets the end again.
  if (lacksEndPoint(drawn)) return [{ type: "add", line, pointType: "endPoint", point }];
  // With x 0 the line would count as not configured.
  const start = { x: Math.max(1, point.x), y: point.y };
  // A click at x 0, y 40 stores 1, 40 as both points, which marks the line as begun. A next click
  // at 300, 40 then moves the end alone, and the one after that starts anew.
  return [
    { type: "add", line, pointType: "startPoint", point: start },
    { type: "add", line, pointType: "endPoint", point: start },
  ];
}
