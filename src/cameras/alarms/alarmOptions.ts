/*
 * Holds the choices that the alarm pages offer in their selects, as pairs of the value that is
 * written and the label that is shown.
 */
import { countText } from "~/services/format/pluralize";
import { asItIs, choicesOf } from "../controls/choices";

export const PHRASES = [
  "Hello, Welcome",
  "You are being recorded",
  "This is private property, please leave",
  "Restricted area, keep out",
  "No parking here",
  "Siren",
];

export const phraseChoices = choicesOf(PHRASES, asItIs);
/**
 * The values stay numbers, as the camera's record holds them, and just the label is text: 5
 * becomes "5 times".
 */
export const repeatChoices = [1, 2, 3, 4, 5, 10, 20].map((value) => ({ value, label: countText(value, "time") }));
export const durationChoices = [1, 5, 10, 15, 20, 30, 60].map((value) => ({ value, label: countText(value, "second") }));
export const frequencyChoices = choicesOf(["low", "medium", "high"]);

export const SHORT_LIGHT_MODES = ["flashing", "off"];
/**
 * Puts "on" before the short list, giving on, flashing, off, for cameras that report "on" among
 * their available modes.
 */
export const LONG_LIGHT_MODES = ["on", ...SHORT_LIGHT_MODES];

export const dayLightChoices = choicesOf(["flashing", "on"]);
export const nightLightChoices = dayLightChoices;
/** For a camera whose white light already shines at night. */
export const whiteNightLightChoices = [
  { value: "flashing", label: "Flashing" },
  { value: "brighten", label: "Full brightness" },
];
/** Only a floodlight camera takes it. */
export const LIGHT_OFF = { value: "off", label: "Off" };
