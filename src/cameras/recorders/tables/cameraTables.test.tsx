/*
 * Drives a recorder's details page as a user would and compares what the test service received or
 * stored. The cases cover the channel limit, the logins that are sent, the row menu with its edit
 * dialog, the wait for a new camera's channel, and a failed read. The expected numbers start from
 * a recorder with 8 channels, of which 3 are taken.
 */
import { screen, waitFor } from "@testing-library/react";
import { beforeEach, expect, it } from "vitest";
import { expectBodies, openCamera, setField } from "~test/cameras";
import { setFlags } from "~test/flags";
import { findRow, isEntryEnabled, menuEntry, PIT, storedRecorder } from "~test/recorders";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";

const deviceId = "small-recorder";
const PAGE = `${PIT}/${deviceId}/details`;
const CAMERAS = "/v1/oculin/linkedcameras";

const linked = (channel: number) => findRow("Linked Cameras", channel);
/**
 * Builds the same row ID as availableCameraId, from the MAC address and the subchannel. The two
 * panorama lenses need the subchannel, as lenses of one camera share the address.
 */
function unassigned(name: string) {
  const camera = storedRecorder().cameras.find((found) => found.name === name);
  return findRow("Unassigned Cameras", `${camera?.macAddress}${camera?.subChannelId}`);
}

beforeEach(() => setFlags({ nvrEditChannel: false }));

it("assigns no more cameras than there are channels, and sends an empty login as it was typed", async () => {
  const { user } = openCamera(PAGE);
  expect((await unassigned("Shed")).getByRole("checkbox")).toBeDisabled();
  expect((await unassigned("Shed")).getByLabelText("Firmware update required")).toHaveAttribute("href", `#${PIT}/pit-shed/update-firmware`);
  // Six cameras on top of the 3 linked ones make 9, one more than the recorder has channels.
  for (const name of ["Office", "Ramp", "Scale", "Pond", "Panorama left", "Panorama right"]) {
    await user.click((await unassigned(name)).getByRole("checkbox"));
  }
  await user.click(screen.getByText("Assign"));
  await screen.findByText("It is not possible to link more than 8 cameras to this NVR.");
  // The limit is checked for the whole selection before any request, so not even the first cameras
  // that would fit are sent.
  expect(service.bodies(`POST ${CAMERAS}`)).toEqual([]);

  // The refused selection is still there, so this click takes Pond out: 3 linked and 5 selected
  // make exactly 8.
  await user.click((await unassigned("Pond")).getByRole("checkbox"));
  // Nothing is typed into the login fields after this, and the empty login must be sent in place
  // of the one the service holds.
  setField(screen.getByLabelText("Add mode"), "Add Camera with Credentials");
  await user.click(screen.getByText("Assign"));
  await screen.findByText("Linked Cameras (8/8)");
  // Each camera has a request of its own, and Office was selected first, so it is in the first
  // body.
  expect(service.bodies(`POST ${CAMERAS}`)[0]).toMatchObject({
    linkedCameras: [{ deviceId: "pit-office", protocol: "Oculin70", username: "", password: "" }],
  });
});

it("reboots, edits and unassigns linked cameras", async () => {
  const { user } = openCamera(PAGE);
  await user.click((await linked(1)).getByLabelText("More"));
  expect(["Reboot Device", "Edit Camera", "Push Notifications"].map(isEntryEnabled)).toEqual([true, false, true]);
  await user.click(menuEntry("Reboot Device"));
  await expectBodies(`POST ${CAMERAS}/reboot`, { deviceId, channel: 1 });

  await user.click((await linked(3)).getByLabelText("More"));
  await user.click(menuEntry("Edit Camera"));
  setField(screen.getByLabelText("Password"), "TV-400");
  // The port field takes any text, and the rule has to reject what is not a port before it can be
  // submitted.
  setField(screen.getByLabelText("Port"), "80a");
  await screen.findByText("Enter a value between 1 and 65535");
  setField(screen.getByLabelText("Port"), "8001");
  const mend = service.refuse(`PUT ${CAMERAS}`);
  await user.click(screen.getByText("Submit"));
  await screen.findByText("Something went wrong... Please try again.");
  mend();
  // Nothing is typed again: the dialog must have stayed open and kept its values after the
  // refusal.
  await user.click(screen.getByText("Submit"));
  await screen.findByText("Successfully updated.");
  // The last body belongs to the accepted attempt. The port has become a number, and the password
  // goes out as typed, not in base64 as when a camera is added.
  expect(service.bodies(`PUT ${CAMERAS}`).at(-1)).toEqual({
    deviceId,
    channelId: "3",
    ipAddress: "192.168.9.10",
    ipPort: 8001,
    username: "admin",
    password: "TV-400",
    status: "offline",
  });

  await user.click((await linked(2)).getByRole("checkbox"));
  // The button is disabled while no camera is selected or the table is loading.
  await waitFor(() => expect(screen.getByText("Unassign")).toBeEnabled());
  await user.click(screen.getByText("Unassign"));
  await screen.findByText("Linked Cameras (2/8)");
  expect(service.bodies(`DELETE ${CAMERAS}`)).toEqual([{ deviceId, channelNumber: "2" }]);
});

it("offers nothing for a new camera until the recorder has told its channel", async () => {
  controlTime();
  // Sets the recorder's report 20 seconds late, which leaves time to look at the row without a
  // channel.
  service.pace.reportSeconds = 20;
  const { user } = openCamera(PAGE);
  await user.click((await unassigned("Office")).getByRole("checkbox"));
  setField(screen.getByLabelText("Add mode"), "Add Camera with Credentials");
  // At 33 characters the password is too long, and the button must be locked although a camera is
  // selected.
  setField(screen.getByLabelText("Password"), "x".repeat(33));
  expect(screen.getByText("Assign")).toBeDisabled();
  setField(screen.getByLabelText("Password"), "");
  await user.click(screen.getByText("Assign"));
  const { macAddress, subChannelId } = storedRecorder().cameras.find(({ name }) => name === "Office") ?? {};
  // Without a channel number the linked row is found by the ID that the camera had in the other
  // table.
  const unplaced = await findRow("Linked Cameras", `${macAddress}${subChannelId}`);
  expect([unplaced.getByRole("checkbox"), unplaced.getByLabelText("More")].map((element) => element.matches(":disabled"))).toEqual([
    true,
    true,
  ]);
  // 30 seconds take the clock past the 20 of the late report. The row then goes by its new
  // channel, 4, and can be selected.
  await passTime(30_000);
  expect((await linked(4)).getByRole("checkbox")).toBeEnabled();
});

it("leaves a login alone that it can't read", async () => {
  const fence = storedRecorder().channels[2];
  // Changes the recorder's own record, so its user name differs from the one the form is given.
  Object.assign(fence.connection ?? {}, { username: "root" });
  const { user } = openCamera(PAGE);
  await user.click((await linked(3)).getByLabelText("More"));
  await user.click(menuEntry("Edit Camera"));
  await user.click(screen.getByText("Submit"));
  await screen.findByText("Successfully updated.");
  // The form was submitted untouched with no known password, so the login was left out of the
  // change and "root" survives.
  expect(fence.connection).toEqual({ ipAddress: "192.168.9.10", port: 8000, username: "root", password: "" });
});

it("tells a failed read and offers another", async () => {
  // Refused before the page opens, so that the very first read fails and Reload has something to
  // mend.
  const mend = service.refuse(`GET ${CAMERAS}`);
  const { user } = openCamera(PAGE);
  await screen.findByText("Unable to retrieve camera data");
  mend();
  await user.click(screen.getByText("Reload"));
  await screen.findByText("Linked Cameras (3/8)");
});
