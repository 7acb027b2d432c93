export function pluralize(word: string, count: number): string {
  return count === 1 ? word : `${word}s`;
}

/** "1 device", "0 devices". */
export const countText = (count: number, word: string) => `${count} ${pluralize(word, count)}`;
