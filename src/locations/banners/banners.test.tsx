/*
 * Runs the location banners against a simulated service, with its state changed behind the page's
 * back. The scan and takeover tests mostly use a small page with the real providers and a scan
 * button, and step a controlled clock so that progress, polling and endings come at known moments.
 * The remaining tests open whole workspace routes. Banners are compared as a complete list of
 * titles, so an unexpected extra one fails a test too.
 */
import { screen, waitFor } from "@testing-library/react";
import { use } from "react";
import { describe, expect, it } from "vitest";
import { LocationsActions } from "~/services/facades/LocationsActions";
import { DeviceNotificationsList } from "~/ui/banners/DeviceNotificationsList";
import { DeviceNotificationsProvider } from "~/ui/banners/DeviceNotificationsProvider";
import { addDevice } from "~service/deviceKinds";
import { locationActivityOf } from "~service/locations/locationHeader.routes";
import { DEALER_COMPANY } from "~service/seed/people";
import { send } from "~test/endpoints";
import { setFlags } from "~test/flags";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { LocationContext } from "../LocationContext";
import { LocationProvider } from "../LocationProvider";
import { useScanBanners } from "./useScanBanners";
import "~/agent/takeover/takeover.slice";

/**
 * Cuts each banner's text from the first "The " or "Customer " on, which leaves the title when the
 * body starts with either word.
 */
const banners = () => [...document.querySelectorAll(".alert")].map((banner) => banner.textContent?.replace(/(The|Customer) .*/, ""));
/**
 * Retries until the list matches in number and order. Called without titles, it waits for no
 * banners to be left.
 */
const expectBanners = (...titles: string[]) => waitFor(() => expect(banners()).toEqual(titles));

/**
 * Stands in for the page's own scan control. It appears only once the header data is there, so
 * finding it also means that the location has loaded.
 */
function ScanButton() {
  const { onScanLocation, locationHeaderData } = use(LocationContext);
  useScanBanners();
  return (
    locationHeaderData && (
      <button type="button" onClick={onScanLocation}>
        Scan
      </button>
    )
  );
}

/**
 * Takes control of the clock before anything renders, so that timers started by the page obey
 * `passTime`. The returned function waits for the button at each call and can be used for several
 * scans.
 */
function openScanner() {
  controlTime();
  const page = (
    <LocationProvider customerId="harbour" locationId="boathouse">
      <DeviceNotificationsProvider>
        <DeviceNotificationsList />
        <ScanButton />
      </DeviceNotificationsProvider>
    </LocationProvider>
  );
  const { user } = openWorkspace("/customers/harbour/boathouse", { page });
  return async () => user.click(await screen.findByText("Scan"));
}

describe("a network scan", () => {
  it("shows its progress and its end each time, then reads the location again and stops asking", async () => {
    const scan = openScanner();
    // Requests add up over the test: each finished scan brings one more read of the location, so 2
    // are expected after the first round and 3 after the second.
    for (const locationReads of [2, 3]) {
      await scan();
      await passTime(6000);
      await expectBanners("Network Scan in Progress");
      // Together with the 6 seconds before, this makes 14 seconds, by which time the scan has
      // ended.
      await passTime(8000);
      await expectBanners("Network Scan Completed");
      await waitFor(() => expect(service.requests("GET /v3/locations")).toHaveLength(locationReads));
    }
    // Counted after the last scan has ended. The same number 30 seconds later shows that header
    // polling has stopped.
    const headerReads = service.requests("GET /v1/locations/header").length;
    await passTime(30_000);
    expect(service.requests("GET /v1/locations/header")).toHaveLength(headerReads);
  });

  it("fails when the request is refused or the agent drops off, and a later scan takes the failure away", async () => {
    const scan = openScanner();
    // Scan requests are refused until the returned function is called.
    const recover = service.refuse("POST /v1/locations/scan");
    await scan();
    await passTime(4000);
    await expectBanners("Network Scan Failed");

    recover();
    await scan();
    await passTime(1000);
    // The list must match exactly, so the earlier failure has to be gone as well.
    await expectBanners("Network Scan in Progress");
    // Changes the hub while the second scan is running, so this failure comes from the agent and
    // not from the request.
    changeDevice("boathouse-hub", { connectionState: "STATE4" });
    await passTime(4000);
    await expectBanners("Network Scan Failed");
  });

  it("that runs on arrival is followed to its end, and the dashboard counts what it found", async () => {
    controlTime();
    service.signIn();
    // Started before the workspace opens, so the page has to notice a scan that it did not start.
    // Signing in comes first because the request goes straight to the service.
    await LocationsActions.scan({ locationId: "boathouse" });
    openWorkspace("/customers/harbour/boathouse/dashboard");
    await screen.findByLabelText("Total: 5");
    await expectBanners("Network Scan in Progress");
    await passTime(14_000);
    // One more than the 5 on arrival: the dashboard has to refresh its count once the scan has
    // ended.
    await screen.findByLabelText("Total: 6");
  });

  it("shows no progress while the controller updates its operating system", async () => {
    addDevice(service.world, "switch", { deviceId: "controller", companyId: DEALER_COMPANY, locationId: "boathouse", type: "KEYSTEAD" });
    // Set before the page opens, so the update is already in progress when the scan begins.
    changeDevice("controller", { hasProject: true, firmwareUpdateStatus: "IN-PROGRESS" });
    const scan = openScanner();
    await scan();
    await passTime(4000);
    // Four seconds into the scan there is still no banner; only the completion shows, after 14
    // seconds in all.
    await expectBanners();
    await passTime(10_000);
    await expectBanners("Network Scan Completed");
  });
});

it("tells of a takeover for as long as it runs", async () => {
  // `Object.assign` returns the service's own activity object, so changing `activity` later
  // changes what the service reports.
  const activity = Object.assign(locationActivityOf(service.world, "boathouse"), { isTakeoverRunning: true });
  openScanner();
  await expectBanners("System Takeover in Progress");

  activity.isTakeoverRunning = false;
  // Gives the page time to ask again, since nothing else tells it that the takeover has ended.
  await passTime(4000);
  await expectBanners();
});

it("tells of no scan when a takeover is refused", async () => {
  // Keeps the request open until `refuse` is called, which leaves time to see the banner in
  // between.
  const refuse = service.hold("PUT /v1/devices/takeover");
  openScanner();
  await screen.findByText("Scan");
  // Not awaited here: the promise settles only after the refusal, and its rejection is checked
  // below.
  const start = send("putDevicesTakeoverV1", { deviceId: "nobody", locationId: "boathouse" });
  await expectBanners("System Takeover in Progress");

  refuse();
  await expect(start).rejects.toBeDefined();
  await passTime(1000);
  // Looks once, without retrying, so that neither a takeover banner nor a scan banner may be left
  // at this point.
  expect(banners()).toEqual([]);
});

it("tells of a takeover that runs still when its site is opened again", async () => {
  Object.assign(locationActivityOf(service.world, "boathouse"), { isTakeoverRunning: true });
  const { goTo } = openWorkspace("/customers/harbour/boathouse/linked-resources");
  await expectBanners("System Takeover in Progress");
  // Going to another site must clear the banner, although the takeover at the first one is still
  // running.
  await goTo("/customers/harbour/pier-7/linked-resources");
  await expectBanners();
  // Its cached state is there before its records are read.
  await goTo("/customers/harbour/boathouse/linked-resources");
  // The takeover has to show again from the service's unchanged activity, even with the site's
  // state already in the cache.
  await expectBanners("System Takeover in Progress");
});

it("puts a missing input voltage before a disconnected agent", async () => {
  // Both conditions hold at once, so the single banner below proves which goes first.
  changeDevice("boathouse-hub", { connectionState: "STATE4" });
  changeDevice("outdated-pdu", { needsInputVoltage: true });
  const { reload } = openWorkspace("/customers/harbour/boathouse/linked-resources");
  expect(await screen.findByText("Configure")).toHaveAttribute("href", "#/customers/harbour/boathouse/device/outdated-pdu/configure");
  expect(banners()).toHaveLength(1);

  // With the voltage need gone, the hub is still disconnected, and its banner takes the place
  // after a reload.
  changeDevice("outdated-pdu", { needsInputVoltage: false });
  reload();
  await screen.findByText("Velmora Pro Device is disconnected from Velmora");
});

describe("the banner of discovered devices", () => {
  const ROUTE = "GET /v1/locations/boathouse/discovered-devices";

  // The two counts differ in every row, so reading the wrong one would give another text or no
  // banner. Counts of 1 and 2 cover singular and plural for both settings.
  it.each([
    { disableAutoClaim: false, claimed: 1, unclaimed: 5, text: "We've detected 1 device that is claimed to a different location" },
    { disableAutoClaim: false, claimed: 2, unclaimed: 0, text: "We've detected 2 devices that are claimed to a different location" },
    {
      disableAutoClaim: true,
      claimed: 5,
      unclaimed: 1,
      text: "Auto-claim is disabled. We've detected 1 unclaimed device discovered in this location.",
    },
    {
      disableAutoClaim: true,
      claimed: 0,
      unclaimed: 2,
      text: "Auto-claim is disabled. We've detected 2 unclaimed devices discovered in this location.",
    },
  ])("says, until closed: $text", async ({ disableAutoClaim, claimed, unclaimed, text }) => {
    // Set on the service's location before the workspace opens, so that its first read already
    // carries the setting.
    Object.assign(service.world.locations.get("boathouse") ?? {}, { disableAutoClaim });
    service.answer(ROUTE, { items: [], claimedDevicesNumber: claimed, unclaimedDevicesNumber: unclaimed });
    const { user } = openWorkspace("/customers/harbour/boathouse/linked-resources");
    await screen.findByText(text);
    await user.click(screen.getByLabelText("close"));
    // `queryByText` gives null for a missing text, where `getByText` would throw.
    expect(screen.queryByText(text)).toBeNull();
  });

  it("asks nothing without its flag", async () => {
    setFlags({ locationAutoClaim: false });
    openWorkspace("/customers/harbour/boathouse/dashboard");
    // Waits for dashboard content first, because an empty request list would prove nothing before
    // the page has loaded.
    await screen.findByText("203.0.113.11");
    expect(service.requests(ROUTE)).toEqual([]);
  });
});
