const UNITS = ["B", "KB", "MB", "GB", "TB"];

/** "17.5 MB"; empty for anything but a size. */
export function formatBytes(bytes: number | null | undefined): string {
  if (typeof bytes !== "number" || !(bytes >= 0)) return "";
  const power = Math.max(
    UNITS.findLastIndex((_, n) => bytes >= 1024 ** n),
    0,
  );
  return `${Number((bytes / 1024 ** power).toFixed(1))} ${UNITS[power]}`;
}
