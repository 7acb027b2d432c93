/*
 * Drives the video settings page through its visible fields and checks the requests and stored
 * values that result. The three tests cover which fields each stream offers, when a typed number
 * is sent or given up, and how a change of channel treats a number still waiting.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { expectBodies, findCard, openCamera, setField, storedCamera } from "~test/cameras";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";

const READ = "GET /v1/oculin/videosettings";
const WRITE = "PUT /v1/oculin/videosettings";

/**
 * Lists the fields that can be edited, in the order of the labels here and not that of the card. A
 * field that is missing gives undefined instead of false, so it is left out just like a disabled
 * one.
 */
async function enabledFields(name: string) {
  const card = await findCard(name);
  const labels = ["Resolution", "Video Quality", "Frame Rate", "I-Frame Interval", "Video Compression", "Bitrate (KBPS)", "Profile"];
  return labels.filter((label) => card.queryByLabelText(label)?.hasAttribute("disabled") === false).join(", ");
}

it("offers each stream its own fields, and swaps bitrate for quality with the bitrate type", async () => {
  openCamera("ptz-camera-1/video-settings");
  expect(await enabledFields("Main Stream")).toBe("Resolution, Frame Rate, I-Frame Interval, Video Compression, Bitrate (KBPS)");
  expect(await enabledFields("Sub Stream")).toBe("Video Quality");
  expect(await enabledFields("Stream 4")).toBe("Resolution, Frame Rate, Bitrate (KBPS)");
  expect([screen.queryByText("Stream 3"), screen.queryByLabelText("Channel ID")]).toEqual([null, null]);
  // A camera without a channel choice must be read with its device id alone.
  expect(service.requests(READ)[0].query).toEqual({ deviceId: "ptz-camera-1" });

  const main = await findCard("Main Stream");
  expect(main.getByLabelText("Profile")).toHaveDisplayValue("High Profile");
  setField(main.getByLabelText("Bitrate (KBPS)"), 8192);
  setField(main.getByLabelText("Bitrate Type"), "VBR");
  await waitFor(() => expect(storedCamera("ptz-camera-1").channels[0][0]).toMatchObject({ bitrate: 8192, bitrateType: "VBR" }));
  // With VBR the bitrate field gives way to video quality.
  expect(await enabledFields("Main Stream")).toBe("Resolution, Video Quality, Frame Rate, I-Frame Interval, Video Compression");
});

it("sends only the whole of a number that passes, and shows the camera's own after a refusal", async () => {
  controlTime();
  openCamera("ptz-camera-1/video-settings");
  const rate = (await findCard("Main Stream")).getByLabelText("Frame Rate");
  // Each pair stands for the keystrokes of one number: 3 then 31, later 2 then 25. Only 25 is
  // expected in a request, so neither the half-typed numbers nor the invalid 31 may be sent.
  for (const typed of [3, 31]) setField(rate, typed);
  await passTime(1500);
  expect(rate).toBeInvalid();
  for (const typed of [2, 25]) setField(rate, typed);
  await passTime(1000);
  await screen.findByText("Setting updated");
  await expectBodies(WRITE, { deviceId: "ptz-camera-1", channelId: 1, streams: [{ streamId: 1, frameRate: 25 }] });

  service.refuse(WRITE);
  setField(rate, 10);
  fireEvent.blur(rate);
  await screen.findByText("There was an error, please try again");
  // The refused 10 gives way to 25, the last value that was accepted.
  await waitFor(() => expect(rate).toHaveValue(25));
});

it("follows a fisheye camera's channel, and sends a waiting number to the channel it was typed for", async () => {
  const deviceId = "fisheye-camera-1";
  openCamera(`${deviceId}/video-settings`);
  setField((await findCard("Main Stream")).getByLabelText("Frame Rate"), 12);
  setField(screen.getByLabelText("Channel ID"), 4);
  // The channel choice goes out first, yet the waiting 12 must still name channel 1. Channel 4
  // then shows its own 30.
  await expectBodies(WRITE, { deviceId, channelId: 4 }, { deviceId, channelId: 1, streams: [{ streamId: 1, frameRate: 12 }] });
  expect((await findCard("Main Stream")).getByLabelText("Frame Rate")).toHaveValue(30);
  expect(screen.queryByText("Stream 4")).toBeNull();
  expect(service.requests(READ).map(({ query }) => query)).toContainEqual({ deviceId, channelId: "4" });
});
