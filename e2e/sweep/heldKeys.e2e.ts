// biome-ignore-all lint/performance/useDomNodeTextContent: only the text that is drawn names a button

import { availableParallelism } from "node:os";
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openSession } from "~service/world";
import { screens, startSite } from "../browser";
import { watchActivity } from "./settle";
import { toursNamed } from "./tours";

const QUESTION = "[role=dialog], [role=alertdialog]";
/** Of the values that the application sends after a pause. */
const LONGEST_WAIT_MS = 3500;

/**
 * The flag lives on the window, so it is gone after a full page load and then reads as "has not
 * asked".
 */
type AskingWindow = typeof window & { hasAsked?: boolean };

/** Runs in the page, before anything else. */
function watchQuestions(question: string) {
  // Watching mutations catches a question that opens and closes again while the key is still down.
  // A look at the page afterwards would miss it.
  new MutationObserver(() => {
    if (document.querySelector(question)) (window as AskingWindow).hasAsked = true;
  }).observe(document, { childList: true, subtree: true });
}

/**
 * With `tried` the search takes the first control whose name is not in the list. With `wanted` it
 * finds one command again after a reload, although its name is in that list by then.
 */
type Search = { tried: string[] } | { wanted: string };

/** Runs in the page. Controls with one name, such as those of a list's rows, are tried once; an open menu comes first. */
function focusNext(search: Search): string | undefined {
  const place = [...document.querySelectorAll("[role=menu]")].at(-1) ?? document.querySelector("main");
  for (const control of place?.querySelectorAll<HTMLElement>("button:enabled, [role=button], [role=menuitem]") ?? []) {
    // "Outlet 12" and "Outlet 3" both become "Outlet N", and "Locations of Pier 7" becomes
    // "Locations of …". A changed count or another row thus doesn't make a new command.
    const name = (control.ariaLabel ?? control.innerText)
      .replace(/\d+/g, "N")
      .replace(/\s+/g, " ")
      .replace(/ of .*/, " of …")
      .trim();
    const isNext = "wanted" in search ? name === search.wanted : name && !search.tried.includes(name);
    if (!isNext || control.ariaDisabled === "true" || !control.checkVisibility({ visibilityProperty: true })) continue;
    control.focus();
    // Cleared right before the key goes down, so that a question left from an earlier command
    // isn't put down to this one.
    (window as AskingWindow).hasAsked = false;
    // An element that can't take the focus ignores `focus()`, and Enter would then go to some
    // other control. The search moves on to the next one instead, and answers undefined when none
    // is left.
    if (document.activeElement === control) return name;
  }
}

/** As long as somebody who presses firmly. */
async function holdEnter(page: Page) {
  // Playwright reports a second "down" without an "up" between as a repeat of the held key. Twelve
  // of them, 40 ms apart, make one press of about half a second.
  for (let press = 0; press < 12; press++) {
    await page.keyboard.down("Enter");
    await page.waitForTimeout(40);
  }
  await page.keyboard.up("Enter");
}

test("a key that is held down answers no question that it has opened", { timeout: 900_000 }, async () => {
  const writes: string[] = [];
  const { world, openPage, close } = await startSite(
    () => {},
    (request) => {
      if (request.method === "GET") return undefined;
      // The lanes share this list, so an entry starts with the lane that sent it, as in "3 POST
      // /path". The header comes from the lane's own browser context.
      writes.push(`${request.headers.get("X-Lane")} ${request.method} ${new URL(request.url).pathname}`);
      return new Response(null, { status: 503 });
    },
  );
  const token = openSession(world, "dealer");
  const starts = toursNamed([]).flatMap((tour) => (tour.userId === "dealer" ? tour.starts : []));
  // A device's start address is tried together with its configure tab; the others stand alone. The
  // set drops addresses that several tours start from.
  const addresses = [...new Set(starts)].flatMap((start) => (start.includes("/device/") ? [start, `${start}/configure`] : start));
  const tried: string[] = [];
  const asking: string[] = [];
  const answered: string[] = [];

  async function tryCommands(lane: string) {
    const page = await openPage({ ...screens.desktop, extraHTTPHeaders: { "X-Lane": lane } });
    await page.addInitScript((accessToken) => localStorage.setItem("accessToken", accessToken), token);
    await page.addInitScript(watchQuestions, QUESTION);
    const settle = await watchActivity(page);

    async function open(address: string) {
      // Older dialogs have no Escape, and stay through a change of the address.
      if ((await page.locator(QUESTION).count()) > 0) await page.goto("about:blank");
      await page.goto(`/#${address}`);
      await settle();
      return page.url();
    }

    async function holdOnFocused() {
      const writesBefore = writes.length;
      await holdEnter(page);
      const hasAsked = Boolean(await page.evaluate(() => (window as AskingWindow).hasAsked));
      // The space after the lane matters: without it, lane 1 would also claim the writes of lane
      // 10.
      const sent = writes.slice(writesBefore).filter((write) => write.startsWith(`${lane} `));
      const isOpen = (await page.locator(QUESTION).count()) > 0;
      // A question counts as answered if it has gone by the time the key is up, or if something
      // was written although it is still open. A command that writes without asking is no fault
      // here.
      return { hasAsked, isOpen, sent, isAnswered: hasAsked && (!isOpen || sent.length > 0) };
    }

    // The lanes empty one shared queue. `shift` takes an address without a pause, so no two lanes
    // get the same one.
    for (let address = addresses.shift(); address; address = addresses.shift()) {
      const url = await open(address);
      for (let name = await page.evaluate(focusNext, { tried }); name; name = await page.evaluate(focusNext, { tried })) {
        tried.push(name);
        let press = await holdOnFocused();
        // A suspicion is tested a second time from a fresh page, since a delayed write of the
        // previous command could be mistaken for an answer. The second result replaces the first,
        // unless the command can't be found again.
        if (press.isAnswered) {
          // What waited since the command before may have been sent meanwhile.
          await page.waitForTimeout(LONGEST_WAIT_MS);
          await page.goto("about:blank");
          await open(address);
          if (await page.evaluate(focusNext, { wanted: name })) press = await holdOnFocused();
        }
        if (press.hasAsked) asking.push(name);
        if (press.isAnswered) answered.push(`${address} "${name}" ${press.sent.join()}`);
        if (press.isOpen) {
          await page.keyboard.press("Escape");
          await settle();
        }
        // The search may go on in place only while the screen is as it was. A question that
        // survived Escape, or a changed address, means opening the address again.
        if ((press.isOpen && (await page.locator(QUESTION).count()) > 0) || page.url() !== url) await open(address);
      }
    }
  }

  await Promise.all(Array.from({ length: availableParallelism() }, (_, lane) => tryCommands(String(lane))));
  await close();
  console.log(`${tried.length} commands, of which ${asking.length} ask:\n  ${asking.sort().join("\n  ")}`);
  expect(answered).toEqual([]);
  // Without this the test would also pass if the search found no commands, or if questions were no
  // longer recognised.
  expect(asking.length).toBeGreaterThan(20);
});
