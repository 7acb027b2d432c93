/*
 * Checks two things about a customer's locations and rooms: the defaults of a new location's form,
 * and the place of a chosen room in a long list. The second test puts its rooms straight into the
 * service's data before the page is opened.
 */
import { expect, it } from "vitest";
import { automationSiteOf } from "~service/automation/automationSites";
import { openSignedIn, screens } from "../browser";
import { openScreen } from "./openScreen";

// Not a component test: those run each effect twice, which hides a default that is overwritten at once.
it("each new location starts with a type and a time zone", async () => {
  const { page } = await openScreen("/customers/harbour/more-locations");
  // The second round opens the form again in the same page after a Cancel, when the defaults must
  // be set once more.
  for (const name of ["Slipway", "Boat hall"]) {
    await page.getByRole("link", { name: "Add new location" }).click();
    await page.getByLabel("Location Name").fill(name);
    await page.getByRole("radio", { name: "Residential", checked: true }).waitFor();
    await expect.poll(() => page.getByLabel("Time Zone").inputValue()).not.toBe("");
    await page.getByRole("button", { name: "Cancel" }).click();
  }
});

it("a room that is chosen far down a long list stays in sight beside its page", async () => {
  const { page, world } = await openSignedIn();
  for (let number = 1; number <= 40; number++)
    automationSiteOf(world, "pier-7").addRoom({ id: `cabin-${number}`, name: `Cabin ${number}` });
  await page.goto("/#/customers/harbour/pier-7/room-management");
  const cabin = page.getByRole("link", { name: "Cabin 35" });
  await cabin.click();
  await expect.poll(() => page.getByLabel("Room Name").inputValue()).toBe("Cabin 35");
  for (const shown of [cabin, page.getByLabel("Room Name")]) {
    // An element without a box gives -1, which fails the first check. The top edge must lie inside
    // the window's height.
    const { y = -1 } = (await shown.boundingBox()) ?? {};
    expect(y).toBeGreaterThan(0);
    expect(y).toBeLessThan(screens.desktop.viewport.height);
  }
});
