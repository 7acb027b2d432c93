/*
 * Holds the rules that the location details form and its save share. A location and its customer
 * are merged into one flat set of values; the changed fields are later sorted back into groups,
 * one for each request. The tier helpers settle which tier a location is on and which it may
 * choose.
 */
import { type CustomerFormValues, toCustomerValues } from "~/customers/form/customerValues";
import { failureBody } from "~/services/failure";
import type { Customer } from "~/services/slices/Customer";
import type { Location } from "~/services/slices/Location";
import type { ReleaseTier } from "~/services/slices/locations.slice";
import type { LocationFormValues } from "../form/LocationFormValues";
import { toLocationValues } from "../form/locationValues";

export type LocationDetailsValues = LocationFormValues & CustomerFormValues & { firmwareReleaseTier: string };

export const firmwareTierOf = ({ firmwareReleaseTier }: Location) => firmwareReleaseTier ?? "prod";

export function toDetailsValues(location: Location, customer: Customer): LocationDetailsValues {
  return { ...toLocationValues(location), ...toCustomerValues(customer), firmwareReleaseTier: firmwareTierOf(location) };
}

/** The fields that one request saves. */
export type FieldGroup = "location" | "customer" | "releaseTier" | "firmwareReleaseTier" | "autoClaimDiscoveredDevices";

/**
 * The two tier fields carry the names of their groups. Any field not caught by a rule here is
 * saved with the location, so a new customer field needs the `customer` prefix to reach the right
 * request.
 */
function groupOf(field: string): FieldGroup {
  if (field === "releaseTier" || field === "firmwareReleaseTier") return field;
  if (field === "autoClaimEnabled") return "autoClaimDiscoveredDevices";
  return field.startsWith("customer") ? "customer" : "location";
}

/**
 * Dirty `name`, `city` and `customerEmail` give `["location", "customer"]`: the set drops the
 * second `location`, so that request is sent once. Entries marked false are skipped.
 */
export function changedGroups(dirtyFields: Partial<Record<string, boolean>>): FieldGroup[] {
  const changed = Object.keys(dirtyFields).filter((field) => dirtyFields[field]);
  return [...new Set(changed.map(groupOf))];
}

/** The change is stored, though not every device has taken it yet. */
export const isPartialFailure = (failure: unknown) => failureBody<{ err?: string }>(failure)?.err === "Some devices could not be updated";

/** A tier that has been withdrawn stays on offer for the locations that are on it. */
export const offeredTiers = (tiers: ReleaseTier[] | undefined, current: string | undefined) =>
  tiers?.filter(({ id, enabled }) => enabled || id === current) ?? [];
