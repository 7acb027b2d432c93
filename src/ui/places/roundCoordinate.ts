/** Five decimals of a degree are about a metre. */
export function roundCoordinate(value: number | null | undefined, decimals = 5): number | undefined {
  if (value === null || value === undefined) return undefined;
  return Math.round(value * 10 ** decimals) / 10 ** decimals;
}
