import dayjs from "dayjs";
import { isNotBlank, isPublicUrl } from "~/ui/validators/validators";
import type { LinkedResource } from "./linkedResources.slice";

export const MAX_RESOURCES = 25;
const MAX_FAVORITES = 5;
export const MAX_NAME_LENGTH = 32;
export const ADDRESS_PRESET = "https://";

/** The glyph of each type, in the order of the menus. */
export const linkedResourceTypeIcons: Record<string, string> = { link: "link", image: "image", document: "notes", video: "video" };

/** What a colleague stored becomes a link for everybody, so any scheme that could run a script stays plain text. */
export const isOpenable = (url: string) => /^(https?|ftp):\/\//i.test(url);

export const nameRule = { method: isNotBlank, message: "Please enter a valid resource name." };
export const addressRule = {
  method: (url: string) => isOpenable(url) && isPublicUrl(url),
  message: "Please enter a valid resource address.",
};

/** A whole address that is typed or pasted after the preset replaces it. */
export function withoutDoubledPreset(typed: string) {
  const address = typed.slice(ADDRESS_PRESET.length);
  return typed.startsWith(ADDRESS_PRESET) && isOpenable(address) ? address : typed;
}

export function lastModifiedText({ lastUserModified, dateModified }: LinkedResource) {
  return [lastUserModified, dateModified && dayjs(dateModified).format("MMM DD, YYYY")].filter(Boolean).join(" - ");
}

export const hasAllFavorites = (resources: LinkedResource[]) => resources.filter(({ isFavorite }) => isFavorite).length >= MAX_FAVORITES;
