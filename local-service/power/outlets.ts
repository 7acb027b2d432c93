import type { OutletConfig, OutletOptions } from "~/power/outlets/outlet";
import { type Device, stateById, type World } from "../world";

export type Outlet = {
  config: OutletConfig & Required<OutletOptions>;
  /** What the equipment in it draws while it is on. */
  watts: number;
  isOn: boolean;
  isOcpTriggered: boolean;
  /** Set while a reset has the outlet off. */
  cancelReturn?: () => void;
};

const EQUIPMENT: [name: string, watts: number, config?: Partial<Outlet["config"]>][] = [
  ["Router", 24, { outletMethod: "RESET_ONLY" }],
  ["Rack switch", 96],
  ["Pump", 420, { amperage: 20 }],
  ["Amplifier", 180],
  ["Cameras and recorder", 60, { dualBay: true }],
  ["Outlet 6", 0, { clockwiseRotation: 90 }],
  ["Heater", 1900],
  ["Outlet 8", 0, { outletMethod: "DISABLED" }],
];

/** A model's name ends in its number of outlets. Of eight, the last two are off. In the boathouse the pump has tripped its outlet. */
export const outletsOf = stateById((deviceId, world): Outlet[] => {
  const count = Number(world.devices.get(deviceId)?.model.match(/-(\d+)$/)?.[1] ?? 0);
  const trippedIndex = world.devices.get(deviceId)?.locationId === "boathouse" ? 2 : undefined;
  return EQUIPMENT.slice(0, count).map(([name, watts, config], index) => ({
    config: {
      number: index + 1,
      name,
      outletMethod: "ENABLED",
      methodOptions: ["ENABLED", "DISABLED", "RESET_ONLY"],
      powerOnDelay: index + 1,
      amperage: 15,
      ...config,
    },
    watts,
    isOn: index < 6 && index !== trippedIndex,
    isOcpTriggered: index === trippedIndex,
  }));
});

export const canSwitch = (outlet: Outlet) => !["DISABLED", "RESET_ONLY"].includes(outlet.config.outletMethod);

export const canReset = (outlet: Outlet) => outlet.isOn && outlet.config.outletMethod !== "DISABLED";

export function switchTo(outlet: Outlet, isOn: boolean) {
  outlet.cancelReturn?.();
  outlet.isOn = isOn;
  if (isOn) outlet.isOcpTriggered = false;
}

export function resetOutlet(world: World, outlet: Outlet) {
  switchTo(outlet, false);
  outlet.cancelReturn = world.clock.after(outlet.config.powerOnDelay * 1000, () => switchTo(outlet, true));
}

/** The per-outlet lists of a unit's status. Currents are tenths of an ampere. */
export function outletReadings(world: World, unit: Device) {
  const outlets = outletsOf(world, unit.deviceId);
  const volts = unit.international ? 230 : 120;
  const outletPower = outlets.map(({ isOn, watts }) => (isOn ? watts : 0));
  return {
    outletStatus: outlets.map(({ isOn }) => isOn),
    outletPower,
    outletCurrent: outletPower.map((watts) => Math.round((watts / volts) * 10)),
    ocpTriggered: outlets.map(({ isOcpTriggered }) => isOcpTriggered),
  };
}
