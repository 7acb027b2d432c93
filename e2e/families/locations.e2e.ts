import { expect, it } from "vitest";
import { openScreen } from "./openScreen";

// Not a component test: those run each effect twice, which hides a default that is overwritten at once.
it("each new location starts with a type and a time zone", async () => {
  const { page } = await openScreen("/customers/harbour/more-locations");
  for (const name of ["Slipway", "Boat hall"]) {
    await page.getByRole("link", { name: "Add new location" }).click();
    await page.getByLabel("Location Name").fill(name);
    await page.getByRole("radio", { name: "Residential", checked: true }).waitFor();
    await expect.poll(() => page.getByLabel("Time Zone").inputValue()).not.toBe("");
    await page.getByRole("button", { name: "Cancel" }).click();
  }
});
