/*
 * Loads screens at phone size and checks that what is already drawn stays where it is. The first
 * test delays the API, with one chosen read answering last, and asks the layout-shift watcher
 * whether anything jumped while the address loaded. The second compares the position of the Save
 * button before and after a save, so a page that scrolls away fails it.
 */
import { expect, it } from "vitest";
import { openSession } from "~service/world";
import { openBrowser, openSignedIn, screens } from "./browser";
import { watchLayoutShift } from "./sweep/layoutShift";
import { watchActivity } from "./sweep/settle";

const QUICK_MS = 300;
const LATE_MS = 1200;

it.each([
  { address: "/customers", late: "/pending-customers" },
  { address: "/customers/harbour/boathouse/notes", late: "/locations/header" },
  { address: "/customers/stadium/sports-bar/settings/castline", late: "/castline/system" },
  { address: "/customers/ashgrove/manor/categories/control-automation/automation_management/manor-main", late: "/accounts/automation" },
  { address: "/ops/search", user: "ops", late: "/banners" },
])("$address stands still, although $late answers last", async ({ address, late, user = "dealer" }) => {
  const { page, world } = await openBrowser(screens.phone);
  // Its banner comes with the header.
  Object.assign(world.devices.get("boathouse-hub") ?? {}, { connectionState: "STATE4" });
  await page.addInitScript((token) => localStorage.setItem("accessToken", token), openSession(world, user));
  await page.route(/\/api\//, async (route) => {
    // With these numbers the screen has about 900 ms to draw from the quick answers before the
    // late one can push anything about.
    await new Promise((resolve) => setTimeout(resolve, route.request().url().includes(late) ? LATE_MS : QUICK_MS));
    await route.continue().catch(() => {}); // the page may be gone by now
  });
  const settle = await watchActivity(page);
  // Has to come before `goto`: it adds an init script, which runs only in documents loaded
  // afterwards.
  const jumps = await watchLayoutShift(page);
  await page.goto(`/#${address}`);
  await settle();
  // Shifts that add up to 0.1 or less give an empty list, so tiny movements pass.
  expect(await jumps()).toEqual([]);
});

it("saving notes leaves the page where it was scrolled to", async () => {
  const { page } = await openSignedIn(screens.phone);
  await page.goto("/#/customers/harbour/pier-7/device/pdu-1/notes");
  await page.getByRole("textbox", { name: "Notes" }).fill("Breaker 12\n".repeat(30));
  const save = page.getByRole("button", { name: "Save" });
  await save.scrollIntoViewIfNeeded();
  // The box is measured from the top left of the window, so scrolling changes it even if the
  // layout does not.
  const before = await save.boundingBox();
  await save.click();
  await page.getByText("have been updated").waitFor();
  expect(await save.boundingBox()).toEqual(before);
});
