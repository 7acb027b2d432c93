import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { expectBodies, openCamera, setField, storedCamera } from "~test/cameras";

it("sends the whole integration stream, takes no choice meanwhile, and follows the answer", async () => {
  openCamera("camera-1/video-quality");
  setField(await screen.findByLabelText("Resolution"), "1280x720");
  expect(screen.getByLabelText("Frame Rate")).toBeDisabled();
  await waitFor(() => expect(screen.getByLabelText("Bitrate")).toHaveValue("2048"));
  await expectBodies("POST /v1/oculin/cameraconfigintchan", {
    deviceId: "camera-1",
    resolution: "1280x720",
    frameRate: "15",
    encodeType: "h264",
    maxBitRate: 768,
    bitRateType: "variable",
  });
});

it("shows a custom quality, which can be left but not chosen", async () => {
  storedCamera("camera-1").config.videoQuality = "custom";
  openCamera("camera-1/video-quality");
  const quality = await screen.findByLabelText("Quality");
  expect(quality).toHaveValue("custom");
  expect(screen.getByText("Custom")).toBeDisabled();
  setField(quality, "low");
  await screen.findByText("Video quality settings have been updated");
  expect(storedCamera("camera-1").config.videoQuality).toBe("low");
});
