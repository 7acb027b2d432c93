/*
 * Tests the Wi-Fi page as a user meets it: where its addresses lead, when its tabs and links are
 * locked, and how staged changes and imports run from question to result. Most tests open a named
 * site against the test service, press buttons and wait for texts; a few watch hooks or draw the
 * apply bar alone. Refusals and held answers are set up before the step that sends the request,
 * and time is moved on by hand where work at the site has to end.
 */
import { screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { describe, expect, it } from "vitest";
import { localJson } from "~/services/storage/useStorage";
import { FormV2 } from "~/ui/form/FormV2";
import { button, press } from "~test/buttons";
import { setBrowserClock } from "~test/clock";
import { setFlags } from "~test/flags";
import { columnTexts } from "~test/grid";
import { controlTime, currentPath, passTime, renderInApp } from "~test/render";
import { changeDevice, service } from "~test/service";
import { watchHook } from "~test/watchHook";
import { openWifi, wifiAt, wifiPath } from "~test/wifi";
import { useSiteManaged } from "../site/useSiteManaged";
import { useSiteWifiManagement } from "../site/useSiteWifiManagement";
import { WifiApplyChangesBar } from "../site/WifiApplyChangesBar";

/**
 * `getByRole` throws when the element is missing, so false means present and enabled, never
 * absent.
 */
const isOff = (role: string, name: string) => screen.getByRole(role, { name }).getAttribute("aria-disabled") === "true";
/**
 * Looks for the button inside the dialog only, because the page behind it can have one of the same
 * name.
 */
const answer = async (user: UserEvent, name: string) => user.click(within(await screen.findByRole("dialog")).getByRole("button", { name }));
const dialogGone = () => waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());

// The rows cover an empty path, an unknown one, both first pages of the configuration tab, and a
// page that the site does not offer. With the flag off, a site with only `ORB` access points has
// no `add-guest` route, so the last address falls back to the networks.
it.each([
  { at: "hotel", page: "", ends: "networks" },
  { at: "hotel", page: "nowhere", ends: "networks" },
  { at: "hotel", page: "configuration", ends: "configuration/add" },
  { at: "lodge", page: "configuration", ends: "configuration/skylane-networks-wizard" },
  { at: "villa", page: "configuration/add-guest", ends: "networks" },
])("$at: '$page' leads to $ends", async ({ at, page, ends }) => {
  setFlags({ wifiManagementORBShowGuest: false });
  openWifi(at, page);
  await waitFor(() => expect(currentPath()).toBe(wifiPath(at, ends)));
  expect(await screen.findByRole("tab", { selected: true, name: ends === "networks" ? "Networks" : "Configuration" })).toBeVisible();
});

it("draws no tab over a list that could not be read, and reads it again", async () => {
  // Only the guest list is refused, yet the staff network must not show either: one failed read
  // holds back the whole page. `mend` ends the refusal, so that the reload can succeed.
  const mend = service.refuse("GET /v1/wifi/networks/guest");
  const { user } = openWifi("hotel");
  await screen.findByText("The Wi-Fi settings of this location could not be read.");
  expect(screen.queryByText("Seaview Staff")).toBeNull();
  mend();
  await press(user, "Reload");
  expect(await screen.findByText("Seaview Guests")).toBeVisible();
});

it("locks configuration and administration during a rebuild", async () => {
  const record = { isRebuilding: true, isInTimeout: true, rebuildTimeout: 180_000, rebuildPollingInterval: 15_000 };
  // The rebuild starts now and lasts up to 180,000 ms, three minutes, so it is still running when
  // the page is checked.
  localJson.write("rebuild-location-villa", { ...record, startedTimeStamp: Date.now() });
  openWifi("villa");
  await screen.findByText("Villa Guests");
  expect(screen.getByText("Your Wi-Fi Network settings are being applied.")).toBeVisible();
  expect([isOff("tab", "Configuration"), isOff("tab", "Admin"), isOff("link", "Add Network")]).toEqual([true, true, true]);
});

describe("staged changes", () => {
  it("are applied: the lock comes and goes, and the lists follow", async () => {
    controlTime();
    const { user } = openWifi("hotel");
    await screen.findByText("Conference 2024");
    await press(user, "Apply Changes");
    await answer(user, "Confirm");
    await screen.findByText("Changes applied");
    await dialogGone();
    expect([isOff("link", "Add Network"), isOff("tab", "Configuration")]).toEqual([true, true]);
    expect(screen.getByText("Settings are being applied to the access points.")).toBeVisible();

    // After 21 seconds the lock must still hold; after 42 in all it must be gone. Checking only at
    // the end would miss a lock that is lifted too early.
    await passTime(21_000);
    expect(isOff("link", "Add Network")).toBe(true);
    await passTime(21_000);
    await waitFor(() => expect(screen.queryByText("Conference 2024")).toBeNull());
    expect(columnTexts("status").join()).not.toContain("Pending");
    expect(isOff("link", "Add Network")).toBe(false);
  });

  it("stay when the question is cancelled or the push refused, and can be discarded", async () => {
    // The refusal is in place from the start, but the cancelled question must not even reach it,
    // which the empty list of requests shows. Only the second round sends the push and fails.
    service.refuse("POST /v1/wifi/push");
    const { user } = openWifi("hotel");
    await screen.findByText("Seaview Guests");
    await press(user, "Apply Changes");
    await answer(user, "Cancel");
    await dialogGone();
    expect(service.requests("POST /v1/wifi/push")).toEqual([]);

    await press(user, "Apply Changes");
    await answer(user, "Confirm");
    await screen.findByText("Unable to apply changes. Please try again.");
    await dialogGone();
    // Discarding is still possible after the refused push, which shows that the push left the
    // staged changes in place.
    await press(user, "Discard Changes");
    await answer(user, "Confirm");
    expect(await screen.findByText("Seaview Visitors")).toBeVisible();
    expect(columnTexts("status").join()).not.toContain("Pending");
  });

  it("are counted over networks and radios, and an access point that refuses them is told of", async () => {
    const site = wifiAt("hotel");
    const [[, radio]] = site.radioEntries;
    // Stages a change on one radio beside the site's pending networks, so the expected count of 3
    // takes in both kinds.
    radio.pending = { ...radio.current, fastRoamingEnabled: true };
    const { until, reload } = watchHook(wifiPath("hotel", ""), () => useSiteWifiManagement("hotel"));
    await until({ pendingChangesCount: 3, applyFailed: false, wfmLink: wifiPath("hotel", "networks") });

    // Has to be set before the push completes. The changes that went through leave the count, and
    // the one that was refused remains: 3 becomes 1, with `applyFailed` set.
    changeDevice("hotel-lobby", { refusesPush: true });
    site.completePush();
    reload();
    await until({ pendingChangesCount: 1, applyFailed: true });
  });

  // A "-" marks a disabled button.
  it.each([
    [{}, ["Cancel", "Apply Changes"]],
    [{ isSubmitButtonDisabled: true }, ["Cancel", "-Apply Changes"]],
    [{ pendingChangesCount: 1, disabled: true }, ["-Discard Changes", "-Apply Changes"]],
    [{ pendingChangesCount: 1, isSubmitButtonDisabled: true }, ["Cancel", "-Apply Changes", "Discard Changes", "Apply Changes"]],
    [{ applyFailed: true, isSubmitButtonDisabled: true }, ["Cancel", "Apply Changes"]],
    [{ pendingChangesCount: 1, applyFailed: true, isSubmitButtonDisabled: true }, ["Discard Changes", "Apply Changes"]],
  ])("the bar with %j offers %j", async (props, expected) => {
    // The row's props come last, so a `pendingChangesCount` in a row overrides the 0 given here.
    renderInApp(
      <FormV2>
        <WifiApplyChangesBar pendingChangesCount={0} onCancel={() => {}} onDiscard={() => {}} {...props} />
      </FormV2>,
    );
    // Lists the buttons in document order, so a row also fails on a wrong order or an extra
    // button.
    const buttons = () => screen.getAllByRole<HTMLButtonElement>("button").map((one) => `${one.disabled ? "-" : ""}${one.textContent}`);
    await waitFor(() => expect(buttons()).toEqual(expected));
  });
});

describe("import", () => {
  it("enrols a site and shows its networks without a reload, and the import's time as clocks at the site show it", async () => {
    // The three zones tell the clocks apart. 17:10 UTC is 1:10 PM at the site, four hours behind,
    // but 2:10 AM on July 16 in the browser's Tokyo. The text expected below thus proves that the
    // site's zone is used.
    setBrowserClock({ zone: "Asia/Tokyo", now: "2026-07-15T17:10:00Z" });
    const { user } = openWifi("pier-7");
    await screen.findByText("Site level Wi-Fi configuration requires enrollment");
    expect(isOff("tab", "Configuration")).toBe(true);
    await press(user, "Enroll Now");
    await answer(user, "Confirm");
    await screen.findByText("Networks were imported.");
    expect(screen.getByText("Importing...")).toBeVisible();

    await passTime(21_000);
    await waitFor(() => expect(columnTexts("name")).toContain("Pier 7"));
    expect(screen.queryByText(/requires enrollment/)).toBeNull();
    expect(screen.getByText("Last Import 07/15/2026 1:10 PM")).toBeVisible();
  });

  it("is still asked for while changes are pushed", async () => {
    // The push is under way before the page opens, so the import notice and the one about running
    // work must stand side by side.
    wifiAt("annex").runWork("push", 10_000, () => {});
    openWifi("annex");
    await screen.findByText(/^A New SSID Capable WAP/);
    expect(screen.getByText(/^Until this has ended/)).toBeVisible();
  });

  it("asks for no second one before the lists have followed the first", async () => {
    controlTime();
    const { user } = openWifi("annex");
    const notice = /^A New SSID Capable WAP/;
    await screen.findByText(notice);
    // More than one button can have this name, and a query for a single one would then throw.
    await user.click(screen.getAllByRole("button", { name: "Import Settings" })[0]);
    await answer(user, "Confirm");
    await screen.findByText("Importing...");
    // Holding the radios opens the gap under test: the import has ended, but the lists still show
    // the access point as not imported. The notice must stay away in that gap and after the
    // release.
    const release = service.hold("GET /v1/wifi/radios");
    await passTime(21_000);
    await waitFor(() => expect(screen.queryByText("Importing...")).toBeNull());
    expect(screen.queryByText(notice)).toBeNull();
    release();
    await screen.findByText(/^Last Import/);
    expect(screen.queryByText(notice)).toBeNull();
  });

  it("tells of a failure, and answers no question that was opened meanwhile", async () => {
    // `refuse` does nothing until the import request has arrived and replaced it, so it may only
    // be called after the question was confirmed.
    let refuse = () => {};
    service.intercept("POST /v1/wifi/import", () => new Promise((resolve) => (refuse = () => resolve(Response.json({}, { status: 500 })))));
    const { user } = openWifi("annex");
    const notice = (await screen.findByText("A New SSID Capable WAP has been detected.")).closest("[role=note]") as HTMLElement;
    await user.click(within(notice).getByRole("button", { name: "Import Settings" }));
    await answer(user, "Confirm");
    await dialogGone();
    await user.click(button("Delete"));
    await screen.findByText("Delete Network?");

    // The import fails while the question about deleting is open. That failure must neither close
    // the question nor confirm it, so no delete request may have been sent.
    refuse();
    await screen.findByText("Networks could not be imported, please try again.");
    expect(screen.getByText("Delete Network?")).toBeVisible();
    expect(service.requests("DELETE /v1/wifi/networks")).toEqual([]);
  });
});

it("does not take an access point's networks for its own while the site can't be read", async () => {
  service.refuse("GET /v1/locations/header");
  const { until } = watchHook(wifiPath("hotel", ""), () => ({
    ...useSiteManaged({ type: "WAP", isSsidManagementCapable: true, locationId: "hotel" }),
    site: useSiteWifiManagement("hotel"),
  }));
  // A failed read leaves the matter undecided: `isSiteManaged` is false, but `isDeciding` stays
  // true, so callers can tell this from a site that is known not to be managed.
  await until({ site: { hasFailed: true, isLoading: false }, isSiteManaged: false, isDeciding: true });
});
