import "~/services/devices/deviceDetails";
import type { ListedRange } from "./voltage/voltageRanges";

declare module "~/services/devices/deviceDetails" {
  interface FamilyFields {
    outletActions: unknown[];
    ranges: ListedRange[];
    hasUps: boolean;
    hasBatteryCountMismatch: boolean;
    /** How long the internal batteries have been in service. */
    batteryTimeHours: number;
    /** How often mains power was lost. */
    powerFailCount: number;
    /** How long the unit has run on battery. */
    totalDcTimeMinutes: number;
    upsTimeHours: number;
    safeVoltageControl: boolean;
    safeVoltageValue: number;
    hasFaceplate: boolean;
    hasSaFaceplate: boolean;
    isFaceplate: boolean;
    faceplateDeviceId: string;
  }
}
