/*
 * Runs bulk updates, the Update column and cancelling through the drawn device list against a test
 * service. `changeDevice` alters the service's data: before the list opens it sets the scene, and
 * while a dialog is open it makes the service disagree with what the page has read. The checks
 * look at the page and at the request body that was sent.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { Refusal } from "~service/answers";
import { findDialog, openDeviceList, selectedIds } from "~test/deviceList";
import { gridRow } from "~test/grid";
import { controlTime, currentPath, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";

const outdated = { hasFirmwareUpdate: true, updateType: "FIRMWARE" };
const updateCell = (deviceId: string) => within(gridRow(deviceId));

/** Tests draw the table's first 1000 px only. */
function openWithUpdateColumn() {
  // Hides six columns to bring the Update column into that width. This must be stored before the
  // list opens, as the grid takes its columns from there.
  const columnVisibilityModel = { roomName: false, lanAddress: false, macAddress: false, brand: false, model: false, statusMessage: false };
  localStorage.setItem("RDG-gridData-DeviceManagementList", JSON.stringify({ columns: { columnVisibilityModel } }));
  return openDeviceList();
}

/**
 * Leaves the test at the open dialog, whose groups may still be loading, which is why the tests
 * wait with `findBy` for the first text inside.
 */
async function openBulkUpdate() {
  const list = await openWithUpdateColumn();
  await list.selectAll();
  await list.apply("Update");
  return { ...list, dialog: await findDialog("Confirm firmware update") };
}

it("queues the ready devices by id, never by their group's package, and shows the jobs to their end", async () => {
  controlTime();
  // Both ready devices run 2.0.0, so they share one group and one card. The switch is outdated too
  // but must not stay in the selection.
  changeDevice("boathouse-hub", { ...outdated, firmware: "2.0.0" });
  changeDevice("outdated-pdu", { firmware: "2.0.0" });
  changeDevice("offline-switch", outdated);
  const { user, dialog } = await openBulkUpdate();
  expect(selectedIds()).toEqual(["boathouse-hub", "outdated-pdu"]);

  await user.click(await dialog.findByText("Firmware Version"));
  expect(await dialog.findByText("Recommended for all installations.")).toBeVisible();
  expect(dialog.getByText("UPDATE")).toBeDisabled();
  await user.type(dialog.getByLabelText("Confirm"), "2{Enter}");

  await screen.findByText("Successfully initiated firmware update for 2 device(s)");
  expect(service.requests("POST /v2/devices/firmwareupdate")[0].body).toEqual({ deviceIds: ["boathouse-hub", "outdated-pdu"] });
  await updateCell("outdated-pdu").findByText("Update queued");
  expect(selectedIds()).toEqual([]);

  await passTime(12_000);
  await updateCell("outdated-pdu").findByText("Updating");
  await passTime(30_000);
  // The pattern covers the queued and running labels as well as the button's own text, so the cell
  // must have lost them all.
  await waitFor(() => expect(updateCell("outdated-pdu").queryByText(/^Updat/)).toBeNull());
});

it("says which device blocks the others, and stays open", async () => {
  changeDevice("boathouse-hub", outdated);
  const { user, dialog } = await openBulkUpdate();
  await user.type(await dialog.findByLabelText("Confirm"), "2");
  // Changed after the dialog has read its devices, so the refusal can only come from the service
  // when the update is queued.
  changeDevice("boathouse-hub", { connectionState: "STATE4" });
  await user.keyboard("{Enter}");
  await screen.findByText("Failed to update device firmware. Boathouse hub cannot take an update now.");
  expect(dialog.getByText("UPDATE")).toBeEnabled();
});

it("names the devices whose firmware could not be read, and stays open when the queue refuses", async () => {
  // A firmware of its own puts the hub in a separate group, so its failed read leaves the other
  // device in place and the count to type is 1.
  changeDevice("boathouse-hub", { ...outdated, firmware: "9.9.9" });
  service.intercept("GET /v1/firmware", ({ query }, pass) =>
    query.deviceId === "boathouse-hub" ? new Refusal(404, "").toResponse() : pass(),
  );
  service.refuse("POST /v2/devices/firmwareupdate");
  const { user, dialog } = await openBulkUpdate();
  await dialog.findByText("Left out of this update: Boathouse hub.");

  await user.type(dialog.getByLabelText("Confirm"), "1{Enter}");
  await screen.findByText("Failed to update device firmware");
  expect(dialog.getByText("UPDATE")).toBeEnabled();
});

it("shows each device's state in the Update column", async () => {
  changeDevice("boathouse-hub", { ...outdated, poe: { notifyPoe: true } });
  changeDevice("limited-camera", { ...outdated, firmwareUpdateStatus: "IN-PROGRESS" });
  // Without a room an ORRIN shows the button in spite of its job, and a hindrance greys it.
  changeDevice("offline-switch", { ...outdated, connectionState: "STATE1", type: "ORRIN", firmwareUpdateStatus: "IN-PROGRESS" });
  const { user } = await openWithUpdateColumn();

  expect(updateCell("boathouse-hub").getByLabelText("Update Button")).toBeDisabled();
  expect(updateCell("offline-switch").getByLabelText("Update Button")).toBeDisabled();
  expect(updateCell("limited-camera").getByText("Updating").closest("button")).toBeNull();
  expect(updateCell("muted-printer").queryByLabelText("Update Button")).toBeNull();

  await user.click(updateCell("outdated-pdu").getByLabelText("Update Button"));
  expect(currentPath()).toBe("/customers/harbour/boathouse/device/outdated-pdu/update-firmware");
});

it("reports a cancellation that came too late", async () => {
  changeDevice("outdated-pdu", { firmwareUpdateStatus: "WAITING" });
  const { user } = await openWithUpdateColumn();
  await user.click(updateCell("outdated-pdu").getByText("Update queued"));
  // The job starts while the question is still open, so the confirmed cancellation is refused.
  changeDevice("outdated-pdu", { firmwareUpdateStatus: "IN-PROGRESS" });
  await user.click(await screen.findByText("Confirm"));

  await screen.findByText("Device was not able to cancel the update.");
  await updateCell("outdated-pdu").findByText("Updating");
});
