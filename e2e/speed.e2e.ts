/*
 * Keeps a limit on what the application loads and asks for: round trips before the first list,
 * compressed script size, number of files, and reads that repeat. The tests listen to the page's
 * requests and collect them in arrays or maps, so the listeners have to be in place before the
 * navigation they measure. Script contents are read from the build folder rather than from the
 * network, so that folder must hold the same build the browser is served. Two tests walk the legs
 * of the daily road and look at the log during or after it.
 */
import { readFileSync } from "node:fs";
import { gzipSync } from "node:zlib";
import type { Page, Route } from "playwright-core";
import { expect, test } from "vitest";
import { LIMIT_KB } from "../scripts/firstLoad";
import { openBrowser, openSignedIn, screens } from "./browser";
import { type Leg, roadLegs, walk } from "./roadLegs";
import { watchActivity } from "./sweep/settle";

const built = (path: string) => readFileSync(`${process.env.BUILD_DIR ?? "dist-e2e"}${path}`, "utf8");

/**
 * The array returned goes on growing with each script request. Repeats are kept, which is what
 * lets a test notice a script requested twice.
 */
function logScripts(page: Page) {
  const scripts: string[] = [];
  page.on("request", (request) => scripts.push(...(request.url().match(/\/assets\/.*\.js$/) ?? [])));
  return scripts;
}

test("the customer list is usable after two round trips", async () => {
  const { page } = await openSignedIn();
  // Keyed by path without the query; a later request for the same path takes the place of the
  // earlier one.
  const waiting = new Map<string, Route>();
  await page.route(/\/(api|outside)\//, (route) => void waiting.set(new URL(route.request().url()).pathname, route));
  await page.goto("/#/login");

  // Nothing is answered until the whole round has been asked for, and nothing at all after the second.
  for (const round of [
    ["/api/v1/users/mydetails", "/api/v1/users/preferences", "/api/v1/companies"],
    ["/api/v2/customers", "/api/v1/pending-customers", "/outside/flags/ofrep/v1/evaluate/flags"],
  ]) {
    // Answered paths stay in the map, so the second round is looked for among the first. No
    // request of a round is let go before all of that round are waiting, so one that depended on
    // another's answer would never arrive and the poll would fail.
    await expect.poll(() => [...waiting.keys()]).toEqual(expect.arrayContaining(round));
    await Promise.all(round.map((path) => waiting.get(path)?.continue()));
  }

  await page.getByText("New Customers Pending").waitFor();
  await page.getByRole("gridcell").getByText("Harbour Marina").click();
  await page.waitForURL(/customers\/harbour/);
});

test.each([
  { screen: "sign-in", open: () => openBrowser(), path: "/#/login", drawn: "Log In" },
  // An address that leads to no area, since an area's code is not the shell's.
  { screen: "shell", open: openSignedIn, path: "/#/crash-test", drawn: "toggle account menu" },
])("the browser draws the $screen within the limit of script", async ({ open, path, drawn }) => {
  const { page } = await open();
  const scripts = logScripts(page);
  await page.goto(path);
  await page.getByRole("button", { name: drawn, exact: true }).waitFor();

  // Each file is compressed on its own and a kilobyte is 1000 bytes: files of 60,000 and 45,000
  // bytes make 105.
  const kilobytes = scripts.reduce((sum, script) => sum + gzipSync(built(script)).length, 0) / 1000;
  expect(kilobytes).toBeLessThan(LIMIT_KB);
});

const DEVICE = "/#/customers/harbour/pier-7/device";

test("what a device's address and its record name is fetched before the user is known", async () => {
  const { page } = await openSignedIn();
  // Neither answers nor passes on the request, so the user stays unknown for the whole test.
  await page.route("**/api/v1/users/mydetails", () => {});
  const asked = ["**/device-frame-*.js", "**/power-widgets-*.js", "**/locations/header?*", "**/voltaro/status?deviceId=pdu-1"];
  // waitForRequest sees only what is sent after it is called, so the waits begin before the
  // navigation and are awaited after it.
  const requests = asked.map((address) => page.waitForRequest(address));
  await page.goto(`${DEVICE}/pdu-1/details`);
  await Promise.all(requests);
});

test.each(["pdu", "router", "ups"])("the page of a %s needs few files, and asks nothing twice", async (kind) => {
  const { page } = await openSignedIn(screens.phone);
  const settle = await watchActivity(page);
  const scripts = logScripts(page);
  const reads: string[] = [];
  page.on("request", (request) => request.method() === "GET" && reads.push(...(request.url().match(/\/api\/.*/) ?? [])));
  await page.goto(`${DEVICE}/${kind}-1/details`);
  await page.getByRole("heading", { name: "Device Details" }).waitFor();
  // A copy taken when the heading appears. Later reads, such as polls, may repeat and are left
  // out, while the scripts are counted after the page has settled.
  const first = [...reads];
  await settle();

  expect(scripts.length).toBeLessThanOrEqual(30);
  expect(first).toEqual([...new Set(first)]);
});

/** Each heavy library, by a text that only its own code holds. */
const LIBRARIES = { map: "maplibregl-canvas", editor: "ql-container", charts: "chartjs", pickers: "MuiPickersLayout" };

test("on the daily road each script loads once, and a heavy library only with its screen", async () => {
  const { page } = await openSignedIn();
  const scripts = logScripts(page);
  // The session exists already, so only the goal of signIn is used, and signOut is dropped from
  // the walk.
  const { signIn, signOut: _, ...legs } = roadLegs(page);
  await page.goto("/");
  await signIn.goal.waitFor();

  // Searches the built files of the scripts requested so far; the result follows the order of
  // LIBRARIES, which the comparison at the end relies on.
  const loadedLibraries = () =>
    Object.entries(LIBRARIES).flatMap(([name, mark]) => (scripts.some((script) => built(script).includes(mark)) ? [name] : []));
  const firstNeeded: Record<string, string> = { openLocation: "map", openDeviceNotes: "editor" };
  const mayBeLoaded: string[] = [];
  for (const [name, leg] of Object.entries<Leg>(legs)) {
    // Allowed before the leg is walked and from then on. The expectation below reads in reverse:
    // what is loaded must be part of what is allowed, so a library may come late but not early.
    if (name in firstNeeded) mayBeLoaded.push(firstNeeded[name]);
    await walk(leg);
    expect(mayBeLoaded, name).toEqual(expect.arrayContaining(loadedLibraries()));
  }
  // By the end both libraries must really have come, and charts and pickers must not.
  expect(loadedLibraries()).toEqual(["map", "editor"]);
  expect(scripts).toEqual([...new Set(scripts)]);
});

// Well below the quickest poll of a screen at rest.
const REPEAT_MS = 4000;

test("no read of the daily road repeats without a new screen, a write or a poll to cause it", async () => {
  const { page } = await openBrowser();
  const readAt = new Map<string, number>();
  const repeats: string[] = [];
  let isLastRepeat = false;
  // Moves within the document count as navigation too, so a new screen may read everything again.
  page.on("framenavigated", () => readAt.clear());
  page.on("request", (request) => {
    const read = request.url().split("/api")[1];
    if (!read) return;
    if (request.method() !== "GET") {
      // What is stored whole is read again just before it is sent.
      if (isLastRepeat) repeats.pop();
      isLastRepeat = false;
      return readAt.clear();
    }
    // A first read is measured against 0 and so is never a repeat. After a read at 10 s, the same
    // one at 13 s is a repeat and one at 15 s is not. The query belongs to the key.
    isLastRepeat = Date.now() - (readAt.get(read) ?? 0) < REPEAT_MS;
    if (isLastRepeat) repeats.push(`${read} at ${page.url().split("#")[1]}`);
    readAt.set(read, Date.now());
  });
  await page.goto("/");

  await walk(...Object.values<Leg>(roadLegs(page)));
  expect(repeats).toEqual([]);
});
