/*
 * Checks the labels of camel case keys, runs of capitals, a trailing digit and an empty key.
 */
import { expect, it } from "vitest";
import { formatSettingName } from "./formatSettingName";

it.each([
  ["noiseReduction", "Noise Reduction"],
  ["IRCutFilter", "IR Cut Filter"],
  ["enableWDR", "Enable WDR"],
  ["stream2", "Stream 2"],
  ["", ""],
])("the setting %j is labelled %j", (key, label) => expect(formatSettingName(key)).toBe(label));
