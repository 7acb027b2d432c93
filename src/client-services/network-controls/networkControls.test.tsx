/*
 * Opens the network controls page of a test household against a simulated service and works it as
 * a user would. Refused requests, changed devices and flags are set up before the page opens, so
 * that its first reads already meet them. Checks look at the screen and, where a change must have
 * been stored, at the service's own world.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { profilesOf } from "~service/client-services/wirelessProfiles";
import { setFlags } from "~test/flags";
import { answerDialog, byId, openHousehold, rowOf } from "~test/household";
import { changeDevice, service } from "~test/service";

const open = () => openHousehold("/network-controls");

it("pauses after a question, resumes without one, and deletes only a profile that is active", async () => {
  const { user } = open();
  // The two rows cover both starting points: Mia is active with a schedule, Theodore is paused
  // without one.
  const [mia, theo] = [await rowOf("Mia"), await rowOf("Theodore James")];
  expect(mia.getByText("2 Devices")).toBeVisible();
  expect(mia.getByText("1 Schedule")).toBeVisible();
  expect(theo.getByText("No Schedules")).toBeVisible();
  expect(theo.getByLabelText("delete")).toBeDisabled();

  // Holding the request keeps the action running long enough to see the other row closed. Answered
  // at once, it could be over before the check.
  const release = service.hold("POST /v1/wirelessprofiles/action");
  await user.click(mia.getByLabelText("toggle pause"));
  await answerDialog(user);
  expect(theo.getByLabelText("toggle pause")).toBeDisabled();
  release();
  await mia.findByText("Paused");
  expect(profilesOf(service.world).get("mia")?.status).toBe("PAUSED");

  // No dialog is answered here, because resuming asks nothing. It must come before the deletion,
  // as Theodore's delete button is disabled while he is paused.
  await user.click(theo.getByLabelText("toggle pause"));
  await theo.findByText("Active");
  await user.click(theo.getByLabelText("delete"));
  await answerDialog(user);
  await screen.findByText("Wireless Profile successfully deleted.");
  await waitFor(() => expect(screen.queryByText("Theodore James")).toBeNull());
});

it("shows the profiles without their schedules, and keeps a status that could not be changed", async () => {
  // With the schedules unread the count is left out altogether; "No Schedules" would claim
  // something that is not known.
  service.refuse("GET /v1/wirelessprofiles/schedules");
  service.refuse("POST /v1/wirelessprofiles/action");
  const { user } = open();
  const theo = await rowOf("Theodore James");
  expect(theo.queryByText(/Schedule/)).toBeNull();
  // Theodore is paused, so this click sends a resume without a dialog, and the refusal has to
  // leave him paused.
  await user.click(theo.getByLabelText("toggle pause"));
  await screen.findByText("Profile action failed. Please try again.");
  expect(theo.getByText("Paused")).toBeVisible();
});

it("does not draw a failed read as an empty list", async () => {
  service.refuse("GET /v1/wirelessprofiles");
  open();
  await screen.findByText("The wireless profiles could not be loaded.");
  // Both texts would concern an empty-looking table, but just the failure may appear.
  expect(screen.queryByText(/No wireless profiles/)).toBeNull();
});

it("asks for no router or access point while it is not known whether there is one", async () => {
  service.refuse("GET /v1/locations/header");
  service.refuse("GET /v1/devices");
  open();
  expect(await screen.findByText("The state of the location's router could not be loaded.")).toBeVisible();
  expect(screen.getByText("The customer's access points could not be loaded.")).toBeVisible();
  // Waiting for a row first gives the absence check below its meaning: the page has drawn its
  // contents by then, and the label is not missing merely because nothing has loaded.
  await rowOf("Mia");
  expect(screen.queryByLabelText(/^Please install/)).toBeNull();
});

it("asks for new firmware in place of the profiles, also for an access point at another location", async () => {
  // The access point is moved to another of the customer's locations, and the link has to lead to
  // that location, not to the one that is open.
  changeDevice("underhill-access-point", { hasFirmwareUpdate: true, locationId: "underhill-cabin" });
  open();
  const link = (await screen.findByText("Landing access point")).closest("a");
  expect(link?.hash).toBe("#/customers/underhill/underhill-cabin/device/underhill-access-point/details");
  expect(screen.queryByText("Add Profile")).toBeNull();
  expect(screen.queryByText("Mia")).toBeNull();
});

it("closes the profiles without an access point", async () => {
  // Here the devices are read and contain no access point, so the count is known to be zero and
  // the page may ask for one. That is the counterpart of the refused read further up.
  service.world.devices.delete("underhill-access-point");
  open();
  expect((await rowOf("Mia")).getByLabelText("toggle pause")).toBeDisabled();
  expect(byId("addProfile__button")).toHaveAttribute("aria-disabled", "true");
  expect(byId("toggle-profiles")).toBeDisabled();
  expect(screen.getByLabelText(/^Please install one or more/)).toBeVisible();
});

// The R70 is closed without the flag and open with it, another platform needs no flag, and the
// last case shows that the flag does not help when the connection state rules the router out.
it.each([
  { router: { platform: "R70" }, flag: false, isAvailable: false },
  { router: { platform: "R70" }, flag: true, isAvailable: true },
  { router: { platform: "other" }, flag: false, isAvailable: true },
  { router: { connectionState: "STATE4" }, flag: true, isAvailable: false },
])("network settings with the router $router and the flag $flag: available $isAvailable", async ({ router, flag, isAvailable }) => {
  setFlags({ routerR70ShowContentFiltering: flag });
  changeDevice("underhill-router", router);
  open();
  const title = await screen.findByText("Content Filtering & Network Security Settings");
  const toggle = await screen.findByLabelText<HTMLInputElement>("Toggle Settings");
  // Link and switch are compared as a pair, so a case fails if just one of them follows the
  // expected availability.
  expect([Boolean(title.closest("a[href]")), !toggle.disabled]).toEqual([isAvailable, isAvailable]);
});
