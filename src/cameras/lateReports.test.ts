/*
 * Checks that a stored record tells what was written while the device still reports its former
 * state. The table sends two writes per row and compares what the record shows with what is held
 * in the end. The tests after it cover single cases: numbers given by the camera, a colleague's
 * change, a restore, and reads that combine several sources. Those that need lateness set the
 * service's report delay and move its clock by hand.
 */
import { expect, it } from "vitest";
import { api } from "~/services/api";
import { type StoredRecord, storedRecord } from "~/services/storedRecord";
import { ptzOf } from "~service/cameras/ptzSettings.routes";
import { storedCamera } from "~test/cameras";
import { send } from "~test/endpoints";
import { changeTwice } from "~test/lateReports";
import { service } from "~test/service";
import { thenLoadAnew } from "~test/tabs";
import { storedImageSettings } from "./image/imageSettings.slice";
import type { PtzTrace } from "./ptz/settings/ptzRecords";
import { storedPtzTraces } from "./ptz/settings/ptzSettings.slice";
import { storedPushNotifications } from "./push/pushNotifications.slice";
import { channelReadsApi } from "./recorders/channelReads.slice";
import type { LinkedCameraData } from "./recorders/linkedCamera";
import { storedSchedule } from "./schedule/eventSchedule.slice";

// Loads every slice for its side effect, so that the endpoints are registered on api. The table
// names them as plain strings, and one whose slice nobody imported would not be found.
import.meta.glob("./**/*.slice.ts", { eager: true });

type Fields = Record<string, unknown>;
/** What a write sends besides the device. Where the whole record or list goes out, it is made of a fresh one. */
type Write = [name: string, fields: Fields | ((fresh: never) => object)];
/**
 * The read is the endpoint whose record is checked, and argument holds what it needs besides the
 * device, such as a stream or region. The writes may belong to other endpoints than the read.
 */
type Row = [deviceId: string, read: string, first: Write, second: Write, argument?: object];

/** `fields` by turns, through the same write. */
const twice = (name: string, first: Write[1], second: Write[1]): [Write, Write] => [
  [name, first],
  [name, second],
];

/**
 * The trace has a single stop, so name and preset number are all that tell two traces apart.
 */
const trace = (traceName: string, presetId: number) => ({ traceName, presets: [{ presetId, presetHoldTime: 5, presetSpeed: 1 }] });
/**
 * Tasks differ only in their start, so dropping the 7:30 one leaves a list that is plainly shorter
 * and otherwise equal.
 */
const task = (startTime: string) => ({ ptzFunction: "Preset", ptzFunctionId: 2, startTime, endTime: "23:00" });
const home = { location: "Preset", number: 70, run: true, waitTime: 30 };
/**
 * Serves as the second write for the preset list and also for the trace list, where it checks that
 * deleting a preset keeps a trace written just before.
 */
const deleteGate: Write = ["deletePtzPreset", { presetId: 1, id: 1, presetName: "Gate" }];

/**
 * The points come to (0.1, 0.95), (0.4, 0.8) and (0.8, 0.6).
 */
const outline = [0.1, 0.4, 0.8].map((x) => ({ x, y: 1 - x / 2 }));
/**
 * All regions share one outline and stream, so a mix-up between them shows in the id or the name.
 */
const area = (regionId: number, regionName: string) => ({ streamIndex: 0, regionId, regionName, points: outline, personDetection: true });

/**
 * Both Wi-Fi writes spread this and differ in the password alone.
 */
const wifi = { mode: "managed", pairwise: "CCMP+TKIP", ssidName: "Yard", securityMode: "wpa2-psk" };
const text = { enabled: true, value: "Porch", x: 0.7, y: 0.001, position: "Top Right" };

type Channels = { channels: { number: number; name: string }[] };
/**
 * Takes the number and name now and the list later, when the write is made. The whole list goes
 * out with one name replaced, so a second write built from a list that lacks the first name would
 * undo it: channel 2 becomes "Dock" while channel 1 falls back from "Slip".
 */
const renamed = (number: number, name: string) => (fresh: Channels) => ({
  channels: fresh.channels.map((channel) => (channel.number === number ? { ...channel, name } : channel)),
});

/** A clock runs on, and a new trace gets its number from the camera. */
const settingsOf = ({ currentTime: _time, traces, ...answer }: { currentTime?: unknown; traces?: PtzTrace[] }) => ({
  ...answer,
  traces: traces?.map(({ traceId: _number, ...trace }) => trace),
});

// Rows vary in what they can catch. Writes to different fields, such as brightness 70 and then
// smartIR, must both survive. Writes to the same field, such as ptzLock true and then false, must
// leave the later one. Pairs of different endpoints check that a write reaches a record it does
// not belong to, and creating and deleting a trace is tried in both orders.
it.each<Row>([
  ["ptz-camera-1", "getPtzPresets", ["createPtzPreset", { presetId: 9, presetName: "Slipway" }], deleteGate],
  ["ptz-camera-1", "getPtzTraces", ["createPtzTrace", trace("Night", 70)], deleteGate],
  ["ptz-camera-1", "getPtzTraces", ["deletePtzTrace", { traceId: 1 }], ["createPtzTrace", trace("Night", 70)]],
  ["ptz-camera-1", "getPtzTraces", ["createPtzTrace", trace("Night", 70)], ["deletePtzTrace", { traceId: 1 }]],
  [
    "ptz-camera-1",
    "getPtzGroup",
    ["setPtzGroupSlot", { index: 5, traceId: 1, traceName: "Rounds" }],
    ["updatePtzTrace", { traceId: 1, ...trace("Day", 2) }],
  ],
  ["ptz-camera-1", "getPtzTasks", ...twice("updatePtzTasks", { tasks: [task("7:30"), task("9:00")] }, { tasks: [task("9:00")] })],
  ["ptz-camera-1", "getPtzHome", ...twice("updatePtzHome", home, { ...home, location: "Random Scanning", number: null })],
  ["ptz-camera-1", "getOculinPtzlockV1", ...twice("putOculinPtzlockV1", { ptzLock: true }, { ptzLock: false })],
  ["ptz-camera-1", "getOculinSmarttrackingV1", ...twice("putOculinSmarttrackingV1", { smartTrackingMode: "auto" }, { returnToHome: 9 })],

  [
    "camera-1",
    "getOculinOsdV1",
    ...twice(
      "putOculinOsdV1",
      ({ timeFormat }: Fields) => ({ channelId: "0", deviceName: text, timeFormat }),
      ({ deviceName, timeFormat }: { deviceName: object; timeFormat: object }) => ({
        channelId: "0",
        deviceName,
        timeFormat: { ...timeFormat, enabled: false },
      }),
    ),
    { channelId: "1" },
  ],
  ["camera-1", "regionsOfInterest", ...twice("putOculinRegionofinterestV1", area(1, "Path"), area(0, "Gate")), { streamIndex: 0 }],
  [
    "camera-1",
    "getOculinRegionofinterestV1",
    ...twice("putOculinRegionofinterestV1", area(1, "Path"), { ...area(1, "Road"), vehicleDetection: true }),
    { streamIndex: 0, regionId: 1 },
  ],
  [
    "camera-1",
    "getEventSchedule",
    ...twice(
      "updateEventSchedule",
      ({ items }: { items: object[] }) => ({ type: "intrusion", items: items.slice(1) }),
      ({ items }: { items: object[] }) => ({ type: "intrusion", items: [...items, { day: "sunday", start: "07:00", end: "08:15" }] }),
    ),
    { type: "intrusion" },
  ],
  [
    "camera-1",
    "getOculinVideosettingsV1",
    ...twice(
      "putOculinVideosettingsV1",
      { channelId: 1, streams: [{ streamId: 1, frameRate: 12 }] },
      { channelId: 1, streams: [{ streamId: 1, videoCompression: "H265" }] },
    ),
  ],
  [
    "camera-1",
    "getIntegrationStream",
    ...twice(
      "setIntegrationStream",
      ({ stream }: { stream: object }) => ({ ...stream, resolution: "1280x720" }),
      ({ stream }: { stream: object }) => ({ ...stream, encodeType: "h265" }),
    ),
  ],
  ["camera-1", "getOculinImagesettingsV1", ...twice("putOculinImagesettingsV1", { brightness: 70 }, { smartIR: true })],
  ["camera-1", "getCameraConfig", ...twice("updateCameraConfig", { microphoneEnabled: false }, { speakerVolume: 5 })],
  ["camera-1", "getSdCardSettings", ...twice("updateSdCardSetting", { overwriteDisk: false }, { preRecordingTime: 6 })],
  ["camera-1", "activityZones", ...twice("updateActivityZones", { enabled: false }, { triggerSdCardSnapshot: true })],
  ["camera-1", "intrusionZone", ...twice("updateIntrusionZone", { intrusionArea1: [] }, { lightAlarm: true })],
  ["camera-1", "lineCrossing", ...twice("updateLineCrossing", { lineCrossingDetectionEnabled: true }, { audioAlarm: true })],
  ["camera-1", "getOculinTimesettingsV1", ...twice("putOculinTimesettingsV1", { timeFormat: "24h" }, { ntpServer: "time.example" })],
  [
    "camera-1",
    "getOculinAutorebootV1",
    ...twice("postOculinAutorebootV1", { day: "monday", time: "04:00", enabled: true }, { day: "monday", time: "04:00", enabled: false }),
  ],

  ["deterrence-camera-1", "getOculinLightalarmV1", ...twice("putOculinLightalarmV1", { duration: 20 }, { frequency: "high" })],
  ["deterrence-camera-1", "getOculinAudioalarmV1", ...twice("putOculinAudioalarmV1", { repeat: 1 }, { volume: 5 })],
  ["wireless-floodlight-camera-1", "getOculinFloodlightV1", ...twice("putOculinFloodlightV1", { brightness: 20 }, { temperature: 5000 })],
  [
    "wireless-floodlight-camera-1",
    "getOculinWificlientV1",
    ...twice("putOculinWificlientV1", { ...wifi, ssidPassword: "first-one" }, { ...wifi, ssidPassword: "second-one" }),
  ],

  ["recorder-1", "getRecorderChannels", ...twice("updateRecorderChannels", renamed(1, "Slip"), renamed(2, "Dock"))],
  [
    "recorder-1",
    "getRecorderChannels",
    ["putOculinChannelsettingsV1", { channels: [{ number: 1, cameraName: "Slip" }] }],
    [
      "updateExistingLinkedCamera",
      { channelId: "2", name: "Dock", ipAddress: "", ipPort: 80, username: "", password: "", status: "online" },
    ],
  ],
  [
    "recorder-1",
    "getOculinChannelsettingsV1",
    ...twice(
      "putOculinChannelsettingsV1",
      { channels: [{ number: 1, cameraName: "Slip" }] },
      { channels: [{ number: 2, cameraName: "Dock" }] },
    ),
  ],
  [
    "recorder-1",
    "getOculinRecordersettingsV1",
    ...twice(
      "postOculinRecordersettingsV1",
      (fresh: object) => ({ ...fresh, enableRecording: false }),
      (fresh: object) => ({ ...fresh, overwriteHardDrive: true }),
    ),
  ],
  [
    "recorder-1",
    "getOculinPushnotificationsV1",
    ...twice(
      "postOculinPushnotificationsV1",
      { pushNotifications: [{ channelId: 1, lineCrossing: true, intrusionZone: false }] },
      { pushNotifications: [1, 2].map((channelId) => ({ channelId, lineCrossing: false, intrusionZone: true })) },
    ),
  ],
  [
    "camera-bridge-1",
    "getOculinbridgeDetectionconfigV1",
    ...twice(
      "putOculinbridgeDetectionconfigV1",
      (fresh: object) => ({ ...fresh, personDetection: false }),
      (fresh: object) => ({ ...fresh, vehicleDetection: true }),
    ),
  ],
])("%s: %s tells what was written before the device does", async (deviceId, read, first, second, argument) => {
  // Looked up by name, so the compiler cannot know the endpoint's type; the casts here and below
  // stand in for it. A misspelled name would give undefined and show only when the test runs.
  const endpoint = (api.endpoints as object as Record<string, never>)[read];
  const record = storedRecord(endpoint, { deviceId, ...argument } as never) as StoredRecord<object>;
  // The callback runs for each of the two changes; time tells which, and fresh is the answer a
  // whole-record write is built from.
  const { shown, held } = await changeTwice(record, (fresh, time) => {
    const [name, fields] = time === 1 ? first : second;
    // deviceId comes last so that a field of the same name in a fresh record cannot redirect the
    // write.
    return send(name, { ...(typeof fields === "function" ? fields(fresh as never) : fields), deviceId });
  });
  // Both sides lose the clock and the trace numbers first, because these may differ even when
  // every setting agrees.
  expect(settingsOf(shown)).toEqual(settingsOf(held));
});

it("a new trace stands in the list once, whatever number the camera gives it", async () => {
  const deviceId = "ptz-camera-1";
  service.signIn();
  // The list must be read before the write, so that the record already holds one that the new
  // trace has to join.
  await storedPtzTraces(deviceId).read();
  await send("createPtzTrace", { deviceId, ...trace("Night", 70) });
  // Index 1 is the trace just created, behind the one the camera had. Renumbering it in the
  // service makes sure that the page cannot have known the number beforehand.
  ptzOf(service.world, deviceId).traces[1].traceId = 5;
  // Exactly two numbers are expected. Matching the written trace to the reported one by number
  // would fail here and leave it in the list twice.
  expect((await storedPtzTraces(deviceId).read()).traces?.map(({ traceId }) => traceId)).toEqual([1, 5]);
});

it("a new trace stands once in a list that is first read after it, and brings it already", async () => {
  const deviceId = "ptz-camera-1";
  service.signIn();
  // Nothing has been read yet, unlike in the test before, so the first answer brings the trace
  // itself. Adding the written one on top of it would list "Night" twice.
  await send("createPtzTrace", { deviceId, ...trace("Night", 70) });
  // Names are compared here, since the number is the camera's choice and does not matter to this
  // case.
  expect((await storedPtzTraces(deviceId).read()).traces?.map(({ traceName }) => traceName)).toEqual(["Rounds", "Night"]);
});

it("keeps what a colleague adds to a week that still reads as before", async () => {
  // The const assertion keeps "intrusion" a literal type, and the same key serves for reading and
  // writing.
  const key = { deviceId: "camera-1", type: "intrusion" } as const;
  const evening = { day: "sunday", start: "18:00", end: "20:00" } as const;
  service.signIn();
  const { items } = await storedSchedule(key).read();
  // The page's own change takes the first entry out of the week.
  await send("updateEventSchedule", { ...key, items: items.slice(1) });
  // Puts the old week back into the camera, first entry included, with a colleague's evening
  // added. The camera thus looks as if the page's write had not arrived, yet differs from what was
  // read at the start.
  storedCamera("camera-1").schedules.intrusion = [...items, evening];
  // Both changes must show: the removed entry stays away although the camera still reports it, and
  // the evening is kept. Simply repeating the written week would lose the evening, and simply
  // trusting the camera would bring the first entry back.
  expect((await storedSchedule(key).read()).items).toEqual([...items.slice(1), evening]);
});

it("takes nothing that was written for the defaults of a restored picture", async () => {
  const deviceId = "camera-1";
  service.signIn();
  // From here the camera reports a write only after 20 seconds of the service's clock.
  service.pace.reportSeconds = 20;
  // Read before anything is changed, so this picture is what the restore is expected to bring
  // back.
  const factory = await storedImageSettings(deviceId).read();
  await send("putOculinImagesettingsV1", { deviceId, brightness: 70 });
  // The restore follows while the brightness is still unreported, which is the moment when the
  // written value could outlive it.
  await send("postOculinImagesettingsdefaultV1", { deviceId });
  // The clock counts in milliseconds, so this covers the 20 seconds exactly and the camera now
  // reports its true state.
  service.world.clock.advance(20_000);
  // A brightness of 70 still laid over the answer would break the equality.
  expect(await storedImageSettings(deviceId).read()).toEqual(factory);
});

it("the recorder's cameras have the names that were given on another page, and their notices", async () => {
  const deviceId = "small-recorder";
  service.signIn();
  service.pace.reportSeconds = 20;
  // The name is written through the channel settings, while the reads below use other endpoints.
  // The clock is not moved in between, so the name has to come from what was written and not from
  // the recorder's report.
  await send("putOculinChannelsettingsV1", { deviceId, channels: [{ number: 1, cameraName: "Slip" }] });
  const { linkedCameras, autoclaimedDevices } = (await send("getLinkedCameraData", { deviceId })) as LinkedCameraData;
  // The second number makes sure that the devices claimed automatically are still delivered along
  // with the renamed cameras.
  expect([linkedCameras[0].name, autoclaimedDevices.length]).toEqual(["Slip", 1]);
  // The push notifications are a third record with camera names of its own, and it must agree as
  // well.
  expect((await storedPushNotifications(deviceId).read()).pushNotifications[0].cameraName).toBe("Slip");
});

it("a camera that was just linked stands in a tab that is loaded anew, and gets its channel from the recorder", async () => {
  const deviceId = "recorder-1";
  // Asks for the combined answer anew at each call, so the lists before and after the write can be
  // compared.
  const open = () => send("getLinkedCameraData", { deviceId }) as Promise<LinkedCameraData>;
  service.signIn();
  service.pace.reportSeconds = 20;
  const { availableCameras, linkedCameras } = await open();
  // Takes the first camera the recorder offers. The list calls the field protocolType and the
  // write expects protocol, hence the renaming.
  const [{ name, ipAddress, port, protocolType: protocol }] = availableCameras;
  const camera = { name, ipAddress, port, protocol, username: "admin", password: btoa("first-one") };
  // The write is followed by a fresh load of the tab, so the new camera has to be found again
  // without the state the page held in memory.
  await thenLoadAnew(() => send("updateLinkedCamera", { deviceId, linkedCameras: [camera] }));
  const shown = await open();
  // One more than before: the camera is neither missing nor listed twice.
  expect(shown.linkedCameras).toHaveLength(linkedCameras.length + 1);
  const linked = shown.linkedCameras.find((other) => other.name === name);
  // Before the recorder has reported, the camera counts as offline and has no channel number,
  // because the recorder is the one to give it.
  expect([linked?.status, linked?.channelNumber]).toEqual(["offline", undefined]);
  // Passes the report delay set above, so the next read brings the recorder's own entry.
  service.world.clock.advance(20_000);
  const told = await storedRecord(channelReadsApi.endpoints.getLinkedCameraData, { deviceId }).read();
  // Accepts whichever number was given; what matters is that there is one now.
  expect(told.linkedCameras).toContainEqual(expect.objectContaining({ name, channelNumber: expect.any(Number) }));
});
