import type { Company } from "~/services/session/CompanyContext";
import type { HouseholdSwitches } from "~/services/slices/Customer";
import type { Clock } from "./clock";

export type User = {
  userId: string;
  companyId: string;
  username: string;
  password: string;
  firstName: string;
  lastName: string;
  phoneNumber: string;
  /** The `can…` switches that are on. */
  rights: string[];
  isOps?: boolean;
  isSSOUser?: boolean;
  /** Signed up or invited, but has not followed the link yet. */
  isUnconfirmed?: boolean;
  mfaMethod?: string;
  mfaEnabled: boolean;
  hasAcceptedCurrentTerms: boolean;
  /** What `npm start` says about this login. */
  about?: string;
};

/** `impersonatorId` is the operations user who acts as `userId`. */
export type Session = { userId: string; impersonatorId?: string };

export type Customer = {
  customerId: string;
  companyId: string;
  displayAs: string;
  firstName: string;
  lastName: string;
  businessName: string;
  email: string;
  phone: string;
  isSharedIn?: boolean;
  isSharedOut?: boolean;
  /** Counts only while the customer has no location; else the switch is on while any location's is. */
  hasNotificationsEnabled?: boolean;
} & HouseholdSwitches;

export type Location = {
  locationId: string;
  customerId: string;
  name: string;
  addressV2: Record<"address1" | "address2" | "city" | "state" | "postalCode" | "country" | "countryShortCode", string>;
  /** 0 and 0: no coordinates. */
  geometry: { lat: number; lng: number };
  timeZoneId: string;
  ispName: string;
  jobCode: string;
  rescom: string;
  hasNotificationsEnabled: boolean;
  postalCodeOnly?: boolean;
  disableAutoClaim?: boolean;
  /** False withholds the cameras' pictures, as a handoff does. */
  canGrabSnapshots?: boolean;
  supportProfile?: 1 | 2;
  releaseTier?: string;
  firmwareReleaseTier?: string;
};

/** What the service answers about a device. Families add fields of their own. */
export type DeviceRecord = {
  name: string;
  brand: string;
  model: string;
  type: string;
  class: "VELMORA" | "DISCOVERED" | "LUTRON" | "PROXY";
  firmware: string;
  [field: string]: unknown;
};

export type Device = DeviceRecord & {
  deviceId: string;
  /** The `<kind>.device.ts` that it was made from. */
  kind: string;
  companyId: string;
  /** Absent in the inventory. */
  locationId?: string;
  parentHubDeviceId?: string;
  macAddress: string;
  lanAddress: string;
  connectionState: "STATE1" | "STATE2" | "STATE3" | "STATE4";
  lastSeenTime: string;
  hasNotificationsEnabled: boolean;
  hasFirmwareUpdate: boolean;
  firmwareUpdateStatus: "NONE" | "WAITING" | "IN-PROGRESS" | "COMPLETE";
  updateType: string;
};

/** What the real service would send by mail or text. */
export type Letter = { to: string; subject: string; code?: string; link?: string };

export type World = ReturnType<typeof createWorld>;

/** The records that several path families share. What only one family knows is kept by `worldState`. */
export function createWorld(clock: Clock, onLetter?: (letter: Letter) => void) {
  const outbox: Letter[] = [];
  let lastId = 0;
  return {
    clock,
    companies: new Map<string, Company>(),
    users: new Map<string, User>(),
    /** By access token. */
    sessions: new Map<string, Session>(),
    customers: new Map<string, Customer>(),
    locations: new Map<string, Location>(),
    devices: new Map<string, Device>(),
    outbox,
    send(letter: Letter) {
      outbox.push(letter);
      onLetter?.(letter);
    },
    newId: (prefix: string) => `${prefix}-new-${++lastId}`,
    /** What `worldState` keeps, by subject. */
    states: new Map<symbol, unknown>(),
  };
}

/** State that one subject keeps for each world, made when first asked for: `const notesOf = worldState(() => new Map())`. */
export function worldState<State>(create: (world: World) => State): (world: World) => State {
  const subject = Symbol("subject");
  return (world) => {
    if (!world.states.has(subject)) world.states.set(subject, create(world));
    return world.states.get(subject) as State;
  };
}

/** Signs the user in and answers the access token. */
export function openSession(world: World, userId: string): string {
  const accessToken = crypto.randomUUID();
  world.sessions.set(accessToken, { userId });
  return accessToken;
}

const ownStates: ((world: World) => Map<string, unknown>)[] = [];

/**
 * The same for each record: `const notesOf = stateById(() => [])`, then `notesOf(world, locationId)`. What `create` makes for
 * a device are its factory settings, unless the cloud keeps them.
 */
export function stateById<State>(create: (id: string, world: World) => State, keptBy?: "cloud"): (world: World, id: string) => State {
  const statesOf = worldState(() => new Map<string, State>());
  if (keptBy !== "cloud") ownStates.push(statesOf);
  return (world, id) => {
    const states = statesOf(world);
    if (!states.has(id)) states.set(id, create(id, world));
    return states.get(id) as State;
  };
}

/** What the device holds itself, by subject. Nothing where it is still as it came from the factory. */
export const settingsOf = (world: World, deviceId: string): unknown[] => ownStates.map((statesOf) => statesOf(world).get(deviceId));

export function putSettings(world: World, deviceId: string, settings: unknown[]) {
  for (const [subject, statesOf] of ownStates.entries()) {
    if (settings[subject] === undefined) statesOf(world).delete(deviceId);
    else statesOf(world).set(deviceId, settings[subject]);
  }
}

export const resetToFactorySettings = (world: World, deviceId: string) => putSettings(world, deviceId, []);
