import { compareVersions } from "compare-versions";

/** The first major, minor and patch numbers in the text: "v4.1-beta" is "4.1.0". */
export function coerceVersion(text = ""): string | undefined {
  const [, major, minor = "0", patch = "0"] = /(\d+)(?:\.(\d+))?(?:\.(\d+))?/.exec(text) ?? [];
  return major && `${major}.${minor}.${patch}`;
}

/** A version that can't be read counts as not below. */
export function isBelowMinimumFirmware(minimum?: string, firmware?: string): boolean {
  const [required, installed] = [coerceVersion(minimum), coerceVersion(firmware)];
  return Boolean(required && installed && compareVersions(installed, required) < 0);
}
