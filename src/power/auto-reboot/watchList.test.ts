/*
 * Checks how edits made against an earlier loaded list are merged into the list that the unit
 * holds by now. Each case hands over a fresh list, the loaded one and what was entered, then
 * compares a short text of the outcome or expects a WatchListChangedError. The first group covers
 * host edits and the second covers outlet rules.
 */
import { describe, expect, it } from "vitest";
import { type AutoRebootHosts, type HostSlot, WatchListChangedError, withHostEdits, withRuleEdits } from "./watchList";

const host = (name: string, ...outlets: number[]): HostSlot => ({ name, host: `${name}.example`, protocol: "TCP", outlets });
const list = (...sites: HostSlot[]): AutoRebootHosts => ({ sites, operators: ["OR", "OR"], maxSupportedHosts: 3 });
/**
 * Turns a list into text such as "a1 c2": each name is followed by its outlet numbers. Empty slots
 * add only spaces, and the trim removes those at the end.
 */
const summary = ({ sites }: { sites: HostSlot[] }) =>
  sites
    .map(({ name, outlets }) => `${name}${outlets.join("")}`)
    .join(" ")
    .trim();

const loaded = list(host("b", 1), host("c", 2));

describe("hosts saved after a colleague's change", () => {
  // The slots refer to the loaded list, b at 0 and c at 1, even where the fresh list has moved
  // them.
  const [b, c] = loaded.sites.map((site, slot) => ({ ...site, slot }));
  // Only the name changes, so the address is still b.example.
  const renamed = { ...b, name: "z" };

  // In the first case a new host pushes b from position 0 to 1, yet the renamed b must keep its
  // own outlet 1 and sort last as z1.
  it.each([
    { what: "keeps their host", fresh: list(host("a", 1), ...loaded.sites), entered: [renamed, c], saved: "a1 c2 z1" },
    { what: "keeps their rules", fresh: list(host("b", 1, 2), host("c")), entered: [renamed, c], saved: "c z12" },
    { what: "keeps their deletion", fresh: list(host("b", 1)), entered: [b, c, host("D")], saved: "b1 D" },
    { what: "deletes a host that has moved", fresh: list(host("a"), ...loaded.sites), entered: [c], saved: "a c2" },
    { what: "adds a host once", fresh: list(...loaded.sites, host("d")), entered: [b, c, host("d")], saved: "b1 c2 d" },
  ])("$what", ({ fresh, entered, saved }) => expect(summary(withHostEdits(fresh, loaded.sites, entered))).toBe(saved));

  // Three slots are supported: with the colleague's a, the hosts a, b, c and d would need four.
  it.each([
    { what: "a change of a host that has gone", fresh: list(host("c", 2)), entered: [renamed, c] },
    { what: "more hosts than slots", fresh: list(host("a"), ...loaded.sites), entered: [b, c, host("d")] },
  ])("refuses $what", ({ fresh, entered }) => expect(() => withHostEdits(fresh, loaded.sites, entered)).toThrow(WatchListChangedError));
});

describe("rules saved after a colleague's change", () => {
  // The first rule is for outlet 1 and equals what was loaded; only outlet 2 is edited, from c
  // alone to both b and c. The host positions are those of the loaded list.
  const save = (fresh: AutoRebootHosts) =>
    withRuleEdits(fresh, loaded, [
      { operator: "OR", hosts: [0] },
      { operator: "AND", hosts: [0, 1] },
    ]);

  it("follow their hosts, and leave the other outlets as they are now", () => {
    // Position 0 meant b when loaded but is a here, so outlet 2 must go to b and c, while outlet 1
    // stays with a.
    const saved = save(list(host("a", 1), host("b"), host("c", 2)));
    expect([summary(saved), saved.operators]).toEqual(["a1 b2 c2", ["OR", "AND"]]);
  });

  // The edited rule for outlet 2 names c, which the fresh list lacks.
  it("are refused when a chosen host has gone", () => expect(() => save(list(host("b", 1)))).toThrow(WatchListChangedError));
});
