/*
 * Checks that two changes made one right after the other to the same stored record both survive in
 * it. The table gives each case a record, a write endpoint, a body for the first and the second
 * write, and the data that must be held afterwards, and `losesNothing` runs them all. The last two
 * tests call `changeTwice` themselves, because their two writes go to different endpoints or need
 * a converted body. The slices imported for effect alone have to run first: a slice adds its
 * endpoints to `api` when its module loads, and `answerOf` looks them up there by name.
 */
import { expect, it } from "vitest";
import { api } from "~/services/api";
import { type StoredRecord, storedRecord } from "~/services/storedRecord";
import { send } from "~test/endpoints";
import { changeTwice, including, lateCase, losesNothing } from "~test/lateReports";
import { toBackupSchedule, toLocationForm } from "./backups/backupSchedule";
import { storedBackupSchedule } from "./backups/projectBackups.slice";
import "./logs/controllerServices.slice";
import "./project-options/useAudioQualitySetting";
import { storedRoutine, storedRoutines } from "./routines/routines.slice";

/** For a read whose screens change one field at a time, and so need no stored record. */
const answerOf =
  (name: string) =>
  (deviceId: string): StoredRecord<unknown> =>
    storedRecord((api.endpoints as Record<string, Parameters<typeof storedRecord>[0]>)[name], { deviceId });

const goodNight = (deviceId: string) => storedRoutine({ deviceId, routineId: 1 });

it.each([
  lateCase({
    deviceId: "manor-main",
    stored: goodNight,
    write: "patchKeysteadRoutinesDeviceIdV1",
    // Each body sends both members but changes one: the first turns `enabled` off, the second sets
    // the name and passes on the `enabled` it was handed. Were the second built from a record
    // without the first change, it would send the old `enabled` back.
    body: ({ data: { name, enabled } }, time) => ({
      routineId: 1,
      ...(time === 1 ? { name, enabled: false } : { name: "Bedtime", enabled }),
    }),
    held: { data: { name: "Bedtime", enabled: false } },
  }),
  lateCase({
    deviceId: "manor-main",
    stored: goodNight,
    write: "postKeysteadRoutinesDeviceIdRoutineIdCommandV1",
    body: (_fresh, time) => ({
      routineId: 1,
      extraParameters: [],
      ...(time === 1 ? { id: "weekends", command: "SET_WEEKENDS", value: true } : { id: "level", command: "SET_LEVEL", value: 35 }),
    }),
    held: {},
  }),
  lateCase({
    deviceId: "manor-main",
    stored: answerOf("getKeysteadServicesV1"),
    write: "putKeysteadServicesLoglevelV1",
    // The two levels go to different services, and what is checked is zigbee's status, which a
    // change of level must leave alone.
    body: (_fresh, time) => (time === 1 ? { serviceName: "zigbee", logLevel: "debug" } : { serviceName: "audio", logLevel: "warn" }),
    held: { services: including({ name: "zigbee", status: "enabled" }) },
  }),
  lateCase({
    deviceId: "manor-main",
    stored: answerOf("getKeysteadServicesV1"),
    write: "putKeysteadServicesStatusV1",
    // Two services of one list change, so a second write that put back the whole earlier list
    // would undo zigbee's.
    body: (_fresh, time) => (time === 1 ? { serviceName: "zigbee", status: "disabled" } : { serviceName: "ssh", status: "enabled" }),
    held: { services: including({ name: "zigbee", status: "disabled" }, { name: "ssh", status: "enabled" }) },
  }),
  lateCase({
    deviceId: "studio-main",
    stored: answerOf("getOrrinAudioqualityV1"),
    write: "putOrrinAudioqualityV1",
    // The value sent is the number of the write, 1 and then 2, so the later one must win. The
    // request carries it bare, while the record holds it under `current`.
    body: (_fresh, time) => ({ setting: { value: time } }),
    held: { setting: { value: { current: 2 } } },
  }),
])("$write, twice in a row, loses nothing", losesNothing);

it("a deleted routine stays deleted, and another stays disabled", async () => {
  // `time` doubles as the routine's id: routine 1 is deleted, then routine 2 is disabled. For the
  // first write the spread of `false` adds nothing.
  const { shown, held } = await changeTwice(storedRoutines("manor-main"), (_fresh, time) =>
    send(time === 1 ? "deleteKeysteadRoutinesDeviceIdV1" : "patchKeysteadRoutinesDeviceIdV1", {
      deviceId: "manor-main",
      routineId: time,
      ...(time === 2 && { enabled: false }),
    }),
  );
  expect(shown).toEqual(held);
  // An array of exactly one element also proves that routine 1 has not come back.
  expect(held.data).toEqual([expect.objectContaining({ name: "Welcome Home", enabled: false })]);
});

it("a backup schedule keeps its hour through a change of its days", async () => {
  const owner = { locationId: "manor" };
  const { shown, held } = await changeTwice(storedBackupSchedule(owner), (fresh, time) => {
    // Each write sends the whole schedule, made from the fresh record with one member replaced.
    // The second therefore carries hour 5 only if the first change is already in `fresh`.
    const schedule = { ...toBackupSchedule(fresh), ...(time === 1 ? { hour: 5 } : { days: ["sun"] }) };
    return send("putKeysteadBackupscheduleV1", { ...owner, ...toLocationForm(schedule) });
  });
  expect(shown).toEqual(held);
  expect(toBackupSchedule(held)).toMatchObject({ hour: 5, days: ["sun"] });
});
