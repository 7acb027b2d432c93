/*
 * Words the health, location count and badge number of customers and locations, and sorts the
 * location texts. All functions work from their arguments alone. The sorting recognises the
 * wording that formatLocationCount produces, so the two must change together.
 */
import type { Customer } from "~/services/slices/Customer";

/** Of a customer or of a location. */
export type HealthCounts = Partial<
  Pick<Customer, "hasOfflineDevices" | "offlineDeviceCount" | "hasDegradedDevices" | "degradedDeviceCount">
>;

/**
 * Offline devices outrank degraded ones. With 2 offline and 5 degraded and both flags set, the
 * result is "Critical-2", or "Critical" without the count.
 */
export function getLocationHealthLabel(health: HealthCounts, withCount = true): string {
  const counted = (label: string, count?: number) => (withCount ? `${label}-${count ?? 0}` : label);
  if (health.hasOfflineDevices) return counted("Critical", health.offlineDeviceCount);
  if (health.hasDegradedDevices) return counted("Limited", health.degradedDeviceCount);
  return "Healthy";
}

/**
 * A total of 1 shows the first location's name; a total of 7 gives "7 Locations" even if only one
 * is listed.
 */
export function formatLocationCount({ locations, totalLocations }: { locations?: { name: string }[]; totalLocations?: number }): string {
  if (!locations?.length || !totalLocations) return "No Locations";
  return totalLocations > 1 ? `${totalLocations} Locations` : locations[0].name;
}

/**
 * Numeric comparison puts 9 before 10, and base sensitivity ignores case and accents.
 */
const naturalOrder = new Intl.Collator("en", { numeric: true, sensitivity: "base" });
const isCountText = (text: string) => /^\d+\s*locations?$/i.test(text);

/** Names first, then "2 Locations", "10 Locations". */
export function compareLocationText(a: string | undefined, b = ""): number {
  if (a === undefined) return 0;
  return Number(isCountText(a)) - Number(isCountText(b)) || naturalOrder.compare(a, b);
}

/**
 * 99 stays "99", 100 becomes "99+", and a negative or non-numeric count becomes "0".
 */
export function formatBadgeCount(count: unknown): string {
  if (typeof count !== "number" || Number.isNaN(count)) return "0";
  return count > 99 ? "99+" : String(Math.max(count, 0));
}

export function getSingleLocationValue<Location, Field extends keyof Location>(locations: Location[] | undefined, field: Field) {
  return locations?.length === 1 ? locations[0][field] : undefined;
}
