/** Whole numbers from 0 to 10000 along the picture's width and height, from its top left corner. */
export type ZonePoint = { x: number; y: number };
export const ZONE_SCALE = 10_000;

export const INTRUSION_AREAS = ["intrusionArea1", "intrusionArea2", "intrusionArea3", "intrusionArea4"] as const;
export type IntrusionAreaName = (typeof INTRUSION_AREAS)[number];
/** An area that is not set has no points. */
export type IntrusionAreas = Partial<Record<IntrusionAreaName, ZonePoint[]>>;

export const LINE_AREAS = ["lineCrossingArea1", "lineCrossingArea2", "lineCrossingArea3", "lineCrossingArea4"] as const;
export type LineAreaName = (typeof LINE_AREAS)[number];
/** Any direction other than "aToB" and "bToA" means both. */
export type CrossingLine = { startPoint: ZonePoint; endPoint: ZonePoint; direction: string };
export type CrossingLines = Partial<Record<LineAreaName, CrossingLine>>;

export const CLEARED_LINE: CrossingLine = { startPoint: { x: 0, y: 0 }, endPoint: { x: 0, y: 0 }, direction: "aToB" };

export const DIRECTIONS = [
  { value: "aToB", label: "A to B" },
  { value: "bToA", label: "B to A" },
  { value: "both", label: "Both directions" },
];

export type Detection = { sensitivity: number; switch: boolean };
export type DetectedObject = "humanDetection" | "vehicleDetection" | "nonMotorVehicleDetection";
export const SENSITIVITY_RANGE = { min: 0, max: 100 };

export type SdTriggers = { triggerSdCardSnapshot?: boolean; triggerSdRecording?: boolean };
export type SdSettings = SdTriggers & { saveSourcePicture?: boolean; saveTargetPicture?: boolean };

/** What sets off an intrusion area or a crossing line, and what the camera does then. */
export type ZoneRules = SdSettings &
  Partial<Record<DetectedObject, Detection>> & { lightAlarm?: boolean; audioAlarm?: boolean; ptzSmartTracking?: boolean };

export type IntrusionZoneRecord = IntrusionAreas & ZoneRules & { intrusionDetectionEnabled?: boolean };
export type LineCrossingRecord = CrossingLines & ZoneRules & { lineCrossingDetectionEnabled?: boolean };

/** Rows of cells: 0 for one that is not watched, else its level from 1 to 8. */
export type ActivityGrid = number[][];
export type ActivityZoneRecord = SdTriggers & { enabled?: boolean; sensitivities?: ActivityGrid };

/** The camera marks a line that is not configured by a start on the picture's left edge. */
export function isConfiguredLine(value: unknown): value is CrossingLine {
  const line = value as Partial<CrossingLine> | undefined;
  return Boolean(line?.startPoint?.x && line.endPoint);
}

export const hasNoLength = ({ startPoint, endPoint }: CrossingLine) => startPoint.x === endPoint.x && startPoint.y === endPoint.y;

export const intrusionAreaTitle = (name: string) => `Alarm Area ${name.at(-1)}`;
export const lineAreaTitle = (name: string) => `Line Crossing Area ${name.at(-1)}`;

const LEVEL_COLORS = ["Purple", "Blue", "Cyan", "Green", "Yellow", "Orange", "Pink", "Red"];
export const HIGHEST_LEVEL = LEVEL_COLORS.length;

/** Names the level in lists, and is a CSS colour too. */
export const zoneColorName = (level: number) => LEVEL_COLORS[level - 1] ?? "none";
