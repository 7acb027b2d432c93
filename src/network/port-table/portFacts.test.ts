/*
 * Pins down the power text, the reboot rule and the PoE state of a port. The fields go through
 * toPortRows first, so the facts are checked on rows as the tables get them.
 */
import { expect, it } from "vitest";
import type { NetworkPort } from "../ports/NetworkPort";
import { toPortRows } from "../ports/portRows";
import { canReboot, poeText, powerText } from "./portFacts";

it.each<[NetworkPort, string, boolean]>([
  [{ powerConsumption: "12.0" }, "12W", true],
  [{ powerConsumption: 0.4 }, "0.4W", false],
  [{ powerConsumption: "0.0" }, "", false],
  [{ powerConsumption: 5, poePower: 6.5 }, "6.5W", true],
  [{ powerConsumption: 5, isUp: false, actualSpeed: "Not Connected" }, "", false],
  [{ powerConsumption: 12, maxPowerAllocation: "DISABLED" }, "", false],
  [{}, "0W", false],
])("a PoE port with %j shows the power %j and can be rebooted: %s", (fields, power, isRebootable) => {
  // The fields are spread last, so a case can override the connected 1G port with PoE. With a
  // consumption of 5 and a poePower of 6.5, the text shows 6.5W while the reboot rule still judges
  // the 5.
  const [port] = toPortRows([{ isUp: true, hasPoe: true, actualSpeed: "1G FULL", ...fields }], "LAN");
  expect([powerText(port), canReboot(port)]).toEqual([power, isRebootable]);
});

it.each<[NetworkPort, string]>([
  [{ hasPoe: true, maxPowerAllocation: "DISABLED" }, "Disabled"],
  [{ maxPowerAllocation: "AUTO" }, "Enabled"],
  [{ hasPoe: false, maxPowerAllocation: "AUTO" }, " - "],
  [{ isModule: true }, " - "],
])("a port with %j has the PoE state '%s'", (fields, text) => expect(poeText(toPortRows([fields], "LAN")[0])).toBe(text));
