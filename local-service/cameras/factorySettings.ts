/*
 * Supplies the image settings and video streams that a camera starts with, fitted to its kind.
 * cameraOf uses both when it builds a record, and the image settings are built again when a user
 * restores the defaults. Each call returns new objects, because the routes change the image
 * settings in place.
 */
import type { ImageSettings } from "~/cameras/image/ImageSettings";
import { imageOptions } from "~/cameras/image/imageOptions";
import type { CameraVideoStream } from "~/cameras/video/videoSettings.slice";
import type { kindOf } from "./cameraModels";

type Kind = ReturnType<typeof kindOf>;

/**
 * The order matters: OC-820-PTZ has deterrence too, but must be caught first to get the infrared
 * light. OC-820-TURRET falls through to white light, and a fisheye to the empty mode, which makes
 * the image routes accept only the plain overexposure modes.
 */
function illuminationOf({ isPtz, hasDeterrence, isFloodlight }: Kind) {
  if (isPtz || isFloodlight) return "irLight";
  return hasDeterrence ? "whiteLight" : "";
}

export function factoryImageSettings(kind: Kind): ImageSettings {
  const { isPtz, hasDeterrence, isFloodlight, isFisheye } = kind;
  // A PTZ camera has deterrence without a white light. The same flag marks smart IR as disabled
  // below.
  const hasWhiteLight = hasDeterrence && !isPtz;
  // The Supported fields tell what the camera can do, the later ones hold present values.
  // shutterValue and shutterUpLimit are positions in shutterValuesSupported, counted from 0: 3
  // stands for 1/60 and 1 for 1/15. Reordering that list changes what they mean.
  return {
    panTiltSupported: isPtz,
    zoomSupported: hasDeterrence,
    focusSupported: hasDeterrence,
    rotationSupported: !isPtz && !isFisheye,
    mirrorSupported: !isFisheye,
    flipSupported: !isFisheye,
    antiflickerSupported: !isFloodlight,
    whiteLightSupported: hasWhiteLight,
    smartIRSupported: !isFloodlight,
    smartIRDisabled: hasWhiteLight,
    dayNightModeSupported: true,
    exposureCompensationSupported: true,
    activeDeterrenceSupported: hasDeterrence,
    floodlight: isFloodlight,
    dayNightModeValuesSupported: imageOptions.dayNightMode.map(({ value }) => value),
    shutterValuesSupported: ["1/3", "1/15", "1/30", "1/60", "1/250", "1/1000", "1/10000"],
    redGainMax: 100,
    blueGainMax: 100,

    brightness: 50,
    contrast: 50,
    hue: 50,
    saturation: 55,
    sharpness: 128,
    noiseReduction: "96",
    rotation: "0",
    mirror: false,
    flip: false,
    frequency: "60HZ",
    antiflickerMode: "off",
    illuminationMode: illuminationOf(kind),
    imageOverExposureMode: hasDeterrence ? "off" : "",
    whiteLight: hasDeterrence ? "auto" : "off",
    whiteLightStrength: 50,
    whiteLightOnTime: "19:00",
    whiteLightOffTime: "06:00",
    infraredMode: "auto",
    smartIR: false,
    smartIRLevel: 1,
    smartIRV2: isPtz ? "auto" : "",
    smartIRV2Level: 50,
    wideDynamicRange: true,
    dayNightMode: "auto",
    dayNightModeAutoSensitivity: "medium",
    dayNightModeAutoDelay: 10,
    dayNightModeTimingDayTime: "07:00",
    dayNightModeTimingNightTime: "19:00",
    whiteBalanceMode: "auto",
    whiteBalanceRed: 50,
    whiteBalanceBlue: 50,
    exposureCompensation: "HWDR",
    wdrLevel: "medium",
    hlcStartTime: "20:00",
    hlcEndTime: "05:00",
    blcLocation: "center",
    shutterMode: 0,
    shutterValue: 3,
    shutterUpLimit: 1,
  };
}

export function factoryStreams({ isFloodlight }: Kind): CameraVideoStream[] {
  // A stream starts with the first resolution and the second bitrate of its lists, so a bitrate
  // list needs at least two entries. The frame interval is four times the frame rate: 30 gives
  // 120, 15 gives 60.
  const stream = (streamId: number, frameRateLimit: number, resolutionList: string[], bitrateList: number[], profile: string) => ({
    streamId,
    resolution: resolutionList[0],
    resolutionList,
    videoQuality: "higher",
    frameRate: frameRateLimit,
    frameRateLimit,
    frameInterval: 4 * frameRateLimit,
    bitrateType: "CBR",
    videoCompression: "H264",
    bitrate: bitrateList[1],
    bitrateList,
    profile,
  });
  // By those rules stream 1 starts at 3840x2160 with a bitrate of 4096, and stream 3 at 640x480
  // with 512.
  const streams = [
    stream(1, 30, ["3840x2160", "2560x1440", "1920x1080"], [2048, 4096, 6144, 8192], "highProfile"),
    stream(2, 15, ["1280x720", "640x480"], [512, 1024, 2048], "mainProfile"),
    stream(3, 15, ["640x480"], [256, 512], "baseLine"),
    stream(4, 15, ["704x480", "352x240"], [128, 256, 512], "baseLine"),
  ];
  // A floodlight has only streams 1 and 2.
  return isFloodlight ? streams.slice(0, 2) : streams;
}
