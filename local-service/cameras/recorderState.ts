/*
 * Builds and keeps the simulated state of a recorder: its channels, the cameras it can find and
 * its settings. The starting state is derived from the recorder's model and from the cameras at
 * its location, filled up with cameras of another make. Channels and the camera list share the
 * same camera objects, so a change to one shows in both. `connect` later decides whether a channel
 * comes online, by comparing what the recorder was told with the camera's real details.
 */
import type { LinkedCamera } from "~/cameras/recorders/linkedCamera";
import { Refusal } from "../answers";
import { devicesAt, isConnected } from "../records";
import { type Device, stateById, type World } from "../world";

/** `password` is the one that opens it; the service may hold another as `defaultPassword`. */
export type FoundCamera = LinkedCamera & { name: string; password: string };

/**
 * Numbers start at 1, and channel n must stay at index n - 1, because `linkedChannel` finds it
 * that way.
 */
export type Channel = {
  number: number;
  name: string;
  camera?: FoundCamera;
  /** What the recorder was told in order to reach the camera. */
  connection?: { ipAddress?: string; port: number; username: string; password: string };
  isOnline: boolean;
  notices: { lineCrossing: boolean; intrusionZone: boolean };
  flags: { enableRecordingSchedule: boolean; enableEmailNotifications: boolean; enablePrivacyMask: boolean };
};

const CONNECT_MS = 10_000;
/**
 * By number of channels. Other sizes start with 20 cameras.
 */
const CAMERAS_AT_FIRST: Record<number, number | undefined> = { 8: 3, 16: 9 };

export const camerasAt = (world: World, locationId = "") =>
  devicesAt(world, locationId).filter(({ brand, type }) => brand === "Oculin" && type === "CAMERA");

export const cameraFacts = (device: Device) => ({
  deviceId: device.deviceId,
  name: device.name,
  macAddress: device.macAddress,
  ipAddress: device.lanAddress,
  port: 80,
  model: device.model,
  protocolType: device.platform === "R70" ? "Oculin70" : "Oculin60",
  subChannelId: 1,
  firmware: device.firmware,
  platform: device.platform as string | undefined,
});

/**
 * Each call draws a new password, the first 13 characters of a UUID, so a camera must be made once
 * and then shared, or its copies would disagree.
 */
function ownMake(device: Device): FoundCamera {
  const password = crypto.randomUUID().slice(0, 13);
  return { ...cameraFacts(device), snapshotSupported: isConnected(device), defaultUser: "admin", defaultPassword: password, password };
}

/** The service knows neither the camera nor its password, which is its model's name. */
function otherMake(host: number, name: string, subChannelId = 1): FoundCamera {
  // The port is text here but a number in `cameraFacts`, so it is converted wherever it is
  // compared or stored.
  const address = { macAddress: `02:5A:11:00:00:${host}`, ipAddress: `192.168.9.${host}`, port: "8000" };
  return { name, ...address, subChannelId, model: "TV-400", protocolType: "ONVIF", defaultUser: "admin", password: "TV-400" };
}

export const emptyChannel = (number: number): Channel => ({
  number,
  name: `Channel ${number}`,
  camera: undefined,
  connection: undefined,
  isOnline: false,
  notices: { lineCrossing: false, intrusionZone: false },
  flags: { enableRecordingSchedule: true, enableEmailNotifications: number % 2 === 1, enablePrivacyMask: false },
});

/** The one record behind every list of a recorder's channels. The first camera is on PoE, the last one is offline. */
export const recorderOf = stateById((deviceId, world) => {
  const recorder = world.devices.get(deviceId);
  if (recorder?.type !== "NVR") throw new Refusal(400, "The device is no recorder.");
  // The last part of the model is the count: "OC-820-NVR-16" gives 16.
  const channelCount = Number(recorder.model.split("-").at(-1));
  const linkedCount = CAMERAS_AT_FIRST[channelCount] ?? 20;

  const devices = camerasAt(world, recorder.locationId);
  // At most four of the location's own cameras are linked, and at least one place is left for
  // another make. With 8 channels, three cameras are linked, so at most two are own ones.
  const ready = devices.filter((device) => device.hasActivationUsers && isConnected(device)).slice(0, Math.min(4, linkedCount - 1));
  const others = Array.from({ length: linkedCount - ready.length }, (_, n) => otherMake(10 + n, `Fence ${n + 1}`));
  const linked = [...ready.map(ownMake), ...others];
  const spare = devices.filter((device) => !ready.includes(device)).map(ownMake);
  // This object is also the one in the first channel and in the camera list, so all of them show
  // the power.
  linked[0].power = 6;

  const channels = Array.from({ length: channelCount }, (_, index): Channel => {
    const camera = linked[index];
    if (!camera) return emptyChannel(index + 1);
    // Compares by identity: the last linked camera is the offline one, and its connection below
    // gets no password.
    const isOnline = camera !== linked.at(-1);
    const connection = {
      ipAddress: camera.ipAddress,
      port: Number(camera.port),
      username: "admin",
      password: isOnline ? camera.password : "",
    };
    return { ...emptyChannel(index + 1), name: camera.name, camera, connection, isOnline };
  });

  // The two panorama cameras share one address and differ in name and sub-channel, so an address
  // alone does not identify a camera.
  return {
    channels,
    cameras: [...linked, ...spare, otherMake(80, "Panorama left"), otherMake(80, "Panorama right", 2)],
    autoclaimed: channelCount === 8 ? [`${linked[0].name} has been claimed for this location.`] : [],
    settings: { enableRecording: true, overwriteHardDrive: false },
  };
});

/** The channel is offline until the recorder has tried its connection, and stays so when that is wrong. */
export function connect(world: World, channel: Channel, delayMs = CONNECT_MS) {
  const { camera, connection } = channel;
  // Goes offline at once, even if the same connection worked before.
  channel.isOnline = false;
  world.clock.after(delayMs, () => {
    // Compares the connection object itself. If the channel was given a new one during the wait,
    // this older attempt ends without touching the status.
    if (!camera || !connection || channel.connection !== connection) return;
    const isFound = connection.ipAddress === camera.ipAddress && connection.port === Number(camera.port);
    channel.isOnline = isFound && connection.username === camera.defaultUser && connection.password === camera.password;
  });
}

/**
 * Text such as "3" works as a number. Zero, a number past the end or something that is no number
 * finds nothing and gets the same 404 as an empty channel.
 */
export function linkedChannel(channels: Channel[], number: unknown) {
  const channel = channels[Number(number) - 1];
  if (!channel?.camera) throw new Refusal(404, `There is no camera on channel ${number}.`);
  return channel;
}

export const statusOf = ({ isOnline }: Channel) => (isOnline ? "online" : "offline");
