/*
 * Replaces the build under an open page and checks how the page gets on when files it has yet to
 * load are gone. The site serves a temporary copy, in which deploy renames the assets and the
 * references to them. Tests count the page's load events to tell a reload from a recovery in
 * place: an untouched page reloads once, a page with input waits for the user.
 */
import { cpSync, mkdtempSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { Locator, Page } from "playwright-core";
import { expect, onTestFinished, test, vi } from "vitest";
import { openSignedIn } from "./browser";
import { controlsOf } from "./controls";

/** Has the site serve a copy of the build. The returned function puts a newer build in its place, with none of the old files. */
function serveReplaceableBuild() {
  const root = mkdtempSync(join(tmpdir(), "deployment-"));
  cpSync(process.env.BUILD_DIR ?? "dist-e2e", root, { recursive: true });
  // The site reads BUILD_DIR when it is started, so this has to run before the browser is opened.
  vi.stubEnv("BUILD_DIR", root);
  onTestFinished(() => {
    vi.unstubAllEnvs();
    rmSync(root, { recursive: true });
  });

  return function deploy() {
    // The names are collected before anything is renamed, and serve both for the renaming and for
    // finding references.
    const names = new Set(readdirSync(join(root, "assets")));
    // If the build has "index-a1.js", a mention of it becomes "newer-index-a1.js", while a file
    // name that is not among the assets stays as it is.
    const rename = (text: string) =>
      text.replace(/[\w.-]+\.(js|mjs|css|woff2?|wasm)\b/g, (name) => (names.has(name) ? `newer-${name}` : name));
    for (const name of names) renameSync(join(root, "assets", name), join(root, "assets", `newer-${name}`));
    for (const path of ["index.html", ...[...names].map((name) => `assets/newer-${name}`)]) {
      // Fonts and wasm files are renamed but not rewritten, since reading them as text would spoil
      // their bytes.
      if (!/\.(html|js|mjs|css)$/.test(path)) continue;
      writeFileSync(join(root, path), rename(readFileSync(join(root, path), "utf8")));
    }
  };
}

const SITE = "/#/customers/harbour/pier-7";
/**
 * A script element is never visible, so being attached is all that can be awaited.
 */
const isNewer = (page: Page) => page.locator('script[src*="newer-"]').waitFor({ state: "attached" });

type Case = {
  missing: string;
  path: string;
  /** A text of the page's last part, which must not be missing itself. */
  ready: string;
  /** Gone as soon as it is asked for. Else the build is replaced before the user acts. */
  file?: string;
  act(controls: ReturnType<typeof controlsOf>, page: Page): Promise<unknown>;
  /**
   * Awaited after the reload, so it must be something the newer page shows by itself at the
   * address it was left at.
   */
  goal(controls: ReturnType<typeof controlsOf>, page: Page): Locator;
};

async function openReplaceable() {
  const deploy = serveReplaceableBuild();
  const { page, world, expectComplaint } = await openSignedIn();
  expectComplaint(/404|net::ERR_FAILED|Failed to fetch dynamically|Unable to preload/);
  Object.assign(world.devices.get("fisheye-camera-1") ?? {}, { h265Streams: [1] });
  // A change after "#" fires no load event, so this counts whole documents only.
  const loads: string[] = [];
  page.on("load", () => loads.push(page.url()));
  return { page, deploy, loads };
}

test.each<Case>([
  {
    missing: "a screen",
    path: "/#/customers",
    ready: "Harbour Marina",
    act: ({ link }) => link("Inventory").click(),
    goal: ({ heading }) => heading("Inventory"),
  },
  {
    missing: "a widget",
    path: `${SITE}/device/pdu-1/details`,
    ready: "Reset All Outlets",
    act: ({ link }) => link("Notes").click(),
    goal: ({ field }) => field("Notes"),
  },
  {
    missing: "a dialog",
    path: "/#/customers",
    ready: "Harbour Marina",
    async act({ button }) {
      for (const name of ["Legal & Compliance", "Terms of Use"]) await button(name).click();
    },
    // The reload closes the menu and the dialog, so the screen beneath them is what comes back.
    goal: ({ heading }) => heading("Existing Customers"),
  },
  {
    missing: "a font",
    path: "/#/customers",
    ready: "Harbour Marina",
    // Asks for every declared font, used or not. A failed download rejects, which is expected here
    // and must not fail the test by itself.
    act: (_, page) => page.evaluate(() => document.fonts.forEach((font) => void font.load().catch(() => {}))),
    goal: ({ heading }) => heading("Existing Customers"),
  },
  {
    missing: "a worker",
    path: `${SITE}/device/fisheye-camera-1/configure`,
    ready: "ePTZ",
    file: "decoder.worker-",
    act: (_, page) => page.getByRole("link", { name: "ePTZ" }).click(),
    goal: (_, page) => page.getByTestId("stream-canvas-7"),
  },
  {
    missing: "the H.265 decoder",
    path: `${SITE}/device/fisheye-camera-1/configure`,
    ready: "ePTZ",
    file: "libde265-",
    act: (_, page) => page.getByRole("link", { name: "ePTZ" }).click(),
    goal: (_, page) => page.getByTestId("stream-canvas-7"),
  },
])("where $missing is gone, a page without input becomes the newer one by itself, once", async ({ path, ready, file, act, goal }) => {
  const { page, deploy, loads } = await openReplaceable();
  const controls = controlsOf(page);
  await page.goto(path);
  await page.getByText(ready, { exact: true }).first().waitFor();
  // Without a file the build changes before the user acts. Otherwise it changes at the first
  // request for that file, which is then passed on and finds its old name gone. Being limited to
  // one time, the route cannot deploy twice.
  if (!file) deploy();
  else {
    await page.route(
      `**/${file}*`,
      (route) => {
        deploy();
        return route.continue();
      },
      { times: 1 },
    );
  }
  await act(controls, page);
  await isNewer(page);
  await goal(controls, page).waitFor();
  // One load is the goto and the other the page's own reload. A page that kept reloading would
  // have more.
  expect(loads).toHaveLength(2);
});

test("a half-filled form outlives a deployment, can be saved, and then gives way to the newer build", async () => {
  const { page, deploy, loads } = await openReplaceable();
  const { button, field } = controlsOf(page);
  await page.goto(`${SITE}/project-settings/location-details`);
  await field("Location Name").fill("Pier 7, north");
  deploy();

  // The dialog's code is first asked for here, after its file was renamed, so its place is taken
  // by a message while the form stays.
  await button("Delete location").click();
  await page.getByRole("dialog").getByText("This dialog could not be loaded.").waitFor();
  await button("Close").click();

  expect(await field("Location Name").inputValue()).toBe("Pier 7, north");
  await button("Save").click();
  await page.getByRole("heading", { name: "Pier 7, north" }).waitFor();
  // Neither the missing dialog nor the save may have reloaded the page, which would have cost the
  // user the input.
  expect(loads).toHaveLength(1);

  await page.getByRole("alert").filter({ hasText: "Velmora has been updated" }).getByRole("button", { name: "Reload" }).click();
  await isNewer(page);
  await page.getByRole("heading", { name: "Pier 7, north" }).waitFor();
});

test("what was missing for want of a connection is really fetched again", async () => {
  const { page, loads } = await openReplaceable();
  const { link, button, field } = controlsOf(page);
  await page.goto(`${SITE}/device/pdu-1/details`);
  await page.getByText("Reset All Outlets").waitFor();
  // Nothing is deployed in this test: the files still exist, but no request for them gets through.
  await page.route("**/assets/**", (route) => route.abort());
  await link("Notes").click();
  await page.getByText("Unable to reach the Velmora servers").waitFor();
  await button("Reload").first().waitFor();

  await page.unroute("**/assets/**");
  await button("Reload").first().click();
  await field("Notes").waitFor();
  // Still the first document, so the widget came from a new request and not from a reload of the
  // page.
  expect(loads).toHaveLength(1);
});
