import { availableParallelism } from "node:os";
import { beforeAll, expect, test } from "vitest";
import { openSession } from "~service/world";
import { startSite } from "../browser";
import { createInspector, type Findings, type Inspect, views } from "./inspector";
import { toursNamed } from "./tours";
import { walk } from "./walk";

const names = process.env.SWEEP?.split(/[\s,]+/).filter(Boolean) ?? [];
const pagesPerView = Number(process.env.SWEEP_PAGES) || Math.ceil(availableParallelism() / 3);

/** Hands each address to the next page that is free. */
function inTurn(inspectors: Inspect[]): Inspect {
  const free = [...inspectors];
  const waiting: ((inspect: Inspect) => void)[] = [];
  return async (address, accessToken) => {
    const inspect = free.pop() ?? (await new Promise<Inspect>((resolve) => waiting.push(resolve)));
    const findings = await inspect(address, accessToken);
    const next = waiting.shift();
    if (next) next(inspect);
    else free.push(inspect);
    return findings;
  };
}

// The tours only look, so they can share one sample world and its warm pages.
const serviceFaults = new Set<string>();
let tokens: Record<string, string>;
let viewers: { view: string; inspect: Inspect }[];

beforeAll(async () => {
  const { world, openPage, close } = await startSite((fault) => serviceFaults.add(fault));
  tokens = { dealer: openSession(world, "dealer"), ops: openSession(world, "ops") };
  viewers = await Promise.all(
    Object.entries(views).map(async ([view, options]) => {
      const inspectors = Array.from({ length: pagesPerView }, async () => createInspector(await openPage(options)));
      return { view, inspect: inTurn(await Promise.all(inspectors)) };
    }),
  );
  return close;
});

async function inspectInAllViews(address: string, accessToken?: string): Promise<Findings> {
  const seen = await Promise.all(viewers.map(async ({ view, inspect }) => ({ view, ...(await inspect(address, accessToken)) })));
  const viewsWith = (fault: string) => seen.filter(({ faults }) => faults.includes(fault)).map(({ view }) => view);
  return {
    landedOn: seen[0].landedOn,
    faults: [...new Set(seen.flatMap(({ faults }) => faults))].map(
      (fault) => `(${viewsWith(fault).join(", ")}) ${fault.replace(/\s+/g, " ")}`,
    ),
    links: seen.flatMap(({ links }) => links),
    rows: seen.flatMap(({ rows }) => rows),
  };
}

test.for(toursNamed(names))("every screen of $name is whole", { timeout: 1_800_000 }, async (tour) => {
  serviceFaults.clear();
  const { screens, unreachedRows } = await walk(tour, (address) => inspectInAllViews(address, tour.userId && tokens[tour.userId]));

  const listed = names.length > 0 ? [...screens.keys()].sort() : [];
  const notes = [...listed, ...unreachedRows.map((row) => `not seen, since no link gives its id: ${row}`)];
  console.log([`${tour.name}: ${screens.size} screens`, ...notes].join("\n  "));

  const faults = [...screens].flatMap(([address, { faults }]) => faults.map((fault) => `${address} ${fault}`)).sort();
  if (![...screens.values()].some(({ landedOn }) => tour.covers(landedOn))) faults.push(`No screen was found for "${tour.name}"`);
  expect([...faults, ...serviceFaults].join("\n")).toBe("");
});
