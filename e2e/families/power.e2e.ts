/*
 * Creates a schedule that resets one outlet, then opens it for editing after a reload to see that
 * action and outlet were kept.
 */
import { expect, it } from "vitest";
import { openScreen, PIER } from "./openScreen";

it("plans an outlet's reset, and finds the schedule again after loading the page anew", async () => {
  const { page } = await openScreen(`${PIER}/device/pdu-1/configure`);
  // Impatient hands click twice; the dialog stays.
  await page.getByRole("button", { name: "Add New Schedule" }).dblclick();
  // If the double click opened two dialogs, this locator would match both and the steps on it
  // would fail. It is looked up anew at each use, so it also serves for the edit dialog after the
  // reload.
  const dialog = page.getByRole("dialog");
  await dialog.getByLabel("Schedule Name").fill("Pump at noon");
  await dialog.getByRole("radio", { name: "Reset" }).check();
  await dialog.getByLabel("Select Outlets").click();
  await page.getByRole("option", { name: "Pump" }).click();
  // Escape closes the list of options; the dialog has to survive it, as its button is pressed
  // next.
  await page.keyboard.press("Escape");
  await dialog.getByRole("button", { name: "Add", exact: true }).click();
  await page.getByText("Schedule has been created").waitFor();

  await page.reload();
  await page
    .getByRole("row", { name: /Pump at noon/ })
    .getByRole("button", { name: "more" })
    .click();
  await page.getByRole("menuitem", { name: "Edit Schedule" }).click();
  expect(await dialog.getByRole("radio", { name: "Reset" }).isChecked()).toBe(true);
  await dialog.getByRole("button", { name: "Pump" }).waitFor();
});
