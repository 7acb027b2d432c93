/*
 * Serves the equalizer presets and the single filter bands of a zone. Reading and writing a band
 * share findBand, which refuses unknown bands and those marked as dead. One band also fails on
 * every other write, counted in flakyWrites across all requests and devices of this set of routes.
 */
import { ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { type AudioSystem, checkFields, systemToRead, systemToWrite } from "./audioSystem";

const noAnswer = () => new Refusal(504, "The band did not answer.");

function findBand({ bands, deadBands }: AudioSystem, zoneId: unknown, biquadId: unknown) {
  // Query values arrive as strings and body values as numbers, so both ids are converted. A
  // missing query value becomes NaN, which finds nothing and ends in the 404.
  const band = bands[Number(zoneId)]?.[Number(biquadId)];
  if (!band) throw new Refusal(404, "The band could not be found.");
  if (deadBands.has(`${zoneId}-${biquadId}`)) throw noAnswer();
  return band;
}

/**
 * Describes zone 2 and biquadId 7 of the write below, where bands count from 0. Change the two
 * together.
 */
export const hints = () => ['Audio system: "EQ 8" of the zone "Terrace" refuses every other write'];

export default function zoneEqRoutes(routes: Routes, world: World) {
  let flakyWrites = 0;

  routes.get("/v1/aurix/presets", (call) =>
    ok(call, { presets: systemToRead(call, world).presets.map(({ id, name, type }) => ({ id, name, type })) }),
  );

  routes.get("/v1/aurix/preset", (call) => {
    // The query value is a string, so the id is converted before the comparison.
    const preset = systemToRead(call, world).presets.find(({ id }) => String(id) === call.req.query("presetId"));
    if (!preset) throw new Refusal(404, "The preset could not be found.");
    return ok(call, preset);
  });

  routes.get("/v1/aurix/zonebiquad", (call) =>
    ok(call, findBand(systemToRead(call, world), call.req.query("zoneId"), call.req.query("biquadId"))),
  );

  routes.put("/v1/aurix/zonebiquad", async (call) => {
    const { deviceId, zoneId, ...fields } = await call.req.json();
    // findBand would also accept "2", but the strict comparison with zone 2 further down needs a
    // number.
    if (typeof zoneId !== "number") throw new Refusal(400, "The zone id must be a number.");
    const band = findBand(systemToWrite(call, world, deviceId), zoneId, fields.biquadId);
    checkFields(fields, band);
    // The counter rises only for this band and only after the fields pass their check. The first
    // such write is refused, the second stored, the third refused. A refused write leaves the band
    // as it was.
    if (zoneId === 2 && band.biquadId === 7 && ++flakyWrites % 2 === 1) throw noAnswer();
    Object.assign(band, fields);
    return ok(call);
  });
}
