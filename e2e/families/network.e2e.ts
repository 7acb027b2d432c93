/*
 * Changes the external port of a forwarding rule through its menu and looks for the new port after
 * a reload.
 */
import { expect, it } from "vitest";
import { openScreen, PIER } from "./openScreen";

it("moves a router's forwarding rule to another port", async () => {
  const { page } = await openScreen(`${PIER}/device/router-1/configure`);
  await page.getByText("Configure Port Forwarding Rules").click();
  const rule = page.getByRole("row").filter({ hasText: "Recorder" });
  await rule.getByRole("button").click();
  await page.getByRole("menuitem", { name: "Edit" }).click();
  await page.getByRole("dialog").getByLabel("External Port").fill("9443");
  await page.getByRole("button", { name: "Save & Close" }).click();
  await page.getByText("Port Rules updated").waitFor();

  await page.reload();
  // `rule` is looked up again at each use, so it finds the row of the reloaded page. 8443 is not
  // written by this test and must still stand before the new port.
  expect(await rule.innerText()).toMatch(/8443\s+9443/);
});
