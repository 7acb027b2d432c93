/*
 * Drives the alarm pages as a user would, against a fake service whose stored cameras, request
 * bodies and answers the tests can inspect, hold back or refuse. The cases cover what each page
 * writes, which options it offers, and what it shows when answers come late or fail.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { expectBodies, findCard, openCamera, setField, storedCamera } from "~test/cameras";
import { PIER_DEVICES } from "~test/devicePage";
import { service } from "~test/service";

const deviceId = "deterrence-camera-1";

const optionsOf = (label: string) =>
  within(screen.getByLabelText(label))
    .getAllByRole("option")
    .map(({ textContent }) => textContent);

// Changing just the repeat must still send the stored phrase and volume.
it("saves the audio alarm's phrase, repeat and volume", async () => {
  const { user } = openCamera(`${deviceId}/audio-alarm`);
  const form = await findCard("Audio Alarm Configuration");
  setField(await form.findByLabelText("Repeat"), 10);
  await user.click(form.getByText("Save"));
  await screen.findByText("Audio Alarm updated");
  expect(service.bodies("PUT /v1/oculin/audioalarm")).toEqual([{ deviceId, voice: "You are being recorded", repeat: 10, volume: 60 }]);
});

it("plays a test once it has a volume, and stops it even when Stop comes before Play's answer", async () => {
  const { user } = openCamera(`${deviceId}/audio-alarm`);
  const test = await findCard("Audio Alarm Test");
  // Stop becomes enabled once the audio settings are read. Waiting for it first means that the
  // disabled Play on the next line is due to the volume of 0, not to a read still under way.
  await waitFor(() => expect(test.getByText("Stop")).toBeEnabled());
  expect(test.getByText("Play")).toBeDisabled();
  setField(test.getByRole("slider"), 30);

  // Keeps the start unanswered while Stop is clicked. After the release both messages must appear,
  // and the camera must hold no test, which would fail if the stop had been handled before the
  // start.
  const release = service.hold("POST /v1/oculin/audioalarmtest");
  await user.click(test.getByText("Play"));
  await user.click(test.getByText("Stop"));
  await expectBodies("POST /v1/oculin/audioalarmtest", { deviceId, voice: "Hello, Welcome", repeat: 1, volume: 30 });
  release();
  await screen.findByText("Test updated");
  await screen.findByText("Test stopped");
  expect(storedCamera(deviceId).audioAlarmTest).toBeUndefined();
});

it.each([
  { camera: "floodlight-camera-1", day: ["Flashing", "On", "Off"], night: ["Flashing", "On", "Off"], light: "Night Light" },
  { camera: deviceId, day: ["Flashing", "On"], night: ["Flashing", "Full brightness"], light: "Color at night" },
])("offers $camera its own light modes", async ({ camera, day, night, light }) => {
  // Turns the schedule off so that the last check can show that the card follows this flag.
  storedCamera(camera).lightAlarm.hasSchedule = false;
  openCamera(`${camera}/light-alarm`);
  await screen.findByText(light);
  expect([optionsOf("Day Light Mode"), optionsOf("Night Light Mode")]).toEqual([day, night]);
  setField(screen.getByLabelText("Duration"), 30);
  await screen.findByText("Light Alarm updated");
  // Unlike the audio form, this page sends the changed field alone.
  expect(service.bodies("PUT /v1/oculin/lightalarm")).toEqual([{ deviceId: camera, duration: 30 }]);
  expect(screen.queryByText("Schedule Light Alarm")).toBeNull();
});

it("writes one deterrence field at a time, and shows the stored one after a failure", async () => {
  // With no stored repeat, the page falls back to 5. Seeing "5 times" at the end therefore shows
  // that the refused choice of 1 has gone from the select.
  storedCamera("ptz-camera-1").audioAlarm.repeat = undefined;
  service.refuse("PUT /v1/oculin/audioalarm");
  openCamera("ptz-camera-1/deterrence-controls");
  setField(await screen.findByLabelText("Light Mode"), "on");
  await expectBodies("PUT /v1/oculin/lightalarm", { deviceId: "ptz-camera-1", lightMode: "on" });
  setField(screen.getByLabelText("Repeat"), 1);
  await screen.findByText("Could not update settings");
  await screen.findByDisplayValue("5 times");
});

// Leaves the page during a save and comes back before the answer, when the camera's own record may
// still be the old one.
it("starts a form that is reopened during its save from what was saved", async () => {
  const { user, goTo } = openCamera(`${deviceId}/audio-alarm`);
  const form = await findCard("Audio Alarm Configuration");
  setField(await form.findByLabelText("Repeat"), 10);
  const release = service.hold("PUT /v1/oculin/audioalarm");
  await user.click(form.getByText("Save"));
  await goTo(`${PIER_DEVICES}/${deviceId}/audio-settings`);
  await screen.findByText("Enable Audio");
  await goTo(`${PIER_DEVICES}/${deviceId}/audio-alarm`);
  const reopened = await findCard("Audio Alarm Configuration");
  // The second read goes out while the write is still held, so it can bring back the repeat from
  // before the save. The reopened form must show 10 all the same.
  await waitFor(() => expect(service.requests("GET /v1/oculin/audioalarm")).toHaveLength(2));
  release();
  expect(await reopened.findByLabelText("Repeat")).toHaveValue("10");
});
