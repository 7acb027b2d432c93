/*
 * Builds the state that the camera routes share and finds the camera that a call is about. Reads
 * enter through askedCamera and writes through toldCamera; both pass through reach, which checks
 * the device before it hands out the record, the kind and the state. Routes change that state in
 * place, and later reads answer from it.
 */
import type { CameraRebootSchedule, CameraTimeSettings } from "~/cameras/clock/cameraClock";
import type { CameraConfig } from "~/cameras/config/cameraConfig.slice";
import type { FloodlightSettings, WifiClientSettings } from "~/cameras/floodlight/floodlight.slice";
import type { OsdSettings } from "~/cameras/osd/OsdSettings";
import { type Call, Refusal } from "../answers";
import { withH265Streams } from "../live-video/streamCodecs";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";
import { kindOf } from "./cameraModels";
import { factoryDetection } from "./factoryDetection";
import { factoryImageSettings, factoryStreams } from "./factorySettings";

/** The one record behind all paths of a camera or recorder. */
export const cameraOf = stateById((deviceId, world) => {
  // A device that is not in the world still gets a record: with an empty model every flag of
  // kindOf is false, which gives a plain camera with one channel.
  const { name = "", model = "" } = world.devices.get(deviceId) ?? {};
  const kind = kindOf({ model });
  // The abilities follow from the kind. OC-820-TURRET has deterrence and no pan and tilt, so it
  // supports both alarm schedules; OC-820-PTZ has deterrence as well but supports neither
  // schedule, nor a microphone.
  return {
    config: {
      microphoneEnabled: true,
      microphoneSupported: !kind.isPtz,
      microphoneSensitivity: 60,
      speakerVolume: 50,
      speakerSupported: kind.hasDeterrence || kind.isFloodlight,
      activeDeterrenceSupported: kind.hasDeterrence,
      audioAlarmScheduleSupported: kind.hasDeterrence && !kind.isPtz,
      lightAlarmScheduleSupported: kind.hasDeterrence && !kind.isPtz,
      videoQuality: "high",
    } as CameraConfig,
    time: {
      name: "EST5EDT,M3.2.0,M11.1.0",
      ntpServer: "time.velmora.example",
      ntpSyncInterval: 1440,
      synchronizeType: "NTP",
      timeFormat: "12h",
    } as CameraTimeSettings,
    /** How far the clock was set ahead of the right time. */
    clockErrorMs: 0,
    reboot: { day: "sunday", time: "03:30", enabled: true } as CameraRebootSchedule,
    image: factoryImageSettings(kind),
    /** The streams of each channel, the first channel first. */
    channels: withH265Streams(
      Array.from({ length: kind.isFisheye ? 4 : 1 }, () => factoryStreams(kind)),
      world.devices.get(deviceId)?.h265Streams as number[] | undefined,
    ),
    osd: {
      deviceName: { enabled: true, value: name, x: 0.02, y: 0.92 },
      timeFormat: { enabled: true, value: "month-day-year", x: 0.02, y: 0.03 },
    } as OsdSettings,
    ...factoryDetection(kind),
    ptzLock: false,
    floodlight: { mode: "schedule", scheduleStart: "19:00", scheduleEnd: "06:00", brightness: 80, temperature: 4000 } as FloodlightSettings,
    wifi: { ssidName: "Pier 7 Cameras", securityMode: "wpa2-psk", ssidPassword: newPassword() } as WifiClientSettings,
    credentials: {
      supportAdminUsername: "SupportAdmin",
      supportAdminPassword: newPassword(),
      systemConnectUsername: "SystemConnect",
      systemConnectPassword: newPassword(),
      supportOnvifUsername: "SystemConnectONVIF",
      supportOnvifPassword: newPassword(),
    },
  };
});

function newPassword() {
  // The first 13 characters of a UUID are eight hex digits, a hyphen and four more hex digits.
  return crypto.randomUUID().slice(0, 13);
}

/**
 * The brand is checked before cameraOf runs, so no camera state is handed out through here for a
 * device of another brand. The model alone decides the kind, so it is worked out anew on each
 * call.
 */
function reach(call: Call, world: World, deviceId: unknown) {
  const device = reachableDevice(call, world, deviceId);
  if (device.brand !== "Oculin") throw new Refusal(400, "The device is no camera or recorder.");
  return { device, kind: kindOf(device), camera: cameraOf(world, device.deviceId) };
}

/** The connected camera that a read names in its query. */
export const askedCamera = (call: Call, world: World) => reach(call, world, call.req.query("deviceId"));

/** The connected camera that a write names in its body, and the rest of that body. */
export async function toldCamera(call: Call, world: World) {
  // The deviceId is taken out because checkSome refuses every field that has no rule, and the rule
  // tables of the routes do not list it.
  const { deviceId, ...body } = await call.req.json();
  return { ...reach(call, world, deviceId), body };
}
