/*
 * Places locations on the map by editing the service's records before the map is opened, then
 * works markers and their windows with keys only. One marker stands for a single location and one
 * for two at the same point, and the focus is followed into the window and back.
 */
import { expect, test } from "vitest";
import { openSignedIn } from "./browser";

/** The map of a dealer whose only mapped locations stand at these longitudes. */
async function openMapOf(longitudes: Record<string, number>) {
  const { page, world } = await openSignedIn();
  for (const location of world.locations.values()) {
    const lng = longitudes[location.locationId];
    // Locations that are not listed go to 0/0. The latitude is fixed, so equal longitudes mean the
    // same point.
    location.geometry = lng ? { lat: 40, lng } : { lat: 0, lng: 0 };
  }
  await page.goto("/#/map");
  return page;
}

test("markers and their windows are worked by keyboard alone", async () => {
  const page = await openMapOf({ "pier-7": -74, "seven-1": -73, "seven-2": -73 });
  // Behind the name it says who needs attention.
  const focusedTitle = async () => (await page.locator(":focus").getAttribute("title")) ?? "";
  async function tabTo(title: string) {
    await page.getByRole("button", { name: title }).waitFor();
    await page.locator("canvas").focus();
    // Starts from the canvas and gives up after five stops; the expectation below then shows where
    // the focus ended.
    for (let stops = 0; stops < 5 && !(await focusedTitle()).startsWith(title); stops++) await page.keyboard.press("Tab");
    expect(await focusedTitle()).toContain(title);
  }

  await tabTo("Harbour Marina, Pier 7");
  await page.keyboard.press("Space");
  await page.getByRole("dialog", { name: "Pier 7" }).locator("a:focus").waitFor();
  await page.keyboard.press("Escape");
  await page.getByRole("dialog").waitFor({ state: "detached" });
  // Closing the window has to return the focus to the marker it came from.
  expect(await focusedTitle()).toContain("Harbour Marina, Pier 7");

  // The two share one point, so no zoom step parts them.
  await tabTo("Cluster of 2 locations");
  await page.keyboard.press("Enter");
  await page.getByRole("dialog", { name: "2 locations" }).locator("a:focus").waitFor();
  await page.keyboard.press("Tab");
  await page.keyboard.press("Enter");
  await page.waitForURL(/#\/customers\/seven\/seven-2/);
});
