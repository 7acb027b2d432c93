const GROUPS = "primary secondary error warning info success text background surface common link dataGrid divider grey".split(" ");

export type Swatch = { name: string; color: string };

/** One list for each group that the palette has colours for. */
export function swatchGroups(palette: Record<string, unknown>): Swatch[][] {
  return GROUPS.map((group) => swatchesOf(group, palette[group])).filter((swatches) => swatches.length > 0);
}

function swatchesOf(name: string, value: unknown): Swatch[] {
  if (typeof value === "string") return [{ name, color: value }];
  if (typeof value !== "object" || value === null) return [];
  return Object.entries(value).flatMap(([key, entry]) => swatchesOf(`${name}.${key}`, entry));
}

/** Nothing for a colour in any other form. Decimals are cut off. */
export function hslToHex(color: string): string | undefined {
  const numbers = /^hsl\((.*)\)$/.exec(color)?.[1].split(",");
  if (!numbers) return undefined;
  const [hue, saturation, percent] = numbers.map((text) => Number.parseInt(text, 10));
  const lightness = percent / 100;
  const amplitude = (saturation * Math.min(lightness, 1 - lightness)) / 100;
  const channels = [0, 8, 4].map((offset) => {
    const k = (offset + hue / 30) % 12;
    return Math.round(255 * (lightness - amplitude * Math.max(Math.min(k - 3, 9 - k, 1), -1)));
  });
  return `#${channels.map((channel) => channel.toString(16).padStart(2, "0")).join("")}`;
}
