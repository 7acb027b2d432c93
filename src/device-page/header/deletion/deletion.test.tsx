/*
 * Runs the deletion of devices from the header's menu through to the simulated service, and checks
 * the requests sent, the messages shown and the page the user ends on. Most tests go through
 * deleteDevice, which opens the header and confirms; the others open a page by its address or stop
 * at a certain step to look at the dialog. Deletion takes different requests depending on the
 * device: unclaiming, forgetting a discovered device, or removing a unit at its controller.
 * Requests can be held or refused to show what happens while they run or fail.
 */
import { screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect, it } from "vitest";
import { castlineSystemOf } from "~service/av/CastlineSystem";
import type { Device } from "~service/world";
import { openDeviceHeader } from "~test/deviceHeader";
import { deviceScreens, openDevicePage, PIER_DEVICES } from "~test/devicePage";
import { currentPath } from "~test/render";
import { openScreens } from "~test/screens";
import { changeDevice, service } from "~test/service";

const exists = (deviceId: string) => service.world.devices.has(deviceId);
/**
 * The page from which deleteDevice's header was opened. Tests that enter by an address have no
 * such page to return to and expect the device list instead.
 */
const leavesPage = () => waitFor(() => expect(currentPath()).toBe("/start"));

async function deleteDevice(deviceId: string, fields: Partial<Device> = {}, word = "DELETE{Enter}") {
  const page = await openDeviceHeader(deviceId, fields);
  await confirmDeletion(page.user, word);
  return page;
}

async function confirmDeletion(user: UserEvent, word = "DELETE{Enter}") {
  await user.click(await screen.findByLabelText("more"));
  await user.click(await screen.findByText("Delete"));
  // The button is disabled while the automation project is being read, so a click right after the
  // dialog opens could be lost.
  await waitFor(() => expect(screen.getByText("Yes, Continue")).toBeEnabled());
  await user.click(screen.getByText("Yes, Continue"));
  // Typed without clicking into the field, which relies on the field taking the focus when the
  // second step appears. The default word ends with Enter and so submits the form without the
  // button.
  await user.keyboard(word);
}

it("deletes only for the exact word", async () => {
  const { user, press } = await deleteDevice("switch-1", {}, "delete{Enter}");
  expect(screen.getByText("Delete device")).toBeDisabled();
  // Six backspaces remove "delete"; the new word then has a trailing space. Enter must send
  // nothing for either text, and removing the space is what finally enables the button.
  await user.keyboard("{Backspace>6/}DELETE {Enter}");
  expect(service.requests("POST /v1/devices/unclaim")).toEqual([]);
  await user.keyboard("{Backspace}");
  await press("Delete device");
  await leavesPage();
  expect(exists("switch-1")).toBe(false);
});

it("leaves a page that was opened by its address for the device list", async () => {
  const { user } = openDevicePage("switch-1/activities");
  await confirmDeletion(user);
  await waitFor(() => expect(currentPath()).toBe("/customers/harbour/pier-7/devices"));
});

it("does not go back to another page of the deleted device", async () => {
  const { user, goTo } = openDevicePage("switch-1/update-firmware");
  // Puts a second page of the same device into the history. Going one step back after the deletion
  // would land on a device that no longer exists.
  await goTo(`${PIER_DEVICES}/switch-1/activities`);
  await confirmDeletion(user);
  await waitFor(() => expect(currentPath()).toBe("/customers/harbour/pier-7/devices"));
});

it("can't be left while it runs, as if it had been called off", async () => {
  // Keeps the request open until release is called, which leaves time to try Escape and Cancel
  // while the deletion is running.
  const release = service.hold("POST /v1/devices/unclaim");
  const { user } = await deleteDevice("switch-1");
  await user.keyboard("{Escape}");
  expect(screen.getByText("Cancel")).toBeDisabled();
  release();
  await leavesPage();
});

it("does not pull back a user who has gone on while the request ran", async () => {
  const release = service.hold("POST /v1/hub/forgetdevice");
  const { goTo } = await deleteDevice("discovered-phone-1");
  await goTo("/elsewhere");
  release();
  // The message proves that the deletion has ended, so a late navigation would show in the path
  // checked next.
  await screen.findByText("Inactive device have been hidden.");
  expect(currentPath()).toBe("/elsewhere");
});

it("deletes an AV-over-IP unit at its controller, with the ids in query and body", async () => {
  // Read before the deletion, while the unit can still be found through its device.
  const unitId = castlineSystemOf(service.world, "castline-1").unitOfDevice("video-receiver-1")?.id;
  await deleteDevice("video-receiver-1");
  await leavesPage();
  expect(service.requests("DELETE /v1/castline/unit")).toMatchObject([
    { query: { deviceId: "castline-1", unitId: String(unitId) }, body: { deviceId: "castline-1", unitId } },
  ]);
  expect(exists("video-receiver-1")).toBe(false);
});

it("sends nothing for a unit whose controller is not known", async () => {
  // The answer names a unit but no controller, so there is nowhere to send the request. The user
  // gets the error and stays on the page.
  service.answer("GET /v1/castline/unit", { id: 2 });
  await deleteDevice("video-receiver-1");
  await screen.findByText("The device couldn't be deleted, please try again later.");
  expect(service.requests("DELETE /v1/castline/unit")).toEqual([]);
  expect(currentPath()).not.toBe("/start");
});

it.each([
  ["STATE1", "Inactive device have been hidden.", true],
  ["STATE4", "All inactive devices have been hidden.", false],
] as const)("hides a discovered device in %s", async (connectionState, text, otherStays) => {
  // The other device is inactive in both rows, so what happens to it depends on the state of the
  // deleted one: in STATE1 it stays, in STATE4 it is hidden along with it.
  changeDevice("discovered-1", { connectionState: "STATE4" });
  await deleteDevice("discovered-phone-1", { connectionState });
  await screen.findByText(text);
  await leavesPage();
  expect([exists("discovered-phone-1"), exists("discovered-1")]).toEqual([false, otherStays]);
});

it.each([
  { connectionState: "STATE4", isTold: true },
  { connectionState: "STATE1", isTold: false },
] as const)("says before whether other devices go with one in $connectionState", async ({ connectionState, isTold }) => {
  const { chooseFromMenu } = await openDeviceHeader("discovered-phone-1", { connectionState });
  await chooseFromMenu("Delete");
  await screen.findByText("Yes, Continue");
  expect(screen.queryAllByText(/^This device is inactive. All other inactive devices/)).toHaveLength(isTold ? 1 : 0);
});

it("hides the inactive devices of the device's own location, whatever the address says", async () => {
  changeDevice("discovered-phone-1", { connectionState: "STATE4" });
  // The address says boathouse while the device belongs to pier-7. Taking the location from the
  // address would hide the devices of the wrong site.
  const { user } = openScreens(deviceScreens, { path: "/customers/harbour/boathouse/device/discovered-phone-1/details" });
  await confirmDeletion(user);
  await screen.findByText("All inactive devices have been hidden.");
  expect(service.bodies("POST /v1/locations/forgetinactivedevices")).toEqual([{ locationId: "pier-7" }]);
});

it("has a registered controller unregistered before it asks for the word", async () => {
  const { user, press, chooseFromMenu } = await openDeviceHeader("controller-1");
  await chooseFromMenu("Delete");
  await user.type(await screen.findByPlaceholderText("Type 'UNREGISTER'"), "UNREGISTER");
  // While the controller is still registered, its own flow stands in the dialog and the question
  // is not there yet.
  expect(screen.queryByText("Yes, Continue")).toBeNull();
  await press("Unregister Only");

  // The question follows in the same dialog once the unregistering is done, and may stay blocked
  // until the project has been read again.
  await waitFor(() => expect(screen.getByText("Yes, Continue")).toBeEnabled());
  await press("Yes, Continue");
  await user.keyboard("DELETE{Enter}");
  await leavesPage();
  expect(exists("controller-1")).toBe(false);
});

it("does not go on for a controller whose account cannot be read", async () => {
  const recover = service.refuse("GET /v2/accounts/automation");
  const { press, chooseFromMenu } = await openDeviceHeader("controller-1");
  await chooseFromMenu("Delete");
  await screen.findByText("The automation project of this location could not be read.");
  expect(screen.getByText("Yes, Continue")).toBeDisabled();

  // After the service has recovered, reading again is enough: the dialog moves from the failure to
  // the unregistering without being reopened.
  recover();
  await press("Reload");
  await screen.findByText("Unregister Controller");
});
