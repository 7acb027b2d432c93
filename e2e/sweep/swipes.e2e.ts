import { availableParallelism } from "node:os";
import type { CDPSession, Page } from "playwright-core";
import { expect, onTestFinished, test } from "vitest";
import { cameraOf } from "~service/cameras/cameraState";
import { openSession } from "~service/world";
import { screens, startSite } from "../browser";
import { linkedAddresses, routeRows, unfoldCards } from "./inPage";
import { inTurn } from "./inTurn";
import { createLoader } from "./loader";
import { popupFaults } from "./popups";
import { watchActivity } from "./settle";
import { toursNamed } from "./tours";
import { walk } from "./walk";

const SWIPE_PX = 150;
/** A value that waits for a pause is sent after that. */
const LATE_SENDING_MS = 1500;

type Grip = { kind: string; x: number; y: number };
type GrippedWindow = typeof window & { grips?: HTMLElement[] };

/** Runs in the page. Whatever leaves only a part of a finger's ways to the page tells the browser so, by its `touch-action`. A handle is there to be dragged, and so is a column's edge. */
function findGrips(): number {
  const grips = [...document.querySelectorAll<HTMLElement>("main *, [role=dialog] *")].filter(
    (element) =>
      !["auto", "manipulation", "none"].includes(getComputedStyle(element).touchAction) &&
      element.checkVisibility() &&
      !element.closest("[data-testid=drag-handle], [role=columnheader]"),
  );
  (window as GrippedWindow).grips = grips;
  return grips.length;
}

/** Runs in the page. Takes hold near the left end, where hardly a slider's value is. */
function bringIntoView(index: number): Grip | undefined {
  const grip = (window as GrippedWindow).grips?.[index];
  grip?.scrollIntoView({ block: "center", inline: "nearest", behavior: "instant" });
  const { left, top, width, height } = grip?.getBoundingClientRect() ?? new DOMRect();
  const [x, y] = [left + 0.2 * width, top + height / 2];
  if (!grip?.contains(document.elementFromPoint(x, y))) return undefined;
  const kind = grip.querySelector("input[type=range]") ? "slider" : "schedule";
  return { kind, x, y };
}

/** Runs in the page. What a finger could have set. */
function readSettings(): string[] {
  return [...document.querySelectorAll<HTMLElement>("input[type=range], [data-active=true]")].map((element) => {
    const label = document.getElementById(element.getAttribute("aria-labelledby") ?? "")?.textContent ?? element.ariaLabel;
    return element instanceof HTMLInputElement ? `${label}: ${element.value}` : `a cell: ${element.dataset.index}`;
  });
}

/** Sent at one go: on a busy machine the finger would otherwise rest on its way, which means something else. */
function swipe(finger: CDPSession, { x, y }: Grip, distance: number) {
  const moves = [0.5, 1].map((share) => ({ type: "touchMove", touchPoints: [{ x: x + 6 * share, y: y + distance * share }] }) as const);
  const events = [{ type: "touchStart", touchPoints: [{ x, y }] }, ...moves, { type: "touchEnd", touchPoints: [] }] as const;
  return Promise.all(events.map((event) => finger.send("Input.dispatchTouchEvent", { ...event, touchPoints: [...event.touchPoints] })));
}

async function createSwiper(page: Page, swiped: Set<string>, seenPopups: Set<string>) {
  const sent: string[] = [];
  page.on("request", (request) => {
    if (request.method() !== "GET" && request.url().includes("/api/")) sent.push(`${request.method()} ${new URL(request.url()).pathname}`);
  });
  const settle = await watchActivity(page);
  const load = await createLoader(page);
  const finger = await page.context().newCDPSession(page);

  async function swipeAll(): Promise<string[]> {
    const count = await page.evaluate(findGrips);
    if (count === 0) return [];
    sent.length = 0;
    const before = await page.evaluate(readSettings);
    for (let index = 0; index < count; index++) {
      for (const distance of [-SWIPE_PX, SWIPE_PX]) {
        const grip = await page.evaluate(bringIntoView, index);
        if (!grip) continue;
        swiped.add(grip.kind);
        await swipe(finger, grip, distance);
      }
    }
    await page.waitForTimeout(LATE_SENDING_MS);
    const changed = (await page.evaluate(readSettings)).filter((setting) => !before.includes(setting));
    return [
      ...changed.map((setting) => `a swipe has set ${setting.slice(0, 60)}`),
      ...sent.splice(0).map((request) => `a swipe has sent ${request}`),
    ];
  }

  return async function inspect(address: string, accessToken: string) {
    await load(address, accessToken, false);
    await settle();
    if (await page.evaluate(unfoldCards)) await settle();
    const faults = await swipeAll();
    const links = await page.evaluate(linkedAddresses);
    const rows = await page.evaluate(routeRows);
    const landedOn = new URL(page.url()).hash.slice(1);
    faults.push(...(await popupFaults(page, settle, seenPopups, swipeAll)));
    return { landedOn, faults, links, rows, values: [], look: [] };
  };
}

/** Between them they have every kind of thing that a finger sets. */
const USUAL_DEVICES = ["faceplate", "streaming-amplifier", "deterrence-camera", "ptz-camera", "lighting-bridge"];
/** `SWEEP` names others, as it does for the sweep: "all" walks the whole application, in about as long as the sweep itself. */
const names = process.env.SWEEP?.split(/[\s,]+/).filter(Boolean) ?? USUAL_DEVICES;
const KINDS = names === USUAL_DEVICES || names.includes("all") ? ["slider", "schedule"] : [];

test("a finger that scrolls over a slider or a schedule changes nothing", { timeout: 1_800_000 }, async () => {
  const { world, openPage, close } = await startSite(() => {});
  onTestFinished(close);
  const token = openSession(world, "dealer");
  // So that a schedule's own editor is offered.
  cameraOf(world, "deterrence-camera-1").schedules.activity = [{ day: "monday", start: "08:00", end: "17:00" }];

  const swiped = new Set<string>();
  const seenPopups = new Set<string>();
  const createWorker = async () => createSwiper(await openPage(screens.phone), swiped, seenPopups);
  const inspect = await inTurn(availableParallelism(), createWorker);
  const faults: string[] = [];
  for (const tour of toursNamed(names.includes("all") ? [] : names).filter(({ userId }) => userId === "dealer")) {
    const found = await walk(tour, (address) => inspect(address, token));
    for (const [address, screen] of found.screens) faults.push(...screen.faults.map((fault) => `${address}: ${fault}`));
  }
  expect([...swiped]).toEqual(expect.arrayContaining(KINDS));
  expect(faults).toEqual([]);
});
