/*
 * Serves the rooms of a location and the placing of devices in them. The order of rooms is the
 * order of the site.rooms array, and devices carry a copy of their room's id and name, so changes
 * to a room must be carried over to its devices. Changes that touch a room synced to the project
 * are counted on the site, and the sync route sets the controller's counter back to 0. Reordering
 * arrives as separate writes, which place() gathers into one run.
 */
import type { Room } from "~/services/slices/rooms.slice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { ownLocation } from "../records";
import { type Device, stateById, type World } from "../world";
import { type AutomationSite, automationSiteOf, controllerAt } from "./automationSites";

const PATH = "/v1/locations/rooms";
const NAME_MAX = 31;
/**
 * Each write extends the run by this long, so the limit applies to the pause between writes, not
 * to the whole run.
 */
const ARRANGEMENT_MS = 1000;

/** By location: the order before the latest run of writes, and the place that each of them asked for. */
const arrangementOf = stateById(() => ({ endsAt: 0, before: [] as Room[], places: new Map<Room, number>() }));

/** A new order arrives as one write for each changed room, in any sequence. Written rooms get their places; the rest fill the gaps. */
function place(site: AutomationSite, room: Room, order: number) {
  const { world, rooms } = site;
  const run = arrangementOf(world, site.locationId);
  // The rooms are compared as objects, in any sequence. Once a room has been added or deleted, the
  // old starting order no longer fits and a new run begins.
  const isSameRun = world.clock.now() < run.endsAt && run.before.length === rooms.length && run.before.every((one) => rooms.includes(one));
  if (!isSameRun) Object.assign(run, { before: rooms, places: new Map() });
  run.endsAt = world.clock.now() + ARRANGEMENT_MS;

  // The latest claim to a place wins. The room that held it loses its claim and goes back to
  // filling gaps.
  for (const [other, taken] of run.places) if (taken === order) run.places.delete(other);
  run.places.set(room, order);
  const arranged = run.before.filter((one) => !run.places.has(one));
  // Inserting from the lowest place up keeps earlier insertions from being shifted. From A, B, C,
  // D with D wanting 1 and A wanting 2, the rest is B, C; D goes in at index 0, A at index 1,
  // giving D, A, B, C. A place beyond the end appends.
  for (const [one, wanted] of [...run.places].sort((a, b) => a[1] - b[1])) arranged.splice(wanted - 1, 0, one);
  site.rooms = arranged;
}

/**
 * A missing room becomes an empty object and fails on its name with a 400. Optional fields left
 * out are reset to their defaults, not kept. The order is checked but not returned, because it is
 * a position in the list and not a field to store.
 */
function checkedFields({ name, order, nameInProject = "", syncToProject = false, hideFromNavigator = false }: Partial<Room> = {}) {
  if (!name?.trim()) throw new Refusal(400, "A room needs a name.");
  if (Math.max(name.length, nameInProject.length) > NAME_MAX) throw new Refusal(400, `A room's name has at most ${NAME_MAX} characters.`);
  if (!order || order < 1) throw new Refusal(400, "A room needs a place in the order.");
  return { name, nameInProject, syncToProject, hideFromNavigator };
}

function roomAt(site: AutomationSite, roomId: unknown): Room {
  const room = site.rooms.find(({ id }) => id === roomId);
  if (!room) throw new Refusal(404, "The room could not be found.");
  return room;
}

function putInto(room: Room, devices: Device[]) {
  for (const device of devices) Object.assign(device, { roomId: room.id, roomName: room.name });
}

const devicesIn = (site: AutomationSite, room: Room) => site.devices.filter(({ roomId }) => roomId === room.id);

export const keptBy = "cloud";

export default function roomRoutes(routes: Routes, world: World) {
  const siteAt = (call: Call, locationId: unknown) => automationSiteOf(world, ownLocation(call, world, locationId).locationId);

  routes.get(PATH, (call) => ok(call, { items: siteAt(call, call.req.query("locationId")).rooms }));

  routes.post(PATH, async (call) => {
    const body = await call.req.json();
    const site = siteAt(call, body.locationId);
    const fields = checkedFields(body.room);
    if (site.rooms.some(({ name }) => name === fields.name)) throw new Refusal(409, "A room of that name already exists.");
    if (fields.syncToProject) site.countChange();
    return ok(call, site.addRoom({ id: world.newId("room"), ...fields }));
  });

  routes.put(PATH, async (call) => {
    const body = await call.req.json();
    const site = siteAt(call, body.locationId);
    const room = roomAt(site, body.room?.id);
    const fields = checkedFields(body.room);
    // The default room may still move, be hidden or get another project name; only its name and
    // its unsynced state are fixed.
    if (room.isDefault && (fields.name !== room.name || fields.syncToProject))
      throw new Refusal(400, "The default room cannot be changed.");
    // Looks at the flag before and after, so switching the sync off counts as well. It must run
    // before the fields are assigned, which overwrites the old flag.
    if (room.syncToProject || fields.syncToProject) site.countChange();
    // The id does not change, so the devices are still found by it, and they receive the new name.
    putInto(Object.assign(room, fields), devicesIn(site, room));
    place(site, room, body.room.order);
    return ok(call);
  });

  routes.delete(PATH, async (call) => {
    const { locationId, roomId } = await call.req.json();
    const site = siteAt(call, locationId);
    const room = roomAt(site, roomId);
    if (room.isDefault) throw new Refusal(400, "The default room cannot be deleted.");
    if (room.syncToProject) site.countChange();
    // The devices go to the default room before their own is removed, so none is left pointing at
    // a room that no longer exists.
    putInto(roomAt(site, site.rooms.find(({ isDefault }) => isDefault)?.id), devicesIn(site, room));
    site.rooms = site.rooms.filter((other) => other !== room);
    return ok(call);
  });

  routes.post(`${PATH}/devices`, async (call) => {
    const { locationId, roomId, ids = [] } = await call.req.json<{ locationId: string; roomId: string; ids?: string[] }>();
    const site = siteAt(call, locationId);
    const room = roomAt(site, roomId);
    const devices = site.devices.filter(({ deviceId }) => ids.includes(deviceId));
    // Comparing the lengths refuses the whole request if one id is foreign to the site. A repeated
    // id fails too: two ids would find one device.
    if (ids.length === 0 || devices.length !== ids.length) throw new Refusal(400, "Only devices of this location can be moved.");
    // Taking a device out of a synced room counts as much as putting one in. This must be asked
    // before putInto overwrites the room ids.
    if (room.syncToProject || site.rooms.some((from) => from.syncToProject && devices.some((one) => one.roomId === from.id))) {
      site.countChange();
    }
    putInto(room, devices);
    return ok(call);
  });

  routes.post("/v1/keystead/syncproject", async (call) => {
    const { controller } = controllerAt(call, world, (await call.req.json()).deviceId);
    if (!controller.hasProject) throw new Refusal(409, "The controller has no project.");
    controller.automationChangeCounter = 0;
    return ok(call);
  });
}
