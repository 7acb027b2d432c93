/*
 * Holds the shape of a camera's image settings and the rules for changing and describing them.
 * `applyImageChanges` writes a change into a record in place, which is how the slice keeps its
 * cached record in step with the camera. `imageQualitySliders` turns the quality fields into
 * slider descriptions that report back through `update`, and `describeImageSettingChange` words
 * one change for the user. Every field of the record is optional, so readers have to cope with
 * `undefined`.
 */
import { capitalize } from "~/services/format/capitalize";
import { formatSettingName } from "../formatSettingName";
import { IMAGE_QUALITY_KEYS } from "./imageOptions";

type Supported = "panTilt" | "zoom" | "focus" | "rotation" | "mirror" | "flip" | "antiflicker" | "whiteLight" | "smartIR";

type Abilities = Record<`${Supported | "dayNightMode" | "exposureCompensation"}Supported`, boolean> & {
  activeDeterrenceSupported: boolean;
  floodlight: boolean;
  smartIRDisabled: boolean;
  dayNightModeValuesSupported: string[];
  shutterValuesSupported: string[];
  redGainMax: number;
  blueGainMax: number;
};

/** Times of day are "HH:mm". */
type Settings = {
  rotation: string;
  mirror: boolean;
  flip: boolean;
  frequency: string;
  antiflickerMode: string;
  /** Empty for a camera with one kind of light. */
  illuminationMode: string;
  imageOverExposureMode: string;
  whiteLight: string;
  whiteLightStrength: number;
  whiteLightOnTime: string;
  whiteLightOffTime: string;
  infraredMode: string;
  /** Excludes `wideDynamicRange`. */
  smartIR: boolean;
  smartIRLevel: string | number;
  /** Where it is not empty, it takes the place of `smartIR`. */
  smartIRV2: string;
  smartIRV2Level: number;
  wideDynamicRange: boolean;
  dayNightMode: string;
  dayNightModeAutoSensitivity: string;
  /** Seconds. */
  dayNightModeAutoDelay: number;
  dayNightModeTimingDayTime: string;
  dayNightModeTimingNightTime: string;
  whiteBalanceMode: string;
  whiteBalanceRed: number;
  whiteBalanceBlue: number;
  exposureCompensation: string;
  wdrLevel: string;
  hlcStartTime: string;
  hlcEndTime: string;
  blcLocation: string;
  shutterMode: number;
  /** This and `shutterUpLimit` are positions in `shutterValuesSupported`. */
  shutterValue: number;
  shutterUpLimit: number;
};

/** Some cameras send these numbers as text. */
type Quality = Record<(typeof IMAGE_QUALITY_KEYS)[number], number | string>;

/**
 * The same type serves for a whole record and for a change, which is a record with just the fields
 * to be written.
 */
export type ImageSettings = Partial<Abilities & Settings & Quality>;

/** Does to the record what the camera does when it accepts the changes. */
export function applyImageChanges(settings: ImageSettings, changes: ImageSettings) {
  // The changes go in first, and the conflict is settled on the merged record. With
  // `wideDynamicRange` on, a change of `{ smartIR: true }` turns it off again. Turning either one
  // off leaves the other alone.
  Object.assign(settings, changes);
  if (changes.smartIR && settings.wideDynamicRange) settings.wideDynamicRange = false;
  else if (changes.wideDynamicRange && settings.smartIR) settings.smartIR = false;
}

type ImageQualitySlider = Record<"id" | "current" | "min" | "max", number> &
  Record<"name" | "labelMin" | "labelMax", string> & { onChange(value: number): void };

export function imageQualitySliders(settings: ImageSettings | undefined, update: (changes: ImageSettings) => void): ImageQualitySlider[] {
  if (!settings) return [];
  // The order of the keys is the order of the sliders, and `id` is the position in it. A field
  // that is missing shows as 0.
  return IMAGE_QUALITY_KEYS.map((key, id) => ({
    id,
    name: formatSettingName(key),
    current: Number(settings[key] ?? 0),
    min: 0,
    ...(key === "noiseReduction" || key === "sharpness"
      ? { max: 255, labelMin: "0", labelMax: "255" }
      : { max: 100, labelMin: "0%", labelMax: "100%" }),
    onChange: (value: number) => update({ [key]: value }),
  }));
}

/**
 * Names that splitting at capitals would get wrong, such as "Hlc End Time". Looked up for text
 * values alone.
 */
const ABBREVIATED: Record<string, string | undefined> = {
  blcLocation: "BLC Location",
  hlcStartTime: "HLC Start Time",
  hlcEndTime: "HLC End Time",
  wdrLevel: "HWDR Level",
};

export function describeImageSettingChange(value: unknown, key: string): string {
  // A space goes before a capital that a small letter follows: `whiteBalanceMode` becomes "White
  // Balance Mode", while `smartIR` becomes "SmartIR" and needs its own case below.
  const words = capitalize(key.replace(/[A-Z](?=[a-z])/g, " $&").trim());
  if (typeof value === "boolean") return `${words === "SmartIR" ? "Smart IR" : words} is ${value ? "enabled" : "disabled"}`;
  // An empty value gives an empty string, not a sentence.
  if (typeof value === "string") return value && `Updated successfully ${ABBREVIATED[key] ?? words} to ${capitalize(value)}`;
  return words === "Day Night Mode" ? `Updated Day/Night mode to ${value}` : `Updated successfully ${words} to ${value}`;
}
