/*
 * Tests what forms do in the time between a press and its answer. API requests are caught and kept
 * until a test releases them, which makes that time as long as the test needs for typing, clicking
 * or leaving the page. Fields are filled and buttons pressed with no pause between, through raw
 * mouse events, to show that the last value typed is part of what is sent.
 */
import type { Locator, Page, Route } from "playwright-core";
import { expect, it } from "vitest";
import { flagsOf } from "~service/outside/flags";
import { openScreen, PIER } from "./families/openScreen";

/** From here on no request is answered until the returned function is called. */
async function holdAnswers(page: Page) {
  const held: Route[] = [];
  // The route added last is asked first, so this one holds requests back even from handlers that
  // were set up earlier.
  await page.route(/\/api\//, (route) => void held.push(route));
  return async function answer() {
    // Removed before the release, so that new requests pass straight through. fallback then hands
    // the held ones to the earlier handlers, such as the one that refuses with 409; continue would
    // skip those.
    await page.unroute(/\/api\//);
    for (const route of held) await route.fallback();
  };
}

it("a form takes no input while it saves, gives the focus back after a refusal unless another field was clicked, and its message also reaches a page that was opened meanwhile", async () => {
  const { page, expectComplaint } = await openScreen(`${PIER}/dashboard`);
  await page.goto(`/#${PIER}/project-settings/location-details`);
  const [code, business] = [page.getByLabel("Job Code"), page.getByLabel("Business Name")];
  const resting = page.locator("[inert]");
  await code.fill("JOB-3333");
  await page.route(/\/v2\/locations$/, (route) =>
    route.request().method() === "PUT" ? route.fulfill({ status: 409, json: {} }) : route.fallback(),
  );
  expectComplaint(/409/);
  // In both rounds " and" is typed into the resting form and must be lost. In the first, "!" lands
  // in the job code, which has its focus back. In the second the click on the other field forbids
  // that, or the code would read "JOB-3333!!".
  for (const goesOn of [false, true]) {
    const answer = await holdAnswers(page);
    await code.press("Enter");
    await resting.waitFor();
    // force skips the check that the click would reach the field, which an inert form can't pass.
    if (goesOn) await business.click({ force: true });
    await page.keyboard.type(" and");
    await answer();
    await resting.waitFor({ state: "detached" });
    await page.keyboard.type("!");
    expect(await code.inputValue()).toBe("JOB-3333!");
    expect(await business.inputValue()).toBe("Harbour Marina");
  }

  // With the refusal gone, the next save goes through.
  await page.unroute(/\/v2\/locations$/);
  const answer = await holdAnswers(page);
  await code.press("Enter");
  await resting.waitFor();
  // Leaves while the save is still held, so its message can only show on the page opened since.
  await page.goBack();
  await answer();
  await page.getByText(/updated/i).waitFor();
});

/** By mouse, which stands there already: a pause in the typing must not be needed. */
async function fillAndPress(field: Locator, text: string, button: Locator) {
  // Both are scrolled before the button is measured, since its box is relative to the viewport and
  // scrolling would move it away from the pointer.
  for (const control of [button, field]) await control.scrollIntoViewIfNeeded();
  const { x = 0, y = 0, width = 0, height = 0 } = (await button.boundingBox()) ?? {};
  const { mouse } = button.page();
  await mouse.move(x + width / 2, y + height / 2);
  await field.fill(text);
  // Plain down and up wait for nothing, whereas click would first wait until the button is ready
  // and so grant the pause.
  await mouse.down();
  await mouse.up();
}

it("the first press on Play counts, with the volume that has just been typed, and a second does nothing", async () => {
  const { page } = await openScreen(`${PIER}/device/deterrence-camera-1/audio-alarm`);
  const tests: unknown[] = [];
  page.on("request", (request) => request.url().endsWith("audioalarmtest") && tests.push(request.postDataJSON()));
  const play = page.getByRole("button", { name: "Play" });
  // The page must have finished loading this far, as answers are held from the next line on.
  await page.getByRole("button", { name: "Stop" }).and(page.locator(":enabled")).waitFor();
  const answer = await holdAnswers(page);
  await fillAndPress(page.getByRole("spinbutton").last(), "40", play);
  // The pointer still rests on the button and the first request is unanswered. The list compared
  // at the end has to hold one entry, so a second request would fail it.
  await page.mouse.down();
  await page.mouse.up();
  await answer();
  await page.getByText("Test updated").waitFor();
  expect(tests).toMatchObject([{ volume: 40 }]);
});

it("the first press on Save counts, with the port that has just been typed", async () => {
  const { page, world } = await openScreen("/customers");
  Object.assign(flagsOf(world), { portForwardingV2: false });
  await page.goto("/#/customers/cidery/farmhouse/device/farmhouse-router/configure-port-forwarding");
  // The goto changes only the part after the #, which keeps the running document. The reload makes
  // the application start again with the changed flag.
  await page.reload();
  await page.getByRole("button", { name: "Add Port Rule" }).click();
  const rule = page.getByRole("group", { name: "Rule 4" });
  await rule.getByLabel("Description").fill("Gate");
  await rule.getByLabel("IP Address").fill("192.168.1.9");
  await rule.getByLabel("Internal Port").fill("80");
  await fillAndPress(rule.getByLabel("External Port"), "7000", page.getByRole("button", { name: "Save" }));
  await page.getByText("Your port settings have been saved successfully.").waitFor();
});
