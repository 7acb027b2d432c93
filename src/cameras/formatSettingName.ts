import { capitalize } from "~/services/format/capitalize";

/** The label of a camera setting's key: "noiseReduction" is "Noise Reduction", "IRCutFilter" is "IR Cut Filter". */
export function formatSettingName(key: string): string {
  return capitalize(key.replace(/([a-z](?=[A-Z\d])|[A-Z](?=[A-Z][a-z]))/g, "$1 "));
}
