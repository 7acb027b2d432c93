export const DATE_FORMATS = ["day-month-year", "month-day-year", "year-month-day"];

/** Where a text's upper left corner stands, in fractions of the picture. A camera takes nothing below 0.001. */
const CORNERS = {
  "Top Left": { x: 0.001, y: 0.001 },
  "Top Right": { x: 0.7, y: 0.001 },
  "Bottom Left": { x: 0.001, y: 0.95 },
  "Bottom Right": { x: 0.7, y: 0.95 },
};

type Placement = keyof typeof CORNERS;

export const PLACEMENTS = Object.keys(CORNERS) as Placement[];

/** What else the service sends with a text goes back unchanged. */
export type OsdText = { enabled?: boolean; value?: string; x?: number; y?: number };

export type OsdSettings = Record<"deviceName" | "timeFormat", OsdText>;

/** A text without coordinates has no `position`. */
export type OsdValues = Record<keyof OsdSettings, OsdText & { position: Placement | "" }>;

function placementOf({ x, y }: OsdText): Placement | "" {
  if (typeof x !== "number" || typeof y !== "number") return "";
  return `${y < 0.5 ? "Top" : "Bottom"} ${x < 0.5 ? "Left" : "Right"}`;
}

export function toOsdValues({ deviceName = {}, timeFormat = {} }: Partial<OsdSettings>): OsdValues {
  const withPosition = (text: OsdText) => ({ ...text, position: placementOf(text) });
  return { deviceName: withPosition(deviceName), timeFormat: withPosition(timeFormat) };
}

/** A text that stays in its corner keeps the exact spot that it was given on the camera. */
function placed(text: OsdValues["deviceName"]) {
  return !text.position || text.position === placementOf(text) ? text : { ...text, ...CORNERS[text.position] };
}

/** A sent text without the form's `position`, which the camera leaves out of its answers. */
export function storedText({ position: _position, ...text }: OsdText & { position?: string }): OsdText {
  return text;
}

export const toOsdSettings = ({ deviceName, timeFormat }: OsdValues): OsdSettings => ({
  timeFormat: placed(timeFormat),
  deviceName: placed(deviceName),
});
