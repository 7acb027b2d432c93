/*
 * Walks a browser through two tables of screens, first signed out and then signed in, and holds
 * each screen to its heading, its page title and the WCAG rules that wcagViolations runs. A table
 * row says what must be seen before the rules are asked and which popups to open for further
 * checks. All rows of a run share one page, so sign-in happens once, between the tables, and a
 * popup must be closed before the next row. A second test compares small screenshots of tabs under
 * forced colors.
 */
import type { Locator, Page } from "playwright-core";
import { expect, test } from "vitest";
import { openSession } from "~service/world";
import { installAxe, wcagViolations } from "./axe";
import { openBrowser, openSignedIn, screens } from "./browser";

/**
 * One row for checkScreen. The heading and the entries of opens are matched whole, while crumb and
 * shows may be just a part of the text found.
 */
type Screen = {
  path: string;
  heading: string;
  /** The open tab, which comes before the heading in the page's title. */
  tab?: string;
  /** A step of the breadcrumb. */
  crumb?: string;
  /** A text that comes with the screen's content, where that arrives after the heading. */
  shows?: string;
  /** Buttons and menu entries, each of which opens a menu or a dialog that is checked too. */
  opens?: string[];
};

/**
 * These must be visited before a token is stored, since the page stays signed in from then on.
 */
const signedOut: Screen[] = [
  { path: "/login", heading: "Login" },
  { path: "/forgot-password", heading: "Forgot Password" },
  { path: "/change-password/any", heading: "Reset Password" },
  { path: "/create-account", heading: "Create Account", opens: ["Velmora Terms of Use"] },
  { path: "/user-register/sample-invitation", heading: "Register" },
];

const harbour = "/customers/harbour";
/**
 * Spread into the rows of one location, whose tabs differ in path and tab but share heading and
 * breadcrumb.
 */
const boathouse = { heading: "Boathouse", crumb: "Harbour Marina" };
const pdu = `${harbour}/boathouse/device/outdated-pdu`;
const pduPage = { heading: "Winch power", crumb: "Devices" };

/**
 * Where opens has two entries, the second is looked for while the popup of the first is still
 * open, as "Delete Location" is after "More Actions".
 */
const signedIn: Screen[] = [
  { path: "/customers", heading: "Customers", crumb: "Customers", shows: "Nora Whitlock" },
  { path: "/customers/add", heading: "Customer Information", crumb: "Customers" },
  { path: `${harbour}/more-locations`, heading: "Harbour Marina", tab: "Locations", crumb: "Customers", shows: "Boathouse" },
  { path: "/customers/empty/edit", heading: "Customer Information", crumb: "Erin Tate", opens: ["Delete Customer"] },
  { path: `${harbour}/location-info`, heading: "Location Information", crumb: "Harbour Marina", opens: ["Velmora Privacy Policy."] },
  { path: `${harbour}/boathouse/dashboard`, ...boathouse, tab: "Dashboard", opens: ["More Actions", "Delete Location"] },
  { path: `${harbour}/boathouse/devices`, ...boathouse, tab: "Devices", shows: "Dock switch" },
  { path: `${harbour}/boathouse/notes`, ...boathouse, tab: "Notes", shows: "Save" },
  {
    path: `${harbour}/boathouse/project-settings`,
    heading: "Boathouse",
    crumb: "Customers",
    tab: "Settings",
    shows: "Verify Location Address",
  },
  { path: `${harbour}/boathouse/add-device`, heading: "Add Device", crumb: "Boathouse" },
  { path: `${pdu}/details`, ...pduPage, tab: "Details", shows: "Pump", opens: ["more", "Delete"] },
  { path: `${pdu}/configure`, ...pduPage, tab: "Configure", opens: ["Add New Schedule"] },
  { path: `${pdu}/activities`, ...pduPage, tab: "Activities" },
  { path: `${pdu}/configure-outlets`, heading: "Outlet Options", crumb: "Winch power" },
  { path: `${pdu}/update-firmware`, heading: "Available updates", crumb: "Winch power", shows: "Release Notes" },
  { path: `${pdu}/transfer`, heading: "Transfer Device", crumb: "Winch power" },
  { path: `${harbour}/pier-7/device/switch-1`, heading: "Rack switch", tab: "Details", crumb: "Devices" },
  {
    path: `${harbour}/pier-7/device/access-point-1`,
    heading: "Lobby access point",
    tab: "Details",
    crumb: "Devices",
    opens: ["Period: Week"],
  },
  { path: `${harbour}/pier-7/device/receiver-1`, heading: "Cinema receiver", tab: "Details", crumb: "Devices", shows: "Diagnostics" },
  { path: `${harbour}/pier-7/device/discovered-1`, heading: "Office printer", tab: "SNMP", crumb: "Devices" },
  { path: "/inventory", heading: "Inventory", crumb: "Inventory", shows: "Spare switch" },
  { path: "/user-settings", heading: "User Settings", crumb: "User Settings" },
  { path: "/user-settings/change-password", heading: "Change Password", crumb: "User Settings" },
  { path: "/user-settings/known-devices", heading: "Known Devices", crumb: "User Settings" },
  { path: "/user-settings/verification-code-settings", heading: "Verify Password", crumb: "User Settings" },
];

async function expectNoViolations(page: Page, where: string) {
  // A progressbar with aria-valuenow reports a real amount and may stay on the screen, so only
  // those without a value count as waiting.
  const waits = page.locator(".MuiSkeleton-root, [role=progressbar]:not([aria-valuenow])").filter({ visible: true });
  // The locator is resolved anew each time, so when one placeholder goes, the next becomes the
  // first. The wait ends when no visible one is left, at once if there was none.
  await waits.first().waitFor({ state: "detached" });
  // Asked again on a failure, since an answer of the service may start a fade while the rules are at work.
  await expect.poll(() => wcagViolations(page), { message: where }).toEqual([]);
}

async function checkScreen(page: Page, { path, heading, tab, crumb, shows, opens = [] }: Screen) {
  // Only the part after "#" differs between rows, so the application is not loaded afresh and
  // keeps its state from the row before.
  await page.goto(`/#${path}`);
  await page.getByRole("heading", { level: 1, name: heading, exact: true }).waitFor();
  // With a tab this gives "Dashboard · Boathouse · Velmora", without one "Login · Velmora".
  const title = [tab, heading, "Velmora"].filter(Boolean).join(" · ");
  await expect.poll(() => page.title()).toBe(title);
  if (crumb)
    await page
      .getByRole("navigation", { name: /breadcrumb/i })
      .getByText(crumb)
      .waitFor();
  // The text may occur more than once in the content, and waitFor refuses a locator with several
  // matches, hence the first.
  if (shows) await page.getByRole("main").getByText(shows).first().waitFor();
  await expectNoViolations(page, path);

  const popup = page.getByRole("dialog").or(page.getByRole("menu"));
  for (const name of opens) {
    const control = { name, exact: true };
    await page.getByRole("button", control).or(page.getByRole("menuitem", control)).click();
    await popup.first().waitFor();
    await expectNoViolations(page, `${path}, after "${name}"`);
  }
  // Going to the next row is no reload, so a popup left open could lie over the next screen.
  if (opens.length) await page.keyboard.press("Escape");
}

// Two runs rather than all four combinations: each color scheme and each width is covered once.
// One run visits every screen, which is why it gets five minutes.
test.for([
  { colorScheme: "light", width: "desktop" },
  { colorScheme: "dark", width: "phone" },
] as const)("every screen names itself and meets WCAG AA: $colorScheme, $width", { timeout: 300_000 }, async ({ colorScheme, width }) => {
  const { page, world } = await openBrowser({ ...screens[width], colorScheme });
  // An init script reaches only documents that load after it was added, so this comes before the
  // first goto.
  await installAxe(page);
  for (const screen of signedOut) await checkScreen(page, screen);

  // Storage belongs to the site's origin, so the token can be written only once a page of the site
  // is open. The reload then starts the application with it.
  await page.evaluate((token) => localStorage.setItem("accessToken", token), openSession(world, "dealer"));
  await page.reload();
  // Lets the application's own move to the customers finish before the first row sets another
  // address.
  await page.waitForURL("**/#/customers");
  for (const screen of signedIn) await checkScreen(page, screen);
});

test("the open tab stays marked where the system sets all colors", async () => {
  const { page } = await openSignedIn({ forcedColors: "active" });
  // Takes a patch of 3 by 3 pixels at the middle of the tab's lower edge. For a tab at x 100, y 50
  // that is 80 wide and 48 high, the patch starts at 140, 94 and ends one pixel above the edge.
  async function footOf(tab: Locator) {
    const { x = 0, y = 0, width = 0, height = 0 } = (await tab.boundingBox()) ?? {};
    return page.screenshot({ animations: "disabled", clip: { x: x + width / 2, y: y + height - 4, width: 3, height: 3 } });
  }
  for (const { path, open, other } of [
    { path: "faceplate-1/configure", open: "Configure", other: "Notes" },
    { path: "ptz-camera-1/ptz-settings/preset", open: "Preset", other: "Trace" },
  ]) {
    await page.goto(`/#${harbour}/pier-7/device/${path}`);
    // Either role is accepted, since a tab may be a link or a real tab.
    const tab = (name: string) => page.getByRole("link", { name, exact: true }).or(page.getByRole("tab", { name, exact: true }));
    await tab(open).waitFor();
    // The images are compared byte by byte, so any difference in color at the foot counts as the
    // mark. It is polled because the mark may be drawn after the tab appears.
    await expect.poll(async () => (await footOf(tab(open))).equals(await footOf(tab(other)))).toBe(false);
  }
});
