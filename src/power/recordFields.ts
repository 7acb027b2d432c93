import "~/services/devices/deviceDetails";

declare module "~/services/devices/deviceDetails" {
  interface FamilyFields {
    outletActions: unknown[];
    ranges: Record<string, unknown>[];
    hasUps: boolean;
    hasBatteryCountMismatch: boolean;
    safeVoltageControl: boolean;
    safeVoltageValue: number;
    hasFaceplate: boolean;
    hasSaFaceplate: boolean;
    isFaceplate: boolean;
    faceplateDeviceId: string;
  }
}
