/*
 * Drives the SD card page against a scripted service: single-field writes, a refused write,
 * formatting behind a question, and a failed read.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { expectBodies, openCamera, setField } from "~test/cameras";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";

const UPDATE = "PUT /v1/oculin/sdcard";
const deviceId = "camera-1";

it("writes each setting alone, and takes back one that the camera refuses", async () => {
  const { user } = openCamera("camera-1/sd-settings");
  setField(await screen.findByLabelText("Pre-recording Time"), 6);
  await screen.findByText("SD Card Settings updated");
  // The first write has succeeded by now, so the refusal meets only the switch below.
  service.refuse(UPDATE);
  await user.click(screen.getByLabelText("Enable Recording"));
  await screen.findByText("SD Card Settings failed to update");
  // The switch goes off with the click and must come back on after the refusal.
  await waitFor(() => expect(screen.getByLabelText("Enable Recording")).toBeChecked());
  // The refused body is listed too, and neither body carries the other setting.
  await expectBodies(UPDATE, { deviceId, preRecordingTime: 6 }, { deviceId, enableRecording: false });
});

it("formats only after Yes, and does not keep the user waiting", async () => {
  controlTime();
  const { user } = openCamera("camera-1/sd-settings");
  // Cancel goes first: the single body expected at the end shows that it sent nothing.
  for (const answer of ["Cancel", "Yes"]) {
    await user.click(await screen.findByText("Format"));
    await user.click(screen.getByText(answer));
    // After Yes the dialog must be gone before the clock is moved on.
    expect(screen.queryByRole("dialog")).toBeNull();
  }
  await passTime(3500);
  await screen.findByText("SD disk formatted");
  await expectBodies("POST /v1/oculin/sdcard/format", { deviceId });
});

it("does not show an unread card as switched off", async () => {
  service.refuse("GET /v1/oculin/sdcard");
  openCamera("camera-1/sd-settings");
  await screen.findByText("The SD card settings could not be read.");
  expect(screen.queryByLabelText("Enable Recording")).toBeNull();
});
