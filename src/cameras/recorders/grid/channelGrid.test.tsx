/*
 * Drives the recorder's page as a user would and checks the rows on screen, the bodies of the
 * requests and the recorder as the simulated service has stored it. Several tests change that
 * stored recorder directly, to set up a case or to let a camera come online. Where the recorder's
 * delay matters, controlTime comes before the page is opened, `reportSeconds` sets the delay and
 * passTime moves past it.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { DEVICE_POLL_MS } from "~/device-page/record/deviceQueryOptions";
import { expectBodies, HANDED_OFF_DEVICES, openCamera, setField } from "~test/cameras";
import { send } from "~test/endpoints";
import { findRow, isEntryEnabled, menuEntry, PIT, storedRecorder } from "~test/recorders";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { thenLoadAnew } from "~test/tabs";
import { isValidCameraName } from "./channelRows";

const deviceId = "small-recorder";
const PAGE = `${PIT}/${deviceId}/details`;
const CAMERAS = "/v1/oculin/linkedcameras";
/**
 * Both lenses belong to one camera. Their row ids are its MAC address followed directly by the sub
 * channel, 1 or 2.
 */
const LEFT_LENS = "02:5A:11:00:00:801";
const RIGHT_LENS = "02:5A:11:00:00:802";

/**
 * The number is a channel or, for a camera without one, its negative row id. Tests call this again
 * after a change and don't hold on to a row that may have been replaced.
 */
const channel = (number: number) => findRow("Assigned Cameras", number);

// The empty name is valid because the pattern looks only for forbidden characters and finds none.
it.each([
  ["Yard_2 east", true],
  ["", true],
  ["a-b", false],
  ["a.b", false],
  ["a\\b", false],
])("the camera name %j is valid: %s", (name, isValid) => expect(isValidCameraName(name)).toBe(isValid));

it("reboots only a PoE camera and removes only the others", async () => {
  const { user } = openCamera(PAGE);
  await screen.findByText("channels used: 3/8");
  // Two cameras online and one offline make the 3 used channels, which leaves 8 - 3 = 5 available.
  expect(["online", "offline", "available channels"].map((name) => screen.getByRole("group", { name }).textContent)).toEqual([
    "online2",
    "offline1",
    "available channels5",
  ]);
  // The camera on channel 1 draws its power from the recorder, so isRemovable is false for it and
  // it can't be selected.
  expect((await channel(1)).getByRole("checkbox")).toBeDisabled();
  await user.click((await channel(1)).getByLabelText("More"));
  await user.click(menuEntry("Reboot Camera"));
  await expectBodies(`POST ${CAMERAS}/reboot`, { deviceId, channel: 1 });

  await user.click((await channel(3)).getByLabelText("More"));
  // Channel 3 is linked, but offline and without PoE power, which leaves Edit as the one enabled
  // entry.
  expect(["Reboot Camera", "Edit", "Push Notifications"].map(isEntryEnabled)).toEqual([false, true, false]);
  await user.keyboard("{Escape}");
  await user.click((await channel(2)).getByRole("checkbox"));
  // The first removal is refused. The row must stay selected after that, since the next click on
  // the button comes without choosing the row again.
  const mend = service.refuse(`DELETE ${CAMERAS}`);
  await user.click(screen.getByText("Remove Camera"));
  await screen.findByText("Failed to remove linked camera");
  mend();
  await user.dblClick(screen.getByText("Remove Camera"));
  await screen.findByText("channels used: 2/8");
  // One body is from the refused try and one from the double click, so its second click sent
  // nothing more.
  expect(service.bodies(`DELETE ${CAMERAS}`)).toEqual([1, 2].map(() => ({ deviceId, channelNumber: 2 })));
});

it("adds one lens of a camera with a typed login, and shows it before the recorder tells its channel", async () => {
  controlTime();
  // The recorder takes 20 seconds to report a new camera's channel, which leaves time to look at
  // the row without one.
  service.pace.reportSeconds = 20;
  const { user } = openCamera(PAGE);
  await user.click((await findRow("Available Cameras", RIGHT_LENS)).getByRole("checkbox"));
  await user.click(screen.getByLabelText("Ways to add"));
  await user.click(menuEntry("Add Camera with Credentials"));
  setField(screen.getByLabelText("Username"), "root");
  // 33 characters are one more than the limit, and while that fault stands the add button's menu
  // is disabled.
  setField(screen.getByLabelText("Password"), "x".repeat(33));
  await screen.findByText("Must be at most 32 characters");
  expect(screen.getByLabelText("Ways to add")).toBeDisabled();
  setField(screen.getByLabelText("Password"), " € ");
  // Choosing to add with credentials only brings up the login fields. Nothing is sent before the
  // later choice of "Add Camera".
  expect(service.bodies(`POST ${CAMERAS}`)).toEqual([]);
  await user.click(screen.getByLabelText("Ways to add"));
  await user.click(menuEntry("Add Camera"));

  await screen.findByText("channels used: 4/8");
  // The entry names no channel, because the camera was added without one and the recorder picks
  // it. The user name goes out as typed, the password in another form.
  const entry = { name: "Panorama right", ipAddress: "192.168.9.80", port: 8000, protocol: "ONVIF", username: "root", password: "4oKs" };
  expect(service.bodies(`POST ${CAMERAS}`)).toEqual([{ deviceId, linkedCameras: [entry] }]);
  // A successful add sets the mode back, and the login fields go with it.
  expect(screen.queryByLabelText("Username")).toBeNull();

  // Until it has a channel, the camera shows in a row with the id -1. The count above already
  // includes it, but it can be neither selected nor given commands.
  const unplaced = await channel(-1);
  unplaced.getByText("Panorama right");
  expect(unplaced.getByRole("checkbox")).toBeDisabled();
  expect(unplaced.queryByLabelText("More")).toBeNull();
  // 30 seconds are well past the 20 that the recorder needs, so the camera now has its row on
  // channel 4, the first free one.
  await passTime(30_000);
  await (await channel(4)).findByText("Panorama right");
  await user.click((await channel(4)).getByRole("checkbox"));
  await user.click(screen.getByText("Remove Camera"));
  // Adding the camera took its id out of the selection. Otherwise its row would come back ticked
  // after the removal.
  expect((await findRow("Available Cameras", RIGHT_LENS)).getByRole("checkbox")).not.toBeChecked();
});

it("offers nothing for cameras that were removed and added again until the recorder has told their channels", async () => {
  controlTime();
  service.pace.reportSeconds = 20;
  const { user } = openCamera(PAGE);
  // The ids are read before the removal, while the channels still hold their cameras. The camera
  // of channel 1 is skipped, as it can't be removed.
  const [, crusher, fence] = storedRecorder().channels.map(({ camera }) => `${camera?.macAddress}${camera?.subChannelId}`);
  for (const number of [2, 3]) await user.click((await channel(number)).getByRole("checkbox"));
  await user.click(screen.getByText("Remove Camera"));
  // The cameras are added in reverse order, so that each ends up on the other's old channel. With
  // channel 1 still in use, the count is 0 + 2 = 2 after the first and 1 + 2 = 3 after the second.
  for (const [count, id] of [fence, crusher].entries()) {
    await user.click((await findRow("Available Cameras", id)).getByRole("checkbox"));
    await user.click(screen.getByLabelText("Ways to add"));
    await user.click(menuEntry("Add Camera"));
    await screen.findByText(`channels used: ${count + 2}/8`);
  }
  // Each name may stand in one row only: a camera waiting for its channel must not show on its old
  // channel as well.
  for (const name of ["Crusher", "Fence 1"]) expect(screen.getAllByText(name, { selector: "[role=row] *" })).toHaveLength(1);
  for (const row of [await channel(-1), await channel(-2)]) {
    expect(row.getByRole("checkbox")).toBeDisabled();
    expect(row.queryByLabelText("More")).toBeNull();
  }

  await passTime(30_000);
  // Fence 1 was on channel 3 and Crusher on channel 2. They have changed places because the
  // recorder fills the free channels in the order of adding.
  await (await channel(2)).findByText("Fence 1");
  await (await channel(3)).findByText("Crusher");
});

it("adds a camera with its stored login after a look at the login fields", async () => {
  const { user } = openCamera(PAGE);
  const office = storedRecorder().cameras.find(({ name }) => name === "Office");
  await user.click((await findRow("Available Cameras", `${office?.macAddress}1`)).getByRole("checkbox"));
  await user.click(screen.getByLabelText("Ways to add"));
  await user.click(menuEntry("Add Camera with Credentials"));
  // The fields are opened and left empty, so the add has to fall back on the stored login.
  await screen.findByLabelText("Username");
  await user.click(screen.getByLabelText("Ways to add"));
  await user.click(menuEntry("Add Camera"));
  await (await channel(4)).findByText("Office");
  service.world.clock.advance(10_000);
  // Index 3 is channel 4. That the camera comes online shows that the recorder was given a login
  // that works.
  expect(storedRecorder().channels[3].isOnline).toBe(true);
});

it("adds a camera again with its login, though the page was loaded anew since it was removed", async () => {
  controlTime();
  // The requests below go out before openCamera, so the test signs in by itself.
  service.signIn();
  service.pace.reportSeconds = 20;
  const crusher = storedRecorder().channels[1].camera;
  await send("getLinkedCameraData", { deviceId });
  // The page is loaded anew after the removal, so the login must be found again without the memory
  // of the page that removed the camera.
  await thenLoadAnew(() => send("deleteLinkedCamera", { deviceId, channelNumber: 2 }));
  const { user } = openCamera(PAGE);
  await user.click((await findRow("Available Cameras", `${crusher?.macAddress}1`)).getByRole("checkbox"));
  await user.click(screen.getByLabelText("Ways to add"));
  await user.click(menuEntry("Add Camera"));
  await passTime(25_000);
  await screen.findByText("Successfully added linked camera");
  // Nobody typed a password in this test, yet the new connection has the camera's own.
  expect(storedRecorder().channels[1].connection?.password).toBe(crusher?.password);
});

it("keeps the typed login for the camera that was refused", async () => {
  // The handler takes itself away on its first call, so the first of the two requests fails with
  // 500 and the other gets the usual answer.
  const mend = service.intercept(`POST ${CAMERAS}`, () => {
    mend();
    return Response.json({}, { status: 500 });
  });
  const { user } = openCamera(PAGE);
  for (const lens of [LEFT_LENS, RIGHT_LENS]) await user.click((await findRow("Available Cameras", lens)).getByRole("checkbox"));
  await user.click(screen.getByLabelText("Ways to add"));
  await user.click(menuEntry("Add Camera with Credentials"));
  setField(screen.getByLabelText("Username"), "root");
  await user.click(screen.getByLabelText("Ways to add"));
  await user.click(menuEntry("Add Camera"));
  await screen.findByText("Failed to add linked camera");
  await screen.findByText("Successfully added linked camera");
  // One refusal among the answers is enough to keep the login fields and what was typed in them.
  expect(screen.getByLabelText("Username")).toHaveValue("root");
});

it("assigns a camera of another make to a channel, then gives it a name and its login", async () => {
  const { user } = openCamera(PAGE);
  // Channel 6 is empty, so its name cell holds the button that opens the dialog for just this
  // channel.
  await user.click((await channel(6)).getByText("Add Camera"));
  await user.click(within(screen.getByRole("dialog")).getByRole("combobox"));
  await user.click(screen.getByText("Panorama left (192.168.9.80)"));
  screen.getByText(/Admin credentials must be added manually/);
  await user.click(screen.getByText("Apply"));
  await (await channel(6)).findByText("Panorama left");

  await user.click((await channel(6)).getByLabelText("More"));
  await user.click(menuEntry("Edit"));
  const dialog = within(screen.getByRole("dialog"));
  // The hyphen makes the new name invalid, and it isn't the name the camera came with, so it gets
  // no exception.
  setField(dialog.getByLabelText("Camera Name"), "Pit-west");
  await screen.findByText("Invalid camera name");
  setField(dialog.getByLabelText("Port"), "80a");
  await screen.findByText("Enter a value between 1 and 65535");
  setField(dialog.getByLabelText("Port"), "8000");
  for (const [label, text] of Object.entries({ "Camera Name": "West", User: "admin", Password: "TV-400" }))
    setField(dialog.getByLabelText(label), text);
  // The form validates asynchronously, so Apply may become enabled a moment after the last change.
  await waitFor(() => expect(dialog.getByText("Apply")).toBeEnabled());
  await user.click(dialog.getByText("Apply"));
  const login = { username: "admin", password: "TV-400" };
  // The channel goes out as text and the port as a number. The status is that of the row when the
  // form was opened, hence "offline" although the login is right.
  await expectBodies(`PUT ${CAMERAS}`, {
    deviceId,
    channelId: "6",
    ipAddress: "192.168.9.80",
    ipPort: 8000,
    name: "West",
    status: "offline",
    ...login,
  });
  await waitFor(() => expect(screen.getAllByText("West")).toHaveLength(2));
  service.world.clock.advance(10_000);
  expect(storedRecorder().channels[5].isOnline).toBe(true);
});

it("renames a camera whose login nobody can read, and the recorder still finds it", async () => {
  const { user } = openCamera(PAGE);
  const fence = storedRecorder().channels[2];
  // The recorder gets the camera's password straight in the store. The rename must leave it in
  // place, or the camera would not be online at the end.
  Object.assign(fence.connection ?? {}, { password: fence.camera?.password });
  await user.click((await channel(3)).getByLabelText("More"));
  await user.click(menuEntry("Edit"));
  setField(within(screen.getByRole("dialog")).getByLabelText("Camera Name"), "West");
  await waitFor(() => expect(screen.getByText("Apply")).toBeEnabled());
  await user.click(screen.getByText("Apply"));
  await screen.findByText("Successfully updated linked camera");
  service.world.clock.advance(10_000);
  expect(storedRecorder().channels[2]).toMatchObject({ name: "West", isOnline: true });
});

it("saves notifications for a channel that has no stored record", async () => {
  // The answer has a record for channel 1 alone, so channel 2 opens its dialog without one.
  service.answer("GET /v1/oculin/pushnotifications", { pushNotifications: [{ channelId: 1, lineCrossing: true }] });
  const { user } = openCamera(PAGE);
  await user.click((await channel(2)).getByLabelText("More"));
  await user.click(menuEntry("Push Notifications"));
  await user.click(screen.getByLabelText("Intrusion Zone"));
  await user.click(screen.getByText("Save"));
  await waitFor(() => expect(screen.queryByTestId("push-notification-dialog")).toBeNull());
  // Line crossing is false here although channel 1 has it on, so the other channel's record did
  // not leak into this one.
  expect(storedRecorder().channels[1].notices).toEqual({ lineCrossing: false, intrusionZone: true });
});

it("shows 40 channels in steps, and asks for a snapshot only when one is opened", async () => {
  const { user } = openCamera(`${PIT}/large-recorder/details`);
  await user.click(await screen.findByText("Load More"));
  await user.click(screen.getByText("Load More"));
  // After two clicks all 40 channels are out and the button is gone.
  expect(screen.queryByText("Load More")).toBeNull();
  expect(service.requests("GET /v1/oculin/snapshot")).toEqual([]);
  // The hook is used in more than one place on the page, but its instances share one read.
  expect(service.requests(`GET ${CAMERAS}`)).toHaveLength(1);

  await user.click(screen.getByLabelText("Scale Snapshot"));
  // The last dot of the pattern asks for at least one character of picture data, so an empty
  // picture would fail.
  expect(await screen.findByAltText("Snapshot")).toHaveAttribute("src", expect.stringMatching(/^data:image\/jpeg;base64,./));
});

it("activates the cameras that can be, and tells the service's notice once", async () => {
  openCamera(PAGE);
  // findAllByText fails when there is no match, and the length rules out a second one.
  expect(await screen.findAllByText("Gate has been claimed for this location.")).toHaveLength(1);
  await expectBodies("POST /v1/oculin/activationusers", { deviceId: "pit-scale", locationId: "stoneworks-pit" });
});

it.each([
  [`${PIT}/outdated-recorder/details`, /until firmware is updated/],
  [`${HANDED_OFF_DEVICES}/handed-off-recorder/details`, /following customer handoff/],
])("%s has no grid", async (path, text) => {
  openCamera(path);
  // The notice is awaited first, since the grid is also absent while the page is still loading.
  await screen.findAllByText(text);
  expect(screen.queryByText("Assigned Cameras")).toBeNull();
});

it("keeps the typed name when the recorder refuses it", async () => {
  // The refusal is never lifted, so the save can't succeed and the dialog must stay open with the
  // typed name.
  service.refuse(`PUT ${CAMERAS}`);
  const { user } = openCamera(PAGE);
  await user.click((await channel(3)).getByLabelText("More"));
  await user.click(menuEntry("Edit"));
  setField(within(screen.getByRole("dialog")).getByLabelText("Camera Name"), "West");
  await waitFor(() => expect(screen.getByText("Apply")).toBeEnabled());
  await user.click(screen.getByText("Apply"));
  await screen.findByText("Failed to update linked camera");
  expect(screen.getByDisplayValue("West")).toBeVisible();
});

it("takes a login for a camera whose stored name could not be typed", async () => {
  // The hyphen is a character that the name field refuses when it is typed.
  storedRecorder().channels[2].name = "Fence-1";
  const { user } = openCamera(PAGE);
  await user.click((await channel(3)).getByLabelText("More"));
  await user.click(menuEntry("Edit"));
  setField(within(screen.getByRole("dialog")).getByLabelText("Password"), "TV-400");
  await waitFor(() => expect(screen.getByText("Apply")).toBeEnabled());
  await user.click(screen.getByText("Apply"));
  // The name goes out unchanged along with the new password.
  await expectBodies(`PUT ${CAMERAS}`, expect.objectContaining({ channelId: "3", name: "Fence-1", password: "TV-400" }));
});

it("follows the channel cards when a camera comes online", async () => {
  controlTime();
  openCamera(PAGE);
  await (await channel(3)).findByText("offline");
  await screen.findByText("Camera offline");
  // The change is made in the store and not through the page, so the row can learn of it only from
  // a later read.
  storedRecorder().channels[2].isOnline = true;
  // One interval of the device poll is enough for the grid's row to change as well, with no action
  // by the user.
  await passTime(DEVICE_POLL_MS);
  await (await channel(3)).findByText("online");
});
