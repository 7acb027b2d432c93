/*
 * Lists the values that the image settings can take, with the labels shown for them. The values
 * are what gets written to the camera, so a label can be reworded freely but a value cannot.
 * `satisfies` checks the shape of the lists and still lets the compiler reject a misspelt field
 * name.
 */
import { type Choice, choicesOf } from "../controls/choices";

/**
 * `as const` keeps the literal names, from which the record's quality fields are typed. A name
 * added here also gets a slider, with a range of 0 to 100%.
 */
export const IMAGE_QUALITY_KEYS = ["brightness", "contrast", "hue", "saturation", "sharpness", "noiseReduction"] as const;

/** What each field of text can be set to, in both layouts. */
export const imageOptions = {
  rotation: choicesOf(["0", "90", "180", "270"], (degrees) => `${degrees}°`),
  frequency: [
    { value: "50HZ", label: "50 Hz" },
    { value: "60HZ", label: "60 Hz" },
  ],
  antiflickerMode: [
    { value: "off", label: "Off" },
    { value: "50HZ", label: "50 Hz" },
    { value: "60HZ", label: "60 Hz" },
  ],
  illuminationMode: [
    { value: "irLight", label: "Infrared Light" },
    { value: "whiteLight", label: "White Light" },
    { value: "smart", label: "Smart Illumination" },
  ],
  imageOverExposureMode: choicesOf(["off", "low", "medium", "high"]),
  whiteLight: choicesOf(["off", "auto", "manual"]),
  infraredMode: choicesOf(["auto", "on", "off"]),
  smartIRV2: choicesOf(["off", "auto", "manual"]),
  smartIRLevel: [
    { value: "0", label: "Low" },
    { value: "1", label: "Medium" },
    { value: "2", label: "High" },
  ],
  dayNightMode: choicesOf(["auto", "day", "night", "timing"]),
  dayNightModeAutoSensitivity: choicesOf(["low", "medium", "high"]),
  whiteBalanceMode: choicesOf(["auto", "indoor", "outdoor", "manual"]),
  exposureCompensation: choicesOf(["off", "HWDR", "HLC", "BLC"]),
  wdrLevel: choicesOf(["low", "medium", "high"]),
  blcLocation: choicesOf(["top", "bottom", "left", "right", "center"]),
} satisfies Record<string, Choice[]>;

/** For a camera that has no illumination mode to choose. */
export const PLAIN_OVEREXPOSURE_MODES = choicesOf(["off", "on"]);

/**
 * Text in place of booleans, for the select; the Smart IR card converts them.
 */
export const SMART_IR_STATES = [
  { value: "true", label: "On" },
  { value: "false", label: "Off" },
];

/**
 * Numbers, since the shutter card compares the mode with 0 and 1 strictly.
 */
export const SHUTTER_MODES = [
  { value: 0, label: "Auto" },
  { value: 1, label: "Manual" },
];
