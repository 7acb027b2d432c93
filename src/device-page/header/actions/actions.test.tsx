/*
 * Checks the header's actions through the rendered page against a simulated service: which menu
 * items and icons a device gets, and what pressing them does. Each test opens the header for a
 * device of the simulated world, with some fields replaced and, if asked, at phone width. It then
 * presses controls by their accessible names and looks at the screen, the path or the requests the
 * service received. Answers can be refused, held or replaced, before or after the header opens, as
 * long as it happens before the press that sends the request.
 */
import { screen, waitFor } from "@testing-library/react";
import { describe, expect, it, onTestFinished, vi } from "vitest";
import type { Customer, Device } from "~service/world";
import { openDeviceHeader } from "~test/deviceHeader";
import { setFlags } from "~test/flags";
import { currentPath } from "~test/render";
import { service } from "~test/service";

/**
 * Without hasFirmwareUpdate neither the update icon nor the Update item is shown, so the tests
 * about updates add these fields.
 */
const outdated = { hasFirmwareUpdate: true, updateType: "FIRMWARE" };
/**
 * The bodies of the notification requests in the order they were sent; an empty list proves that
 * nothing was sent.
 */
const switches = () => service.bodies("PUT /v1/devices/notifications");

describe("the menu", () => {
  // A divider has no text and reads as a dash, so the lists below check its place too. With the
  // menu closed the list is empty.
  const items = () => [...(document.getElementById("device-menu")?.children ?? [])].map((item) => item.textContent || "—");

  // The columns are the case, the device, the replaced fields, whether the screen is a phone, and
  // the expected items in order. The wide and the phone row use the same outdated device, so they
  // differ by just the items that move from icons into the menu.
  it.each<[string, string, Partial<Device>, boolean, string]>([
    ["a wide screen", "switch-1", outdated, false, "Edit Name, Transfer, Delete"],
    ["a phone", "switch-1", outdated, true, "Update, Notifications On, Connect, Reboot, —, Edit Name, Transfer, Delete"],
    ["the inventory", "spare-switch", {}, true, "Connect, Reboot, —, Edit Name, Transfer, Delete"],
    ["a virtual device", "switch-1", { isVirtualDevice: true }, true, "Edit Name"],
    ["a virtual hub", "hub-1", { isVirtualDevice: true }, false, "Edit Name, Transfer"],
    ["a discovered device", "discovered-phone-1", {}, true, "Notifications On, Edit Name, Delete"],
    ["a discovered device without an agent", "discovered-phone-1", { locationId: "solo-home" }, false, "Edit Name"],
  ])("for %s", async (_case, deviceId, fields, phone, expected) => {
    const { press } = await openDeviceHeader(deviceId, fields, { phone });
    // The list is polled after this, since Transfer and Delete can depend on location data that
    // arrives later.
    await press("more");
    await waitFor(() => expect(items().join(", ")).toBe(expected));
  });

  it("does not take a reboot on a phone that a disconnected device would never get", async () => {
    const { press } = await openDeviceHeader("switch-1", { connectionState: "STATE4" }, { phone: true });
    await press("more");
    expect(await screen.findByRole("menuitem", { name: "Reboot" })).toHaveAttribute("aria-disabled", "true");
  });

  it("offers no transfer at another company's location", async () => {
    // Changed in the world before the header opens, so that the first read of the location already
    // carries it.
    (service.world.customers.get("solo") as Customer).isSharedIn = true;
    const { press } = await openDeviceHeader("solo-switch");
    await press("more");
    await waitFor(() => expect(items()).toEqual(["Edit Name", "Delete"]));
  });
});

// The last row has no replaced fields: the spare switch is in the inventory, and the missing
// location alone disables its icon.
it.each<[string, Partial<Device>, boolean]>([
  ["switch-1", {}, false],
  ["switch-1", { connectionState: "STATE3" }, true],
  ["switch-1", { firmwareUpdateStatus: "WAITING" }, true],
  ["spare-switch", {}, true],
])("the update icon of %s with %j is disabled: %s", async (deviceId, fields, isDisabled) => {
  await openDeviceHeader(deviceId, { ...outdated, ...fields });
  // The button is rendered as a link, which has no disabled attribute, so MUI marks it with
  // aria-disabled.
  expect(screen.getByLabelText("navigate update firmware").getAttribute("aria-disabled") === "true").toBe(isDisabled);
});

describe("notifications", () => {
  it("asks before switching off, not before switching on", async () => {
    const { press } = await openDeviceHeader("switch-1");
    await press("toggle notifications");
    await screen.findByText("Disable Notifications?");
    // Nothing may be sent while the question is still open.
    expect(switches()).toEqual([]);
    await press("Confirm");
    await screen.findByText("Notification is now disabled for device.");
    await press("toggle notifications");
    await screen.findByText("Notification is now enabled for device.");
    // The order matters: the confirmed switch-off comes first, then the switch-on, which needed no
    // confirmation.
    expect(switches()).toEqual([false, true].map((enable) => ({ deviceId: "switch-1", enable })));
  });

  // The bell is switched off first because only switching on goes without a question. The held
  // request then keeps the mutation loading while the bell already shows "on"; a second press that
  // got through would count as switching off and open the dialog.
  it("takes the second half of a double click on the bell for nothing", async () => {
    const { press } = await openDeviceHeader("switch-1");
    await press("toggle notifications");
    await press("Confirm");
    await screen.findByText("Notification is now disabled for device.");
    // The dialog has to be gone from the page before the last check, which would otherwise find
    // this one.
    await waitFor(() => expect(screen.queryByText("Disable Notifications?")).toBeNull());

    service.hold("PUT /v1/devices/notifications");
    await press("toggle notifications");
    // Waits until the bell has turned, as only then would the second press mean switching off.
    await waitFor(() => expect(screen.getByLabelText("toggle notifications")).toHaveAttribute("aria-pressed", "true"));
    await press("toggle notifications");
    expect(screen.queryByText("Disable Notifications?")).toBeNull();
  });

  it("shows the bell as it was after a failure", async () => {
    service.refuse("PUT /v1/devices/notifications");
    const { press } = await openDeviceHeader("switch-1", { hasNotificationsEnabled: false });
    await press("toggle notifications");
    await screen.findByText("Unable to enable device notification, please try again.");
    // The bell turns before the answer comes, so this checks that the failure turns it back.
    expect(screen.getByLabelText("toggle notifications")).toHaveAttribute("aria-pressed", "false");
  });

  // The odd capitals show that the comparison ignores case. Confirming opens the name field with
  // the old name in it and sends no request.
  it("has an unnamed device renamed first", async () => {
    const { press } = await openDeviceHeader("switch-1", { name: "unSpecified", hasNotificationsEnabled: false });
    await press("toggle notifications");
    await screen.findByText("Please rename the device to enable notifications.");
    await press("Confirm");
    expect(await screen.findByPlaceholderText("Device name")).toHaveValue("unSpecified");
    expect(switches()).toEqual([]);
  });

  it("lets the older header switch an unnamed device off", async () => {
    setFlags({ newDeviceHeader: false });
    const { press } = await openDeviceHeader("switch-1", { name: "Unspecified" });
    await press("toggle notifications");
    await press("Confirm");
    // The older header shows no message after the request, so the result is read from the world.
    await waitFor(() => expect(service.world.devices.get("switch-1")?.hasNotificationsEnabled).toBe(false));
  });
});

describe("connecting", () => {
  it("opens a device's web page", async () => {
    const { press } = await openDeviceHeader("switch-1");
    await press("navigate web connect");
    await waitFor(() => expect(currentPath()).toBe("/customers/harbour/pier-7/device/switch-1/webconnect"));
  });

  it("hands out a lighting bridge's code, or says that it can't", async () => {
    const { press } = await openDeviceHeader("lighting-bridge-1");
    // Refused first, then answered, so one header shows both outcomes and that a failure doesn't
    // block the next try.
    service.refuse("POST /v1/lutron/remoteaccess");
    await press("navigate web connect");
    await screen.findByText("Unable to get accessCode, please try again.");
    service.answer("POST /v1/lutron/remoteaccess", { data: { accessCode: "K7Q2" } });
    await press("navigate web connect");
    expect(await screen.findByText("K7Q2")).toBeInTheDocument();
    // On a wide screen the newer header shows the code in a plain alert, without the button that
    // launches the app.
    expect(screen.queryByText("Launch App")).toBeNull();
  });

  it("launches the bridge's app with the code on a phone", async () => {
    const openWindow = vi.spyOn(window, "open").mockReturnValue(null);
    // Restores window.open even when an expectation fails, so the mock can't leak into other
    // tests.
    onTestFinished(() => openWindow.mockRestore());
    // The ampersand would split the query if the code were not encoded.
    service.answer("POST /v1/lutron/remoteaccess", { data: { accessCode: "K7&2" } });
    const { press, chooseFromMenu } = await openDeviceHeader("lighting-bridge-1", {}, { phone: true });
    // The flow reads the link when Connect is pressed, so setting it after the header has opened
    // is early enough.
    sessionStorage.setItem("LIGHTING_APP_LINK", "lighting://remote");
    await chooseFromMenu("Connect");
    await press("Launch App");
    // "K7&2" gets the suffix "_system", as the test's platform is not iOS, and is then encoded to
    // "K7%262_system".
    await waitFor(() => expect(openWindow.mock.calls[0]?.[0]).toBe("lighting://remote?otp=K7%262_system"));
  });
});
