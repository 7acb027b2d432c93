/*
 * Installs a controller's required update and checks that the demand for it is gone once the page
 * is loaded anew.
 */
import { expect, it } from "vitest";
import { openScreen } from "./openScreen";

it("resolves a controller's required update, which stays resolved", async () => {
  const { page } = await openScreen("/customers/wren/wren-update/categories/control-automation");
  const resolve = page.getByRole("button", { name: "Resolve Account Issues" });
  await page.getByText(/^3\.3\.1/).waitFor();
  await resolve.click();
  await page.getByRole("button", { name: "Update OS" }).click();
  await page.getByText("OS updated successfully").waitFor();

  // The wait is set up before the reload, so an early response is not missed. `count()` does not
  // wait, and without this answer a button that is merely not drawn yet would pass for a resolved
  // one.
  const action = page.waitForResponse(/\/account\/required-action$/);
  await page.reload();
  await page.getByText(/^3\.4\.3/).waitFor();
  await action;
  expect(await resolve.count()).toBe(0);
});
