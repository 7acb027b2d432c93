/*
 * Checks the audio page against a simulated service: which writes follow the audio switch, what
 * the user is told when a zone alarm cannot be silenced, and which fields a slider sends.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { expectBodies, openCamera, setField, storedCamera } from "~test/cameras";
import { service } from "~test/service";

const deviceId = "deterrence-camera-1";
const WRITE = "PUT /v1/oculin/cameraconfig";

it("silences both kinds of zone with the audio, and gives a notice only for switching it on", async () => {
  const camera = storedCamera(deviceId);
  // Both alarms start on, so that finding them off later proves the page's writes.
  camera.intrusionZone.audioAlarm = camera.lineCrossing.audioAlarm = true;
  const { user } = openCamera(`${deviceId}/audio-settings`);
  await user.click(await screen.findByLabelText("Enable Audio"));
  await waitFor(() => expect([camera.intrusionZone.audioAlarm, camera.lineCrossing.audioAlarm]).toEqual([false, false]));
  expect(screen.queryByRole("dialog")).toBeNull();
  for (const slider of screen.getAllByRole("slider")) expect(slider).toBeDisabled();

  await user.click(screen.getByLabelText("Enable Audio"));
  await screen.findByText(/^Please note enabling audio active deterrence/);
  // Off and on again make two writes, and both set the sensitivity to 0.
  await expectBodies(WRITE, ...[false, true].map((microphoneEnabled) => ({ deviceId, microphoneEnabled, microphoneSensitivity: 0 })));
  // Still one: switching audio on must not touch the zones.
  expect(service.bodies("PUT /v1/oculin/intrusionzone")).toHaveLength(1);
});

it("tells when the alarm stays on", async () => {
  service.refuse("PUT /v1/oculin/intrusionzone");
  const { user } = openCamera(`${deviceId}/audio-settings`);
  await user.click(await screen.findByLabelText("Enable Audio"));
  await screen.findByText("The audio alarm of the zones could not be switched off.");
  // The zones are written one after the other, so a refusal of the first leaves the second unsent.
  expect(service.bodies("PUT /v1/oculin/linecrossing")).toEqual([]);
});

it("has one slider without a speaker, and sends the camera's current speaker volume with it", async () => {
  openCamera("camera-1/audio-settings");
  const slider = await screen.findByRole("slider");
  // Changed after the page has read the configuration, so the expected 11 can only come from the
  // camera's current record.
  storedCamera("camera-1").config.speakerVolume = 11;
  setField(slider, 25);
  await expectBodies(WRITE, { deviceId: "camera-1", microphoneSensitivity: 25, speakerVolume: 11 });
});
