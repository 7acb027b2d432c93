/*
 * Checks what outletView and resetAllState derive from a unit's record. Each row lays its
 * differences over a healthy unit, and over the second outlet where one is needed; toMatchObject
 * then compares only the values that the row names.
 */
import { expect, it } from "vitest";
import type { OutletConfig } from "./outlet";
import { type OutletControlsRecord, outletView, resetAllState } from "./outlet";

const second: OutletConfig = { number: 2, name: "Pump", outletMethod: "ENABLED", powerOnDelay: 2 };
/**
 * The lists start at outlet 1, so outlet 2 reads index 1: a current of 123 tenths gives "12.3A",
 * and 120 gives "120W".
 */
const healthy: OutletControlsRecord = {
  connectionState: "STATE2",
  outlets: [second],
  outletStatus: [true, true],
  outletCurrent: [0, 123],
  outletPower: [0, 120],
};
const barred = { canToggle: false, canReset: false };

// Outlet 3 has no entry in the lists, so it counts as off and can't be reset, yet its mode still
// lets it be switched.
it.each<[string, OutletControlsRecord, Partial<OutletConfig>, object]>([
  ["a working outlet", {}, {}, { currentText: "12.3A", powerText: "120W", canToggle: true, canReset: true, iconVariant: "power-outlet" }],
  ["an idle one", {}, { number: 1 }, { currentText: "0.0A", powerText: "0W" }],
  ["one beyond the lists", {}, { number: 3 }, { isOn: false, currentText: "", powerText: "", canToggle: true, canReset: false }],
  ["reset only", {}, { outletMethod: "RESET_ONLY" }, { canToggle: false, canReset: true }],
  ["disabled", {}, { outletMethod: "DISABLED" }, barred],
  ["tripped", { ocpTriggered: [false, true] }, {}, { isOcpTriggered: true, canToggle: true, canReset: false }],
  ["on battery", { hasUps: true, powerLost: true }, {}, barred],
  ["lost power without a battery", { powerLost: true }, {}, { canToggle: true }],
  ["an unknown connection", { connectionState: undefined }, {}, barred],
  ["20 A", {}, { amperage: 20 }, { iconVariant: "power-outlet-20a" }],
  ["20 A abroad", { international: true }, { amperage: 20 }, { iconVariant: "power-outlet-c13" }],
])("derives the values of %s", (_, unit, outlet, view) => {
  expect(outletView({ ...healthy, ...unit }, { ...second, ...outlet })).toMatchObject(view);
});

// An unknown connection is not an unreachable one, so Reset All stays enabled there, while
// outletView bars the single outlet because it asks for a unit that is online.
it.each<[OutletControlsRecord, string]>([
  [{ connectionState: undefined }, "enabled"],
  [{ connectionState: "STATE3" }, "disabled"],
  [{ hasUps: true, powerLost: true }, "disabled"],
  [{ outletStatus: [true, false] }, "disabled"],
  [{ outletStatus: [] }, "hidden"],
  [{ outlets: [] }, "hidden"],
])("with %j Reset All is %s", (unit, state) => expect(resetAllState({ ...healthy, ...unit })).toBe(state));
