/*
 * Tests the image settings from the wording of a change up to whole pages, against a simulated
 * service. Page tests open a camera by its route, work the controls as a user would, and then
 * check the requests that reached the service or the values on screen. The newer layout is what
 * opens by default, and the classic one is reached by switching a flag off first. The last group
 * checks that no picture is requested where the user may not see one.
 */
import { act, fireEvent, screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { flagsOf } from "~service/outside/flags";
import { expectBodies, findCard, HANDED_OFF_DEVICES, openCamera, PRIVATE_CAMERA, setField, storedCamera } from "~test/cameras";
import { PIER_DEVICES } from "~test/devicePage";
import { controlTime, currentPath, passTime } from "~test/render";
import { service } from "~test/service";
import { applyImageChanges, describeImageSettingChange } from "./ImageSettings";

const READ = "GET /v1/oculin/imagesettings";
const WRITE = "PUT /v1/oculin/imagesettings";
const MOVE = "POST /v1/oculin/ptz";
const LENS = "POST /v1/oculin/zoomfocus";

const button = (name: string) => screen.getByRole("button", { name });
/**
 * Several controls have an "increase" button, so the search is limited to the named group.
 */
const plus = (name: string) => within(screen.getByRole("group", { name })).getByLabelText("increase");

// The cases cover booleans, text, abbreviations, an empty value and numbers. The empty value is
// expected to give no sentence at all.
it.each([
  ["smartIR", true, "Smart IR is enabled"],
  ["mirror", false, "Mirror is disabled"],
  ["whiteBalanceMode", "outdoor", "Updated successfully White Balance Mode to Outdoor"],
  ["blcLocation", "top", "Updated successfully BLC Location to Top"],
  ["hlcEndTime", "05:00", "Updated successfully HLC End Time to 05:00"],
  ["wdrLevel", "low", "Updated successfully HWDR Level to Low"],
  ["wdrLevel", "", ""],
  ["dayNightMode", 2, "Updated Day/Night mode to 2"],
  ["whiteLightStrength", 50, "Updated successfully White Light Strength to 50"],
])("describes %s set to %j", (key, value, text) => expect(describeImageSettingChange(value, key)).toBe(text));

// The third case shows that the two settings exclude each other only when one is turned on.
it.each([
  { before: { wideDynamicRange: true }, change: { smartIR: true }, after: { smartIR: true, wideDynamicRange: false } },
  { before: { smartIR: true }, change: { wideDynamicRange: true }, after: { smartIR: false, wideDynamicRange: true } },
  { before: { wideDynamicRange: true }, change: { smartIR: false }, after: { smartIR: false, wideDynamicRange: true } },
])("$change on $before gives $after", ({ before, change, after }) => {
  // The function returns nothing and changes `before` itself, which is why that object is checked.
  applyImageChanges(before, change);
  expect(before).toEqual(after);
});

describe("the cards", () => {
  // The labels in `has` stand there in the order the check below compares them in, and `lacks`
  // names controls that the camera must not show.
  it.each([
    { camera: "ptz-camera", has: ["Infrared Mode", "smart-IR-switch", "Mode", "Up"], lacks: ["White Light Mode", "Image Rotation"] },
    { camera: "deterrence-camera", has: ["White Light Mode", "Overexposure Control", "Zoom distance"], lacks: ["Mode", "Smart IR", "Up"] },
    { camera: "fisheye-camera", has: ["Antiflicker", "Live picture"], lacks: ["Orientation", "Illumination Mode", "Zoom distance"] },
    { camera: "floodlight-camera", has: ["Live picture"], lacks: ["Illumination Mode", "Antiflicker", "Reload snapshot"] },
  ])("of a $camera", async ({ camera, has, lacks }) => {
    openCamera(`${camera}-1/image-settings`);
    // The White Balance card depends on no ability, so every camera here has it once the record is
    // read.
    await findCard("White Balance");
    const isShown = (label: string) => screen.queryAllByLabelText(label).length > 0;
    // The filter keeps the order, so the result equals `has` exactly when all of `has` is shown
    // and nothing of `lacks`.
    expect([...has, ...lacks].filter(isShown)).toEqual(has);
    // Comparing two booleans checks both directions: "Indoor" is missing for the floodlight and
    // present for the others.
    expect(screen.queryByText("Indoor") === null).toBe(camera === "floodlight-camera");
  });

  it("write one field each, in its own type, and restore the defaults without asking", async () => {
    const { user } = openCamera("camera-1/image-settings");
    setField((await findCard("Smart IR")).getByLabelText("Smart IR"), "true");
    const shutter = await findCard("Shutter Speed");
    // Manual mode has to come first, as the speed select does not exist in automatic mode. The
    // next line looks for that select without waiting, so the new mode must show at once.
    setField(shutter.getByLabelText("Shutter Mode"), 1);
    setField(shutter.getByRole("combobox", { name: "Shutter Speed" }), 2);
    const noise = screen.getByRole("spinbutton", { name: "Noise Reduction" });
    expect(noise).toHaveValue(96);
    // Leaving the field with its value untouched should send nothing; the list of changes has no
    // entry for it.
    fireEvent.blur(noise);
    setField(noise, 200);
    fireEvent.blur(noise);
    await user.click(screen.getByLabelText("90°"));
    // The types matter as much as the values: Smart IR was chosen as text and goes out as a
    // boolean, the shutter fields go out as numbers, and the rotation stays text.
    const changes = [{ smartIR: true }, { shutterMode: 1 }, { shutterValue: 2 }, { noiseReduction: 200 }, { rotation: "90" }];
    await expectBodies(WRITE, ...changes.map((change) => ({ deviceId: "camera-1", ...change })));
    await screen.findByText("Camera configuration updated");

    // The double click checks that the button is blocked after the first click, so one request is
    // expected.
    await user.dblClick(button("Restore Default Settings"));
    await screen.findByText("Settings updated");
    expect(service.requests("POST /v1/oculin/imagesettingsdefault")).toHaveLength(1);
    // Back from 200 to the 96 it had at first, which shows that the record was read again.
    await waitFor(() => expect(noise).toHaveValue(96));
    // This select exists in automatic mode alone, so finding it proves that manual mode was reset
    // as well.
    expect(shutter.getByLabelText("Max Shutter Speed")).toHaveDisplayValue("1/15");
  });

  // Success is reported when the service accepts the reset, which is earlier than the moment the
  // new values can be read.
  it("say at once that the defaults are restored, and show them when the camera reports them", async () => {
    controlTime();
    // A value other than the default 96, so that the return to it can be seen.
    storedCamera("camera-1").image.noiseReduction = 5;
    // At 15 seconds the report falls between the reads at 5 and 20 seconds. The first still finds
    // the old value and the second finds the new one.
    service.pace.reportSeconds = 15;
    const { user } = openCamera("camera-1/image-settings");
    const noise = await screen.findByRole("spinbutton", { name: "Noise Reduction" });
    await user.click(button("Restore Default Settings"));
    await screen.findByText("Settings updated");
    // Still the old value, although the message has appeared.
    expect(noise).toHaveValue(5);
    await passTime(20_000);
    await waitFor(() => expect(noise).toHaveValue(96));
  });

  it("send a frequency only after Reboot, stay after a failure and end on the device list", async () => {
    const { user } = openCamera("camera-1/image-settings");
    const frequency = await screen.findByLabelText("Frequency");
    setField(frequency, "50HZ");
    await user.click(screen.getByText("Cancel"));
    // Cancel leaves the record alone, and the select shows the record.
    expect(frequency).toHaveValue("60HZ");
    expect(service.requests(WRITE)).toEqual([]);

    // `refuse` returns a function that ends the refusal, so the same write can fail first and
    // succeed later.
    const mend = service.refuse(WRITE);
    setField(frequency, "50HZ");
    await user.click(screen.getByText("Reboot"));
    await screen.findByText("There was an issue updating the camera configuration");
    mend();
    // The button can be clicked again without choosing the frequency anew: after a failure the
    // dialog stays open and the choice is kept.
    await user.click(screen.getByText("Reboot"));
    // The page is left only after the write succeeded, for the device list of the same location.
    await waitFor(() => expect(currentPath()).toBe("/customers/harbour/pier-7/devices"));
    expect(storedCamera("camera-1").image.frequency).toBe("50HZ");
  });

  it("say so when the record cannot be read, and offer no shutter to set", async () => {
    service.refuse(READ);
    openCamera("camera-1/image-settings");
    await screen.findByText("Unable to retrieve image settings");
    // The shutter card is drawn without a record, but a change would have nothing to apply to, so
    // it is disabled.
    expect(await screen.findByLabelText("Shutter Mode")).toBeDisabled();
    expect(button("Reload")).toBeVisible();
  });

  it("move a PTZ camera at the chosen speed, once for a finger, and stop when the touch is cancelled", async () => {
    const { user } = openCamera("ptz-camera-1/image-settings");
    // The speed is set before the move, since the command carries the speed with it.
    setField(await screen.findByLabelText("adjust-pan-and-tilt"), 9);
    // The finger goes down and is not lifted, so no release can end the move.
    await user.pointer({ keys: "[TouchA>]", target: button("Left") });
    // A browser reports one finger through pointer events and touch events alike. Adding the
    // second kind must not start a second move.
    fireEvent.touchStart(button("Left"));
    await waitFor(() => expect(service.requests(MOVE)).toHaveLength(1));
    // The browser cancels a pointer when it takes over the gesture, and no release follows.
    // Without a stop at this point the camera would go on turning.
    fireEvent.pointerCancel(button("Left"));
    await user.click(plus("Focus depth"));
    // Panning sends its speed with both the move and the stop; focusing sends none.
    const commands = [{ action: "Left", speed: 9 }, { action: "Stop", speed: 9 }, { action: "Near" }, { action: "Stop" }];
    await expectBodies(MOVE, ...commands.map((command) => ({ deviceId: "ptz-camera-1", ...command })));
  });
});

describe("the classic layout", () => {
  function openClassic(deviceId: string) {
    // The flag has to be off before the page opens, because it decides which layout is drawn.
    flagsOf(service.world).oculin4K = false;
    return openCamera(`${deviceId}/image-settings`);
  }

  it("names each change, reads nothing again for it, and takes back a refused one", async () => {
    // From 270 the next quarter turn has to wrap round to 0.
    storedCamera("camera-1").image.rotation = "270";
    const { user } = openClassic("camera-1");
    await user.click(await screen.findByRole("switch", { name: "Smart IR" }));
    await screen.findByText("Smart IR is enabled");
    await user.click(button("Rotate Image"));
    await screen.findByText("Updated successfully Rotation to 0");
    // The earlier change must survive the later one, as both are applied to the same cached
    // record.
    expect(screen.getByRole("switch", { name: "Smart IR" })).toBeChecked();
    // The one read is that of opening the page. Both changes reached the screen without another.
    expect(service.requests(READ)).toHaveLength(1);

    service.refuse(WRITE);
    setField(screen.getByRole("slider", { name: "Brightness" }), 80);
    await screen.findByText("Unable to update image settings");
    // The slider went to 80 and returns to 50, the value before the refused write.
    await waitFor(() => expect(screen.getByRole("slider", { name: "Brightness" })).toHaveValue("50"));
  });

  it("sends what arrow keys come to rest at", async () => {
    controlTime();
    openClassic("camera-1");
    const brightness = await screen.findByRole("slider", { name: "Brightness" });
    // Ten steps raise the brightness from 50 to 60, and the body expected below holds the last
    // value, not the steps between.
    for (let press = 0; press < 10; press++) fireEvent.keyDown(brightness, { key: "ArrowRight" });
    await passTime(1000);
    await expectBodies(WRITE, { deviceId: "camera-1", brightness: 60 });
  });

  // Waiting is per field: a later value replaces an earlier one of the same field, but not one of
  // another field.
  it("sends both of two times that change within a second, and one that still waits when the page is left", async () => {
    controlTime();
    storedCamera("camera-1").image.exposureCompensation = "HLC";
    const { goTo } = openClassic("camera-1");
    // 21:30 replaces 21:00 before the wait is over, so 21:00 is missing from the expected bodies.
    for (const time of ["21:00", "21:30"]) setField(await screen.findByLabelText("Set Start Time"), time);
    setField(screen.getByLabelText("Set End Time"), "04:00");
    await passTime(1000);
    // No time passes between this change and leaving the page, so the write is still waiting when
    // the page goes away and has to be sent all the same.
    setField(screen.getByLabelText("Set End Time"), "04:15");
    await goTo(`${PIER_DEVICES}/camera-1/notes`);
    const changes = [{ hlcStartTime: "21:30" }, { hlcEndTime: "04:00" }, { hlcEndTime: "04:15" }];
    await expectBodies(WRITE, ...changes.map((change) => ({ deviceId: "camera-1", ...change })));
  });

  it.each([
    { deviceId: "ptz-camera-1", route: MOVE, canPan: true },
    { deviceId: "deterrence-camera-1", route: LENS, canPan: false },
  ])("zooms $deviceId through $route", async ({ deviceId, route, canPan }) => {
    const { user } = openClassic(deviceId);
    await screen.findByText("ZOOM");
    // The two checks go together: a camera that can pan has "Up" enabled and no "One-Key Focus",
    // and the other has the reverse.
    expect([!button("Up").hasAttribute("disabled"), !screen.queryByText("One-Key Focus")]).toEqual([canPan, canPan]);
    // A click is a press and a release, hence a zoom command followed by a stop.
    await user.click(plus("zoom"));
    await screen.findByText("Settings updated");
    await expectBodies(route, { deviceId, action: "ZoomIn" }, { deviceId, action: "Stop" });
  });
});

describe("no picture is asked for", () => {
  // Counts both ways to get a picture, the sockets and the snapshot requests.
  const pictures = () => [...service.sockets(), ...service.requests("GET /v1/oculin/snapshot")];

  it.each(["image-settings", "osd-settings"])("on %s after the handoff, nor before that is known", async (page) => {
    // Holding this answer back keeps the page in the state where the handoff is not yet known. The
    // check for pictures at the end then covers that time too.
    const release = service.hold("GET /v1/locations/header");
    openCamera(`${HANDED_OFF_DEVICES}/handed-off-camera/${page}`);
    // The answer is released once it has been asked for, so the page has really been through the
    // waiting state.
    await waitFor(() => expect(service.requests("GET /v1/locations/header")).not.toEqual([]));
    // Wrapped in `act`, because the answer leads to state updates in React.
    act(release);
    await screen.findByText("Device features have been disabled following customer handoff.");
    const target = "#/customers/lookout/lookout-house/project-settings/surveillance-access";
    expect(screen.getByRole("link", { name: "Request surveillance access" })).toHaveAttribute("href", target);
    // The pattern names one switch from each of the two pages, so the same line serves both.
    expect(screen.queryByRole("switch", { name: /Smart IR|Enable Name/ })).toBeNull();
    expect(pictures()).toEqual([]);
  });

  // The right is missing from the outset here, with no handoff involved, and again neither page
  // may ask for a picture.
  it.each(["image-settings", "osd-settings"])("on %s without the right", async (page) => {
    openCamera(`${PRIVATE_CAMERA}/${page}`);
    await screen.findByText(/You do not have permission to view snapshots/);
    expect(pictures()).toEqual([]);
  });

  it("for an operations user, who still gets the controls", async () => {
    // Done before the page opens, so that the user is read as operations staff from the start.
    Object.assign(service.world.users.get("dealer") ?? {}, { isOps: true });
    openCamera("camera-1/image-settings");
    // This button belongs to the classic layout, which such a user gets although the flag is on.
    await screen.findByRole("button", { name: "Mirror Image" });
    expect(screen.queryByLabelText("Live picture")).toBeNull();
    expect(pictures()).toEqual([]);
  });
});
