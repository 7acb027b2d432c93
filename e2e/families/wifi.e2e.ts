/*
 * Changes an access point's name and its 5GHz channel in one form, confirms the change, and looks
 * for both after a reload.
 */
import { it } from "vitest";
import { openScreen } from "./openScreen";

it("renames an access point and moves it to another channel through its controller", async () => {
  const { page } = await openScreen("/customers/seaview/villa/settings/wifi-management/networks");
  await page.getByRole("button", { name: "Edit Access Points" }).click();
  // The group has to keep its old name while the new one is typed, since the channel is still
  // reached through it.
  const hall = page.getByRole("group", { name: "Hall AP" });
  await hall.getByLabel("Device Name").fill("Entrance AP");
  // An exact label keeps out other fields whose label merely contains the word.
  await hall.getByRole("group", { name: "5GHz" }).getByLabel("Channel", { exact: true }).selectOption("149");
  await page.getByRole("button", { name: "Save", exact: true }).click();
  await page.getByRole("dialog").getByRole("button", { name: "Confirm" }).click();
  await page.getByText("Access Points Updated").waitFor();

  await page.reload();
  await page.getByRole("group", { name: "Entrance AP" }).getByText("149", { exact: true }).waitFor();
});
