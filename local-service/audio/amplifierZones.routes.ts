/*
 * Serves the tuning of an amplifier zone: its channels, equalizer bands, speakers and input
 * source. Zone reads start at `askedZone` and most writes at `toldZone`; both end in
 * `zoneDetails`, which hands out the stored objects themselves. A write therefore checks the
 * fields first and then assigns them in place, and the next read shows them.
 */
import type { GenrePreset } from "~/audio/networked-amplifier/ampRecords";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { controlledSystem, toldSystem } from "../av/CastlineSystem";
import { changeEndpoint } from "../av/endpointRules";
import type { World } from "../world";
import { zoneDetails } from "./amplifierZones";
import { checkFields } from "./audioSystem";

const speakerCatalog = Object.entries({
  Other: ["Generic Large", "Generic Small"],
  Halden: ["Ceiling 6", "Ceiling 8", "Garden 5"],
  Marlowe: ["Bookshelf 2", "Ceiling 6", "Tower 4"],
}).flatMap(([brand, names]) => names.map((speakerName) => ({ brand, speakerName })));

/**
 * Gains are matched to frequencies by position, so Rock gets 5 at 60 Hz and 4 at 12,000 Hz. A list
 * shorter than six would leave bands without a gain.
 */
const genreEQs: GenrePreset[] = Object.entries({
  Flat: [0, 0, 0, 0, 0, 0],
  Rock: [5, 3, -2, -1, 3, 4],
  Jazz: [3, 1, 0, 2, 1, 3],
  Speech: [-6, -2, 1, 4, 3, -1],
}).map(([presetName, gains]) => ({
  presetName,
  presets: [60, 150, 400, 1000, 2400, 12_000].map((freq, biquadId) => ({ biquadId, freq, q: 0.7, gain: gains[biquadId] })),
}));

/**
 * The id may be a number or a string of digits, and it is a position in the list. A missing id,
 * "-1", "1.5" or a position past the end is answered with 404.
 */
function at<Item>(items: Item[], id: unknown, name: string): Item {
  const item = /^\d+$/.test(String(id)) ? items[Number(id)] : undefined;
  if (!item) throw new Refusal(404, `The ${name} could not be found.`);
  return item;
}

export default function amplifierZoneRoutes(routes: Routes, world: World) {
  const askedZone = (call: Call) => zoneDetails(controlledSystem(call, world), call.req.query("endpointId"));

  async function toldZone(call: Call) {
    const { system, body } = await toldSystem(call, world);
    // The two addressing fields are taken out so that `checkFields` sees only what is to be
    // stored; it refuses names that its model lacks.
    const { deviceId: _controller, endpointId, ...fields } = body;
    return { zone: zoneDetails(system, endpointId), fields };
  }

  routes.get("/v1/castline/channel", (call) => {
    const { deviceId, endpointId, channelId } = call.req.query();
    return ok(call, { ...at(askedZone(call).channels, channelId, "channel"), deviceId, endpointId: Number(endpointId) });
  });

  routes.put("/v1/castline/channel", async (call) => {
    const { zone, fields } = await toldZone(call);
    // The model lists just the fields a client may write, so `kind` or `isBridgedHidden` is
    // refused. An omitted field passes and keeps its stored value.
    checkFields(fields, { channelId: 0, delay: 0, volume_offset: 0, test_enabled: false });
    if (fields.volume_offset < -20 || fields.volume_offset > 0) throw new Refusal(400, "The level is out of range.");
    Object.assign(at(zone.channels, fields.channelId, "channel"), fields);
    return ok(call);
  });

  routes.get("/v1/castline/biquad", (call) => ok(call, at(askedZone(call).bands, call.req.query("biquadId"), "band")));

  routes.put("/v1/castline/biquad", async (call) => {
    const { zone, fields } = await toldZone(call);
    const band = at(zone.bands, fields.biquadId, "band");
    checkFields(fields, band);
    // `checkFields` lets omitted fields through, so completeness needs its own test.
    if (Object.keys(band).some((name) => !(name in fields))) throw new Refusal(400, "A band must be sent whole.");
    Object.assign(band, fields);
    return ok(call);
  });

  routes.get("/v1/castline/speakers", (call) => ok(call, { speakers: speakerCatalog }));

  routes.get("/v1/castline/channelspeaker", (call) => ok(call, at(askedZone(call).speakers, call.req.query("channelId"), "channel")));

  routes.put("/v1/castline/channelspeaker", async (call) => {
    const { zone, fields } = await toldZone(call);
    const { channelIds = [], family, brand, speakerName } = fields;
    // A name alone is ambiguous: "Ceiling 6" exists under both Halden and Marlowe.
    const model = speakerCatalog.find((one) => one.brand === brand && one.speakerName === speakerName);
    if (!model || family !== brand || channelIds.length === 0) throw new Refusal(400, "The speaker or its channels are not valid.");
    // `map` resolves all the ids before the loop assigns anything, so one unknown channel refuses
    // the request with no speaker changed.
    for (const speaker of channelIds.map((id: unknown) => at(zone.speakers, id, "channel"))) Object.assign(speaker, model);
    return ok(call);
  });

  routes.put("/v1/castline/inputsource", async (call) => {
    const { system, body } = await toldSystem(call, world);
    // The client names the group; its association leads to the audio transmitter, which is the
    // endpoint that holds the source.
    const input = system.endpoint("audio_tx", system.endpoint("group_tx", body.endpointId).associations.audio_tx);
    changeEndpoint(system, input, { source: body.settings?.source });
    return ok(call);
  });

  routes.get("/v1/metadata", (call) => {
    if (call.req.query("class") !== "genreEQs") throw new Refusal(404, "There is no metadata of that class.");
    return ok(call, { metadata: { genreEQs } });
  });
}
