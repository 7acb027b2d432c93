import type { Page } from "playwright-core";
import { expect, it } from "vitest";
import { recorderOf } from "~service/cameras/recorderState";
import { forwardingOf } from "~service/network/routerForwarding.routes";
import { outletsOf } from "~service/power/outlets";
import { accessPointNetworksOf } from "~service/wifi/device/accessPointNetworks";
import { openSignedIn, screens } from "./browser";
import { PIER } from "./families/openScreen";

/** Uneven, so that answers overtake each other. */
async function slowDown(page: Page) {
  let count = 0;
  await page.route(/\/api\//, async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 400 + ((count++ * 130) % 400)));
    await route.continue().catch(() => {}); // the page may be gone by now
  });
}

async function nameOutlet(page: Page, number: number, name: string) {
  await page.getByText("Outlet Options").click();
  await page
    .getByRole("group", { name: `Outlet ${number}` })
    .getByLabel("Outlet Name")
    .fill(name);
  await page.getByRole("button", { name: "Save" }).click();
  await page.waitForURL(/configure$/);
}

it("an evening's work on a slow line, with devices that report late, is all there in the end", async () => {
  const { page, world } = await openSignedIn(screens.desktop, { reportSeconds: 40 });
  await slowDown(page);
  const open = (path: string) => page.goto(`/#${PIER}/device/${path}`);

  await open("router-1/configure-port-forwarding");
  const rule = (name: string) => page.getByRole("row").filter({ hasText: name });
  await rule("Games console").getByRole("button").click();
  await page.getByRole("menuitem", { name: "Delete" }).click();
  await page.getByRole("button", { name: "Confirm" }).click();
  await rule("Games console").waitFor({ state: "detached" });
  await rule("Intercom").getByRole("button").click();
  await page.getByRole("menuitem", { name: "Enable" }).click();
  await page.getByText("Port Rules updated").last().waitFor();

  await open("recorder-1/configure");
  await page.getByRole("switch", { name: "Enable Recording" }).click();
  await page.getByText("Recording disabled").waitFor();
  await page.getByRole("switch", { name: "Overwrite Hard Drive" }).click();
  await page.getByText("Hard drive overwriting enabled").waitFor();

  await open("pdu-1/configure");
  await nameOutlet(page, 1, "Modem");
  await nameOutlet(page, 2, "Router");

  await open("access-point-1/configure");
  const network = page.getByRole("switch", { name: "Toggle Staff network" });
  for (const isOn of [false, true]) {
    await network.click();
    await expect.poll(() => network.and(page.locator(":enabled")).isChecked(), { timeout: 20_000 }).toBe(isOn);
  }

  expect(forwardingOf(world, "router-1").rules.map(({ description, enabled }) => [description, enabled])).toEqual([
    ["Intercom", true],
    ["Recorder", true],
  ]);
  expect(recorderOf(world, "recorder-1").settings).toEqual({ enableRecording: false, overwriteHardDrive: true });
  expect(outletsOf(world, "pdu-1").map(({ config }) => config.name)).toEqual(expect.arrayContaining(["Modem", "Router"]));
  const staff = accessPointNetworksOf(world, "access-point-1").networks.find(({ ssid }) => ssid === "Staff");
  expect(staff).toMatchObject({ enabled: true, vlanID: 20 });
});
