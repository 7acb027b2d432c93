/*
 * Merges these fields into the shared `FamilyFields` interface, for type checking alone. The
 * import makes this file a module; without it the block would declare the module anew instead of
 * extending it.
 */
import "~/services/devices/deviceDetails";

declare module "~/services/devices/deviceDetails" {
  interface FamilyFields {
    psuStatus: Record<string, unknown>;
    poeBudget: Record<string, unknown>;
    items: Record<string, unknown>[];
    avProfiles: { requestValue: string; displayName: string }[];
    portIdEnabled: boolean;
    isCastlineCapable: boolean;
    isR70Switch: boolean;
    consumedPower: string;
    operationalStatus: string;
    perpetualPoEMode: string;
    portAutoReset: string;
    powerManagementMode: string;
    systemUsageThreshold: string;
    thresholdPower: string;
    totalPower: string;
    traps: string;
  }
}
