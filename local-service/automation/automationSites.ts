import type { Room } from "~/services/slices/rooms.slice";
import { type Call, Refusal } from "../answers";
import { hasFirmwareJob } from "../devices/firmwareJobs";
import { devicesAt, isAutomationController, ownDevice, reachableDevice } from "../records";
import { type Device, stateById, type World } from "../world";
import { type PartnerAccount, partnerAccountsOf } from "./partnerAccounts";

const DEFAULT_ROOM_ID = "unassigned";

/**
 * All that belongs to one location's automation. What a controller knows of itself stands on its device:
 * `hasProject`, `registered`, `director`, `isZoneConfig`, `hasProjectRemains` and `automationChangeCounter`.
 */
export class AutomationSite {
  /** The project is another dealer's, whose account the location's owner may not read. */
  isManagedElsewhere = false;
  /** What `projectState` keeps, by subject. */
  readonly contents = new Map<unknown, unknown>();
  private storedRooms: Room[] = [];

  constructor(
    readonly world: World,
    readonly locationId: string,
  ) {
    this.addRoom({ id: DEFAULT_ROOM_ID, name: "Unassigned", isDefault: true });
  }

  get customer() {
    return this.world.customers.get(this.world.locations.get(this.locationId)?.customerId ?? "");
  }

  /** All accounts of the company that owns the location. */
  get companyAccounts() {
    return partnerAccountsOf(this.world, this.customer?.companyId ?? "");
  }

  get account(): PartnerAccount | undefined {
    return this.companyAccounts.find(({ locationId }) => locationId === this.locationId);
  }

  get devices() {
    return devicesAt(this.world, this.locationId);
  }

  get controllers() {
    return this.devices.filter(isAutomationController);
  }

  get primary() {
    return this.controllers.find(({ hasProject }) => hasProject);
  }

  /** In their order. A sample device brings its room along by naming it with `roomId` and `roomName`. */
  get rooms(): Room[] {
    for (const { roomId, roomName } of this.devices) {
      if (roomId && roomName && !this.storedRooms.some(({ id }) => id === roomId))
        this.addRoom({ id: String(roomId), name: String(roomName) });
    }
    return this.storedRooms;
  }

  /** Numbers them anew. */
  set rooms(rooms: Room[]) {
    this.storedRooms = rooms.map((room, index) => Object.assign(room, { order: index + 1 }));
  }

  addRoom(fields: Partial<Room> & Pick<Room, "id" | "name">): Room {
    const room = { nameInProject: "", isDefault: false, hideFromNavigator: false, syncToProject: false, ...fields, order: 0 };
    this.rooms = [...this.storedRooms, room];
    return room;
  }

  roomOf({ roomId }: Device) {
    return this.rooms.find(({ id }) => id === roomId);
  }

  /** Something has changed that the project takes over only with the next sync. */
  countChange() {
    const { primary } = this;
    if (primary) primary.automationChangeCounter = Number(primary.automationChangeCounter ?? 0) + 1;
  }
}

export const automationSiteOf = stateById((locationId, world) => new AutomationSite(world, locationId));

/** What a project holds and loses when it is cleared: `const bulbsOf = projectState(() => [])`, then `bulbsOf(site)`. */
export function projectState<State>(create: () => State): (site: AutomationSite) => State {
  return ({ contents }) => {
    if (!contents.has(create)) contents.set(create, create());
    return contents.get(create) as State;
  };
}

/** One of the caller's controllers with its site. It must be listening, unless the cloud alone can answer. */
export function controllerAt(call: Call, world: World, deviceId: unknown, { mayBeOffline = false } = {}) {
  const controller = (mayBeOffline ? ownDevice : reachableDevice)(call, world, deviceId);
  if (!isAutomationController(controller) || !controller.locationId) throw new Refusal(400, "The device is no controller of a location.");
  return { controller, site: automationSiteOf(world, controller.locationId) };
}

export const isRegisteredController = (device: Device) => isAutomationController(device) && device.registered === true;

export const projectTypeOf = ({ type }: Device) => (type === "ORRIN" ? "ORRIN" : "KT");

/** The director runs only where it was switched on, as it is on a controller with a project. */
export function directorOf(controller: Device): string {
  if (controller.director) return String(controller.director);
  if (!controller.hasProject) return "disabled";
  return hasFirmwareJob(controller) ? "locked" : "connected";
}
