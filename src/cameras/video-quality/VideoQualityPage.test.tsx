/*
 * Checks the video-quality page against a simulated service: what a change sends, how a custom
 * quality is presented and how a refused change falls back to the stored value.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { recordingOf } from "~service/cameras/recording.routes";
import { expectBodies, openCamera, setField, storedCamera } from "~test/cameras";
import { service } from "~test/service";

it("sends the whole integration stream as the camera has it now, takes no choice meanwhile, and follows the answer", async () => {
  openCamera("camera-1/video-quality");
  const resolution = await screen.findByLabelText("Resolution");
  // Changed after the page has loaded, so the expected body can hold "h265" only if the stream is
  // read again before sending.
  recordingOf(service.world, "camera-1").stream.encodeType = "h265";
  setField(resolution, "1280x720");
  expect(screen.getByLabelText("Frame Rate")).toBeDisabled();
  // The request below carries 768 while the select ends at 2048, so the shown bitrate has to come
  // from the answer, not from what was sent.
  await waitFor(() => expect(screen.getByLabelText("Bitrate")).toHaveValue("2048"));
  await expectBodies("POST /v1/oculin/cameraconfigintchan", {
    deviceId: "camera-1",
    resolution: "1280x720",
    frameRate: "15",
    encodeType: "h265",
    maxBitRate: 768,
    bitRateType: "variable",
  });
});

it("shows a custom quality, which can be left but not chosen", async () => {
  storedCamera("camera-1").config.videoQuality = "custom";
  openCamera("camera-1/video-quality");
  const quality = await screen.findByLabelText("Quality");
  expect(quality).toHaveValue("custom");
  // This is the option, not the select, which must stay usable so that the user can move to
  // another quality.
  expect(screen.getByText("Custom")).toBeDisabled();
  setField(quality, "low");
  await screen.findByText("Video quality settings have been updated");
  expect(storedCamera("camera-1").config.videoQuality).toBe("low");
});

// One case for each section, as they save by different routes.
it.each([
  { label: "Quality", route: "PUT /v1/oculin/cameraconfig", chosen: "low", stored: "high" },
  { label: "Frame Rate", route: "POST /v1/oculin/cameraconfigintchan", chosen: "20", stored: "15" },
])("takes a refused $label back", async ({ label, route, chosen, stored }) => {
  service.refuse(route);
  openCamera("camera-1/video-quality");
  setField(await screen.findByLabelText(label), chosen);
  // The choice shows at once, before the service has answered; the stored value returns after the
  // refusal.
  expect(screen.getByLabelText(label)).toHaveValue(chosen);
  await screen.findByText("Video quality settings could not be updated, please try again later");
  await waitFor(() => expect(screen.getByLabelText(label)).toHaveValue(stored));
});
