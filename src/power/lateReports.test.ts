/*
 * Checks that two writes in quick succession both survive, although a unit reports its settings
 * late. Each case in the table names a stored record, the mutation that writes it, a body built
 * from the fresh record, and what must be held afterwards. The body receives the time, 1 or 2, and
 * mostly changes a different item or field on each, so a second write built on an outdated record
 * would visibly undo the first. The tests after the table cover power status and temperature
 * actions, whose writes take other forms.
 */
import { expect, it } from "vitest";
import { send } from "~test/endpoints";
import { changed, changeTwice, including, lateCase, losesNothing } from "~test/lateReports";
import { service } from "~test/service";
import { storedTimeouts, storedWatchList } from "./auto-reboot/autoReboot.slice";
import { storedFaceplateButtons } from "./faceplate/buttons/faceplateButtons.slice";

import { storedOutletsConfig, storedPowerStatus } from "./outlets/outlets.slice";
import { storedSchedules } from "./schedules/schedules.slice";
import { storedSensors, storedTemperatureActions } from "./temperature/temperature.slice";
import type { TemperatureAlarm } from "./temperature/temperatureActions";
import { storedBatteryPacks } from "./ups/batteries/batteryPacks.slice";
import { storedUpsAlarm } from "./ups/upsAlarmSettings.slice";
import { storedUpsConfig, storedVoltageRange } from "./ups/upsConfig.slice";
import { storedSafeVoltage, storedThresholds } from "./voltage/voltage.slice";

it.each([
  lateCase({
    deviceId: "pdu-1",
    stored: storedOutletsConfig,
    write: "putVoltaroAlloutletsconfigV1",
    body: ({ outlets }, time) => ({ outlets: changed(outlets, time, { name: `Name ${time}` }) }),
    held: { outlets: including({ name: "Name 1" }, { name: "Name 2" }) },
  }),
  lateCase({
    deviceId: "pdu-1",
    stored: storedSchedules,
    write: "putVoltaroSchedulesV1",
    // The first write deletes the first schedule. The second enables the one that has moved up to
    // its place and adds a copy of it under a new name. Exactly two must remain, so a deleted
    // schedule that came back would fail the case.
    body: ({ schedules }, time) => ({
      schedules:
        time === 1 ? schedules.slice(1) : [...changed(schedules, 0, { enabled: true }), { ...schedules[0], name: "New", days: [7] }],
    }),
    held: { schedules: [expect.objectContaining({ name: "Quiet nights", enabled: true }), expect.objectContaining({ name: "New" })] },
  }),
  lateCase({
    deviceId: "pdu-1",
    stored: storedWatchList,
    write: "putVoltaroWebsiteconfigV1",
    // The operators are sent back as found, since the write carries them beside the sites.
    body: ({ sites, operators }, time) => ({
      sites: changed(sites, time, { host: `10.0.0.${time}` }),
      operators,
    }),
    held: { sites: including({ host: "10.0.0.1" }, { host: "10.0.0.2" }) },
  }),
  lateCase({
    deviceId: "pdu-1",
    stored: storedTimeouts,
    write: "putVoltaroTimeoutconfigV1",
    // The two writes touch different fields of one record, so the second must already contain the
    // pingDelay of 7 from the first.
    body: (fresh, time) => ({ ...fresh, ...(time === 1 ? { pingDelay: 7 } : { rebootAttempts: 9 }) }),
    held: { pingDelay: 7, rebootAttempts: 9 },
  }),
  lateCase({
    deviceId: "pdu-1",
    stored: storedThresholds,
    write: "putVoltaroPowerthresholdsV1",
    body: (fresh, time) => ({ ...fresh, ...(time === 1 ? { powerOver: 900 } : { setSafePower: true }) }),
    held: { powerOver: 900, setSafePower: true },
  }),
  lateCase({
    deviceId: "pdu-1",
    stored: storedSafeVoltage,
    write: "putVoltaroSafevoltageV1",
    // The 120 applies only when the fresh record has no value of its own. Both writes set the same
    // switch, first on and then off, and the later one must win.
    body: (fresh, time) => ({ safeVoltageValue: 120, ...fresh, safeVoltageControl: time === 1 }),
    held: { safeVoltageControl: false },
  }),
  lateCase({
    deviceId: "pdu-1",
    stored: storedSensors,
    write: "putVoltaroTempsensorV1",
    // The computed key comes last and so replaces one of the two names above: time 1 writes
    // nameSensor1, time 2 nameSensor2.
    body: ({ nameSensor1, nameSensor2, displayUnits }, time) => ({
      nameSensor1,
      nameSensor2,
      displayUnits,
      [`nameSensor${time}`]: `Rack ${time}`,
    }),
    held: { nameSensor1: "Rack 1", nameSensor2: "Rack 2" },
  }),
  lateCase({
    deviceId: "faceplate-1",
    stored: storedFaceplateButtons,
    write: "putVoltaroFaceplatebuttonsV1",
    body: ({ buttons, attachedDevices }, time) => ({ attachedDevices, buttons: changed(buttons, time, { name: `Scene ${time}` }) }),
    held: { buttons: including({ name: "Scene 1" }, { name: "Scene 2" }) },
  }),
  lateCase({
    deviceId: "ups-1",
    stored: storedUpsAlarm,
    write: "putVoltaroUpsalarmsettingsV1",
    // Each write flips one flag and sends the other back as found. The outcome depends on the
    // starting values, so held names none.
    body: ({ enabled, muted }, time) => (time === 1 ? { enabled: !enabled, muted } : { enabled, muted: !muted }),
    held: {},
  }),
  lateCase({
    deviceId: "ups-1",
    stored: storedUpsConfig,
    write: "putVoltaroUpsconfigV1",
    // The time serves as an index from 0, so the writes change outlets number 2 and 3, as held
    // expects.
    body: (fresh, time) => ({ ...fresh, outlets: changed(fresh.outlets, time, { disconnectOption: "50%" }) }),
    held: { outlets: including({ number: 2, disconnectOption: "50%" }, { number: 3, disconnectOption: "50%" }) },
  }),
  lateCase({
    deviceId: "ups-1",
    stored: storedVoltageRange,
    write: "putVoltaroUpsvoltagerangeV1",
    // The body ignores the fresh record, so this case is about order alone: the second choice must
    // stand.
    body: (_fresh, time) => ({ voltageRange: time === 1 ? "W" : "G" }),
    held: { voltageRange: "G" },
  }),
  lateCase({
    deviceId: "ups-1",
    stored: storedBatteryPacks,
    write: "putVoltaroBatterypacksV1",
    // This write takes a single pack and not the list; times 1 and 2 pick the first and second
    // pack.
    body: ({ batteryPacks }, time) => ({ ...batteryPacks?.[time - 1], name: `Pack ${time}` }),
    held: { batteryPacks: including({ name: "Pack 1" }, { name: "Pack 2" }) },
  }),
])("$write, twice in a row, loses nothing", losesNothing);

it("an outlet that was switched off reads so before its unit says it", async () => {
  const status = storedPowerStatus("pdu-1");
  // The first call switches outlet 2 off and the second switches outlet 3 on.
  const { shown } = await changeTwice(status, (_fresh, time) =>
    send(time === 1 ? "postVoltaroOutletoffV1" : "postVoltaroOutletonV1", { deviceId: "pdu-1", outlet: time + 1 }),
  );
  // Positions 1 and 2 of the list belong to outlets 2 and 3.
  expect(shown.outletStatus?.slice(1, 3)).toEqual([false, true]);
});

it("temperature actions change twice in a row, around a free slot", async () => {
  const { shown, held } = await changeTwice(storedTemperatureActions("pdu-1"), ({ alarms, ...record }, time) => {
    // The rest of the record goes back with the alarms; time minus 1 picks the first alarm and
    // then the second.
    return send("putVoltaroTemperatureactionsV1", { ...record, alarms: changed(alarms, time - 1, { name: `Hot ${time}` }) });
  });
  expect(shown.alarms).toEqual(held.alarms);
  expect(held.alarms).toEqual(including({ name: "Hot 1" }, { name: "Hot 2" }));
});

it("a temperature action stays deleted while the unit reports the one that was added before", async () => {
  service.signIn();
  // The unit's report trails a write by 30 seconds, and the clock steps below are chosen around
  // that.
  service.pace.reportSeconds = 30;
  const stored = storedTemperatureActions("pdu-1");
  const change = (edit: (alarms: TemperatureAlarm[]) => TemperatureAlarm[]) =>
    stored.change(({ alarms, ...record }) => send("putVoltaroTemperatureactionsV1", { ...record, alarms: edit(alarms) }));
  // Puts a copy of the second alarm between the two, giving three in all.
  await change(([hot, frost]) => [hot, { ...frost, name: "Fan on", activeAction: "new", inactiveAction: "" }, frost]);
  service.world.clock.advance(20_000);
  // At 20 seconds, before the first write has been reported, the first alarm is deleted.
  await change((alarms) => alarms.slice(1));
  // Now 35 seconds have passed since the first write but only 15 since the second. The unit
  // therefore reports the list of three, and the read must still leave the deleted alarm out.
  service.world.clock.advance(15_000);
  expect((await stored.read()).alarms.map(({ name }) => name)).toEqual(["Fan on", "Frost warning"]);
});
