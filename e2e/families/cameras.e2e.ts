/*
 * Creates a camera preset through the dialog and reads it back from the table after a reload.
 */
import { expect, it } from "vitest";
import { openScreen, PIER } from "./openScreen";

it("stores a PTZ preset, which the camera still has when the page is loaded anew", async () => {
  const { page } = await openScreen(`${PIER}/device/ptz-camera-1/configure`);
  await page.getByRole("link", { name: "PTZ Settings" }).click();
  await page.getByRole("button", { name: "Create Preset" }).click();
  await page.getByLabel("ptz-preset-modal-ID-field").fill("12");
  await page.getByLabel("ptz-preset-modal-preset-name-field").fill("Slipway");
  await page.getByRole("button", { name: "Add", exact: true }).click();
  await page.getByText("New preset created successfully.").waitFor();

  await page.reload();
  const row = page.getByRole("row").filter({ hasText: "Slipway" });
  // The first cell holds the ID that was typed. `textContent()` waits for the row to appear, so
  // the reload needs no wait of its own.
  expect(await row.getByRole("cell").first().textContent()).toBe("12");
});
