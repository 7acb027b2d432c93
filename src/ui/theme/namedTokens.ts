import { colors, elevation1, sizes } from "./ThemeTokens";

/** The listed names are offered by the editor; the older kit takes any text and ignores what it doesn't know. */
export type Named<Name extends string> = Name | (string & {});

export type SizeName = Named<"xx-small" | "x-small" | "small" | "normal" | "large" | "x-large" | "xx-large">;

export function tokenOf<Value>(table: Record<string, Value>, name: string | undefined): Value | undefined {
  return name !== undefined && Object.hasOwn(table, name) ? table[name] : undefined;
}

export const sizeOf = (name: SizeName | undefined) => tokenOf(sizes, name?.replace("-", ""));

/** Brand primary for text and glyphs: the dark mode lightens it, since the brand blue itself can't be read there. */
export const PRIMARY_INK = "var(--link)";

/** Unlike MUI's `alpha`, this also takes the `var(…)` colours of the page style. */
export const tint = (color: string, percent: number) => `color-mix(in srgb, ${color} ${percent}%, transparent)`;

/** `elevation1`, but a hairline in the dark mode, where a shadow leaves a card without any edge. */
export const raisedEdge = { ...elevation1, ".darkMode &": { outline: `1px solid ${colors.gray.lighter}`, outlineOffset: -1 } };

export const classNames = (...names: (string | false | undefined)[]) => names.filter(Boolean).join(" ");
