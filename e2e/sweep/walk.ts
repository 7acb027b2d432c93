import { matchPath } from "react-router";
import type { Findings } from "./inspector";
import { sampleIds, sampleWorld, type Tour } from "./tours";

/** A device's address, and the page below it. */
const DEVICE_PAGE = /^(.*\/device\/[^/:]+)(\/.+)$/;

/** One port or one user stands for all: addresses of one shape lead to the same screen. */
function shapeOf(address: string, { starts }: Tour) {
  const [path, query] = address.replace(/\/$/, "").split("?");
  const start = starts.find((one) => `${path}/`.startsWith(`${one}/`)) ?? "";
  const isId = (segment: string) => /(^|-)\d+($|-)/.test(segment) || sampleWorld.users.has(segment);
  const segments = path.slice(start.length).split("/");
  return [start, ...segments.map((segment) => (isId(segment) ? ":id" : segment)), ...new URLSearchParams(query).keys()].join(" ");
}

function withSampleIds(row: string) {
  // Only a controller has routines.
  const ids = row.includes("/routines/") ? { ...sampleIds, deviceId: "controller-1" } : sampleIds;
  return row.replace(/\/:\w+\?/g, "").replace(/:(\w+)/g, (parameter, name) => (ids as typeof sampleIds)[name] ?? parameter);
}

/** Inspects every screen of the tour once. Answers their findings, and the rows that need an id which no link gave. */
export async function walk(tour: Tour, inspect: (address: string) => Promise<Findings>) {
  const screens = new Map<string, Findings>();
  const shapes = new Set<string>();
  const rows = new Set<string>();
  const devicePages = new Set<string>();

  async function visit(address: string) {
    const shape = shapeOf(address, tour);
    if (shapes.has(shape)) return;
    shapes.add(shape);
    await follow(address, await inspect(address));
  }

  async function follow(address: string, findings: Findings, covers = tour.covers) {
    if (covers(address)) screens.set(address, findings);
    shapes.add(shapeOf(findings.landedOn, tour));

    // Every device has the rows of all families, and only its links tell which are meant for it.
    const ownRows = findings.rows
      .filter((row) => !DEVICE_PAGE.test(row))
      .map(withSampleIds)
      .filter(covers);
    for (const row of ownRows) rows.add(row);
    for (const row of findings.rows) devicePages.add(row.match(DEVICE_PAGE)?.[2] ?? "");
    await Promise.all([...findings.links.filter(covers), ...ownRows.filter((row) => !row.includes("/:"))].map(visit));
  }

  /** A page that a button opens must be whole on at least one of the devices that it may be meant for. */
  async function tryOnDevices(page: string, devices: string[]) {
    const tries: [string, Findings][] = [];
    for (const device of devices) {
      const findings = await inspect(device + page);
      tries.push([device + page, findings]);
      if (findings.faults.length === 0 && findings.landedOn.startsWith(device + page)) break;
    }
    const badness = ([address, { faults, landedOn }]: [string, Findings]) => (landedOn.startsWith(address) ? faults.length : Infinity);
    const [[address, findings]] = tries.sort((a, b) => badness(a) - badness(b) || 0);
    await follow(address, findings, (link) => link.startsWith(address));
  }

  const wasVisited = (row: string) => [...screens.keys()].some((address) => matchPath(row, address.split("?")[0]));

  await Promise.all(tour.starts.map(visit));
  await Promise.all(
    [...devicePages].filter(Boolean).map(async (page) => {
      const devices = tour.devicesFor?.(page) ?? [];
      if (devices.length === 0 || devices.some((device) => wasVisited(device + page))) return;
      if (page.includes("/:")) rows.add(`${devices[0].replace(/[^/]+$/, ":deviceId")}${page}`);
      else await tryOnDevices(page, devices);
    }),
  );
  return { screens, unreachedRows: [...rows].filter((row) => row.includes("/:") && !wasVisited(row)) };
}
