import type { Locator, Page } from "playwright-core";
import { expect, it } from "vitest";
import { flagsOf } from "~service/outside/flags";
import { openScreen, PIER } from "./families/openScreen";

const LINE_MS = 600;

/** From here on every request takes its time. Answers what is written to `path`. */
async function slowDown(page: Page, path?: string) {
  const bodies: unknown[] = [];
  await page.route(/\/api\//, async (route) => {
    const request = route.request();
    if (request.method() !== "GET" && path && request.url().endsWith(path)) bodies.push(request.postDataJSON());
    await new Promise((resolve) => setTimeout(resolve, LINE_MS));
    await route.continue().catch(() => {}); // the page may be gone by now
  });
  return bodies;
}

it("a form takes no input while it saves, gives the focus back after a refusal, and its message also reaches a page that was opened meanwhile", async () => {
  const { page, expectComplaint } = await openScreen(`${PIER}/dashboard`);
  await page.goto(`/#${PIER}/project-settings/location-details`);
  const [code, business] = [page.getByLabel("Job Code"), page.getByLabel("Business Name")];
  await code.fill("JOB-3333");
  await slowDown(page);
  await page.route(/\/v2\/locations$/, (route) =>
    route.request().method() === "PUT" ? route.fulfill({ status: 409, json: {} }) : route.fallback(),
  );
  expectComplaint(/409/);
  await code.press("Enter");
  await business.click({ force: true });
  await page.keyboard.type(" and Boatyard");
  await page.locator("[inert]").waitFor({ state: "detached" });
  await page.keyboard.type("!");
  expect(await code.inputValue()).toBe("JOB-3333!");
  expect(await business.inputValue()).toBe("Harbour Marina");

  await page.unroute(/\/v2\/locations$/);
  await page.keyboard.press("Enter");
  await page.goBack();
  await page.getByText(/updated/i).waitFor();
});

/** By mouse, which stands there already: a pause in the typing must not be needed. */
async function fillAndPress(field: Locator, text: string, button: Locator) {
  for (const control of [button, field]) await control.scrollIntoViewIfNeeded();
  const { x = 0, y = 0, width = 0, height = 0 } = (await button.boundingBox()) ?? {};
  const { mouse } = button.page();
  await mouse.move(x + width / 2, y + height / 2);
  await field.fill(text);
  expect(await button.isDisabled()).toBe(true);
  await mouse.down();
  await mouse.up();
}

it("the first press on Play counts, with the volume that has just been typed, and a second does nothing", async () => {
  const { page } = await openScreen(`${PIER}/device/deterrence-camera-1/audio-alarm`);
  const tests = await slowDown(page, "audioalarmtest");
  const play = page.getByRole("button", { name: "Play" });
  await page.getByRole("button", { name: "Stop" }).and(page.locator(":enabled")).waitFor();
  await fillAndPress(page.getByRole("spinbutton").last(), "40", play);
  await page.mouse.down();
  await page.mouse.up();
  await page.getByText("Test updated").waitFor();
  expect(tests).toMatchObject([{ volume: 40 }]);
});

it("the first press on Save counts, though the field that is being left has barred it", async () => {
  const { page, world } = await openScreen("/customers");
  Object.assign(flagsOf(world), { portForwardingV2: false });
  await page.goto("/#/customers/cidery/farmhouse/device/farmhouse-router/configure-port-forwarding");
  await page.reload();
  await page.getByRole("button", { name: "Add Port Rule" }).click();
  const rule = page.getByRole("group", { name: "Rule 4" });
  await rule.getByLabel("Description").fill("Gate");
  await rule.getByLabel("IP Address").fill("192.168.1.9");
  await rule.getByLabel("Internal Port").fill("80");
  await fillAndPress(rule.getByLabel("External Port"), "7000", page.getByRole("button", { name: "Save" }));
  await page.getByText("Your port settings have been saved successfully.").waitFor();
});

it("a control that its own command disables gets the keyboard back", async () => {
  const { page } = await openScreen(`${PIER}/device/deterrence-camera-1/audio-alarm`);
  const stop = page.getByRole("button", { name: "Stop" });
  await stop.and(page.locator(":enabled")).waitFor();
  await slowDown(page);
  await stop.focus();
  await page.keyboard.press("Enter");
  await stop.and(page.locator(":disabled")).waitFor();
  await stop.and(page.locator(":focus")).waitFor();
});
