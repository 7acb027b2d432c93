/*
 * Checks the channel arithmetic of the configuration table, the choices built on it, the channel
 * titles and the zone summary. Existing zones go through capacityOf first, and the capacity then
 * decides which families, subwoofers and bridgings are open. The expected lists follow the order
 * in which the tested code yields its entries, so a reordered table changes them.
 */
import { expect, it } from "vitest";
import { toZoneSummaryRows } from "../zones/zoneSummary";
import {
  afterPick,
  bridgingChoices,
  capacityOf,
  configurationFor,
  defaultChoice,
  subwooferChoices,
  zoneOptions,
} from "./channelAccounting";
import { getChannelTitle } from "./channelTitles";
import { ampModelOf, ampZoneConfigurations, unknownModel } from "./zoneConfigurations";

const large = ampModelOf("JD-CASTLINE-AMP-12");
const enabled = (choices: Record<string, boolean>) => Object.keys(choices).filter((name) => choices[name]);

// One number per table row, in table order. A powered subwoofer adds nothing (2p1 is 2), a passive
// one adds 1 and a bridged one 2 (2p1bsub is 4).
it("counts each configuration's channels", () => {
  expect(ampZoneConfigurations.map(({ conf }) => conf.speakersSize)).toEqual([1, 2, 2, 1, 2, 4, 2, 3, 4, 4, 3, 3, 4, 5, 5, 6, 7]);
});

// With 2p1sub, 3 channels are used, so 1.1 closes because its first row is bridged. Six 1p0 zones
// leave 6 channels but reach the zone limit.
it.each([
  { model: large, zones: ["2p1", "bridge2p0"], open: "1.0 1.1 2.0 2.1 3.0 3.1 4.1 5.1" },
  { model: large, zones: ["2p1sub"], open: "1.0 2.0 2.1 3.0 3.1 4.1 5.1" },
  { model: large, zones: ["4p1sub", "bridge2p0"], open: "1.0 1.1 2.0 2.1" },
  { model: { ...large, subs: 1 }, zones: ["2p1"], open: "1.0 2.0 3.0" },
  { model: large, zones: Array(6).fill("1p0"), open: "" },
  { model: unknownModel, zones: [], open: "" },
])("beside $zones, the families $open are open", ({ model, zones, open }) => {
  const options = zoneOptions(capacityOf(model, zones)).filter(({ disabled }) => !disabled);
  expect(options.map(({ value }) => value).join(" ")).toBe(open);
});

it.each([
  { family: "1.1", sub: "active", zones: [], stored: "bridge1p1", subs: ["active"], bridges: ["fronts", "none"] },
  { family: "2.0", sub: "active", zones: [], stored: "2p1", subs: ["active", "passive", "none"], bridges: ["fronts", "none"] },
  { family: "2.0", sub: "passive", zones: [], stored: "2p1sub", subs: ["active", "passive", "none"], bridges: ["subwoofer", "none"] },
  { family: "2.0", sub: "none", zones: ["1p0"], stored: "2p0", subs: ["active", "passive", "none"], bridges: ["none"] },
  { family: "4.1", sub: "passive", zones: ["5p1sub"], stored: "5p1sub", subs: ["active", "passive"], bridges: ["none"] },
  { family: "5.1", sub: "none", zones: ["5p1bsub"], stored: undefined, subs: ["active"], bridges: ["none"] },
])("$family with subwoofer $sub beside $zones is $stored", ({ family, sub, zones, stored, subs, bridges }) => {
  // The family must be picked first, since that pick resets the subwoofer.
  const choice = afterPick(afterPick(defaultChoice, "type", family), "sub", sub);
  const capacity = capacityOf(large, zones);
  expect(configurationFor(choice)?.type).toBe(stored);
  expect(enabled(subwooferChoices(choice, capacity))).toEqual(subs);
  expect(enabled(bridgingChoices(choice, capacity))).toEqual(bridges);
});

// Four bridged channels with a passive subwoofer are 2 mains and 2 for the subwoofer. The last
// case matches no layout, so each title falls back to the channel count.
it.each([
  [2, true, false, "Mono Mono"],
  [3, false, true, "Left Right Sub"],
  [4, true, false, "Left Left Right Right"],
  [4, true, true, "Left Right Sub Sub"],
  [5, false, true, "Left Right RLeft RRight Sub"],
  [6, false, true, "Left Right Center RLeft RRight Sub"],
  [3, true, false, "3 3 3"],
])("titles %i channels (bridged %s, passive subwoofer %s)", (channels, bridged, passiveSub, titles) => {
  expect(Array.from({ length: channels }, (_, index) => getChannelTitle(channels, bridged, passiveSub, index)).join(" ")).toBe(titles);
});

// The unknown 9p9 keeps its place as zone 2 but takes no channels, so 5p1sub is zone 3 and starts
// on channel 2.
it("sums the zones up, and passes over a type that it does not know", () => {
  const rows = toZoneSummaryRows(["1p1", "9p9", "5p1sub", "2p1bsub"]);
  expect(rows.map((row) => Object.values(row).slice(1))).toEqual([
    [1, "1.1", "Powered", "No", "No", 1, 1, false],
    [3, "5.1", "Passive", "No", "No", "2 - 7", 0, false],
    [4, "2.1", "Passive", "No", "Yes", "8 - 11", 0, true],
  ]);
});
