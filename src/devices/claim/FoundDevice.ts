/**
 * Describes a found device and the entries that say how to claim it or where it is claimed
 * already. The predicates sort entry types into groups and serve as the filter for findEntry. Two
 * more helpers recognise automation controllers and check names.
 */
export type ProofMethod = "serviceTag" | "serialNumber" | "ktButtonPress" | "lutron" | "forceClaim";
export type ClaimMethod = ProofMethod | "inventory" | "differentCustomerHasAccess" | "differentCustomerNoAccess";

/** A way to prove that the device is at hand, or the place where it is claimed already. */
export type ClaimInfo = {
  type?: ClaimMethod;
  description?: string;
  /** How long the identification window stays open. */
  timeoutSeconds?: number;
  attemptId?: string;
  deviceId?: string;
  deviceName?: string;
  customerId?: string;
  customerName?: string;
  location?: string;
  locationId?: string;
  lanAddress?: string;
  canTransfer?: boolean;
  canTransferDisabledDescription?: string;
};

export type FoundDevice = { macAddress: string; model?: string; brand?: string; type?: string; claimInfo?: ClaimInfo[] };

export const isValueMethod = (type?: ClaimMethod) => type === "serviceTag" || type === "serialNumber";
export const isWindowMethod = (type?: ClaimMethod) => type === "ktButtonPress" || type === "lutron";
export const isClaimedType = (type?: ClaimMethod) =>
  type === "inventory" || type === "differentCustomerHasAccess" || type === "differentCustomerNoAccess";

/**
 * Returns the first match in the service's order, and undefined when there is no device, no list
 * or no match.
 */
export function findEntry(device: FoundDevice | undefined, isWanted: (type?: ClaimMethod) => boolean): ClaimInfo | undefined {
  return device?.claimInfo?.find((entry) => isWanted(entry.type));
}

export type AutomationKind = "orrin" | "keystead";

/**
 * Ignores case, so "ORRIN" gives "orrin"; a missing or other type gives undefined.
 */
export function automationKind(deviceType = ""): AutomationKind | undefined {
  const kind = deviceType.toLowerCase();
  return kind === "orrin" || kind === "keystead" ? kind : undefined;
}

/**
 * Needs at least one character, so an empty name fails just as "Rack;" does.
 */
export const isAllowedDeviceName = (name: string) => /^[^'";/\\]+$/.test(name);
