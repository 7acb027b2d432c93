/*
 * Measures how long a phone waits until a view shows its telling text, for two views on three
 * simulated lines, and prints a table instead of judging the times. One site serves the whole run,
 * while each measurement gets a page of its own with a signed-in token. The shortest of the runs
 * goes into the table.
 */
import type { Page } from "playwright-core";
import { test } from "vitest";
import { openSession } from "~service/world";
import { screens, startSite } from "./browser";

const RUNS = 5;
/** The site hands its files out as they are; a real one compresses them to a third. */
const COMPRESSION = 3;

const lines = [
  { name: "100 Mbit/s", latency: 10, megabits: 100 },
  { name: "12 Mbit/s", latency: 50, megabits: 12 },
  { name: "1.6 Mbit/s", latency: 150, megabits: 1.6 },
];

const views = [
  { name: "customer list", address: "/#/customers", goal: (page: Page) => page.getByText("Harbour Marina") },
  { name: "power unit", address: "/#/customers/harbour/pier-7/device/pdu-1", goal: (page: Page) => page.getByText("Auto-Reboot") },
];

// Three lines, five runs and two views make 30 page loads, some on a slow line, hence the long
// timeout.
test("how many milliseconds a phone with an empty cache waits for its first view", { timeout: 600_000 }, async () => {
  const site = await startSite(console.error);
  const token = openSession(site.world, "dealer");

  async function timeUntil({ address, goal }: (typeof views)[number], { latency, megabits }: (typeof lines)[number]) {
    const page = await site.openPage(screens.phone);
    await page.addInitScript((accessToken) => localStorage.setItem("accessToken", accessToken), token);
    const network = await page.context().newCDPSession(page);
    await network.send("Network.enable");
    // The browser wants bytes a second: 12 Mbit/s becomes 12 × 3 × 1,000,000 / 8 = 4,500,000.
    // Raising the speed threefold stands in for files a third as large.
    const throughput = (megabits * COMPRESSION * 1_000_000) / 8;
    const speed = { downloadThroughput: throughput, uploadThroughput: throughput };
    await network.send("Network.emulateNetworkConditions", { offline: false, latency, ...speed });
    const start = performance.now();
    // Returns as soon as the navigation is committed, so the time ends with the goal's text and
    // not with the page's load event.
    await page.goto(address, { waitUntil: "commit" });
    await goal(page).waitFor();
    const time = performance.now() - start;
    // Closing the context drops its cache, and the next measurement starts empty.
    await page.context().close();
    return Math.round(time);
  }

  const table: Record<string, Record<string, number>> = {};
  for (const line of lines) {
    const shortest: Record<string, number> = {};
    // Whatever else the machine does can only add to a time, so the shortest counts. The views take turns, to meet the same load.
    for (let run = 0; run < RUNS; run++) {
      for (const view of views) shortest[view.name] = Math.min(shortest[view.name] ?? Infinity, await timeUntil(view, line));
    }
    table[line.name] = shortest;
  }
  console.table(table);
  await site.close();
});
