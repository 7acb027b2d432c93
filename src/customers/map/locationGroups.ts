/*
 * Decides which filter groups a location belongs to. `groupOptions` is the source of the keys, so
 * a new option does not compile until `groupLocations` returns a list for it.
 */
import type { LocationSummary } from "~/services/slices/Location";

export const needsAttention = (location: LocationSummary) => location.offlineDeviceCount > 0;

/**
 * A missing count is taken as 0.
 */
export const awaitsFirmware = (location: LocationSummary) => (location.firmwareUpdateCount ?? 0) > 0;

export const groupOptions = [
  { key: "all", id: "all8__option", icon: undefined, label: "All" },
  { key: "sharedOut", id: "sharedOut__option", icon: "user-out", label: "Shared Out" },
  { key: "sharedIn", id: "sharedIn__option", icon: "shared", label: "Shared With Me" },
  { key: "pro", id: "pro__option", icon: "user-pro", label: "Pro" },
  { key: "firmware", id: "firmware__option", icon: "cloud-download", label: "Firmware" },
  { key: "attention", id: "attention__option", icon: "popup-alert", label: "Attention" },
] as const;

export type GroupKey = (typeof groupOptions)[number]["key"];
export type LocationGroups = Record<GroupKey, LocationSummary[]>;

/**
 * Groups overlap: a shared-out "pro" location with 3 offline devices stands in `all`, `sharedOut`,
 * `pro` and `attention`. `all` is the caller's own array, not a copy.
 */
export function groupLocations(all: LocationSummary[] = []): LocationGroups {
  return {
    all,
    sharedOut: all.filter((location) => location.isSharedOut),
    sharedIn: all.filter((location) => location.isSharedIn),
    pro: all.filter((location) => location.licenseType === "pro"),
    firmware: all.filter(awaitsFirmware),
    attention: all.filter(needsAttention),
  };
}
