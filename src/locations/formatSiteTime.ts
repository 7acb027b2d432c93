const FORMAT = { month: "2-digit", day: "2-digit", year: "numeric", hour: "numeric", minute: "2-digit", timeZoneName: "short" } as const;

/** "05/01/2025, 3:04 PM EDT". Empty for an unknown zone or an invalid date: the viewer's own time would pass for the site's. */
export function formatSiteTime(time: Date, timeZone: string | undefined): string {
  if (!timeZone) return "";
  try {
    return new Intl.DateTimeFormat("en-US", { ...FORMAT, timeZone }).format(time);
  } catch {
    return "";
  }
}
