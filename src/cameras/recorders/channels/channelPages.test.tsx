/*
 * Runs the channel pages as a user would: each test opens an address, types and clicks, then
 * checks texts, the path, the stored names or the bodies sent. `service` can refuse a request
 * until the function it returned is called, or give a fixed answer. Some tests change
 * `storedRecorder()` while a page is open, which plays the part of a colleague saving in between.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { expectBodies, openCamera, setField } from "~test/cameras";
import { PIT, storedRecorder } from "~test/recorders";
import { currentPath } from "~test/render";
import { service } from "~test/service";

const RECORDER = `${PIT}/small-recorder`;

/**
 * The fields share one label, so the row's group is found first; `getByRole` then fails unless
 * that row has exactly one textbox.
 */
const findNameField = async (number: number) =>
  within(await screen.findByRole("group", { name: `Channel ${number}` })).getByRole("textbox");
const storedNames = () =>
  storedRecorder()
    .channels.slice(0, 3)
    .map(({ name }) => name);

it("leads from a phone's card to its channel, tells a failed save and keeps a colleague's change", async () => {
  const { user } = openCamera(`${RECORDER}/details`, { phone: true });
  // The selector matches only the small card, where the name sits inside a button, so this also
  // proves that the phone layout is shown.
  await user.click(await screen.findByText("Crusher", { selector: "button > div > span" }));
  // This link is on the large card, which exists only after the tap above.
  await user.click(screen.getByLabelText("Channel 2 information"));
  expect((await screen.findByText("View Camera Dashboard")).closest("a")).toHaveAttribute("href", `#${PIT}/pit-crusher/details`);
  setField(screen.getByLabelText(/Channel Name/), "Mill");

  // Has to be in place before the click, so that the first save fails.
  const mend = service.refuse("PUT /v1/oculin/channels");
  await user.click(screen.getByText("Save"));
  await screen.findByText("Your channels have not been saved.");
  mend();
  // Set between the two saves. The second one must send this name along with "Mill", which it can
  // only do by starting from a fresh list.
  storedRecorder().channels[0].name = "Main gate";
  await user.click(screen.getByText("Save"));
  await waitFor(() => expect(currentPath()).toBe(`${RECORDER}/details`));
  expect(storedNames()).toEqual(["Main gate", "Mill", "Fence 1"]);
});

// Channel 3 exists but is offline, so its status is the only fact shown; channel 9 is not in the
// list at all.
it.each([
  ["3", "• Channel Status: Camera offline"],
  ["9", "Channel not found"],
])("channel %s has no address and no dashboard", async (number, text) => {
  openCamera(`${RECORDER}/configure-single-channel-information/${number}`);
  await screen.findByText(text);
  // `queryByText` returns null for a missing text, where `getByText` would throw.
  expect(screen.queryByText(/IP Address|View Camera Dashboard/)).toBeNull();
});

it("saves the older list only once it is read and every channel has a name", async () => {
  // Refused before the page opens, so Save is first seen disabled for want of a list.
  const mend = service.refuse("GET /v1/oculin/channels");
  const { user } = openCamera(`${RECORDER}/configure`);
  await user.click(await screen.findByText("Channel Information"));
  await screen.findByText(/could not be read/);
  expect(screen.getByText("Save")).toBeDisabled();
  mend();
  await user.click(screen.getByText("Reload"));
  // One empty name is enough to disable Save for the whole list.
  setField(await findNameField(3), "");
  expect(screen.getByText("Save")).toBeDisabled();
  setField(await findNameField(3), "North");
  await user.click(screen.getByText("Save"));
  await screen.findByText("Your channels have been saved successfully.");
  expect(storedNames()).toEqual(["Gate", "Crusher", "North"]);
});

it("names only the channels that are online", async () => {
  const { user } = openCamera(`${RECORDER}/channel-settings`);
  expect(await findNameField(3)).toBeDisabled();
  // One character over the limit of 32, the shortest text that is too long.
  setField(await findNameField(2), "x".repeat(33));
  await screen.findByText("Max length is 32 characters");
  setField(await findNameField(2), "Mill");
  await waitFor(() => expect(screen.getByText("Save")).toBeEnabled());
  await user.click(screen.getByText("Save"));
  // Channel 3 is offline and therefore absent, while channel 1 is sent although its name was not
  // touched.
  const channels = [
    { cameraName: "Gate", number: 1 },
    { cameraName: "Mill", number: 2 },
  ];
  await expectBodies("PUT /v1/oculin/channelsettings", { deviceId: "small-recorder", channels });
});

it("takes no name for a channel whose state is neither online nor offline", async () => {
  // Gives "online" to channel 1 and "sleeping" to channel 2.
  const channels = ["online", "sleeping"].map((status, index) => ({ number: index + 1, cameraName: "Gate", status }));
  service.answer("GET /v1/oculin/channelsettings", { channels });
  openCamera(`${RECORDER}/channel-settings`);
  expect(await findNameField(1)).toBeEnabled();
  expect(await findNameField(2)).toBeDisabled();
});

it("does not undo a colleague's new name by saving a channel unchanged", async () => {
  const { user } = openCamera(`${PIT}/small-recorder/configure-single-channel-information/1`);
  await screen.findByDisplayValue("Gate");
  storedRecorder().channels[0].name = "Main gate";
  await user.click(screen.getByRole("button", { name: "Save" }));
  // The request goes out some time after the click, so the body can be looked at only once it has
  // arrived.
  await waitFor(() => expect(service.bodies("PUT /v1/oculin/channels")).toHaveLength(1));
  // The field still showed "Gate", so this name can only come from the list read for the save.
  expect(service.bodies("PUT /v1/oculin/channels")[0]).toHaveProperty("channels.0.name", "Main gate");
});
