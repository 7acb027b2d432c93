/*
 * Serves a location's smart bulbs and their groups: listing, naming, grouping, removing, rebooting
 * and flashing. Handlers that read the mesh get it through read, with the location from the query;
 * those that write go through change, which takes the location from the body and adds a room check
 * and the bulbs on the mesh. The helpers oneOf, someOf and checkedName throw a Refusal, and the
 * handlers call them before they alter anything, so a refused request leaves the mesh as it was.
 */
import { compareVersions } from "compare-versions";
import { groupTypeLabels } from "~/lighting/bulb";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { automationSiteOf } from "../automation/automationSites";
import { ownLocation } from "../records";
import type { World } from "../world";
import { bulbRecord, groupRecord, isOnline, meshAt } from "./mesh";

const done = (call: Call, response?: object) => ok(call, { status: 0, response });

function oneOf<Item extends { id: number }>(items: Item[], id: unknown, what: string): Item {
  // Number() lets an id match whether it came as text from the path or as a number; a missing one
  // becomes NaN and matches nothing.
  const item = items.find((candidate) => candidate.id === Number(id));
  if (!item) throw new Refusal(404, `The ${what} could not be found.`);
  return item;
}

function someOf<Item extends { id: number }>(items: Item[], ids: unknown, what: string): Item[] {
  if (!Array.isArray(ids) || ids.length === 0) throw new Refusal(400, `No ${what} was named.`);
  // One unknown id refuses the whole list.
  return ids.map((id) => oneOf(items, id, what));
}

function checkedName(name: unknown) {
  if (typeof name !== "string" || !name.trim()) throw new Refusal(400, "A name is required.");
  return name;
}

export const keptBy = "site";

export default function bulbRoutes(routes: Routes, world: World) {
  const read = (call: Call) => meshAt(call, world, call.req.query("locationId"));

  async function change(call: Call) {
    const body = await call.req.json();
    const { site, mesh } = meshAt(call, world, body.locationId);
    function checkedRoom(roomId: string) {
      if (!site.rooms.some(({ id, isDefault }) => id === roomId && !isDefault)) throw new Refusal(400, "A group needs a room.");
      return roomId;
    }
    // Bulbs still waiting for a scan are left out, so they can't be renamed, grouped or flashed:
    // their ids give 404.
    return { body, mesh, checkedRoom, bulbs: mesh.bulbs.filter(({ isOnMesh }) => isOnMesh) };
  }

  routes.get("/v1/lighting/requirements", (call) => {
    const { primary } = automationSiteOf(world, ownLocation(call, world, call.req.query("locationId")).locationId);
    // Without a primary controller all four are false. Firmware 4.2.1 compares as 1 against 4.2,
    // so no update is needed; 4.1.9 gives -1 and needs one.
    const response = {
      registered: primary?.registered === true,
      needs_os_update: Boolean(primary && compareVersions(String(primary.firmware), "4.2") < 0),
      sync_agent_installed: primary?.hasSyncAgent === true,
      smart_bulb_req_installed: primary?.hasSmartBulbSupport === true,
    };
    return ok(call, { response });
  });

  routes.get("/v1/lighting/groups", (call) => {
    const { site, mesh } = read(call);
    return done(call, { groups: mesh.groups.map((group) => groupRecord(site, group)) });
  });

  // The record's own `message` stands where other answers have the service's.
  routes.get("/v1/lighting/groups/:groupId", (call) => {
    const { site, mesh } = read(call);
    return call.json(groupRecord(site, oneOf(mesh.groups, call.req.param("groupId"), "group")));
  });

  routes.post("/v1/lighting/groups", async (call) => {
    const { body, mesh, checkedRoom } = await change(call);
    if (!Object.hasOwn(groupTypeLabels, body.type)) throw new Refusal(400, "The group's type is not known.");
    // The id comes last, so a bad name or room uses up no number. From the starting lastId of 500,
    // the first new group gets 501.
    mesh.groups.push({ name: checkedName(body.name), roomId: checkedRoom(body.room), type: body.type, id: ++mesh.lastId });
    return done(call, { group_id: mesh.lastId });
  });

  routes.put("/v1/lighting/groups", async (call) => {
    const { body, mesh, checkedRoom } = await change(call);
    const group = oneOf(mesh.groups, body.id, "group");
    // A field that is left out keeps its value, but a room that is present is checked even when it
    // is null.
    Object.assign(group, { name: checkedName(body.name ?? group.name), roomId: "room" in body ? checkedRoom(body.room) : group.roomId });
    return done(call);
  });

  routes.delete("/v1/lighting/groups", async (call) => {
    const { body, mesh } = await change(call);
    const deleted = someOf(mesh.groups, body.ids, "group");
    mesh.groups = mesh.groups.filter((group) => !deleted.includes(group));
    // Bulbs outlive their group; a stale groupId would keep them out of the provisional list.
    for (const bulb of mesh.bulbs) if (deleted.some(({ id }) => id === bulb.groupId)) bulb.groupId = undefined;
    return ok(call, { response: { status: 0 } });
  });

  routes.post("/v1/lighting/groups/:groupId/bulbs", async (call) => {
    const { body, mesh, bulbs } = await change(call);
    const group = oneOf(mesh.groups, call.req.param("groupId"), "group");
    const added = someOf(bulbs, body.bulb_device_ids, "bulb");
    // Checked for the whole list before the first change. In the seeded mesh, Alcove (CCT) takes
    // bulb 105 but refuses 104. A bulb from another group simply moves.
    if (added.some(({ type }) => type !== group.type)) throw new Refusal(400, "A group takes only bulbs of its own type.");
    for (const bulb of added) bulb.groupId = group.id;
    return done(call);
  });

  routes.delete("/v1/lighting/groups/:groupId/bulbs", async (call) => {
    const { body, bulbs } = await change(call);
    // An unknown group has no members, so any bulb named for it gives 404.
    const members = bulbs.filter(({ groupId }) => groupId === Number(call.req.param("groupId")));
    for (const bulb of someOf(members, body.bulb_device_ids, "bulb")) bulb.groupId = undefined;
    return done(call);
  });

  // Only this list has `deviceId`, and it carries the numbers as text.
  routes.get("/v1/lighting/bulbs", (call) => {
    // With provisionalOnly=true, the freshly seeded mesh lists 104, 105 and 106.
    const devices = read(call)
      .mesh.bulbs.filter(({ isOnMesh, groupId }) => isOnMesh && (groupId === undefined || call.req.query("provisionalOnly") !== "true"))
      .map((bulb) => ({ ...bulbRecord(bulb), id: String(bulb.id), deviceId: String(bulb.id) }));
    return ok(call, { get_devices: { devices } });
  });

  routes.put("/v1/lighting/bulbs", async (call) => {
    const { body, bulbs } = await change(call);
    oneOf(bulbs, body.id, "bulb").name = checkedName(body.name);
    return done(call);
  });

  routes.delete("/v1/lighting/bulbs", async (call) => {
    const { body, bulbs } = await change(call);
    // The bulb stays stored, so a later scan can find it again.
    for (const bulb of someOf(bulbs, body.bulb_device_ids, "bulb")) Object.assign(bulb, { isOnMesh: false, groupId: undefined });
    return done(call);
  });

  routes.post("/v1/lighting/bulbs/reboot", async (call) => {
    const { body, mesh, bulbs } = await change(call);
    const bulb = oneOf(bulbs, body.id, "bulb");
    if (!isOnline(bulb)) throw new Refusal(503, "The bulb is not responding.");
    mesh.flashingUntil.delete(bulb.id);
    return done(call);
  });

  routes.on(["POST", "DELETE"], "/v1/lighting/flash", async (call) => {
    const { body, mesh, bulbs } = await change(call);
    // DELETE counts as 0 seconds, which puts the end at the present moment; a duration of 30 puts
    // it 30,000 ms ahead.
    const seconds = call.req.method === "POST" ? body.duration : 0;
    if (typeof seconds !== "number") throw new Refusal(400, "The duration is missing.");
    // Bulbs and groups can be searched as one list because they share one range of ids.
    for (const { id } of someOf([...bulbs, ...mesh.groups], body.bulb_or_group_ids, "bulb or group")) {
      mesh.flashingUntil.set(id, world.clock.now() + seconds * 1000);
    }
    return done(call);
  });
}
