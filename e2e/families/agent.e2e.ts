/*
 * Adds a port in the agent's settings through the page's own form, then reloads to see that it was
 * stored.
 */
import { expect, test } from "vitest";
import { openScreen, PIER } from "./openScreen";

test("a port that is added to the agent's scan is still there after a reload", async () => {
  const { page } = await openScreen(`${PIER}/categories/remote-management/pro-tools`);
  await page.getByRole("button", { name: "EDIT PORTS" }).click();
  await page.getByRole("button", { name: "ADD PORT" }).click();
  // Rows count from 0, so the added port is the fifth.
  await page.locator("[name='ports.4.desc']").fill("Pool pump");
  await page.locator("[name='ports.4.port']").fill("8080");
  await page.getByRole("button", { name: "SAVE PORTS" }).click();
  await page.getByText("Port settings updated successfully").waitFor();

  await page.reload();
  const cells = await page.getByRole("row", { name: "Pool pump" }).innerText();
  // HTTP was never entered, so it is what a new port starts with.
  expect(cells).toMatch(/Pool pump\s+8080\s+HTTP/);
});
