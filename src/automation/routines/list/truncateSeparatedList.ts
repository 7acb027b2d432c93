const CHARACTER_WIDTH_EM = 0.6;

type Cell = { input: string; separator?: string; fontSize: number; columnWidth: number };

/** As many whole items as fit, one at least, and the number of the others. Sizes are in pixels. */
export function truncateSeparatedList({ input, separator = ",", fontSize, columnWidth }: Cell): string {
  const fitting = Math.floor(columnWidth / (CHARACTER_WIDTH_EM * fontSize));
  if (!input || input.length <= fitting) return input;
  const items = input.split(separator);
  if (items.length === 1) return input;

  const shown = Math.max(input.slice(0, fitting).split(separator).length - 1, 1);
  return `${items.slice(0, shown).join(separator)}${separator} +${items.length - shown}`;
}
