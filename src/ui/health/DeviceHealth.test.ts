/*
 * Checks which signs make a device healthy, limited or critical, including that null, zero and
 * empty signs count as no fault.
 */
import { expect, it } from "vitest";
import { getDeviceHealth, type HealthSigns, healthLabels } from "./DeviceHealth";

it.each<[HealthSigns, string]>([
  [{}, "Healthy"],
  [{ connectionState: "STATE1", ocpState: 0, poeStatus: "", batteryHealth: "GOOD", tempSensorActiveAlarms: 0 }, "Healthy"],
  [{ connectionState: "STATE1", batteryHealth: null, tempSensorActiveAlarms: null }, "Healthy"],
  [{ connectionState: "STATE2" }, "Limited"],
  [{ connectionState: "STATE3" }, "Limited"],
  [{ ocpState: 1 }, "Limited"],
  [{ poeStatus: "OVERLOAD" }, "Limited"],
  [{ hasBatteryCountMismatch: true }, "Limited"],
  [{ batteryHealth: "bad" }, "Limited"],
  [{ tempSensorActiveAlarms: 1 }, "Limited"],
  [{ connectionState: "STATE4", ocpState: true }, "Critical"],
])("a device with %j is %s", (signs, expected) => {
  // The order is looked up in `healthLabels` too, so the cell's label and the table by order can't
  // drift apart.
  const [, label, order] = getDeviceHealth(signs);
  expect([label, healthLabels[order]]).toEqual([expected, expected]);
});
