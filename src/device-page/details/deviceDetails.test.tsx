/*
 * Tests the details cards through the opened device page, against a service whose devices and
 * answers each test changes first. The helpers find the title bar, its open state and the value
 * beside a title. Page tests change the service before the step that reads it, then wait for the
 * text that proves the answer has arrived. The tables at the end call the update rule and the text
 * helpers directly.
 */
import { screen, waitFor } from "@testing-library/react";
import dayjs from "dayjs";
import { expect, it } from "vitest";
import { dealerMappingsOf } from "~service/automation/partnerAccounts";
import { displayOf } from "~service/av/outdoorDisplays.routes";
import { DEALER_COMPANY } from "~service/seed/people";
import { detailsCard, detailsTab } from "~service/widgetNodes";
import { setBrowserZone } from "~test/clock";
import { openDevicePage, PIER_DEVICES } from "~test/devicePage";
import { openApp } from "~test/openApp";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { DEVICE_POLL_MS } from "../record/deviceQueryOptions";
import { canStartFirmwareUpdate, type DetailsRecord } from "./detailsRecord";
import { ageText, pingResult } from "./identityTexts";

/**
 * The pattern is tied to the start only, since the button's name may go on with the label of an
 * icon or a spinner.
 */
const titleBar = () => screen.getByRole("button", { name: /^Device Details/ });
/**
 * The attribute holds text, so the boolean is turned into "true" or "false".
 */
const expectOpen = (isOpen: boolean) => waitFor(() => expect(titleBar()).toHaveAttribute("aria-expanded", String(isOpen)));
/**
 * The value is taken to be the element right after the title. A change to that markup breaks the
 * tests that use this.
 */
const item = async (title: string) => (await screen.findByText(title)).nextElementSibling;

/** The card is not the tab's last widget, so it starts folded. */
const foldedCard = (...sources: string[]) => ({ widgets: [detailsTab(detailsCard(...sources), { type: "KEY_VALUE_CARD" })] });

it("follows the device, opens when it goes offline although a source still says online, and then stays folded", async () => {
  controlTime();
  // Two addresses make the card list both, with the active one marked.
  changeDevice("switch-1", { ...foldedCard("/v1/switch/status"), macAddresses: { AA: false, BB: true } });
  const answerAgain = service.answer("GET /v1/switch/status", { cpuUsage: 12, dorvikRxCount: 0, connectionState: "STATE1" });
  const { user } = openDevicePage("switch-1/details");

  await screen.findByText("12%");
  // A count of 0 must appear as a number and not be taken for a missing value.
  expect(screen.getByText("Receivers").parentElement?.parentElement).toHaveTextContent("0Receivers");
  expect(await item("MAC Address")).toHaveTextContent("AABB (Active)");
  expect(screen.queryByText("DNS Server 2")).toBeNull();
  await expectOpen(false);

  answerAgain();
  // The opening rule looks at the device itself, so this change opens the card whatever the status
  // source answers.
  changeDevice("switch-1", { connectionState: "STATE4" });
  await passTime(DEVICE_POLL_MS);
  await expectOpen(true);
  // The tiles go as soon as the device is no longer online.
  expect(screen.queryByText("12%")).toBeNull();

  await user.click(titleBar());
  // The address is no part of the opening rule. Seeing the new one proves that a poll has come in,
  // without which the folded state below would prove nothing.
  changeDevice("switch-1", { lanAddress: "10.0.0.9" });
  await passTime(DEVICE_POLL_MS);
  await waitFor(async () => expect(await item("LAN IP")).toHaveTextContent("10.0.0.9"));
  await expectOpen(false);
  // A switch must not cause the sensor readings of power units to be requested.
  expect(service.requests("GET /v1/voltaro/tempsensor")).toEqual([]);
});

it("tells by the site's clock when the device was seen, also to somebody in another zone", async () => {
  // 15:30 UTC is 11:30 by the site's clock. In the browser's zone it would be 00:30 on the next
  // day, so a mix-up of zones shows in the date too.
  setBrowserZone("Asia/Tokyo");
  changeDevice("switch-1", { firstSeenTime: "2024-07-04T15:30:00Z" });
  openApp(`${PIER_DEVICES}/switch-1/details`);
  await waitFor(async () => expect(await item("Pro Device First Seen")).toHaveTextContent("2024-07-04 11:30:00"));
});

it.each([
  ["switch-1", "/v1/switch/status"],
  ["pdu-1", "/v1/voltaro/status"],
])("says that the status of %s could not be read, until it has been", async (deviceId, path) => {
  changeDevice(deviceId, foldedCard(path));
  // The path is refused until mend is called, which has to happen before the click on Reload.
  const mend = service.refuse(`GET ${path}`);
  const { user } = openDevicePage(`${deviceId}/details`);
  const notice = await screen.findByText("The device's status could not be read.");
  mend();
  await user.click(screen.getByText("Reload"));
  await waitFor(() => expect(notice).not.toBeInTheDocument());
});

it("shows the temperature sensors of a power unit that reports them", async () => {
  changeDevice("pdu-1", foldedCard("/v1/voltaro/status"));
  // The empty entry in front must not keep the sensor after it from being shown.
  service.answer("GET /v1/voltaro/status", { accessories: [null, { sensor1: 0 }] });
  openDevicePage("pdu-1/details");
  // The reading may stand in several places, and the first of them has to be the one in view.
  expect((await screen.findAllByText("81°F"))[0]).toBeVisible();
});

it("scans a discovered device without folding its card", async () => {
  const { user } = openDevicePage("discovered-phone-1/details");
  expect(await item("Ping Test")).toHaveTextContent("12MS, 100% RES");
  // The button lies inside the title bar. The card opened by itself because the device is a
  // discovered one, so a click that reached the bar would fold it.
  await user.click(screen.getByLabelText("Scan device"));
  await screen.findByText("3MS, 100% RES");
  await expectOpen(true);
});

it("titles a controller's software, and tells a dealer who is not authorized", async () => {
  // Without its mappings the dealer counts as not verified, which the notice depends on.
  dealerMappingsOf(service.world, DEALER_COMPANY).clear();
  openDevicePage("controller-1/details");
  // The title comes from the record here and replaces the default "Firmware".
  expect(await item("Software Version")).toHaveTextContent("3.4.3");
  expect(await screen.findByText(/must be a Keystead Authorized dealer/)).toBeVisible();
});

it.each([
  { isAuthenticated: false, tile: "Authenticated", isOpen: true },
  { isAuthenticated: true, tile: "Device Hours", isOpen: false },
])("opens the card of a display only while it lacks its key: $isAuthenticated", async ({ isAuthenticated, tile, isOpen }) => {
  displayOf(service.world, "display-1").isAuthenticated = isAuthenticated;
  openDevicePage("display-1/details");
  // Waiting for the tile matters for the folded case, as a card that has not loaded yet is folded
  // too.
  await screen.findByText(tile);
  await expectOpen(isOpen);
});

it("draws the sample bulb group without asking for its record", async () => {
  openDevicePage("tirelle-group-mock-1/details");
  await screen.findByText("Group Details");
  expect(await item("Mesh Controller")).toHaveTextContent("Guest House");
  // The card's query does run with this id, yet no request for it may reach the service.
  expect(service.requests("GET /v1/devices/details").map(({ query }) => query.deviceId)).not.toContain("tirelle-group-mock-1");
});

// The rows change one condition at a time, apart from the first, which shows that a completed
// update does not block another.
it.each<[DetailsRecord, boolean]>([
  [{ connectionState: "STATE2", firmwareUpdateStatus: "COMPLETE" }, true],
  [{ connectionState: "STATE3" }, false],
  [{ firmwareUpdateStatus: "WAITING" }, false],
  [{ firmwareUpdateStatus: "IN-PROGRESS" }, false],
  [{ class: "PROXY" }, false],
  [{ type: "BRIDGE" }, false],
])("offers an update for %j: %s", (fields, isOffered) => {
  // The row is spread last, so its own connection state replaces STATE1.
  expect(canStartFirmwareUpdate({ connectionState: "STATE1", ...fields })).toBe(isOffered);
});

// Numbers and numeric texts are read alike. A time of 0 ms is a valid answer, -1 is a failure, and
// a missing time gives no result at all.
it.each([
  [0, 12, "DISCONNECTED"],
  ["100", "-1", "DISCONNECTED"],
  [50, 0, "0MS, 50% RES"],
  [100, null, undefined],
])("reads a ping of %s percent in %s ms as %s", (pingResponsePercentage, pingResponseTime, text) => {
  expect(pingResult({ pingResponsePercentage, pingResponseTime })?.text).toBe(text);
});

// Ages are cut down to whole units: 90 seconds are 1 minute, and 7300 seconds are 2 hours although
// 100 seconds are left over.
it.each([
  [0, "0 SECS AGO"],
  [90, "1 MIN AGO"],
  [7300, "2 HRS AGO"],
  [400 * 86_400, "1 YR AGO"],
])("calls %s seconds %s", (seconds, text) => expect(ageText(dayjs().subtract(seconds, "second").toISOString())).toBe(text));
