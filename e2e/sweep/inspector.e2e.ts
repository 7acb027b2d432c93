/*
 * Tries the inspectors on the details page of one device, where the right findings are known
 * beforehand. The tests plant widgets, styles, scripts or failing answers, let an inspector open
 * the page, and compare the faults it lists. Most go through `inspectWith`, which starts a site of
 * its own for each call, so that nothing planted reaches the next test. The last one builds its
 * own setup, because it needs a site that refuses reads and a different inspector.
 */
import type { Page } from "playwright-core";
import { expect, onTestFinished, test } from "vitest";
import { detailsTab, tab } from "~service/widgetNodes";
import { type Device, openSession } from "~service/world";
import { startSite } from "../browser";
import { createInspector, views } from "./inspector";
import { createRefusedInspector, refuseOwnReads } from "./refusedReads";

const DEVICE = "/customers/harbour/pier-7/device/pdu-1";

/**
 * `plant` is awaited before the inspector loads anything, so its routes and init scripts are in
 * place for the first load. It may change the device, the page or both.
 */
async function inspectWith(plant: (device: Device, page: Page) => unknown) {
  const { world, openPage, close } = await startSite(() => {});
  onTestFinished(close);
  const page = await openPage(views["dark phone"]);
  await plant(world.devices.get("pdu-1") as Device, page);
  const inspect = await createInspector(page);
  return inspect(`${DEVICE}/details`, openSession(world, "dealer"));
}

const addStyle = (page: Page, css: string) =>
  page.addInitScript((rules) => {
    const sheet = new CSSStyleSheet();
    sheet.replaceSync(rules);
    document.adoptedStyleSheets = [sheet];
  }, css);

test("finds the links and the route tables of a sound screen, however late its code comes", async () => {
  const { faults, links, rows } = await inspectWith((device, page) => {
    device.widgets = [detailsTab({ type: "OUTLET_OPTIONS_LINK", title: "Outlet Options" }), tab("Notes", "notes", [])];
    // Holds back the widgets' modules for 1.5 s, so an inspector that doesn't wait for late code
    // would judge an unfinished screen.
    return page.route("**/WIDGET_*", (request) => void setTimeout(() => request.continue(), 1500));
  });
  expect(faults).toEqual([]);
  expect(links).toEqual(expect.arrayContaining([`${DEVICE}/notes`, `${DEVICE}/configure-outlets`]));
  expect(rows).toEqual(expect.arrayContaining(["/inventory", "/customers/:customerId/edit", `${DEVICE}/transfer`]));
});

test("tells each kind of fault that a screen shows", async () => {
  const { faults } = await inspectWith((device, page) => {
    // Four faults at once: the name reads as a missing value, a details tab without widgets is
    // empty, 500 px don't fit the phone's 390, and dark grey headings are hard to read on the dark
    // theme. The expectation allows further faults beside these.
    Object.assign(device, { name: "NaN W", widgets: [detailsTab()] });
    return addStyle(page, "main { min-width: 500px } h1, h1 * { color: #333 !important }");
  });
  expect(faults).toEqual(
    expect.arrayContaining([
      "a missing value: NaN W",
      "an empty tab",
      "a page 500 px wide in 390 px",
      expect.stringMatching(/^color-contrast: /),
    ]),
  );
});

test("tells what is wrong in a menu", async () => {
  const { faults } = await inspectWith((device, page) => {
    device.widgets = [detailsTab({ type: "OUTLET_OPTIONS_LINK", title: "Outlet Options" })];
    // These two greys have a contrast of about 1.3 to 1, where WCAG AA asks 4.5 for normal text.
    // The rule touches nothing outside a menu, so the fault shows only once the inspector has
    // opened one.
    return addStyle(page, "[role=menu] * { color: #777 !important; background: #888 !important }");
  });
  expect(faults).toEqual(expect.arrayContaining([expect.stringMatching(/^behind "[^"]+": color-contrast: /)]));
});

test("tells a screen that jumps while it loads", async () => {
  const { faults } = await inspectWith((_, page) =>
    page.addInitScript(() => {
      const observer = new MutationObserver(() => {
        const tabs = document.querySelector("main nav");
        if (!tabs) return;
        // Adding the banner is itself a mutation. If the observer went on, it would add another
        // banner for each one.
        observer.disconnect();
        const banner = document.createElement("div");
        banner.style.height = "300px";
        // The delay lets the tabs be painted first, since a shift is counted only for what was
        // already drawn.
        setTimeout(() => tabs.before(banner), 300);
      });
      observer.observe(document, { childList: true, subtree: true });
    }),
  );
  expect(faults).toEqual([expect.stringMatching(/^jumps while it loads: by 0\.\d\d, above all/)]);
});

test("tells a read that fails", async () => {
  const { faults } = await inspectWith((device, page) => {
    device.widgets = [detailsTab({ type: "DEVICE_ACTIVITIES_LIST", title: "Activities" })];
    return page.route("**/v1/devices/activities*", (request) => request.fulfill({ status: 501 }));
  });
  // One failed read gives two findings: the alert on the screen and the browser's own complaint.
  // The order is fixed, because the inspector appends console complaints after the faults of the
  // screen.
  expect(faults).toEqual([
    expect.stringMatching(/^a failure: /),
    expect.stringMatching(/^in the console: .* 501 .*\/v1\/devices\/activities$/),
  ]);
});

test("refuses the screen's own reads, and tells what it then shows for the first time", async () => {
  const { world, openPage, close } = await startSite(() => {}, refuseOwnReads);
  onTestFinished(close);
  Object.assign(world.devices.get("pdu-1") ?? {}, { widgets: [detailsTab({ type: "DEVICE_ACTIVITIES_LIST", title: "Activities" })] });
  const inspect = await createRefusedInspector(await openPage(views["light desktop"]));
  const shownBefore: string[] = [];
  const faults = await inspect(`${DEVICE}/details`, openSession(world, "dealer"), shownBefore);
  // The line has the form that the patterns in `EXCUSES` are written for: the invented texts as a
  // list, then the refused paths after "without".
  expect(faults).toEqual([expect.stringMatching(/^invents .*"Device Activities".*, without .*\bv1\/devices\/activities\b/)]);
});
