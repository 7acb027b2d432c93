/**
 * Unreadable JSON counts as absent. Prefer this to `JSON.parse`: an uncaught SyntaxError makes the page
 * believe that the browser is too old.
 */
export function parseJson<T = unknown>(text: string | null | undefined): T | undefined {
  if (text == null) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
