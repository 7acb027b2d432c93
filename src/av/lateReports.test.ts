/*
 * Tests that writes made shortly after one another all survive in the records that the app reads
 * back. Two tables run pairs of changes against single endpoints and devices, and two longer tests
 * follow a write into the lists, walls and groups that repeat it. The helpers hand a writer the
 * fresh record and the number of the pass, 1 or 2. The expectations then compare what is shown
 * with what is held.
 */
import { expect, it } from "vitest";
import { storedRecord } from "~/services/storedRecord";
import { addWall } from "~service/av/walls";
import { barSystem, CONTROLLER, storedGroup } from "~test/castline";
import { changeTwice, lateCase, losesNothing } from "~test/lateReports";
import { service } from "~test/service";
import { storedCastName, storedCastServices } from "./cast/castDevice.slice";
import { castlineSystemApi } from "./controller/castlineSystem.slice";
import { getReceivers, getTransmitters, getVideoWallDetails } from "./controller/controllerLists";
import { getDiagMode, setDiagMode } from "./controller/system";
import { displaysApi } from "./displays/displays.slice";
import { storedPictureSettings } from "./displays/v3/displayV3.slice";
import { type EndpointAssociations, type EndpointKind, getCastlineEndpoint, storedEndpoint } from "./endpoints/castlineEndpoint";
import { renameEndpoint, updatePairedTx } from "./endpoints/group";
import { putEndpoint } from "./endpoints/supported";
import { deleteVideoWall, getVideoWall, updateVideoWall } from "./video-walls/vidwall";

const deviceId = CONTROLLER;

// The two changes of a row touch different fields, so a second write built on an outdated record
// would show up as a lost first one. The `signal_lost` and `edid` rows of the video endpoints go
// one level deeper: both changes fall within the same nested object, which a shallow merge would
// overwrite.
it.each<{ of: string; type: EndpointKind; changes: [settings: object, settings: object]; associations?: EndpointAssociations }>([
  { of: "Booth TV", type: "group_rx", changes: [{ name: "Corner TV" }, { index: 40 }], associations: { paired_tx: 0 } },
  { of: "Cable box", type: "group_tx", changes: [{ name: "Satellite" }, { index: 40 }] },
  { of: "Bar TV", type: "video_rx", changes: [{ signal_lost: { method: "cec" } }, { signal_lost: { timeout: 30 }, rotation: "cw90" }] },
  { of: "Cable box", type: "video_tx", changes: [{ edid: { video_format: "1080p60" } }, { hdcpcap: "off", edid: { preferred: null } }] },
  { of: "Bar TV", type: "audio_rx", changes: [{ delay: 40 }, { volume: 20, downmix: undefined }] },
  { of: "Music streamer", type: "audio_tx", changes: [{ source: ["optical"] }, { edid: { audio_format: "5p1" } }] },
  { of: "Bar TV", type: "ir_rx", changes: [{ ir_power: true }, { static_routing: true }], associations: { paired_tx: null } },
  { of: "Bar TV", type: "serial_rx", changes: [{ baud_rate: 300 }, { mode: "dte" }] },
])("$type, changed twice in a row, loses nothing", async ({ of, type, changes, associations }) => {
  const group = storedGroup(of);
  // A row names its group. If the group itself is of the type under test, its own id is used,
  // otherwise the id of the group's member of that type.
  const endpointId = Number(group.type === type ? group.id : group.associations[type]);
  const stored = storedEndpoint({ controllerDeviceId: deviceId, endpoint: endpointId, type });
  // Passes count from 1, hence `time - 1`. The associations go out with the first pass only, so
  // the second must leave them as they are.
  const { shown, held } = await changeTwice(stored, (_fresh, time) =>
    putEndpoint(type, { deviceId, endpointId, settings: changes[time - 1], associations: time === 1 ? associations : undefined }),
  );
  // Other fields of the record are left out of the comparison.
  expect([shown.settings, shown.associations]).toEqual([held.settings, held.associations]);
});

/** Everything that shows a group, a wall or the mode, read again. */
async function readSystem() {
  const outputs = ["Wall 1", "Wall 2", "Booth TV"].map((name) => storedGroup(name).id);
  // These reads start here but are awaited under `pairings`, after the lists and the walls.
  const groups = outputs.map((endpoint) => getCastlineEndpoint({ controllerDeviceId: deviceId, endpoint, type: "group_rx" }));
  return {
    lists: await Promise.all([getReceivers(deviceId), getTransmitters(deviceId), getVideoWallDetails(deviceId)]),
    walls: await Promise.all(barSystem().config.walls.map(({ id }) => getVideoWall(deviceId, id))),
    pairings: (await Promise.all(groups)).map(({ associations }) => [associations?.paired_tx, associations?.vidwall]),
    mode: await getDiagMode(deviceId),
  };
}

it("one write shows wherever the controller will report it", async () => {
  const [wall] = barSystem().config.walls;
  // The second slot is skipped because the later write to this wall fills it with Booth TV.
  const [first, , third] = wall.associations.group_rx;
  const [cable, signage, booth] = ["Cable box", "Signage player", "Booth TV"].map((name) => storedGroup(name).id);
  // Booth TV gets a place in another wall first, so the second pass claims an output for the first
  // wall that this one already lists.
  addWall(barSystem(), { settings: { name: "Side wall" }, associations: { group_rx: [0, booth, 0, 0] } });
  // The type is taken from the parameter of `changeTwice`, filled in with what `readSystem`
  // resolves to.
  const system: Parameters<typeof changeTwice<Awaited<ReturnType<typeof readSystem>>>>[0] = {
    read: readSystem,
    // The writer receives a newly read snapshot, though the one below ignores it.
    change: async (send) => send(await readSystem()),
  };
  const { shown, held } = await changeTwice(system, async (_fresh, time) => {
    // The first pass changes a group's name, a pairing and the mode. The second changes only the
    // wall, so the snapshot must still carry all three earlier changes.
    if (time === 1) {
      await renameEndpoint({ deviceId, endpointId: cable, type: "group_tx", name: "Satellite" });
      await updatePairedTx({ deviceId, endpointId: booth, txId: signage });
      await setDiagMode(deviceId, "cycle");
    } else {
      const associations = { group_rx: [first, booth, third, 0] };
      await updateVideoWall({ deviceId, vidwallId: wall.id, settings: { name: "Big wall", width: undefined }, associations });
      await updateVideoWall({ deviceId, vidwallId: wall.id, associations: { paired_tx: signage } });
    }
  });
  // `toEqual` treats an undefined property like a missing one, so an undefined `width` on one side
  // alone would not fail here.
  expect(shown).toEqual(held);
  // Equality alone would also pass if both sides had lost the mode, so its value is pinned.
  expect(held.mode).toBe("cycle");
});

it("a wall that was deleted is not listed again, and a name stands that was given before anything was read", async () => {
  service.signIn();
  // Set before the first write, so that the rename and the deletion both run at this pace.
  service.pace.reportSeconds = 20;
  const [{ id }] = barSystem().config.walls;
  const cable = storedGroup("Cable box").id;
  // No list or group has been read in this test yet, so the name has to stand in records that are
  // first read afterwards.
  await renameEndpoint({ deviceId, endpointId: cable, type: "group_tx", name: "Satellite" });
  await deleteVideoWall({ deviceId, vidwallId: id });
  // The list is empty because the deleted wall was the only one at the start of this test.
  expect(await getVideoWallDetails(deviceId)).toEqual([]);
  expect((await getTransmitters(deviceId))?.map(({ name }) => name)).toContain("Satellite");
  const group = await getCastlineEndpoint({ controllerDeviceId: deviceId, endpoint: cable, type: "group_tx" });
  expect(group.settings.name).toBe("Satellite");
});

const display = "unlocked-display-1";

it.each([
  lateCase({
    deviceId,
    stored: (id) => storedRecord(castlineSystemApi.endpoints.getCastlineSystemV1, { deviceId: id }),
    write: "putCastlineSystemV1",
    // Each pass sends one field alone, and both must be held in the end.
    body: (_fresh, time) => (time === 1 ? { legacy_api: true } : { diag_mode: "cycle" }),
    held: { legacy_api: true, diag_mode: "cycle" },
  }),
  lateCase({
    deviceId: display,
    stored: (id) => storedRecord(displaysApi.endpoints.getSolvaneInputsV1, { deviceId: id }),
    write: "postSolvaneInputsV1",
    // Sends the whole fresh record plus one input: `hdmi1` in the first pass, `hdmi2` in the
    // second. If the second pass started from an outdated record, its body would lack "Source 1".
    body: (fresh, time) => ({ ...fresh, [`hdmi${time}`]: `Source ${time}` }),
    held: { hdmi1: "Source 1", hdmi2: "Source 2" },
  }),
  lateCase({
    deviceId: display,
    stored: (id) => storedRecord(displaysApi.endpoints.getSolvaneOutputV1, { deviceId: id }),
    write: "postSolvaneMuteV1",
    // Both passes write the same field, true and then false, so here the later value must win.
    body: (_fresh, time) => ({ mute: time === 1 }),
    held: { response: { mute: false } },
  }),
  lateCase({
    deviceId: "older-display-1",
    stored: storedPictureSettings,
    write: "putSolvanePicturesettingsV1",
    // The mode is 0, which a check for truthiness along the way would drop.
    body: (_fresh, time) => (time === 1 ? { pictureMode: 0 } : { backlightPercentage: 20 }),
    held: { pictureMode: 0, backlightPercentage: 20 },
  }),
  lateCase({
    deviceId: "cast-streamer-1",
    stored: storedCastName,
    write: "postQuorinDetailsV1",
    // Each pass appends its number to the name it was given: "Marina Bar" becomes "Marina Bar 1",
    // then "Marina Bar 1 2". An outdated record in the second pass would give "Marina Bar 2".
    body: ({ data }, time) => ({ deviceName: `${data.deviceName} ${time}`, hostname: "bar" }),
    held: { data: { deviceName: "Marina Bar 1 2" } },
  }),
  lateCase({
    deviceId: "cast-streamer-1",
    stored: storedCastServices,
    write: "postQuorinServicesV1",
    // Neither pass changes `airplay`; it is expected because the fresh data is sent back along
    // with the change.
    body: ({ data }, time) => ({ ...data, ...(time === 1 ? { bluetooth: true } : { spotify: false }) }),
    held: { data: { bluetooth: true, spotify: false, airplay: true } },
  }),
])("$write, twice in a row, loses nothing", losesNothing);
