/*
 * Keeps the SD card settings and the integration stream of a camera, both in one record for each
 * device. Reads return the stored values, and changes are checked first. The stream is answered
 * together with the choices open to it, and its bit rates depend on the resolution held at that
 * moment.
 */
import type { SdCardSettings } from "~/cameras/sd-card/sdCard.slice";
import { ok, Refusal, type Routes } from "../answers";
import { stateById, type World } from "../world";
import { askedCamera, toldCamera } from "./cameraState";
import { between, checkAll, checkSome, isSwitch, oneOf } from "./fieldRules";

/**
 * Waits in real time through `setTimeout`, not on the world's clock.
 */
const FORMATTING_MS = 3000;
/**
 * The second rate of each list is the one used when a requested rate does not fit the resolution.
 */
const BIT_RATES: Record<string, number[]> = {
  "1280x720": [1024, 2048, 4096],
  "704x480": [512, 768, 1024, 1536],
  "352x240": [128, 256, 512],
};
const CHOICES = { resolution: Object.keys(BIT_RATES), encodeType: ["h264", "h265", "mjpeg"], bitRateType: ["constant", "variable"] };

export const recordingOf = stateById(() => ({
  sdCard: { enableRecording: true, overwriteDisk: true, preRecordingTime: 3, recordingStream: 1 } as SdCardSettings,
  stream: { resolution: "704x480", frameRate: "15", encodeType: "h264", maxBitRate: 768, bitRateType: "variable" },
}));

/** The card in a camera, and the stream that it offers to other systems. */
export default function recordingRoutes(routes: Routes, world: World) {
  routes.get("/v1/oculin/sdcard", (call) => ok(call, recordingOf(world, askedCamera(call, world).device.deviceId).sdCard));

  routes.put("/v1/oculin/sdcard", async (call) => {
    const { device, body } = await toldCamera(call, world);
    // Counts the keys sent, so two valid settings together are refused as well. An empty body
    // passes and changes nothing.
    if (Object.keys(body).length > 1) throw new Refusal(400, "The card takes one setting at a time.");
    checkSome(body, {
      enableRecording: isSwitch,
      overwriteDisk: isSwitch,
      preRecordingTime: oneOf([0, 3, 6]),
      recordingStream: between(1, 3),
    });
    Object.assign(recordingOf(world, device.deviceId).sdCard, body);
    return ok(call);
  });

  routes.post("/v1/oculin/sdcard/format", async (call) => {
    await toldCamera(call, world);
    // The answer is held back until the time is over. The card's settings stay as they were.
    await new Promise((formatted) => setTimeout(formatted, FORMATTING_MS));
    return ok(call);
  });

  function integrationStream(deviceId: string) {
    const { stream } = recordingOf(world, deviceId);
    // Looked up anew on each call, so the list follows a change of resolution.
    const choices = { ...CHOICES, bitRateList: BIT_RATES[stream.resolution] };
    return { options: Object.entries(choices).map(([name, values]) => ({ name, values })), stream };
  }

  routes.get("/v1/oculin/cameraconfigintchan", (call) => ok(call, integrationStream(askedCamera(call, world).device.deviceId)));

  routes.post("/v1/oculin/cameraconfigintchan", async (call) => {
    const { device, body } = await toldCamera(call, world);
    checkAll(body, {
      resolution: oneOf(CHOICES.resolution),
      encodeType: oneOf(CHOICES.encodeType),
      bitRateType: oneOf(CHOICES.bitRateType),
      // The rate is kept as text, such as "15", and converted only for the check.
      frameRate: (rate) => between(1, 30)(Number(rate)),
      maxBitRate: oneOf(Object.values(BIT_RATES).flat()),
    });
    const rates = BIT_RATES[body.resolution] ?? [];
    // The check above accepts a rate of any resolution, so the fit is settled here: 768 with
    // "1280x720" is not in that list and becomes 2048.
    recordingOf(world, device.deviceId).stream = { ...body, maxBitRate: rates.includes(body.maxBitRate) ? body.maxBitRate : rates[1] };
    // Read after storing, so the caller gets the corrected rate and the list for the new
    // resolution.
    return ok(call, integrationStream(device.deviceId));
  });
}
