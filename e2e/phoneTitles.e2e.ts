/*
 * Checks on a phone-sized screen that no title in the main area outsizes the first one, and that a
 * success message leaves the buttons at the top clickable.
 */
import { expect, test } from "vitest";
import { openSignedIn, screens } from "./browser";

const PLATE = "/#/customers/harbour/pier-7/device/bluetooth-plate-1/configure";

test("on a phone nothing is titled larger than the page, and a message leaves its way back free", async () => {
  const { page } = await openSignedIn(screens.phone);
  await page.goto(PLATE);
  // evaluateAll does not wait for anything, so the titles must be there first.
  await page.getByRole("heading", { name: "Paired Devices" }).waitFor();
  const sizes = await page
    .locator("main :is(h1, h2, h3)")
    .evaluateAll((titles) => titles.map((title) => parseFloat(getComputedStyle(title).fontSize)));
  // The first title sets the bound: 24, 20, 16 passes, 20, 24 does not.
  expect(Math.max(...sizes)).toBe(sizes[0]);

  await page.getByRole("switch").click();
  await page.getByText("Successfully updated").waitFor();
  // A click that lands on anything else fails.
  await page.getByLabel("navigate back").click({ trial: true, timeout: 2000 });
  // Either button will do; first() is needed because a locator that matches both would be refused.
  await page.getByLabel("More Actions").or(page.locator("#device-menu-button")).first().click({ trial: true, timeout: 2000 });
});
