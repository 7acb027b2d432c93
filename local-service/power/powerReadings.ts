/*
 * Sums the draw of a unit's outlets and joins it with voltage, temperature, auto-reboot and, for a
 * UPS, battery values in one flat object.
 */
import type { Device, World } from "../world";
import { autoRebootReadings } from "./autoReboot.routes";
import { outletReadings } from "./outlets";
import { temperatureSensorsOf } from "./temperatureSensors.routes";
import { safeVoltageOf, thresholdsOf } from "./voltage.routes";

/** What a power unit's status tells the tiles of its details card. Current and voltage are in tenths. */
export function powerReadings(world: World, unit: Device) {
  const { hasUps, international } = unit;
  const watts = outletReadings(world, unit).outletPower.reduce((sum, outlet) => sum + outlet, 0);
  // The voltage is in tenths, hence the factor 100 below: 96 W at 1204 gives 7.97, rounded to 8,
  // which is 0.8 A.
  const voltageValue = international ? 2306 : 1204;
  const battery = { batteryCharge: "96%", batteryLoad: "21%", batteryRunTime: 42, batteryHealth: "Good" };
  const { sensor1, sensor2 } = temperatureSensorsOf(world, unit.deviceId);
  // The limits are in whole volts, so the reading is divided by ten before comparing. A value
  // exactly on a limit raises nothing.
  const { setSafeVoltage, voltageUnder, voltageOver } = thresholdsOf(world, unit.deviceId);
  return {
    powerValue: watts,
    currentValue: Math.round((100 * watts) / voltageValue),
    voltageValue,
    voltageStatus: setSafeVoltage && (voltageValue / 10 < voltageUnder || voltageValue / 10 > voltageOver),
    accessories: [{ sensor1, sensor2 }],
    ...safeVoltageOf(unit),
    ...autoRebootReadings(world, unit.deviceId),
    ...(hasUps ? battery : {}),
  };
}
