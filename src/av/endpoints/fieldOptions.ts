/*
 * Turns the values an endpoint reports as supported into the description of a form field: choices
 * for a list, bounds for a range, and whether the field is shown or disabled. `getFieldOptions`
 * picks the form and hands lists to `choiceOptions`, which labels each value through
 * `formatSupportedValue` and the `labelRules` table. Only labels are reformatted; `value` stays
 * what was reported. Nothing here keeps state between calls.
 */
import { capitalize } from "~/services/format/capitalize";
import type { Supported } from "./castlineEndpoint";

type Value = string | number;

export type ChoiceOptions = { showField: boolean; disabled: boolean; render: { value: Value; label: Value }[] };
export type RangeOptions = { showField: boolean; disabled: boolean; min: number; max: number; label: string };

/** The unit decides the form, not the caller: the members of the other form are absent. */
export type FieldOptions = (ChoiceOptions & Partial<RangeOptions>) | (RangeOptions & Partial<ChoiceOptions>);

/** Units report hertz, as a number or a text. */
export function formatSampleRate(rate: Value | undefined): string {
  const hertz = Number(rate);
  // NaN and 0 are both falsy, so a text that is not a number comes back unchanged, and undefined
  // gives an empty string. 44100 gives "44.1 kHz".
  return hertz ? `${hertz / 1000} kHz` : String(rate || "");
}

const SOURCE_NAMES = new Map(Object.entries({ hdmi: "HDMI", arc: "HDMI ARC", earc: "HDMI eARC", spdif: "S/PDIF" }));

/** "1080p60" is "1080p 60 Hz", "passthrough" is "Passthrough". */
const resolutionName = (value: string) => capitalize(value.replace(/^(\d+[pi])(\d+)$/, "$1 $2 Hz"));

/** "hdcp22" and "2.2" are both "HDCP 2.2". */
const hdcpName = (value: string) => capitalize(value.replace(/^(?:hdcp)?(\d)\D?(\d)$/i, "HDCP $1.$2"));

function rotationName(value: string) {
  // The first two characters are dropped, so "cw90" becomes "90 degrees".
  if (value.includes("cw")) return `${value.slice(2)} degrees`;
  // "mirrorx" is split after six characters and becomes "Mirror X".
  if (value.includes("mirror")) return `${capitalize(value.slice(0, 6))} ${value.slice(6).toUpperCase()}`;
  if (value.includes("anti")) return `${capitalize(value.slice(0, 4))}-${value.slice(4)}`;
  return capitalize(value);
}

function audioFormatName(value: string) {
  // The "p" stands in for the decimal point of a channel layout: "5p1" becomes "5.1".
  if (value.length === 3 && value.includes("p")) return value.replace("p", ".");
  return value === "2ch" ? "2 Channel" : capitalize(value);
}

const labelRules = {
  level: (value: string) => `${value}v`,
  volume: (value: string) => `${value}%`,
  delay: (value: string) => `${value}ms`,
  depth: (value: string) => `${value}-bit`,
  rate: formatSampleRate,
  source: (value: string) => SOURCE_NAMES.get(value) ?? capitalize(value),
  resolution: resolutionName,
  hdcp: hdcpName,
  rotation: rotationName,
  edid: audioFormatName,
};

export type LabelKind = keyof typeof labelRules;

export function formatSupportedValue(value: Value | null | undefined, labelKind?: LabelKind): Value {
  // Stops empty values before a rule can turn them into text such as "undefinedms". Zero ends here
  // too.
  if (!value) return "";
  return labelKind ? labelRules[labelKind](String(value)) : value;
}

function choiceOptions(values: Value[], labelKind?: LabelKind): ChoiceOptions {
  // A single value leaves nothing to choose, so the field is hidden and disabled, yet `render`
  // still holds that value.
  const hasChoice = values.length > 1;
  const render = values.map((value) => ({ value, label: formatSupportedValue(value, labelKind) }));
  return { showField: hasChoice, disabled: !hasChoice, render };
}

/** Describes the field of a setting from the values that its endpoint supports. A plain list wins over `kind`. */
export function getFieldOptions(kind: "array" | "range" | "list", supported?: Supported, labelKind?: LabelKind): FieldOptions | undefined {
  if (Array.isArray(supported)) return choiceOptions(supported, labelKind);
  if (kind === "range" && supported?.range) {
    const [min, max] = supported.range;
    // Equal bounds hide the field as a single choice does; [0, 100] gives the label "0 - 100".
    return { showField: min !== max, disabled: min === max, min, max, label: `${min} - ${max}` };
  }
  return kind === "list" && supported?.list ? choiceOptions(supported.list, labelKind) : undefined;
}
