import { availableParallelism } from "node:os";
import { beforeAll, describe, expect, test } from "vitest";
import { type FlagTable, flagsOf } from "~service/outside/flags";
import { openSession } from "~service/world";
import { startSite } from "../browser";
import { isExcused } from "./excuses";
import { createInspector, type Findings, type Inspect, views } from "./inspector";
import { inTurn } from "./inTurn";
import { hasRecordPage } from "./recordPages";
import { createRefusedInspector, type InspectRefused, refuseOwnReads } from "./refusedReads";
import { toursNamed } from "./tours";
import { walk } from "./walk";

const names = process.env.SWEEP?.split(/[\s,]+/).filter(Boolean) ?? [];
const pagesPerView = Number(process.env.SWEEP_PAGES) || Math.ceil(availableParallelism() / 3);
const TOUR = { timeout: 1_800_000 };

/** The screens that are honest without their own reads. One that shows the same in the other generation needs no second proof. */
const honestScreens = new Set<string>();

describe.for(["newer", "older"])("the %s generation", (generation) => {
  // The tours only look, so they can share one sample world and its warm pages.
  const serviceFaults = new Set<string>();
  let tokens: Record<string, string>;
  let viewers: { view: string; inspect: Inspect }[];
  let inspectRefused: InspectRefused;

  beforeAll(async () => {
    const { world, openPage, close } = await startSite((fault) => serviceFaults.add(fault), refuseOwnReads);
    const flags = flagsOf(world);
    if (generation === "older") for (const name of Object.keys(flags)) flags[name as keyof FlagTable] = false;
    tokens = { dealer: openSession(world, "dealer"), ops: openSession(world, "ops") };
    viewers = await Promise.all(
      Object.entries(views).map(async ([view, options]) => {
        const seenPopups = new Set<string>();
        return { view, inspect: await inTurn(pagesPerView, async () => createInspector(await openPage(options), seenPopups)) };
      }),
    );
    inspectRefused = await inTurn(2 * pagesPerView, async () => createRefusedInspector(await openPage(views["light desktop"])));
    return close;
  });

  async function inspectInAllViews(address: string, accessToken: string): Promise<Findings> {
    const seen = await Promise.all(viewers.map(async ({ view, inspect }) => ({ view, ...(await inspect(address, accessToken)) })));
    const viewsWith = (fault: string) => seen.filter(({ faults }) => faults.includes(fault)).map(({ view }) => view);
    return {
      landedOn: seen[0].landedOn,
      faults: [...new Set(seen.flatMap(({ faults }) => faults))].map(
        (fault) => `(${viewsWith(fault).join(", ")}) ${fault.replace(/\s+/g, " ")}`,
      ),
      links: seen.flatMap(({ links }) => links),
      rows: seen.flatMap(({ rows }) => rows),
      values: seen.flatMap(({ values }) => values),
      look: seen[0].look,
    };
  }

  test.for(toursNamed(names))("every screen of $name is whole, and honest when its reads are refused", TOUR, async (tour) => {
    serviceFaults.clear();
    const token = tour.userId ? tokens[tour.userId] : "";
    const { screens, unreachedRows } = await walk(tour, (address) => inspectInAllViews(address, token));

    const listed = names.length > 0 ? [...screens.keys()].sort() : [];
    console.log([`${generation} ${tour.name}: ${screens.size} screens`, ...listed].join("\n  "));

    // Addresses that lead to one screen are refused once.
    const standsFor = new Map([...screens].map(([address, { landedOn }]) => [landedOn, address]));
    async function faultsWithoutReads({ landedOn, look, values }: Findings) {
      const screen = [tour.userId, landedOn, ...look].join("\n");
      if (honestScreens.has(screen)) return [];
      const faults = await inspectRefused(landedOn, token, values);
      if (faults.length === 0) honestScreens.add(screen);
      return faults;
    }
    async function faultsAt(address: string, findings: Findings) {
      const { faults, landedOn } = findings;
      const refused = standsFor.get(landedOn) === address ? await faultsWithoutReads(findings) : [];
      return [
        ...faults.filter((fault) => !isExcused(address, `${generation}: ${fault}`)).map((fault) => `${address} ${fault}`),
        ...refused.map((fault) => `${landedOn} (refused) ${fault}`),
      ];
    }
    const firstLooks = await Promise.all([...screens].map(async ([address, found]) => [address, await faultsAt(address, found)] as const));

    // A crowded machine misses time-outs, and clocks move on between two looks: a faulty screen is looked at again, alone.
    const faults: string[] = [];
    for (const [address, first] of firstLooks.filter(([, first]) => first.length > 0)) {
      const second = await faultsAt(address, await inspectInAllViews(address, token));
      if (second.length === 0) console.log(`Only at the first look:\n  ${first.join("\n  ")}`);
      faults.push(...second);
    }
    for (const row of unreachedRows) if (!hasRecordPage(row)) faults.push(`${row} was not seen: give it a sample in recordPages.ts`);
    if (![...standsFor.keys()].some(tour.covers)) faults.push(`No screen was found for "${tour.name}"`);
    if (faults.length + serviceFaults.size > 0) expect.fail([...faults.sort(), ...serviceFaults].join("\n"));
  });
});
