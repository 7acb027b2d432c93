/*
 * Checks where the keyboard's focus is while forms are tabbed through and after commands are
 * carried out. The functions given to `evaluate` run in the page and look at
 * `document.activeElement`; the tests press real keys between those looks. Waiting for frames lets
 * scrolling and focus changes happen before the next look.
 */
import { expect, test } from "vitest";
import { outletsOf, switchTo } from "~service/power/outlets";
import { openSignedIn } from "./browser";

/** Runs in the page: what has the keyboard, if the form's foot stands over it. */
function hiddenFocus() {
  const focused = document.activeElement;
  const foot = document.querySelector(".FormPage__footer");
  // Focus outside a form, a form without a foot, and the foot's own buttons do not count as
  // hidden.
  if (!focused?.closest("form") || !foot || foot.contains(focused)) return undefined;
  // With the foot's top at 360, a field that ends at 380 is partly covered and is returned, while
  // one that ends at 360 is not. The markup names the culprit when the test fails.
  return focused.getBoundingClientRect().bottom > foot.getBoundingClientRect().top ? focused.outerHTML : undefined;
}

/**
 * The inner callback runs one frame after the outer one, so a whole frame has passed when the
 * promise resolves.
 */
const nextFrame = () => new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)));

test("the keyboard reaches no field behind the foot of a form", async () => {
  // The window is low, so that the form has to scroll and its foot can cover fields.
  const { page } = await openSignedIn({ viewport: { width: 1000, height: 420 } });
  await page.goto("/#/customers/harbour/pier-7/device/pdu-1/configure-ip-settings");
  await page.getByRole("radio").first().focus();
  const hidden: (string | undefined)[] = [];
  for (let stop = 0; stop < 8; stop++) {
    await page.keyboard.press("Tab");
    // It is scrolled in the next frame.
    await page.evaluate(nextFrame);
    hidden.push(await page.evaluate(hiddenFocus));
  }
  expect(hidden.filter(Boolean)).toEqual([]);
});

const outlet = { address: "device/pdu-1/details", role: "switch", name: "Pump", answer: "Turn Off" } as const;
const network = { address: "device/router-1/configure", role: "button", name: "Delete Sensors", answer: "Delete" } as const;
const details = { address: "project-settings/location-details", role: "button", name: "Save", typed: "Location Name" } as const;

test.each([
  { ...outlet, told: "Outlet 3 turned off successfully." },
  { ...network, told: "Wireless Network Setting updated." },
  { ...details, told: "Location details updated successfully" },
])("after $name the keyboard goes on from there, not from the menu", async ({ address, role, name, told, ...steps }) => {
  const { page } = await openSignedIn();
  await page.goto(`/#/customers/harbour/pier-7/${address}`);
  // The typed letter changes the form, which gives Save something to store.
  if ("typed" in steps) await page.getByLabel(steps.typed).pressSequentially("x");
  await page.getByRole(role, { name }).press("Space");
  if ("answer" in steps) await page.getByRole("dialog").getByRole("button", { name: steps.answer }).press("Enter");
  await page.getByText(told).waitFor();
  // Passes at once for the case that opens no dialog. For the others the focus is settled only
  // after the dialog has gone.
  await page.getByRole("dialog").waitFor({ state: "detached" });
  await page.evaluate(nextFrame);
  // Tab starts from wherever the focus was left. Had it been lost with the dialog or a redrawn
  // control, the next stop could lie outside `main`.
  await page.keyboard.press("Tab");
  expect(await page.evaluate(() => document.activeElement?.closest("main")?.tagName)).toBe("MAIN");
});

test("after two commands the focus is on the control that was used last", async () => {
  // Each answer takes a second, so the second switch is pressed while the first command is still
  // under way.
  const { page, world } = await openSignedIn(undefined, { answerSeconds: { "POST /v1/voltaro/outleton": 1 } });
  // With the outlets off, the presses below turn them on, and no question has to be answered in
  // between.
  for (const outlet of outletsOf(world, "pdu-1")) switchTo(outlet, false);
  await page.goto("/#/customers/harbour/pier-7/device/pdu-1/details");
  for (const name of ["Rack switch", "Pump"]) await page.getByRole("switch", { name }).press("Space");
  for (const name of ["Rack switch", "Pump"]) await expect.poll(() => page.getByRole("switch", { name }).isChecked()).toBe(true);
  // Both switches are on by now, so both answers have been handled, and the one for the first
  // outlet must not have pulled the focus back to it.
  await expect.poll(() => page.evaluate(() => document.activeElement?.getAttribute("aria-label"))).toBe("Pump");
});
