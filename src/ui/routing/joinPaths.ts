/** Joins with one slash at each seam and one in front; other slashes stay. */
export function joinPaths(...parts: string[]): string {
  return parts.reduce((path, part) => `${path.replace(/\/$/, "")}/${part.replace(/^\//, "")}`, "");
}
