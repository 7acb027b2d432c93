/*
 * Builds the voltage, current and power bands of domestic and international units from a few
 * numbers per range.
 */
import type { NominalVoltageRange } from "~/power/voltage/voltageRanges";

/**
 * Power follows from amps times volts: 120 V at 15 A gives 1800 W. A nominal voltage of 0 counts
 * as 240, so 10 A gives 2400 W.
 */
function range(nominalVoltage: number, low: number, high: number, amps: number): NominalVoltageRange {
  return {
    nominalVoltage,
    safeVoltage: { max: [low, high], units: "Volts" },
    current: { max: [0, amps], units: "Amps" },
    power: { max: [0, amps * (nominalVoltage || 240)], units: "Watts" },
  };
}

export const domesticRanges = [range(120, 90, 136, 15)];

export const internationalRanges = [
  range(100, 85, 115, 10),
  range(120, 90, 136, 10),
  range(230, 195, 253, 10),
  range(0, 85, 265, 10),
  range(240, 204, 264, 10),
];
