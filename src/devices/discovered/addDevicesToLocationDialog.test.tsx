/*
 * Exercises the dialog through what a user sees and through the requests that reach the simulated
 * service. The first test walks in from the workspace's banner, so it also covers the counts
 * around the dialog; the others render the dialog alone, with a spy in place of the function that
 * closes it. Answers, refusals and changes to the service's world are put in place before the
 * dialog opens, because it starts to read at once. `recover` ends a refusal, after which the same
 * dialog can be tried again.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { renderInApp } from "~test/render";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import AddDevicesToLocationDialog from "./addDevicesToLocationDialog.dialog";

const READ = "GET /v1/locations/seven-3/discovered-devices";
const WRITE = "PUT /v1/locations/takeoverfinish";

/**
 * Queried anew on every call, so that the result reflects the latest render. The box for "Select
 * All Devices" comes first and the rows follow in the order of the answer.
 */
const boxes = () => [...document.querySelectorAll<HTMLInputElement>("[aria-label=Devices] input[type=checkbox]")];
const checks = () => boxes().map((box) => box.checked);
const addButton = () => screen.getByLabelText("Add Devices to Location");

/**
 * The spy doesn't unmount anything: the dialog stays on screen after it asks to be closed, and a
 * test has to look at `closeDialog` instead.
 */
function openDialog() {
  const closeDialog = vi.fn();
  return { closeDialog, ...renderInApp(<AddDevicesToLocationDialog locationId="seven-3" closeDialog={closeDialog} />) };
}

it("opens from the banner and brings the chosen location's devices here, so that the count falls", async () => {
  const { user } = openWorkspace("/customers/seven/seven-3/dashboard");
  await screen.findByLabelText("Total: 3");
  await user.click(await screen.findByText("Add Devices"));
  // The location's name can appear more than once, so the first match is taken, and its checkbox
  // is found through the parent they share.
  await user.click((await screen.findAllByText("Practice 4"))[0].parentElement?.querySelector("input") as HTMLElement);
  await user.click(addButton());

  await screen.findByText("Successfully added 1 device to location");
  expect(service.requests(WRITE)[0].body).toEqual({ locationId: "seven-3", fromLocationIds: ["seven-4"] });
  await screen.findByText("We've detected 4 devices that are claimed to a different location");
  // One row was chosen, yet the total goes from 3 to 7: the request names a source location and
  // not a single device.
  await screen.findByLabelText("Total: 7");
  await waitFor(() => expect(screen.queryByText("Add Devices to Location?")).toBeNull());
});

it("takes in the devices that are claimed nowhere together, under this location's id", async () => {
  Object.assign(service.world.locations.get("seven-3") ?? {}, { disableAutoClaim: true });
  const { user, closeDialog } = openDialog();
  await user.click(await screen.findByText("(02:5A:00:00:01:01)"));
  await user.click(addButton());

  await waitFor(() => expect(closeDialog).toHaveBeenCalled());
  // Devices without a claim have no other location to come from, so the source that is sent equals
  // the target, "seven-3".
  expect(service.requests(WRITE)[0].body).toMatchObject({ fromLocationIds: ["seven-3"] });
  expect(service.world.devices.get("seven-3-new-pdu")?.locationId).toBe("seven-3");
});

it("chooses by source location, sends one entry a row for all, and keeps the choice after a failure", async () => {
  // Rows 0 and 2 share "seven-4" while row 1 has "seven-5". Row 0 alone gets an empty model, which
  // the dialog shows as "Unknown Model" and which gives the test a unique text to click.
  const items = ["seven-4", "seven-5", "seven-4"].map((locationId, row) => ({ model: row ? "M" : "", macAddress: `0${row}`, locationId }));
  service.answer(READ, { items });
  const recover = service.refuse(WRITE);
  const { user, closeDialog } = openDialog();
  await user.click(await screen.findByText("Select All Devices"));
  await user.click(screen.getByText("Unknown Model"));
  // Clicking row 0 after selecting everything clears "seven-4", so row 2 goes with it and row 1
  // stays. The first box falls to unchecked because the choice is no longer complete.
  expect(checks()).toEqual([false, false, true, false]);

  await user.click(screen.getByText("Select All Devices"));
  await user.click(addButton());
  await screen.findByText("Failed to add devices to location. Please try again.");
  expect(checks()).toEqual([true, true, true, true]);
  expect(closeDialog).not.toHaveBeenCalled();

  recover();
  await user.click(addButton());
  await screen.findByText("Successfully added 3 devices to location");
  // "seven-4" is sent twice on purpose: there is one entry for each chosen row, and the success
  // message counts those three rows. Index 1 is the second attempt, after the refused one.
  expect(service.requests(WRITE)[1].body).toMatchObject({ fromLocationIds: ["seven-4", "seven-5", "seven-4"] });
});

it("waits for the read, and finds no devices only when there are none", async () => {
  const recover = service.refuse(READ, 400);
  const { user, closeDialog } = openDialog();
  await screen.findByText("Please wait while we scan devices and locations.");
  await screen.findByText("The discovered devices could not be read.");
  // A failed read leaves no rows either, so the text for an empty result must be kept apart from
  // it.
  expect(screen.queryByText("No devices found.")).toBeNull();

  recover();
  service.answer(READ, { items: [] });
  await user.click(screen.getByText("Reload"));
  await screen.findByText("No devices found.");
  await user.click(screen.getByLabelText("Cancel"));
  expect(closeDialog).toHaveBeenCalled();
});
