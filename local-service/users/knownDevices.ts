import { stateById, type World } from "../world";

/** A browser or phone on which the user ticked "Remember me". Its `deviceToken` is a secret, and belongs in no list. */
export type KnownDevice = {
  knownDeviceId: string;
  deviceToken: string;
  name?: string;
  model: string;
  os: string;
  ipAddress: string;
  createdAt: string;
};

/** For each user id, by `knownDeviceId`. A device that is deleted here is asked for a code again. */
export const knownDevicesOf = stateById(() => new Map<string, KnownDevice>());

export function isKnownDevice(world: World, userId: string, deviceToken: string | undefined) {
  return [...knownDevicesOf(world, userId).values()].some((device) => device.deviceToken === deviceToken);
}

// In this order: a user agent also names the browsers and systems that it descends from.
const BROWSERS = { Edge: /Edg/, Firefox: /Firefox|FxiOS/, Chrome: /Chrome|CriOS/, Safari: /Safari/ };
const SYSTEMS = { Android: /Android/, iOS: /iPhone|iPad/, Windows: /Windows/, macOS: /Macintosh/, Linux: /Linux/ };

export function rememberDevice(world: World, userId: string, deviceToken: string, userAgent = "") {
  const recognise = (names: Record<string, RegExp>) => Object.keys(names).find((name) => names[name].test(userAgent));
  const knownDeviceId = world.newId("known-device");
  knownDevicesOf(world, userId).set(knownDeviceId, {
    knownDeviceId,
    deviceToken,
    model: recognise(BROWSERS) ?? "Browser",
    os: recognise(SYSTEMS) ?? "Unknown",
    ipAddress: "127.0.0.1",
    createdAt: world.clock.isoNow(),
  });
}
