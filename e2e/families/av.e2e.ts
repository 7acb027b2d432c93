/*
 * Creates a video wall by giving a receiver to each of two cells, then opens it for editing after
 * a reload to see that the second cell kept its display.
 */
import { expect, it } from "vitest";
import { openScreen } from "./openScreen";

it("builds a video wall of two displays", async () => {
  const { page } = await openScreen("/customers/stadium/sports-bar/settings/castline");
  await page.getByRole("link", { name: "Add", exact: true }).click();
  await page.getByRole("group", { name: "a1" }).getByLabel("Receiver").selectOption("Bar TV");
  await page.getByRole("group", { name: "a2" }).getByLabel("Receiver").selectOption("Booth TV");
  await page.getByLabel("Video Wall Name").fill("Side wall");
  await page.getByRole("button", { name: "Save" }).click();
  await page.waitForURL(/settings\/castline$/);

  await page.reload();
  await page.getByRole("link", { name: "Edit Side wall" }).click();
  // The chosen option's text is compared, because `inputValue()` would give the option's value
  // instead of the name on the screen.
  expect(await page.getByRole("group", { name: "a2" }).locator("option:checked").textContent()).toBe("Booth TV");
});
