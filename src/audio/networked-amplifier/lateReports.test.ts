/*
 * Checks that partial writes sent close together are merged in the records the client holds, even
 * while the amplifier's own report is late. The table runs two writes per record through lateCase
 * and losesNothing, with a body that differs between the first and the second time. The two longer
 * tests do the same by hand for a zone that has not been read yet and for a unit whose reported
 * zone list stays old. Each expected record combines what both writes gave.
 */
import { expect, it } from "vitest";
import { getReceivers } from "~/av/controller/controllerLists";
import { storedCastlineUnit } from "~/av/units/castlineUnit.slice";
import { storedRecord } from "~/services/storedRecord";
import { hallSystem, hallUnit } from "~test/amplifiers";
import { send } from "~test/endpoints";
import { lateCase, losesNothing } from "~test/lateReports";
import { service } from "~test/service";
import { ampEndpointsApi } from "./ampEndpoints.slice";
import { zoneconfigOf, zonesOf } from "./ampRecords";

const deviceId = "hall-controller";
const { getAmpAudioRx, getAmpChannels, getAmpRoomBiquads, getAmpToneBiquads, getAmpGroupRx } = ampEndpointsApi.endpoints;

/**
 * A function, so that the endpoint id is looked up at each call instead of once when the module
 * loads.
 */
const foyer = () => ({ deviceId, endpointId: hallSystem().all("audio_rx")[0].id });

it.each([
  lateCase({
    deviceId,
    stored: () => storedRecord(getAmpAudioRx, foyer()),
    write: "updateAmpAudioRx",
    // The two writes share only the nested sub object. Crossover frequency 90 from the first must
    // survive the second, which sends slope 12 and no frequency, so sub has to be merged and not
    // replaced.
    body: (_fresh, time) => ({
      ...foyer(),
      settings: time === 1 ? { sub: { crossover_freq: 90 } } : { sub: { crossover_slope: 12 }, delay: 5 },
    }),
    settingsOf: ({ settings }) => settings,
    held: { settings: { delay: 5, sub: { crossover_freq: 90, crossover_slope: 12 } } },
  }),
  lateCase({
    deviceId,
    stored: () => storedRecord(getAmpChannels, { ...foyer(), count: 2 }),
    write: "updateAmpChannel",
    // Both writes go to channel 0 with a different member each; the empty second entry below
    // belongs to the channel that neither of them touches.
    body: (_fresh, time) => ({ ...foyer(), channelId: 0, ...(time === 1 ? { delay: 3 } : { volume_offset: -2 }) }),
    held: [{ delay: 3, volume_offset: -2 }, {}],
  }),
  lateCase({
    deviceId,
    stored: () => storedRecord(getAmpRoomBiquads, foyer()),
    write: "updateAmpBiquad",
    body: (_fresh, time) => ({ ...foyer(), biquadId: 0, ...(time === 1 ? { gain: 3 } : { freq: 250 }) }),
    held: [{ gain: 3, freq: 250 }, {}, {}, {}, {}, {}],
  }),
  lateCase({
    deviceId,
    stored: () => storedRecord(getAmpToneBiquads, foyer()),
    write: "updateAmpBiquad",
    // Here the writes hit two different bands, 6 and then 7, so a second write must not undo the
    // first one's band.
    body: (_fresh, time) => ({ ...foyer(), biquadId: 5 + time, gain: time }),
    held: [{ gain: 1 }, { gain: 2 }],
  }),
])("$write, twice in a row, loses nothing", losesNothing);

it("a new zone keeps what it is given before it has been read", async () => {
  service.signIn();
  service.pace.reportSeconds = 20;
  const group = { deviceId, endpointId: hallSystem().all("group_rx")[0].id };
  // Reads the list before the zone is named, so the reading at the end must not repeat the old
  // name.
  await getReceivers(deviceId);
  await send("updateAmpGroupRx", { ...group, settings: { name: "Lobby" } });
  await send("updateAmpBiquad", { ...foyer(), biquadId: 0, freq: 60, q: 0.7, gain: 5 });
  // Carries a gain but no frequency: gain goes from 5 to 2, while the 60 Hz of the write before
  // must remain.
  await send("updateAmpBiquad", { ...foyer(), biquadId: 0, gain: 2 });
  expect(await storedRecord(getAmpGroupRx, group).read()).toMatchObject({ settings: { name: "Lobby" } });
  expect((await getReceivers(deviceId))?.[0].name).toBe("Lobby");
  expect((await storedRecord(getAmpRoomBiquads, foyer()).read())[0]).toMatchObject({ freq: 60, gain: 2 });
});

it("two zones added in a row are both kept, and a deleted one stays away, while the amplifier lists the old ones", async () => {
  service.signIn();
  const stored = storedCastlineUnit({ deviceId: "hall-amp", unitId: "0" });
  // Fixes the answer to the unit as it was before the changes, so a later read keeps listing the
  // old zones.
  service.answer("GET /v1/castline/unit", await stored.read());
  // Each write sends the whole zone list, built from the record that stored.change hands over. If
  // that record were the outdated list, the second addition would overwrite the first.
  const change = (edit: (types: string[]) => string[]) =>
    stored.change((fresh) =>
      send("putCastlineUnitV1", { deviceId, unitId: fresh.id, settings: { zoneconfig: edit(zoneconfigOf(fresh)) } }),
    );
  await change((types) => [...types, "1p0"]);
  await change((types) => [...types, "1p0"]);
  expect(hallUnit().settings.zoneconfig).toEqual(["2p1", "5p1sub", "1p0", "1p0"]);
  // Leaves only the first of the four zones. The fixed answer still lists 5p1sub, which must not
  // come back.
  await change((types) => types.slice(0, 1));
  expect(zonesOf(await stored.read())).toMatchObject([{ type: "2p1" }]);
});
