/*
 * Drives the bulk actions Monitor, Transfer and Delete Devices through the rendered device list,
 * against a simulated service. Tests first shape the service's data or answers, then select rows
 * and apply an action, and finally check the messages, the requests sent and what is still
 * selected. `refuse` and `hold` return functions that end the failure or the wait, which lets one
 * test cover both a failed and a repeated attempt.
 */
import { screen, waitFor } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { addDevice } from "~service/deviceKinds";
import { devicesAt } from "~service/records";
import { DEALER_COMPANY } from "~service/seed/people";
import { findDialog, openDeviceList, selectedIds } from "~test/deviceList";
import { columnTexts } from "~test/grid";
import { changeDevice, service } from "~test/service";

describe("Monitor", () => {
  it("switches a mixed selection on without asking, less its placeholders; a failure keeps the selection", async () => {
    // Needed for the mix: this device is monitored by default, as the dialog in the last test of
    // this group shows.
    changeDevice("outdated-pdu", { hasNotificationsEnabled: false });
    const { select, apply } = await openDeviceList();
    await select("boathouse-hub", "muted-printer", "outdated-pdu");
    // Set before the action is applied, so that the first request fails.
    const mend = service.refuse("PUT /v2/devices/notifications");
    await apply("Monitor");
    await screen.findByText("Failed to update notification status.");

    mend();
    // Applied again without a new selection, which works only because the failure has kept it.
    await apply("Monitor");
    await screen.findByText("Notification status updated successfully.");
    // Index 1 is the second request, as the refused one is recorded too. "muted-printer" was
    // selected but is missing from the ids, being a placeholder.
    expect(service.bodies("PUT /v2/devices/notifications")[1]).toEqual({ ids: ["boathouse-hub", "outdated-pdu"], enable: true });
    expect(selectedIds()).toEqual([]);
  });

  it("leaves what was selected while the request ran", async () => {
    changeDevice("offline-switch", { hasNotificationsEnabled: false });
    const { select, apply } = await openDeviceList();
    await select("offline-switch");
    // Holds the answer back, which gives the test time to change the selection while the request
    // is under way.
    const release = service.hold("PUT /v2/devices/notifications");
    await apply("Monitor");
    await select("outdated-pdu");
    release();
    await screen.findByText("Notification status updated successfully.");
    // Only the device that the request was about is deselected. Clearing everything would also
    // lose the row that was picked in the meantime.
    await waitFor(() => expect(selectedIds()).toEqual(["outdated-pdu"]));
  });

  it("refuses placeholders alone, and asks about the monitored devices beside one", async () => {
    const { select, apply } = await openDeviceList();
    await select("muted-printer");
    await apply("Monitor");
    await screen.findByText("Cannot enable notifications for unspecified devices only.");
    // The refusal empties the selection, so the next `select` starts afresh.
    expect(selectedIds()).toEqual([]);

    await select("muted-printer", "outdated-pdu");
    await apply("Monitor");
    await findDialog("Disable Monitoring");
    // The placeholder has already left the selection while the dialog is still asking, so the
    // question concerns the monitored device alone.
    expect(selectedIds()).toEqual(["outdated-pdu"]);
  });
});

it("disables the actions that the selection does not allow, and says why", async () => {
  const { select, openBulkActions } = await openDeviceList();
  await select("boathouse-hub", "muted-printer");
  // An option without the attribute gives null and drops out, which leaves the disabled ones.
  const disabled = (await openBulkActions()).getAllByRole("option").filter((option) => option.getAttribute("aria-disabled"));
  // `textContent` joins an option's label and its reason without a space, hence "UpdateNone" and
  // "TransferUnspecified".
  expect(disabled.map((option) => option.textContent)).toEqual([
    "UpdateNone of these devices can be updated now.",
    "TransferUnspecified can't leave this location.",
  ]);
});

describe("Transfer", () => {
  it("takes the first 50 to the inventory", async () => {
    // Adds 60 devices, s10 to s69. Starting at 10 gives every name two digits, so that sorting by
    // text agrees with sorting by number.
    for (let n = 10; n < 70; n++) {
      addDevice(service.world, "switch", { deviceId: `s${n}`, name: `Switch ${n}`, companyId: DEALER_COMPANY, locationId: "seven-2" });
    }
    const { user, selectAll, apply } = await openDeviceList("seven/seven-2");
    // 61 is the 60 devices and the header row. Selecting before all rows have arrived would take
    // fewer of them.
    await waitFor(() => expect(document.querySelector(".rdg")).toHaveAttribute("aria-rowcount", "61"));
    await selectAll();
    await apply("Transfer");
    const dialog = await findDialog("Transfer Devices");
    expect(dialog.getByText("This will transfer 50 devices to either inventory or a new customer/location.")).toBeVisible();

    await user.click(dialog.getByText("Transfer"));
    await screen.findByText("Devices successfully transferred.");
    // 60 devices less the 50 transferred leaves 10 rows.
    await waitFor(() => expect(columnTexts("name")).toHaveLength(10));
    // The first 50 run from s10 to s59, so s59 is the last to leave and s60 the first to stay. The
    // inventory shows as a missing location.
    expect(service.world.devices.get("s59")?.locationId).toBeUndefined();
    expect(service.world.devices.get("s60")?.locationId).toBe("seven-2");
    expect(selectedIds()).toEqual([]);
  });

  it("says which device blocks the others, and stays open", async () => {
    const { user, select, apply } = await openDeviceList();
    await select("offline-switch", "outdated-pdu", "boathouse-hub");
    await apply("Transfer");
    // Only the transfer itself is refused, and the `internalError` text must end up behind the
    // general message.
    service.refuse("POST /v2/devices/transfer", 400, "Not transferred.", { internalError: "Winch power is leased." });
    const dialog = await findDialog("Transfer Devices");
    await user.click(dialog.getByText("Transfer"));
    await screen.findByText("Unable to transfer devices, please try again. Winch power is leased.");
    expect(dialog.getByText("Transfer")).toBeEnabled();
  });

  it("sends no location to the inventory, even after one was chosen", async () => {
    const { user, choose } = await openDeviceList();
    await choose("outdated-pdu", "Transfer");
    const dialog = await findDialog("Transfer Device");
    await user.click(dialog.getByLabelText("Customer"));
    // Waits until the customer side has a location filled in; otherwise going back to the
    // inventory would not prove that this choice is dropped.
    await dialog.findByDisplayValue("Pier 7");
    await user.click(dialog.getByLabelText("Inventory"));
    await user.click(dialog.getByText("Transfer"));
    await screen.findByText("Device successfully transferred.");
    // The whole body is compared, so a leftover location would fail the test.
    expect(service.bodies("POST /v2/devices/transfer")).toEqual([{ deviceIds: ["outdated-pdu"] }]);
  });

  it("moves a device to another location, and stays open after a failure", async () => {
    const { user, choose } = await openDeviceList();
    await choose("outdated-pdu", "Transfer");
    const dialog = await findDialog("Transfer Device");
    await user.click(dialog.getByLabelText("Customer"));
    await dialog.findByDisplayValue("Pier 7");
    // Set once the location is there, so that the same choice serves the failed attempt and the
    // repeat.
    const mend = service.refuse("POST /v2/devices/transfer");
    await user.click(dialog.getByText("Transfer"));
    await screen.findByText("Unable to transfer devices, please try again.");

    mend();
    await user.click(dialog.getByText("Transfer"));
    await screen.findByText("Device successfully transferred.");
    // The destination was not picked again after the failure, so the open dialog must have kept
    // it.
    expect(service.world.devices.get("outdated-pdu")?.locationId).toBe("pier-7");
  });
});

describe("Delete Devices", () => {
  // Opens the deletion dialog for the given devices of one site. `confirm` is returned instead of
  // run, so that a test can first try a wrong count or hold the request.
  async function openDeletion(site: string, ...deviceIds: string[]) {
    const list = await openDeviceList(site);
    await list.select(...deviceIds);
    await list.apply("Delete Devices");
    const dialog = await findDialog("Delete Devices");
    async function confirm() {
      // The expected entry is the number of selected devices, so two ids mean typing "2".
      await list.user.type(dialog.getByLabelText("Confirm"), String(deviceIds.length));
      await waitFor(() => expect(dialog.getByText("Delete")).toBeEnabled());
      await list.user.click(dialog.getByText("Delete"));
    }
    return { ...list, dialog, confirm };
  }

  it("needs the very count, and then takes the rows away", async () => {
    const { user, dialog, confirm } = await openDeletion("harbour/boathouse", "offline-switch", "outdated-pdu");
    // "02" equals 2 as a number but not as text, and Enter must not get round the check: no
    // unclaim request may have been sent.
    await user.type(dialog.getByLabelText("Confirm"), "02{Enter}");
    expect(dialog.getByText("Please enter correct device count")).toBeVisible();
    expect(service.bodies("POST /v2/devices/unclaim")).toEqual([]);

    // `confirm` types into the field without emptying it, so the old entry has to go first.
    await user.clear(dialog.getByLabelText("Confirm"));
    await confirm();
    await screen.findByText("The devices have been deleted from this location.");
    await waitFor(() => expect(columnTexts("name")).toHaveLength(3));
  });

  it("can't be left while it runs, as if it had been called off", async () => {
    const { user, dialog, confirm } = await openDeletion("harbour/boathouse", "offline-switch", "outdated-pdu");
    // With the request held, Escape is pressed while the deletion is still running.
    const release = service.hold("POST /v2/devices/unclaim");
    await confirm();
    await user.keyboard("{Escape}");
    expect(dialog.getByText("Cancel")).toBeDisabled();
    release();
    await screen.findByText("The devices have been deleted from this location.");
    // The dialog goes away by itself once the deletion has finished.
    expect(screen.queryByLabelText("Confirm")).toBeNull();
  });

  it("says why a device refused, and keeps it selected", async () => {
    const { confirm } = await openDeletion("seven/seven-7", "seven-7-1", "seven-7-2", "seven-7-4");
    await confirm();
    await screen.findByText("Rack power 2 is under a service contract and cannot be deleted.");
    // Two of the three devices are deleted and leave the selection; the one that refused stays
    // selected.
    await waitFor(() => expect(selectedIds()).toEqual(["seven-7-2"]));
    expect(devicesAt(service.world, "seven-7")).toHaveLength(5);
  });

  // One case is an accepted request that reports two failures without giving errors, the other a
  // request refused as a whole. Both must close the dialog and keep both devices selected.
  it.each([
    { answer: () => service.answer("POST /v2/devices/unclaim", { numFailed: 2, errors: [] }), text: "Failed to unclaim 2 devices." },
    { answer: () => service.refuse("POST /v2/devices/unclaim", 403, "You may not delete devices."), text: "You may not delete devices." },
  ])("closes with $text", async ({ answer, text }) => {
    // Called inside the test and not in the table, which is built before any test runs.
    answer();
    await (await openDeletion("harbour/boathouse", "offline-switch", "outdated-pdu")).confirm();
    await screen.findByText(text);
    expect(screen.queryByLabelText("Confirm")).toBeNull();
    expect(selectedIds()).toHaveLength(2);
  });
});
