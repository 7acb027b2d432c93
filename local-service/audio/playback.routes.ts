/*
 * Serves mixes, zone priorities, remote settings, scenes, inputs, outputs and transmitters of an
 * audio processor. Two stores for the same device are combined: the audio system has zones,
 * sources and mixes, while playback has priorities, remote, scenes and transmitters. Writes find
 * their target with `withId`, mostly check the fields against it, and change it in place.
 */
import { ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { checkFields, systemToRead, systemToWrite } from "./audioSystem";
import { playbackToRead, playbackToWrite, samplePriority } from "./playback";

/**
 * Ids are compared strictly, so callers convert a zone id from a query or body with `Number`
 * first.
 */
function withId<Item extends { id: number }>(items: Item[], id: unknown, kind: string) {
  const item = items.find((one) => one.id === id);
  if (!item) throw new Refusal(404, `The ${kind} could not be found.`);
  return item;
}

export default function playbackRoutes(routes: Routes, world: World) {
  routes.get("/v1/aurix/mixes", (call) => ok(call, { mixes: systemToRead(call, world).mixes }));

  routes.post("/v1/aurix/mixes", async (call) => {
    const { deviceId, mix } = await call.req.json();
    const stored = withId(systemToWrite(call, world, deviceId).mixes, mix?.id, "mix");
    checkFields({ mix }, { mix: stored });
    Object.assign(stored, mix);
    return ok(call);
  });

  routes.get("/v1/aurix/zonepriorities", (call) => {
    const { id } = withId(systemToRead(call, world).zones, Number(call.req.query("zoneId")), "zone");
    return ok(call, { zoneId: String(id), priorities: playbackToRead(call, world).priorities[id] ?? [] });
  });

  routes.post("/v1/aurix/zonepriorities", async (call) => {
    const { deviceId, zoneId, priorities } = await call.req.json();
    const { id } = withId(systemToWrite(call, world, deviceId).zones, Number(zoneId), "zone");
    // The empty array as model only demands that `priorities` is an array; the entries are checked
    // one by one below.
    checkFields({ priorities }, { priorities: [] });
    const playback = playbackToWrite(call, world, deviceId);
    const heldAs = (entryId: number) => playback.priorities[id]?.find((held) => held.id === entryId);
    // A held entry is laid over the sample, so fields it has beyond the sample are accepted back.
    // For a new id `heldAs` gives undefined, which spreads to nothing.
    for (const { playbackType, playbackId, ...entry } of priorities) checkFields(entry, { ...samplePriority, ...heldAs(entry.id) });
    if (new Set(priorities.map((entry: { id: number }) => entry.id)).size < priorities.length)
      throw new Refusal(400, "An id stands twice.");
    // The list is replaced only after every check, so a refused request leaves the old one.
    playback.priorities[id] = priorities;
    return ok(call);
  });

  routes.delete("/v1/aurix/zonepriorities", async (call) => {
    const { deviceId, zoneId, priorityId } = await call.req.json();
    const { priorities } = playbackToWrite(call, world, deviceId);
    priorities[zoneId] = (priorities[zoneId] ?? []).filter(({ id }) => id !== priorityId);
    return ok(call);
  });

  routes.get("/v1/aurix/remote", (call) => {
    const { remote } = playbackToRead(call, world);
    // The zones decide which options appear, and in what order; one without a stored option gets
    // volume -20. `name` comes last so that the zone's present name wins over a stored one.
    const playbackOptions = systemToRead(call, world).zones.map(({ id, name }) => ({
      ...(remote.playbackOptions.find((option) => option.id === id) ?? { id, volume: -20, isMuted: false }),
      name,
    }));
    return call.json({ ...remote, playbackOptions });
  });

  routes.post("/v1/aurix/remote", async (call) => {
    const { deviceId, ...remote } = await call.req.json();
    const playback = playbackToWrite(call, world, deviceId);
    checkFields({ remote }, playback);
    // `active` cannot be changed here: the stored value is put over whatever was sent.
    playback.remote = { ...remote, active: playback.remote.active };
    return ok(call);
  });

  routes.get("/v1/aurix/scenes", (call) => ok(call, { scenes: playbackToRead(call, world).scenes }));

  routes.post("/v1/aurix/runscene", async (call) => {
    const { deviceId, id } = await call.req.json();
    const { zones } = systemToWrite(call, world, deviceId);
    const { zoneConfigs } = withId(playbackToWrite(call, world, deviceId).scenes, id, "scene");
    for (const { id: zoneId, sourceId, volume } of zoneConfigs.filter(({ enabled }) => enabled)) {
      // Volume 0 also mutes the zone. A `sourceId` of -1 turns the last argument into false, which
      // `Object.assign` ignores, so the zone keeps its source.
      Object.assign(withId(zones, zoneId, "zone"), { volume, isMuted: volume === 0 }, sourceId !== -1 && { source: sourceId });
    }
    return ok(call);
  });

  routes.get("/v1/aurix/inputs", (call) => {
    const { sources } = systemToRead(call, world);
    // A `physicalInput` of 255 marks a source without an input of its own.
    const wired = sources.filter(({ physicalInput }) => physicalInput !== 255);
    return ok(call, {
      inputs: wired.map(({ physicalInput, name, gain }) => ({ ch: physicalInput, inputname: name, pre_gain: gain, pre_mute: false })),
    });
  });

  routes.get("/v1/aurix/outputs", (call) => {
    // Each physical output becomes its own entry. The Bar with outputs 2 and 5 gives "Bar 3" with
    // mode 2 and "Bar 6" with mode 1, both muted as the zone is.
    const outputs = systemToRead(call, world).zones.flatMap(({ physicalOutput, name, isMuted }) =>
      physicalOutput.map((ch) => ({ ch, outputname: `${name} ${ch + 1}`, mode: ch % 4, mute: isMuted })),
    );
    return ok(call, { outputs });
  });

  routes.get("/v1/aurix/castlinetxs", (call) => ok(call, { castlineTxs: playbackToRead(call, world).castlineTxs }));

  routes.post("/v1/aurix/castlinetx", async (call) => {
    const { deviceId, id, source } = await call.req.json();
    const transmitter = withId(playbackToWrite(call, world, deviceId).castlineTxs, id, "transmitter");
    // The new source must have the same type as the present one; leaving it out is refused too.
    checkFields({ source }, transmitter);
    transmitter.source = source;
    return ok(call);
  });
}
