/**
 * Adds an "s" unless the count is exactly 1, so 0 gives "rows".
 */
export function pluralize(word: string, count: number): string {
  return count === 1 ? word : `${word}s`;
}
