/*
 * Checks the list of camera settings through the links it shows for different cameras, and its
 * microphone and fisheye controls through the requests they cause. The tests change flags, devices
 * or stored cameras in the test service before a page is opened, since the page reads them on
 * opening. The last cases call the hook for camera types directly, to fix the order in which it
 * searches the widgets.
 */
import { renderHook, screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { flagsOf } from "~service/outside/flags";
import { expectBodies, openCamera, setField, storedCamera } from "~test/cameras";
import { PIER_DEVICES } from "~test/devicePage";
import { currentPath } from "~test/render";
import { changeDevice, service } from "~test/service";
import { useCameraDeviceType } from "../useCameraDeviceType";

const CONFIG = "PUT /v1/oculin/cameraconfig";
const METHOD = "PUT /v1/oculin/installationmethod";

/**
 * Reduces each link to a short name by cutting everything up to "camera-1/", then "configure-" and
 * "-settings". So "configure-wireless-ip-settings" becomes "wireless-ip", and
 * "ptz-settings/preset" becomes "ptz/preset". A row without href gives an empty array, which
 * flatMap drops.
 */
const linkTargets = () =>
  screen.getAllByTestId("LinkWidget").flatMap((row) => row.getAttribute("href")?.replace(/.*camera-1\/|configure-|-settings/g, "") ?? []);

// The names stand in the order of the screen, so a moved row fails too. The last case is the
// deterrence camera with two flags off: it loses its mask, audio and alarm rows, and "video" turns
// into "video-quality".
it.each([
  { camera: "camera", rows: "ip date-time image audio osd video-quality sd" },
  { camera: "ptz-camera", rows: "ip date-time deterrence-controls image audio osd video ptz/preset sd" },
  { camera: "deterrence-camera", rows: "ip date-time image video-mask audio audio-alarm light-alarm osd video sd" },
  { camera: "fisheye-camera", rows: "ip date-time image audio osd video eptz sd" },
  { camera: "floodlight-camera", rows: "ip date-time image audio osd video sd" },
  { camera: "wireless-floodlight-camera", rows: "wireless-ip date-time image audio osd video sd" },
  { camera: "deterrence-camera", off: { oculin4K: false, videoSettings4kPTZ: false }, rows: "ip date-time image osd video-quality sd" },
])("$camera offers $rows", async ({ camera, off, rows }) => {
  // Where a case has no off, Object.assign skips the undefined source and the flags stay as they
  // are.
  Object.assign(flagsOf(service.world), off);
  openCamera(`${camera}-1/configure`);
  await screen.findByRole("switch", { name: "Scheduled Reboot" });
  // Has to be retried, because the alarm rows join the list only after the configuration has been
  // read.
  await waitFor(() => expect(linkTargets().join(" ")).toBe(`${rows} credentials/camera`));
});

it("leaves a disconnected camera only its credentials, and asks it nothing", async () => {
  Object.assign(flagsOf(service.world), { oculin4K: false, oculinDateTime: false });
  changeDevice("camera-1", { connectionState: "STATE3" });
  // The text awaited below depends on this value, so it shows that the configuration itself is
  // read even for a disconnected camera. The requests that must not occur are those for the time
  // settings and the scheduled reboot.
  storedCamera("camera-1").config.videoQuality = "custom";
  openCamera("camera-1/configure");
  await screen.findByText(/has been changed in the local interface/);
  expect(screen.getByText("Audio Input / Microphone")).toBeVisible();
  expect(linkTargets()).toEqual(["credentials/camera"]);
  expect(screen.queryByLabelText("Time Zone")).toBeNull();
  expect([...service.requests("GET /v1/oculin/timesettings"), ...service.requests("GET /v1/oculin/autoreboot")]).toEqual([]);
});

it("merges a microphone change without a new read, and returns to the camera's state after a refusal", async () => {
  flagsOf(service.world).oculin4K = false;
  const { user } = openCamera("camera-1/configure");
  const microphone = await screen.findByRole("switch", { name: "Microphone" });
  setField(screen.getByRole("slider"), 35);
  await screen.findByText("Settings updated");
  await user.click(microphone);
  // Each body holds only the field that was changed, so neither write can carry along an old value
  // of the other.
  await expectBodies(CONFIG, { deviceId: "camera-1", microphoneSensitivity: 35 }, { deviceId: "camera-1", microphoneEnabled: false });
  expect(screen.getByRole("slider")).toBeDisabled();
  expect(screen.getByRole("slider")).toHaveValue("35");
  // Still the one read from the opening of the page: both successful writes were merged into the
  // cached record.
  expect(service.requests("GET /v1/oculin/cameraconfig")).toHaveLength(1);

  service.refuse(CONFIG);
  // The microphone is off by now, so this refused click asks for on, and the switch has to end up
  // off again.
  await user.click(microphone);
  await screen.findByText("Unable to update config");
  await waitFor(() => expect(microphone).not.toBeChecked());
});

it("says that the configuration could not be read, and shows the alarms after another try", async () => {
  const mend = service.refuse("GET /v1/oculin/cameraconfig");
  const { user } = openCamera("deterrence-camera-1/configure");
  await screen.findByText("The camera's configuration could not be read.");
  // Must come before Reload, or the second read would be refused as well. "Audio Alarm" needs a
  // field of the configuration, so its appearance proves that the new answer is used.
  mend();
  await user.click(screen.getByRole("button", { name: "Reload" }));
  await screen.findByText("Audio Alarm");
});

it("names no installation method of a fisheye that can't be asked", async () => {
  // The camera is unreachable from the start, so no earlier answer exists and the select must stay
  // empty instead of showing the default.
  changeDevice("fisheye-camera-1", { connectionState: "STATE4" });
  openCamera("fisheye-camera-1/configure");
  expect(await screen.findByLabelText("Installation Method")).toHaveDisplayValue("");
});

it("changes the installation method only after Reboot, and then leaves", async () => {
  // Opens the notes first, so that there is a page to go back to after the reboot.
  const { user, goTo } = openCamera("fisheye-camera-1/notes");
  await goTo(`${PIER_DEVICES}/fisheye-camera-1/configure`);
  const select = await screen.findByLabelText("Installation Method");
  await waitFor(() => expect(select).toHaveValue("Ceiling"));
  setField(select, "Wall");
  // While the dialog is open the select shows the new choice, and Cancel returns it to the
  // camera's method without any request.
  expect(select).toHaveValue("Wall");
  await user.click(screen.getByText("Cancel"));
  expect(select).toHaveValue("Ceiling");
  expect(service.requests(METHOD)).toEqual([]);

  // After the refusal the dialog is still there, and the same button sends "Wall" again without a
  // new choice.
  const mend = service.refuse(METHOD);
  setField(select, "Wall");
  const reboot = within(await screen.findByRole("dialog")).getByText("Reboot");
  await user.click(reboot);
  await screen.findByText("There was an error, please try again");
  mend();
  await user.click(reboot);
  await screen.findByText("Fisheye Installation updated");
  await waitFor(() => expect(currentPath()).toMatch(/notes$/));
  // The saved change leaves the camera in STATE4, in which it isn't asked. The select below is
  // therefore disabled, yet shows "Wall" from the cached record.
  expect(service.world.devices.get("fisheye-camera-1")).toMatchObject({ fisheyeInstallationMethod: "Wall", connectionState: "STATE4" });

  await goTo(`${PIER_DEVICES}/fisheye-camera-1/configure`);
  await waitFor(async () => expect(await screen.findByLabelText("Installation Method")).toBeDisabled());
  expect(screen.getByLabelText("Installation Method")).toHaveValue("Wall");
});

const ptz = { ptzDevices: ["M1"] };
/**
 * Near misses for the model "M1": a comparison by part of the name or without regard to case would
 * wrongly accept "M10" or "m1".
 */
const other = { ptzDevices: ["M10", "m1"] };
// The first list found ends the search, even if it doesn't hold the model. In the third case the
// list with "M1" comes second and is never reached, so the result is false.
it.each([
  { from: "options before their node", widgets: [{ options: ptz, ...other }], isPtz: true },
  { from: "a child before the next sibling", widgets: [{ widgets: [ptz] }, other], isPtz: true },
  { from: "the first hit, compared exactly", widgets: [other, ptz], isPtz: false },
  { from: "nowhere", widgets: undefined, isPtz: false },
])("takes the model lists from $from", ({ widgets, isPtz }) => {
  expect(renderHook(() => useCameraDeviceType({ model: "M1", widgets })).result.current.isPtzCamera).toBe(isPtz);
});
