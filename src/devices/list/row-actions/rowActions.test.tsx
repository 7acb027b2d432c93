/*
 * Drives the rendered device list through its row menus, first as the table and then as the cards
 * of a phone. A test puts the devices it needs into the simulated service, opens the list, chooses
 * an entry by its visible text, and checks both what the page shows and what the service was
 * asked. The two views differ on purpose in places: the table asks before monitoring goes off, the
 * cards before it goes on, and only the cards are seen to delete a faceplate.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it, vi } from "vitest";
import { automationSiteOf } from "~service/automation/automationSites";
import { addDevice } from "~service/deviceKinds";
import { DEALER_COMPANY } from "~service/seed/people";
import { findDialog, openDeviceList, selectedIds } from "~test/deviceList";
import { setFlags } from "~test/flags";
import { gridRow } from "~test/grid";
import { currentPath } from "~test/render";
import { changeDevice, service } from "~test/service";

/**
 * Reads the recorded bodies anew at each call, so an empty list means that nothing has been sent
 * so far.
 */
const switches = () => service.bodies("PUT /v2/devices/notifications");

describe("the table's menu", () => {
  it.each([
    { fields: {}, entries: ["Edit Device", "Delete Device", "Web Connect", "Reboot Device", "Move to Room", "Monitor", "Transfer"] },
    { fields: { isFaceplate: true }, entries: ["Edit Device", "Move to Room", "Monitor", "Transfer"] },
    {
      fields: { connectionState: "STATE4" },
      flags: { deviceTransferPermissionCheck: false },
      entries: ["Edit Device", "Delete Device", "Reboot Device", "Move to Room", "Monitor"],
    },
  ])("offers $entries for $fields", async ({ fields, flags = {}, entries }) => {
    setFlags(flags);
    // Web Connect is enabled for all cases, so where the entry is absent, the faceplate or the
    // connection state has removed it. The spread comes last and lets a case override the default.
    changeDevice("outdated-pdu", { hasWebConnectEnabled: true, ...fields });
    const menu = await (await openDeviceList()).openMenu("outdated-pdu");
    // Compares the order as well as the entries. In the third case Transfer is gone because
    // `useTransferRule` offers it only when both of its flags are on.
    expect(menu.getAllByRole("menuitem").map((item) => item.textContent)).toEqual(entries);
    expect(menu.getByText("Move to Room").closest("li")).toHaveAttribute("id", "device-list_outdated-pdu-actions_move");
  });

  it("offers no transfer out of a location that is shared in", async () => {
    const menu = await (await openDeviceList("household-31/household-31-home")).openMenu("household-31-home-1");
    // The entry stays visible but disabled. Sharing is read from the location's data, which may
    // come after the rows, hence the wait.
    await waitFor(() => expect(menu.getByRole("menuitem", { name: "Transfer" })).toHaveAttribute("aria-disabled", "true"));
  });

  it("asks before monitoring goes off, switches it on at once, and leaves the selection alone", async () => {
    const { user, select, choose } = await openDeviceList();
    // Selects a device that no later step touches, so that the last expectation can tell whether a
    // row's action changed the selection.
    await select("boathouse-hub");
    // A placeholder is turned away before any request, which is why the list of switches further
    // down has no entry for the printer.
    await choose("muted-printer", "Monitor");
    await screen.findByText("Device monitoring state cannot be changed.");

    await choose("outdated-pdu", "Monitor");
    await user.click((await findDialog("Disable Monitoring")).getByText("Disable"));
    await waitFor(() => expect(within(gridRow("outdated-pdu")).queryByText("Monitored")).toBeNull());

    // Monitoring is off by now, so the same entry takes the other branch of `switchMonitoring` and
    // sends its request without a dialog.
    await choose("outdated-pdu", "Monitor");
    await within(gridRow("outdated-pdu")).findByText("Monitored");
    expect(switches()).toEqual([
      { ids: ["outdated-pdu"], enable: false },
      { ids: ["outdated-pdu"], enable: true },
    ]);
    expect(selectedIds()).toEqual(["boathouse-hub"]);
  });

  it("reboots a discovered device through its agent", async () => {
    const { user, choose } = await openDeviceList();
    await choose("muted-printer", "Reboot Device");
    await user.click(await screen.findByText("Confirm"));
    await screen.findByText("Device reboot signal was sent.");
    // Two devices are named: the hub that passes the order on, and the printer that is to restart.
    expect(service.requests("POST /v1/hub/rebootdevice")[0].body).toEqual({
      hubDeviceId: "boathouse-hub",
      targetDeviceId: "muted-printer",
    });
  });

  it("reboots a managed access point through the site's Wi-Fi controller", async () => {
    const place = { companyId: DEALER_COMPANY, locationId: "boathouse", parentHubDeviceId: "boathouse-hub" };
    // Both access points share the location and the parent hub, so only the ids and what the
    // fixture makes up tell them apart.
    for (const deviceId of ["master", "member"]) addDevice(service.world, "managed-access-point", { deviceId, ...place });
    const { user, choose } = await openDeviceList();
    await choose("member", "Reboot Device");
    await user.click(await screen.findByText("Confirm"));
    await screen.findByText("Device reboot signal was sent.");
    const mac = service.world.devices.get("member")?.macAddress;
    // The request is addressed to `master` although `member` was chosen; the MAC address says
    // which access point is meant.
    expect(service.requests("POST /v1/orb/reboot")[0].body).toEqual({ deviceId: "master", mac });
  });

  it("hands out an access code for a lighting bridge, or says that it could not", async () => {
    // The bridge has to be in the location whose list is opened, or there would be no row to
    // choose.
    changeDevice("lighting-bridge-1", { locationId: "boathouse" });
    const { choose } = await openDeviceList();
    // The refusal comes first: `connectLutron` reports it and stops without a dialog, and the
    // second attempt must then work in the same open list.
    service.refuse("POST /v1/lutron/remoteaccess");
    await choose("lighting-bridge-1", "Web Connect");
    await screen.findByText("Sorry, something went wrong. Please, try again later.");

    service.answer("POST /v1/lutron/remoteaccess", { data: { accessCode: "K7Q2" } });
    await choose("lighting-bridge-1", "Web Connect");
    await screen.findByText("K7Q2");
    expect(screen.getByText(/connect to Harbour Marina's/)).toBeVisible();
  });
});

describe("a card's menu", () => {
  // The phone option is what turns the rows into cards.
  const openCards = () => openDeviceList("harbour/boathouse", { phone: true });

  it("asks before monitoring goes on", async () => {
    // Monitoring must be off at the start, since the card's question is tested for the way on.
    changeDevice("outdated-pdu", { hasNotificationsEnabled: false });
    const { user, choose } = await openCards();
    await choose("outdated-pdu", "Monitor");
    const dialog = await findDialog("Enable Monitoring");
    // The dialog is already open here, so this shows that the question comes before the request
    // and not after it.
    expect(switches()).toEqual([]);
    await user.click(dialog.getByText("Enable"));
    await within(gridRow("outdated-pdu")).findByText("Monitored");
  });

  it.each([
    { platform: "iPhone", link: "lighting-app://remote.invalid?otp=K7Q2" },
    { platform: "Linux armv8l", link: "lighting-app://remote.invalid?otp=K7Q2_system" },
  ])("hands a lighting bridge's code to its app on $platform", async ({ platform, link }) => {
    // The platform is replaced before the list opens, and decides the form of the link: with the
    // code K7Q2 an iPhone gets `otp=K7Q2`, while Linux armv8l gets `otp=K7Q2_system`.
    vi.spyOn(navigator, "platform", "get").mockReturnValue(platform);
    const openWindow = vi.spyOn(window, "open").mockReturnValue(null);
    service.answer("POST /v1/lutron/remoteaccess", { data: { accessCode: "K7Q2" } });
    changeDevice("lighting-bridge-1", { locationId: "boathouse" });
    const { user, choose } = await openCards();
    await choose("lighting-bridge-1", "Web Connect");
    await user.click(await screen.findByText("Launch App"));
    // Until the first call there is no argument to read, so the optional access yields undefined
    // and the wait goes on. Later calls are not looked at.
    await waitFor(() => expect(openWindow.mock.calls[0]?.[0]).toBe(link));
  });

  it("deletes a faceplate", async () => {
    changeDevice("outdated-pdu", { isFaceplate: true });
    const { user, choose } = await openCards();
    await choose("outdated-pdu", "Delete Device");
    // The dialog wants a typed confirmation, here 1, and Enter submits it.
    await user.type((await findDialog("Delete Device")).getByLabelText("Confirm"), "1{Enter}");
    await screen.findByText("The device has been deleted from this location.");
    await waitFor(() => expect(screen.queryByText("Winch power")).toBeNull());
  });

  it("cancels a waiting update, and then leads to the update page", async () => {
    changeDevice("outdated-pdu", { firmwareUpdateStatus: "WAITING" });
    const { user, choose } = await openCards();
    await choose("outdated-pdu", "Cancel Update");
    await user.click(await screen.findByText("Confirm"));
    await screen.findByText("Update canceled.");
    // The row has to show the update as available again before the menu is opened a second time,
    // because the waiting status had replaced that entry with Cancel Update.
    await screen.findByText("Update Available");

    await choose("outdated-pdu", "Update Available");
    expect(currentPath()).toBe("/customers/harbour/boathouse/device/outdated-pdu/update-firmware");
  });

  it("cancels a reinstallation that waits for a device to come back", async () => {
    // The device is offline and has no newer firmware, so the waiting status alone must be enough
    // for the entry to appear.
    changeDevice("outdated-pdu", { firmwareUpdateStatus: "WAITING", connectionState: "STATE4", hasFirmwareUpdate: false });
    const { user, choose } = await openCards();
    await choose("outdated-pdu", "Cancel Update");
    await user.click(await screen.findByText("Confirm"));
    await screen.findByText("Update canceled.");
  });

  it("greys the update of a controller whose project is not registered, and says why", async () => {
    changeDevice("controller-1", { locationId: "boathouse", hasFirmwareUpdate: true, registered: false });
    Object.assign(automationSiteOf(service.world, "boathouse").account ?? {}, { controllerId: "controller-1" });
    const { user, reload } = await openCards();
    // A function, because the chip is looked up again after the reload and changes from a disabled
    // control to a link.
    const chip = () => within(gridRow("controller-1")).getByLabelText("View firmware updates");
    await waitFor(() => expect(service.requests("GET /v1/automation/controllers")).toHaveLength(1));
    expect(chip()).toBeDisabled();
    // A disabled button gets no pointer events, so the hover has to go to the element around it.
    await user.hover(chip().parentElement as Element);
    expect(await screen.findByRole("tooltip")).toHaveTextContent(/needs a registered project and a room/);

    changeDevice("controller-1", { registered: true });
    reload();
    await waitFor(() => expect(chip()).toHaveAttribute("href", "#/customers/harbour/boathouse/device/controller-1/update-firmware"));
  });
});
