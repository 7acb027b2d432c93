import type { FeatureFlag } from "./FeatureFlag";
import { StorageArea, StorageKey, StorageService } from "./StorageService";

/** A developer's override, set by hand: local storage "forceOn_UI_NEW_DIALOGS" holding true. It needs no flag service. */
export const isForcedOn = (flag: FeatureFlag) => StorageService.getItem(`forceOn_${flag}`) === true;

/** Local storage: the user has switched "What's New" on. */
export const WHATS_NEW_KEY = "betaToggle";

export const isDebugSwitchOn = () => StorageService.getItem(StorageKey.splitDebugEnabled, StorageArea.session) === true;

/** What the debug panel has stored for the flag. It counts only while the debug switch is on. */
export function storedDebugValue(flag: FeatureFlag): boolean | undefined {
  const stored = StorageService.getItem(flag);
  return typeof stored === "boolean" ? stored : undefined;
}
