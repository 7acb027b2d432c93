/*
 * Tests the scanner from label text to the page that uses it. Two tables check the parser and the
 * frame geometry directly; the other tests open the add-device page on a fake phone, emit codes or
 * events and look at the screen, the path and the camera. `openScanner` leads to a running scan,
 * and `expectScanEnded` checks that a finished one has left nothing behind.
 */
import { act, fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { barcodeScanner, type ScannedCode } from "~/services/phone/barcodeScanner";
import { HOME, openAddDevice } from "~test/addDevice";
import { controlTime, currentPath, passTime } from "~test/render";
import { service } from "~test/service";
import { parseDeviceLabel } from "./parseDeviceLabel";
import { CAMERA_CLASS, isInsideFrame } from "./qrScan";
import { fakeScanner } from "./scanner.fake";

const PAGE = `${HOME}/add-device`;

/**
 * A square code with sides of 50 pixels. By default it spans 120 to 170 both ways, inside the
 * frame that `openScanner` sets up.
 */
const code = (rawValue: string, left = 120, top = 120): ScannedCode => ({
  rawValue,
  cornerPoints: [
    [left, top],
    [left + 50, top],
    [left + 50, top + 50],
    [left, top + 50],
  ],
});

const isPageHidden = () => document.documentElement.classList.contains(CAMERA_CLASS);

async function pressScan() {
  const page = await openAddDevice();
  await page.user.click(await screen.findByLabelText("Scan QR code"));
  return page;
}

async function openScanner() {
  const phone = fakeScanner();
  const page = await pressScan();
  const frame = await screen.findByTestId("qr-scanner-frame");
  // Gives the frame fixed edges, 100 to 300 both ways, for the codes to be measured against.
  frame.getBoundingClientRect = () => new DOMRect(100, 100, 200, 200);
  // The open scanner has its own history entry. Waiting for it matters to the test that goes back.
  await waitFor(() => expect(currentPath()).toBe(`${PAGE}#!camera`));
  expect(isPageHidden()).toBe(true);
  return { ...page, phone };
}

async function expectScanEnded(phone: ReturnType<typeof fakeScanner>, path = PAGE) {
  // Path, camera and page are compared together, as they may settle at different moments.
  await waitFor(() => expect([currentPath(), phone.isCameraOn, isPageHidden()]).toEqual([path, false, false]));
  expect(screen.queryByTestId("qr-scanner-frame")).toBeNull();
  // A listener left behind would go on hearing codes after the scan, so the sum must be zero.
  expect(phone.codes.listeners.size + phone.errors.listeners.size + phone.turns.listeners.size).toBe(0);
}

// The fourth label has 11 digits where an address needs 12, and the fifth has no MAC field.
// `toEqual` ignores undefined properties, so a missing tag or serial number need not be listed.
it.each([
  { text: " 02-5a-00-00-00-01\n", result: { macAddress: "02-5a-00-00-00-01", formatedMacAddress: "02:5A:00:00:00:01" } },
  {
    text: "MAC:025A00000001;SN:SN01",
    result: { macAddress: "025A00000001", formatedMacAddress: "02:5A:00:00:00:01", serialNumber: "SN01" },
  },
  {
    text: "https://labels.example/d?st=ST01&mac=025A00000001",
    result: { macAddress: "025A00000001", formatedMacAddress: "02:5A:00:00:00:01", serviceTag: "ST01" },
  },
  { text: "MAC:025A0000000;ST:ST01", result: undefined },
  { text: "WIFI:S:Guests;;", result: undefined },
])("reads the label $text", ({ text, result }) => expect(parseDeviceLabel(text)).toEqual(result));

// At pixel ratio 2 the frame's 100 to 300 becomes 200 to 600. A code at top 550 ends at exactly
// 600 and counts as inside; left 199 and a bottom edge of 601 are each one pixel out.
it.each([
  { left: 200, top: 550, isInside: true },
  { left: 199, top: 300, isInside: false },
  { left: 300, top: 551, isInside: false },
])("a code at $left, $top device pixels is inside the frame: $isInside", ({ left, top, isInside }) => {
  expect(isInsideFrame(code("", left, top), { left: 100, top: 100, right: 300, bottom: 300 }, 2)).toBe(isInside);
});

it("finds and verifies the device of a label at once", async () => {
  const { phone, macField } = await openScanner();
  // The first code spans 0 to 50 across and misses the frame, so the second one of the same batch
  // is taken.
  await phone.codes.emit([code("beside the frame", 0), code("MAC:025a00000002;SN:SN02")]);
  await screen.findByText("QR code scanned");
  await expectScanEnded(phone);
  expect(macField).toHaveValue("02:5A:00:00:00:02");
  expect(screen.getByDisplayValue("SN02")).toBeDisabled();
  expect(screen.getByText("Add Device", { selector: "button" })).toBeEnabled();
});

// Only "hello" fails in the parser. The other two labels hold a valid address and are turned down
// later, after the scan has handed over its result.
it.each([
  { label: "hello", message: "Failed to scan QR code" },
  { label: "025A00000099", message: "Failed to process QR code" },
  { label: "MAC:025A00000007;ST:ST07", message: "Claiming type not supported" },
])("stays open after $label", async ({ label, message }) => {
  const { phone } = await openScanner();
  await phone.codes.emit([code(label)]);
  await screen.findByText(message);
  expect(phone.isCameraOn).toBe(true);
});

it("hears one code a second, only inside the frame, and the same one again only after the seen list is emptied", async () => {
  controlTime();
  const { phone } = await openScanner();
  // From here on only the test moves the clock.
  vi.setTimerTickMode("manual");
  await passTime(0);
  async function show(number: number, waitMs: number, left?: number) {
    await phone.codes.emit([code(`025A000000${number}`, left)]);
    await passTime(waitMs);
  }
  // Code 90 reaches from 280 to 330, past the frame's edge at 300, yet it still starts the second
  // of silence. 91 is heard at 1000 ms, 92 falls into the silence at 1500, and 91 at 2000 has been
  // seen already. The seen list is emptied during the next 4000 ms, so 91 counts again at 6000:
  // two requests in all.
  await show(90, 1000, 280);
  await show(91, 500);
  await show(92, 500);
  await show(91, 4000);
  await show(91, 1000);
  // The clock must run again, or the polling of `waitFor` would stand still.
  vi.setTimerTickMode("interval");
  const asked = () => service.requests("GET /v1/devices/find").map(({ query }) => query.macAddress.slice(-2));
  await waitFor(() => expect(asked()).toEqual(["91", "91"]));
});

it("caps the zoom, and keeps zoom and torch when the phone is turned", async () => {
  const { phone, user } = await openScanner();
  const zoom = screen.getByLabelText("Zoom");
  expect(zoom).toHaveAttribute("max", "8");
  fireEvent.change(zoom, { target: { value: 3 } });
  await user.click(screen.getByLabelText("Flashlight"));
  await phone.turns.emit();
  // The fake resets zoom to 1 and torch to off at each start, so 3 and on after the second start
  // show that both were restored.
  await waitFor(() => expect(phone).toMatchObject({ starts: 2, isCameraOn: true, zoom: 3, isTorchOn: true }));
});

type Scanning = Awaited<ReturnType<typeof openScanner>>;

// Each way of ending must leave the same clean state; only leaving the page ends on another path.
it.each([
  { by: "the close button", path: PAGE, end: ({ user }: Scanning) => user.click(screen.getByLabelText("Close scanner")) },
  { by: "going back", path: PAGE, end: () => act(async () => history.back()) },
  { by: "a scanner error", path: PAGE, end: ({ phone }: Scanning) => phone.errors.emit("Camera lost") },
  { by: "leaving the page", path: "/customers", end: ({ goTo }: Scanning) => goTo("/customers") },
])("gives the page back on $by", async ({ end, path }) => {
  const scanning = await openScanner();
  await end(scanning);
  await expectScanEnded(scanning.phone, path);
});

it.each(["permission", "camera"])("keeps the page visible when the %s fails", async (failing) => {
  const phone = fakeScanner();
  if (failing === "permission") phone.permission = "denied";
  else vi.mocked(barcodeScanner.start).mockRejectedValue(new Error("In use"));
  await pressScan();
  await screen.findByText("Failed to start QR code scanner");
  await expectScanEnded(phone);
});

it("installs a missing scanner module and then starts by itself", async () => {
  // `Object.assign` returns the fake's own object, so the flag reaches the methods that read it.
  const phone = Object.assign(fakeScanner(), { isModuleInstalled: false });
  await pressScan();
  await screen.findByText("State:");
  await phone.install.emit({ state: "DOWNLOADING", progress: 40 });
  expect(screen.getByText("40%")).toBeVisible();
  expect(phone.isCameraOn).toBe(false);

  // The fake does not do this on COMPLETED, so the flag is set before the event that makes the
  // scan start.
  phone.isModuleInstalled = true;
  await phone.install.emit({ state: "COMPLETED" });
  await screen.findByTestId("qr-scanner-frame");
  // The install listener must be gone once the scanner is open.
  expect(phone.install.listeners.size).toBe(0);
});
