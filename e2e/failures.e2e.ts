/*
 * Puts failures, delays and an expired session in the way of the steps from roadLegs. Each leg
 * lists the requests it needs, and takeOver catches these until it is told to let go, after which
 * they reach the service again. The legs are walked in order on one page, so each must recover
 * fully before the next begins.
 */
import type { Page, Route } from "playwright-core";
import { expect, test } from "vitest";
import { locationNotesOf } from "~service/locations/locationNotes.routes";
import { openBrowser, screens } from "./browser";
import { type Leg, NOTE, roadLegs, walk } from "./roadLegs";

/** Takes over a request such as "GET /v1/devices"; the answer gives it back to the service. */
async function takeOver(page: Page, request: string, handle: (route: Route) => unknown) {
  // "GET /v1/devices" catches GET requests to /api/v1/devices, whatever their query, and lets
  // other methods pass.
  const [method, path] = request.split(" ");
  let isTaken = true;
  await page.route(
    (url) => url.pathname === `/api${path}`,
    (route) => (isTaken && route.request().method() === method ? handle(route) : route.fallback()),
  );
  // The route stays in place, but from this call on it hands each request down to the service.
  return () => {
    isTaken = false;
  };
}

async function openRoad(width: keyof typeof screens = "desktop") {
  const browser = await openBrowser(screens[width]);
  await browser.page.goto("/");
  const road = roadLegs(browser.page);
  // Object.values keeps the order in which roadLegs lists its legs, and the tests walk them in
  // that order.
  return { ...browser, road, legs: Object.values<Leg>(road) };
}

const errorPage = (route: Route) => route.fulfill({ status: 502, body: "<h1>Bad Gateway</h1>" });
const noAnswer = (route: Route) => route.abort("timedout");

test.each([
  { trouble: "a gateway's error page", fail: errorPage, width: "desktop" },
  { trouble: "no answer", fail: noAnswer, width: "desktop" },
  { trouble: "no answer", fail: noAnswer, width: "phone" },
] as const)("$trouble is said at each read and write, and the road goes on: $width", { timeout: 300_000 }, async ({ fail, width }) => {
  const { page, world, legs, expectComplaint } = await openRoad(width);
  expectComplaint(/Failed to load resource/);

  for (const leg of legs) {
    // All requests of the leg are taken over before it is walked, so none can slip through to the
    // service.
    const mends = await Promise.all(leg.needs.map(({ request }) => takeOver(page, request, fail)));
    await leg.walk();
    // Requests are mended one at a time, so the message of a later one is looked for after the
    // earlier ones have recovered.
    for (const [index, { says, again }] of leg.needs.entries()) {
      await page.getByText(says).first().waitFor();
      await page.getByRole("progressbar").first().waitFor({ state: "hidden" });
      // The leg must not look finished while one of its requests still fails.
      expect(await leg.goal.count(), says).toBe(0);

      // By key, since a poll may take the button away as soon as the service is back.
      if (!again) await page.getByRole("button", { name: "Reload", exact: true }).focus();
      mends[index]();
      await (again ? again() : page.keyboard.press("Enter"));
    }
    await leg.goal.waitFor();
  }
  expect(locationNotesOf(world).get("boathouse")).toContain(NOTE);
});

test("each wait for a slow service shows", async () => {
  const { page, legs } = await openRoad();

  for (const leg of legs) {
    // One list for each request, since the page may send the same one several times while it is
    // held.
    const held = leg.needs.map(() => [] as Route[]);
    const releases = await Promise.all(leg.needs.map(({ request }, index) => takeOver(page, request, (route) => held[index].push(route))));
    await leg.walk();
    for (const [index, { request }] of leg.needs.entries()) {
      await expect.poll(() => held[index].length, { message: request }).toBeGreaterThan(0);
      await page.locator("[role=progressbar], .MuiSkeleton-root").filter({ visible: true }).first().waitFor();
      // Letting go comes before the held requests are passed on, so that one sent in the meantime
      // isn't caught and left waiting.
      releases[index]();
      await Promise.all(held[index].map((route) => route.fallback()));
    }
    await leg.goal.waitFor();
  }
});

test("a session that expires over a note says so, and the note is still there after the next sign-in", async () => {
  const { page, world, road, expectComplaint } = await openRoad();
  expectComplaint(/status of 401/);
  await walk(road.signIn, road.openCustomer, road.openLocation);
  await page.goto("/#/customers/harbour/boathouse/notes");
  await road.openLocationNotes.goal.waitFor();

  // The browser keeps its token, but the service no longer knows it and refuses the next write.
  world.sessions.clear();
  await road.writeLocationNote.walk();
  await page.getByText("Your session has expired. Please log in again.").waitFor();

  await walk(road.signIn);
  await page.goto("/#/customers/harbour/boathouse/notes");
  // The note never reached the service, so this text shows that the page brought back the unsaved
  // draft.
  await page.getByText("These notes have not been saved yet.").waitFor();
  await page.getByRole("button", { name: "Save" }).click();
  await road.writeLocationNote.goal.waitFor();
  expect(locationNotesOf(world).get("boathouse")).toContain(NOTE);
});
