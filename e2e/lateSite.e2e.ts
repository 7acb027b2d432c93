/*
 * Makes a run of changes on a router, a recorder, a power unit and an access point through their
 * pages, then compares the stored state with the sum of those changes. The run is repeated once
 * per entry of the checks table, and the entry decides what happens between two changes: nothing,
 * a reload, or a move to another tab. A check hands back the page to go on with, so the test
 * rebinds its page after each call. API requests are delayed by differing times, so a later change
 * may be built on what an earlier answer left behind.
 */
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
  // Shared by the tabs of the context. The waits run 100, 230, 360, 490, then 220 ms, so a fifth
  // request sent right after the fourth can overtake it.
  let count = 0;
  await page.context().route(/\/api\//, async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 100 + ((count++ * 130) % 400)));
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

/** What an installer does to see whether a change has held, before he makes the next one. */
const checks: Record<string, (page: Page, saved?: string) => Promise<Page>> = {
  "in one go": async (page) => page,
  async "with F5 after each change"(page, saved) {
    // A reload can cut off a save that is still under way. Callers that pass no text have already
    // waited for a sign of success themselves.
    if (saved) await page.getByText(saved).last().waitFor();
    await page.reload();
    return page;
  },
  async "in two tabs by turns"(page, saved) {
    if (saved) await page.getByText(saved).last().waitFor();
    // The default opens a tab only while there is just one; later calls switch between the same
    // two.
    const [first, second = await page.context().newPage()] = page.context().pages();
    const other = page === first ? second : first;
    // A tab already at this address is left alone, so it goes on with whatever it loaded before
    // the other tab's change.
    if (other.url() !== page.url()) await other.goto(page.url());
    return other;
  },
};

it.each(Object.entries(checks))(
  "an evening's work %s, on a slow line with devices that report late, is all there in the end",
  async (_, check) => {
    const browser = await openSignedIn(screens.desktop, { reportSeconds: 40 });
    const { world } = browser;
    // Has to be a rebindable variable: the helpers below read it when they are called, and so
    // follow the test into the other tab.
    let { page } = browser;
    await slowDown(page);
    const open = (path: string) => page.goto(`/#${PIER}/device/${path}`);

    await open("router-1/configure-port-forwarding");
    const rule = (name: string) => page.getByRole("row").filter({ hasText: name });
    await rule("Games console").getByRole("button").click();
    await page.getByRole("menuitem", { name: "Delete" }).click();
    await page.getByRole("button", { name: "Confirm" }).click();
    await rule("Games console").waitFor({ state: "detached" });
    page = await check(page, "Port Rules updated");
    await rule("Intercom").getByRole("button").click();
    await page.getByRole("menuitem", { name: "Enable" }).click();
    await page.getByText("Port Rules updated").last().waitFor();

    await open("recorder-1/configure");
    await page.getByRole("switch", { name: "Enable Recording" }).click();
    await page.getByText("Recording disabled").waitFor();
    page = await check(page);
    await page.getByRole("switch", { name: "Overwrite Hard Drive" }).click();
    await page.getByText("Hard drive overwriting enabled").waitFor();

    await open("pdu-1/configure");
    await nameOutlet(page, 1, "Modem");
    page = await check(page);
    await nameOutlet(page, 2, "Router");

    await open("access-point-1/configure");
    const staff = () => accessPointNetworksOf(world, "access-point-1").networks.find(({ ssid }) => ssid === "Staff");
    const network = (checked: boolean) => page.getByRole("switch", { name: "Toggle Staff network", checked });
    // First switches the network off, then on again. Each click looks for the switch in the
    // opposite state, so it can't act before the previous change shows.
    for (const enabled of [false, true]) {
      await network(!enabled).click();
      await network(enabled).waitFor();
      page = await check(page, "Wireless Network Setting updated.");
    }
    // Polled, because the record may catch up after the page does. The VLAN has to outlive both
    // switches.
    await expect.poll(staff).toMatchObject({ enabled: true, vlanID: 20 });

    expect(forwardingOf(world, "router-1").rules.map(({ description, enabled }) => [description, enabled])).toEqual([
      ["Intercom", true],
      ["Recorder", true],
    ]);
    // Both settings are compared: a second save that sent along an old copy of the first would
    // turn recording on again.
    expect(recorderOf(world, "recorder-1").settings).toEqual({ enableRecording: false, overwriteHardDrive: true });
    expect(outletsOf(world, "pdu-1").map(({ config }) => config.name)).toEqual(expect.arrayContaining(["Modem", "Router"]));
  },
);
