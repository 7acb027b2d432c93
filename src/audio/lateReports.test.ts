/*
 * Changes the same stored record twice in a row and checks that the earlier change isn't lost. In
 * the table, a case names the record, the mutation, a builder for the two request bodies and the
 * values expected at the end; `losesNothing` runs it. The builder gets the record and the number
 * of the change, 1 or 2. The tests after the table are written out because they mix two mutations
 * or check a record other than the one written.
 */
import { expect, it } from "vitest";
import { devicesApi } from "~/services/slices/devices.slice";
import { storedRecord } from "~/services/storedRecord";
import { send } from "~test/endpoints";
import { changed, changeTwice, including, lateCase, losesNothing } from "~test/lateReports";
import { service } from "~test/service";
import { storedZoneMapping } from "./ambient-noise/ambientNoise.slice";
import { storedBluetooth } from "./bluetooth/bluetooth.slice";
import { storedCredentials } from "./credentials/credentials.slice";
import { storedMessages } from "./messages/messages.slice";
import { storedMixes } from "./mixes/mixes.slice";
import { storedRca, storedXlr } from "./plates/plates.slice";
import { storedPriorities } from "./priorities/priorities.slice";
import { storedRemote } from "./remote/remote.slice";
import { scenesApi } from "./scenes/scenes.slice";
import { storedSources } from "./sources/sources.slice";
import { storedReadRates, storedSplSettings } from "./spl/spl.slice";
import { storedTransmitters } from "./tables/tables.slice";
import type { AurixZone } from "./zones/zone";
import { storedZones } from "./zones/zones.slice";

const system = "dsp-amplifier-1";

// Where the two writes change different settings, the first has to survive the second. Where they
// change the same one, the second has to stand: a ratio of 4 * time ends at 8.
it.each([
  lateCase({
    deviceId: system,
    stored: storedZones,
    write: "postAurixZoneV1",
    // A write carries one setting and the zone's id, so the name and the mute can both be there
    // only if the writes are merged.
    body: (_fresh, time) => ({ id: 0, ...(time === 1 ? { name: "Deck" } : { isMuted: true }) }),
    held: { zones: including({ name: "Deck", isMuted: true }) },
  }),
  lateCase({
    deviceId: system,
    stored: storedZones,
    write: "postAurixZoneV1",
    // As the DSP page saves it.
    body: ({ zones: [{ crossover, compressor }] }, time) => ({
      id: 0,
      crossover: { ...crossover, frequency: 100 * time },
      compressor: { ...compressor, ratio: 4 * time },
      eqEnabled: false,
    }),
    held: { zones: including({ eqEnabled: false, compressor: expect.objectContaining({ ratio: 8 }) }) },
  }),
  lateCase({
    deviceId: system,
    stored: storedCredentials,
    write: "postAurixCredentialsV1",
    // Both writes set the password, so the later one has to win.
    body: ({ username }, time) => ({ username, password: `secret-${time}` }),
    held: { password: "secret-2" },
  }),
  lateCase({
    deviceId: system,
    stored: storedSources,
    write: "saveAurixSource",
    body: (_fresh, time) => ({ id: 0, ...(time === 1 ? { name: "Radio" } : { gain: 3 }) }),
    held: { sources: including({ name: "Radio", gain: 3 }) },
  }),
  lateCase({
    deviceId: system,
    stored: storedMixes,
    write: "saveAurixMix",
    // The whole mix is sent, not just the change, so a second write built from a stale record
    // would put the old name back.
    body: ({ mixes }, time) => ({ mix: { ...mixes[0], ...(time === 1 ? { name: "Blend" } : { isMono: !mixes[0].isMono }) } }),
    held: { mixes: including({ name: "Blend" }) },
  }),
  lateCase({
    deviceId: system,
    stored: storedMessages,
    write: "saveAurixMessage",
    // The second starts from the number of the first.
    body: ({ messages }) => ({ ...messages[0], id: Math.max(...messages.map(({ id }) => id)) + 1, name: `Message ${messages.length}` }),
    // Ids and names are picked out here instead of being spelled out in `held`, since both depend
    // on the messages that the record starts with.
    settingsOf: ({ messages }) => messages.map(({ id, name }) => [id, name]),
    held: {},
  }),
  lateCase({
    deviceId: system,
    stored: storedRemote,
    write: "saveAurixRemote",
    // `inverted` is flipped from whatever the record says and so has no fixed expected value;
    // `held` names the volume type alone.
    body: (fresh, time) => ({ ...fresh, ...(time === 1 ? { inverted: !fresh.inverted } : { volumeType: 1 }) }),
    held: { volumeType: 1 },
  }),
  lateCase({
    deviceId: system,
    stored: storedTransmitters,
    write: "postAurixCastlinetxV1",
    // `time - 1` picks another transmitter for each write, so two entries of one list must each
    // keep their new source.
    body: ({ castlineTxs }, time) => ({ ...castlineTxs[time - 1], source: time }),
    held: { castlineTxs: including({ source: 1 }, { source: 2 }) },
  }),
  lateCase({
    deviceId: "bluetooth-plate-1",
    stored: storedBluetooth,
    write: "postAurixBluetoothV1",
    // Takes the paired devices out of the record, so that the body holds the settings alone.
    body: ({ devices: _paired, ...fresh }, time) => ({
      ...fresh,
      ...(time === 1 ? { pairButtonHoldTime: 10 } : { isNfcPairingEnabled: false }),
    }),
    held: { pairButtonHoldTime: 10, isNfcPairingEnabled: false },
  }),
  lateCase({
    deviceId: "xlr-plate-1",
    stored: storedXlr,
    write: "postAurixXlrV1",
    body: (fresh, time) => ({ ...fresh, ...(time === 1 ? { gain: 4 } : { isPhantomPowerEnabled: !fresh.isPhantomPowerEnabled }) }),
    held: { gain: 4 },
  }),
  lateCase({
    deviceId: "rca-plate-1",
    stored: storedRca,
    write: "postAurixRcaV1",
    body: (fresh, time) => ({ ...fresh, ...(time === 1 ? { gain: 4 } : { preampGain: 2 }) }),
    held: { gain: 4, preampGain: 2 },
  }),
  lateCase({
    deviceId: "spl-plate-1",
    stored: storedSplSettings,
    write: "postAurixSplV1",
    // Gives 1 and then 3 for the same setting.
    body: (_fresh, time) => ({ ledBrightness: 2 * time - 1 }),
    held: { ledBrightness: 3 },
  }),
  lateCase({
    deviceId: "spl-plate-1",
    stored: storedReadRates,
    write: "postAurixSpldatareadrateV1",
    // Sends the first linked zone whole, with one setting replaced each time, so the second body
    // has to contain the new read rate already.
    body: ({ linkedDspZones: [zone] }, time) => ({ ...zone, ...(time === 1 ? { dataReadRate: 4 } : { dataRetentionDays: 7 }) }),
    held: { linkedDspZones: including({ dataReadRate: 4, dataRetentionDays: 7 }) },
  }),
  lateCase({
    deviceId: "spl-plate-1",
    stored: storedZoneMapping,
    write: "postAurixSplmaptozoneV1",
    // The body calls the zone `id`, while the record calls it `currentZone`.
    body: (_fresh, time) => ({ id: time }),
    held: { currentZone: 2 },
  }),
])("$write, twice in a row, loses nothing", losesNothing);

// Two mutations work on one list here. The second sends the full list of priorities, so if it were
// built from the list before the deletion, it would bring the deleted entry back.
it("a zone's priorities keep a deletion and a change after it", async () => {
  const zone = { deviceId: system, zoneId: 0 };
  const { shown, held } = await changeTwice(storedPriorities(system, 0), ({ priorities }, time) =>
    time === 1
      ? send("deleteAurixZonePriority", { ...zone, priorityId: priorities[0].id })
      : send("saveAurixZonePriorities", { ...zone, priorities: changed(priorities, 0, { holdTime: 9 }) }),
  );
  expect(shown).toEqual(held);
  // The change was made at position 0 of the list as it stood for the second write.
  expect(held.priorities[0]).toMatchObject({ holdTime: 9 });
});

it("a scene that has run outranks the source and mute that were chosen before it", async () => {
  service.signIn();
  await storedRecord(scenesApi.endpoints.fetchAurixScenes, { deviceId: system }).read();
  // Both sides are compared through this one zone, found by its id, so what the scene does to
  // other zones plays no part.
  const terrace = ({ zones }: { zones: AurixZone[] }) => zones.find(({ id }) => id === 2);
  const { shown, held } = await changeTwice(
    storedZones(system),
    (_fresh, time) =>
      time === 1
        ? send("postAurixZoneV1", { deviceId: system, id: 2, source: 2, isMuted: true })
        : send("postAurixRunsceneV1", { deviceId: system, id: 1 }),
    { inOneTab: true },
  );
  expect(terrace(shown)).toEqual(terrace(held));
  // The zone write asked for source 2 and mute. The scene runs second, so its source 1 and its
  // unmuting must be what remains.
  expect(terrace(held)).toMatchObject({ source: 1, isMuted: false });
});

it("a wall plate's record names the zone that the plate has just been given", async () => {
  service.signIn();
  service.pace.reportSeconds = 20;
  const deviceId = "spl-plate-1";
  const record = storedRecord(devicesApi.endpoints.getDevicesDetailsV1, { deviceId });
  // Both records are read before the write, so the last line asks about a device record that was
  // loaded before the plate got its zone.
  await Promise.all([record.read(), storedZoneMapping(deviceId).read()]);
  // Writes the mapping, while the check looks for the zone's id and name in the device's own
  // record.
  await send("postAurixSplmaptozoneV1", { deviceId, id: 2 });
  expect(await record.read()).toMatchObject({ linkedDspZoneId: 2, linkedDspZoneName: "Terrace" });
});
