/*
 * Serves the zones, sources and credentials of an audio system. Zones and sources are lists of
 * slots in which the id is the position, and writeSlot handles both: it updates a slot in use or
 * opens the next one. Opening a zone also gives it its filter bands.
 */
import { defaultSource, sourceCount } from "~/audio/sources/source";
import { zoneCount } from "~/audio/zones/zone";
import { ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { checkFields, newBands, newZone, systemToRead, systemToWrite } from "./audioSystem";

type Slots<Item> = { list: Item[]; count: number; create(id: number): Item };

/** Merges the fields into a slot in use. `isActive` brings the next free one into use. */
function writeSlot<Item extends object>({ list, count, create }: Slots<Item>, id: number, fields: { isActive?: boolean }) {
  // The fields are compared with a new item overlaid by the stored one, so a slot that is not in
  // use yet still has something to be checked against.
  checkFields(fields, { ...create(id), ...list[id] });
  // Slots open strictly in order, which keeps each id equal to its position. With three in use, id
  // 3 opens a slot when isActive is true, while id 4 gets the 404. Nothing opens once the count is
  // reached.
  if (fields.isActive && id === list.length && id < count) list.push(create(id));
  // The integer test also refuses "0", which would otherwise find the first slot, since array keys
  // are strings.
  if (!Number.isInteger(id) || !list[id]) throw new Refusal(404, "This slot is not in use.");
  Object.assign(list[id], fields);
}

export default function zoneAndSourceRoutes(routes: Routes, world: World) {
  routes.get("/v1/aurix/zones", (call) => ok(call, { zones: systemToRead(call, world).zones }));

  routes.post("/v1/aurix/zone", async (call) => {
    const { deviceId, id, ...fields } = await call.req.json();
    const { zones, bands } = systemToWrite(call, world, deviceId);
    writeSlot({ list: zones, count: zoneCount, create: newZone }, id, fields);
    // Runs after writeSlot, so a refused zone gets no bands. Bands that already exist are kept.
    bands[id] ??= newBands();
    return ok(call);
  });

  routes.get("/v1/aurix/sources", (call) => ok(call, { sources: systemToRead(call, world).sources }));

  routes.get("/v1/aurix/source", (call) => {
    // A missing or non-numeric sourceId becomes NaN, finds no source and gives the 404.
    const source = systemToRead(call, world).sources[Number(call.req.query("sourceId"))];
    if (!source) throw new Refusal(404, "The source could not be found.");
    return call.json(source);
  });

  routes.post("/v1/aurix/source", async (call) => {
    const { deviceId, id, ...fields } = await call.req.json();
    writeSlot({ list: systemToWrite(call, world, deviceId).sources, count: sourceCount, create: defaultSource }, id, fields);
    return ok(call);
  });

  routes.get("/v1/aurix/credentials", (call) => ok(call, systemToRead(call, world).credentials));

  routes.post("/v1/aurix/credentials", async (call) => {
    const { deviceId, username, password } = await call.req.json();
    const system = systemToWrite(call, world, deviceId);
    if (!username || !password) throw new Refusal(400, "A user name and a password are required.");
    // User name and password are replaced as a pair; neither can be changed without sending the
    // other.
    system.credentials = { username, password };
    return ok(call);
  });
}
