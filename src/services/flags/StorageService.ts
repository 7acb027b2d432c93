import { parseJson } from "../json";
import { localJson, sessionJson } from "../storage/useStorage";

export const StorageArea = { local: 0, session: 1 } as const;
export type StorageArea = (typeof StorageArea)[keyof typeof StorageArea];

/** Entries of session storage. */
export const StorageKey = { account: "account", splitDebugEnabled: "splitDebugEnabled", showSplitMenu: "showSplitMenu" } as const;

const storeOf = (area: StorageArea) => (area === StorageArea.session ? sessionJson : localJson);

/** The flag tools' entries, which developers also edit by hand. */
export const StorageService = {
  /** A record, list or boolean as such, text that is not JSON as it stands, and null for everything else. */
  getItem(key: string, area: StorageArea = StorageArea.local): object | boolean | string | null {
    const text = storeOf(area).readText(key) ?? null;
    const value = parseJson(text);
    if (value === undefined) return text;
    return typeof value === "object" || typeof value === "boolean" ? value : null;
  },
  setItem: (key: string, value: object | boolean, area: StorageArea = StorageArea.local) => storeOf(area).write(key, value),
  remove: (key: string) => localJson.remove(key),
};
