/*
 * Saves a command that turns one outlet off after a delay, opens it again from the list to compare
 * its fields, and leaves the form by a doubled Cancel.
 */
import { expect, it } from "vitest";
import { openScreen } from "./openScreen";

it("builds a command, and finds its step again after loading the page anew", async () => {
  const { page } = await openScreen("/customers/underhill/underhill-home/client-services");
  await page.getByRole("link", { name: "Add Command" }).click();
  await page.getByLabel("Command Name").fill("Heater off");
  await page.getByText("Turn Outlets Off").click();
  await page.getByRole("group", { name: "Outlets" }).getByText("Heater").click();
  await page.getByLabel("Command delay").fill("45");
  await page.getByRole("button", { name: "Save" }).click();
  await page.getByText("Action Commands").waitFor();

  await page.reload();
  await page
    .getByRole("row", { name: /Heater off/ })
    .getByRole("link")
    .click();
  // Being attached is enough here; the default would also demand that the checkbox itself is
  // visible.
  await page.getByRole("checkbox", { name: /^Heater/, checked: true }).waitFor({ state: "attached" });
  expect(await page.getByRole("radio", { name: "Turn Outlets Off" }).isChecked()).toBe(true);
  expect(await page.getByLabel("Command delay").inputValue()).toBe("45");

  // Two presses before the browser has gone back are still one step.
  await page.getByRole("button", { name: "Cancel" }).evaluate((cancel: HTMLElement) => {
    // Both clicks run in one script in the page, so the browser cannot go back between them as it
    // could between two Playwright clicks. A second step back would leave the list that holds the
    // row awaited below.
    cancel.click();
    cancel.click();
  });
  await page.getByRole("row", { name: /Heater off/ }).waitFor();
});
