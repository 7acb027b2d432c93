/*
 * Adds a bulb to a group from the bulb's own menu, then follows the link to the group after a
 * reload and looks for the bulb there.
 */
import { expect, it } from "vitest";
import { openScreen } from "./openScreen";

it("puts a bulb into a group, and finds it on the group's page after loading the page anew", async () => {
  const { page } = await openScreen("/customers/winterbourne/orangery/categories/lighting/configuration");
  await page.getByRole("link", { name: "Manage" }).click();
  await page
    .getByRole("row", { name: /Reading lamp/ })
    .getByRole("button", { name: "More" })
    .click();
  await page.getByRole("menuitem", { name: "Add to Group" }).click();
  await page.getByRole("dialog").getByRole("combobox").click();
  // The option is sought on the whole page, which also finds a list that is drawn outside the
  // dialog.
  await page.getByRole("option", { name: "Alcove" }).click();
  await page.getByRole("button", { name: "Add Bulb", exact: true }).click();
  // The message is awaited before the reload, which could otherwise cut off a request still under
  // way.
  await page.getByText("Bulbs added to group.").waitFor();

  await page.reload();
  await page.getByRole("link", { name: "Alcove" }).click();
  await page.getByText("Group Properties").waitFor();
  expect(await page.getByRole("row", { name: /Reading lamp/ }).textContent()).toContain("Tunable White");
});
