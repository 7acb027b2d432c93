/*
 * Reads and changes a camera's streams and the two texts shown in its picture. The writing routes
 * take camera and body from toldCamera, check the values, then change the record. Stream changes
 * are merged field by field into the stored stream, while the two texts are replaced together.
 */
import { DATE_FORMATS } from "~/cameras/osd/OsdSettings";
import { BITRATE_TYPES, MOST_SECONDS_PER_KEY_FRAME, VIDEO_COMPRESSIONS, VIDEO_QUALITIES } from "~/cameras/video/videoOptions";
import type { CameraVideoStream } from "~/cameras/video/videoSettings.slice";
import { ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { askedCamera, toldCamera } from "./cameraState";
import { between, checkAll, checkSome, isSwitch, isText, oneOf, type Rule } from "./fieldRules";

function streamsOf(channels: CameraVideoStream[][], channelId: number) {
  // Channels count from 1 and the array from 0, so channel 1 is index 0. Channel 0, or a value
  // that is no number, finds nothing and is refused.
  const streams = channels[channelId - 1];
  if (!streams) throw new Refusal(400, `The camera has no channel ${channelId}.`);
  return streams;
}

/**
 * The limits come from the stream as it is stored: at a frame rate of 15, the interval starts at
 * 15 and ends at 15 times the most seconds per key frame.
 */
const streamRules = ({ resolutionList, bitrateList, frameRate = 1, frameRateLimit = 30 }: CameraVideoStream) => ({
  resolution: oneOf(resolutionList),
  videoQuality: oneOf(VIDEO_QUALITIES),
  frameRate: between(1, frameRateLimit),
  frameInterval: between(frameRate, MOST_SECONDS_PER_KEY_FRAME * frameRate),
  bitrateType: oneOf(BITRATE_TYPES),
  videoCompression: oneOf(VIDEO_COMPRESSIONS),
  bitrate: oneOf(bitrateList),
});

const isFraction: Rule = (value) => typeof value === "number" && value >= 0.001 && value <= 1;

function checkedText({ enabled, value, x, y }: Record<string, never> = {}, valueRule: Rule) {
  // Only these four fields are passed on, so others in the request never reach the camera. A
  // missing text becomes four undefined values for the rules to judge.
  return checkAll({ enabled, value, x, y }, { enabled: isSwitch, value: valueRule, x: isFraction, y: isFraction });
}

/** The streams, and the texts that are burnt into them. */
export default function videoSettingsRoutes(routes: Routes, world: World) {
  routes.get("/v1/oculin/videosettings", (call) => {
    const channelId = Number(call.req.query("channelId") ?? 1);
    return ok(call, { channelId, streams: streamsOf(askedCamera(call, world).camera.channels, channelId) });
  });

  routes.put("/v1/oculin/videosettings", async (call) => {
    const { camera, body } = await toldCamera(call, world);
    const streams = streamsOf(camera.channels, body.channelId);
    for (const { streamId, ...change } of body.streams ?? []) {
      const stream = streams.find((one) => one.streamId === streamId);
      if (!stream) throw new Refusal(400, `The camera has no stream ${streamId}.`);
      Object.assign(stream, checkSome(change, streamRules(stream)));
    }
    return ok(call);
  });

  routes.get("/v1/oculin/osd", (call) => {
    const { camera } = askedCamera(call, world);
    if (call.req.query("channelId") !== "1") throw new Refusal(400, "The display is read from channel 1.");
    return ok(call, camera.osd);
  });

  routes.put("/v1/oculin/osd", async (call) => {
    const { camera, body } = await toldCamera(call, world);
    if (body.channelId !== "0") throw new Refusal(400, "The display is written to channel 0.");
    // Both texts are checked before the assignment, so a refusal of the second leaves the first
    // unchanged too.
    camera.osd = { deviceName: checkedText(body.deviceName, isText), timeFormat: checkedText(body.timeFormat, oneOf(DATE_FORMATS)) };
    return ok(call);
  });
}
