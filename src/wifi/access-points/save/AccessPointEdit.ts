import { isSameData } from "~/services/isSameData";
import { type AccessPointItem, isEditable } from "../AccessPointItem";
import { type AccessPointDraft, toDraft } from "../AccessPointsFormValues";
import { editableBands, getBandOptions, isBandValid } from "../radios/radioBands";

/** An access point as it was last read, what is to be written to it, and what that was before the user's changes. */
export type AccessPointEdit = { item: AccessPointItem; draft: AccessPointDraft; opened: AccessPointDraft };

/** One that has left the site meanwhile is dropped. A name or radios that nobody touched here follow what has been read since. */
export function collectEdits(items: AccessPointItem[], drafts: AccessPointDraft[], openedDrafts: AccessPointDraft[]): AccessPointEdit[] {
  const itemsById = new Map(items.map((item) => [item.deviceId, item]));
  return drafts.flatMap((typed, radioNum) => {
    const item = itemsById.get(typed.deviceId);
    if (!item) return [];
    const draft = toDraft(item);
    const opened = { ...draft };
    for (const part of ["deviceName", "currentSettings", "currentSettingsOrb"] as const) {
      const before = openedDrafts[radioNum][part];
      if (isSameData(typed[part], before)) continue;
      Object.assign(draft, { [part]: typed[part] });
      Object.assign(opened, { [part]: before });
    }
    return [{ item, draft, opened }];
  });
}

/** Its card has a field that must be corrected first. */
export function isIncomplete({ item, draft, opened }: AccessPointEdit, channelOptimizationMode: string) {
  if (!isEditable(item)) return false;
  const state = { radioItem: item, channelOptimizationMode, values: draft.currentSettings, opened: opened.currentSettings };
  const bands = item.isDedicatedMaster ? [] : editableBands(item);
  const hasLostName = !draft.deviceName.trim() && draft.deviceName !== opened.deviceName;
  return hasLostName || !bands.every((band) => isBandValid(getBandOptions(state, band)));
}
