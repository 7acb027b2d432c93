/*
 * Checks that stored records show a write at once, while the service's own reports still lag
 * behind. Each case of the table names a stored record, a write, the body for the first and second
 * time, and what has to hold afterwards. The tests below it cover writes that show up in another
 * write's record: a reboot of the group, a shared network and a factory reset.
 */
import { expect, it } from "vitest";
import { storedRecord } from "~/services/storedRecord";
import { send } from "~test/endpoints";
import { changed, including, lateCase, losesNothing } from "~test/lateReports";
import { service } from "~test/service";
import { thenLoadAnew } from "~test/tabs";
// Its writes are found by their names.
import "../access-points/save/accessPointSave.slice";
import { groupSettingsApi } from "../group-settings/groupSettings.slice";
import "../networks/networkTemplates.slice";
import type { OrbRadioTemplate } from "../access-points/radios/OrbRadioTemplate";
import { managedControllerApi } from "./managedController.slice";

const { getOrbSsids, getOrbRadioTemplates, getOrbMasterPriority, getOrbChannelOptimization, getOrbControllerCredentials } =
  managedControllerApi.endpoints;
const { getOrbMesh, getSonosCompatibility } = groupSettingsApi.endpoints;
const deviceId = "villa-hall";

/**
 * Turns an access point as it is read into the shape in which it is written. Several fields change
 * their names, such as devname to name, and the channel becomes a number.
 */
const accessPointWrite = ({ id, mac, devname: name, enableLED, radio = [] }: OrbRadioTemplate) => ({
  ...{ id, mac, name, enableLED },
  radios: radio.map(({ radioType, channelSelected, channelizationSetting: channelization, txPower, vapEnabled }) => ({
    ...{ radioType, channel: Number(channelSelected), channelization, txPower, vapEnabled },
  })),
});

it.each([
  lateCase({
    deviceId,
    stored: () => storedRecord(getOrbSsids, { deviceId }),
    write: "updateOrbSsid",
    // The first write takes the first network and the second the next one. Both ask for the shared
    // mark, which one network at a time can have, so the second has to take it from the first.
    body({ items = [] }, time) {
      // These fields are read but not sent as they are: the name goes out as ssid and isGuest as
      // usage.
      const { name, isGuest, isPrimary, deviceFamily, ...network } = items[time - 1];
      return { ...network, ssid: `${name} ${time}`, usage: isGuest ? "guest" : "user", isKTSharedSSID: true };
    },
    held: { items: including({ id: "1", isKTSharedSSID: false }, { id: "2", isKTSharedSSID: true }) },
  }),
  lateCase({
    deviceId,
    stored: () => storedRecord(getOrbRadioTemplates, { deviceId, locationId: "villa" }),
    write: "updateOrbApSettings",
    // Each body carries the whole list with one access point changed. The second must not bring
    // back the first one's old name.
    body: ({ currentSettingsOrb = [] }, time) => ({
      aps: changed(currentSettingsOrb.map(accessPointWrite), time - 1, { name: `Name ${time}`, enableLED: false }),
    }),
    held: { currentSettingsOrb: including({ devname: "Name 1", enableLED: false }, { devname: "Name 2", enableLED: false }) },
  }),
  lateCase({
    deviceId,
    stored: () => storedRecord(getOrbMasterPriority, { deviceId }),
    write: "updateOrbMasterPriority",
    // The spread comes last, so the first write sends an empty masterMac and the second the one
    // from the record.
    body: ({ masterMac }, time) => ({ masterMac, secondMasterMac: "", ...(time === 1 && { masterMac: "" }) }),
    held: {},
  }),
  lateCase({
    deviceId,
    stored: () => storedRecord(getSonosCompatibility, { deviceId }),
    write: "updateSonosCompatibility",
    // On and then off, so the later write has to win.
    body: (_fresh, time) => ({ sonosCompatibility: time === 1 }),
    held: { sonosCompatibility: false },
  }),
  lateCase({
    deviceId,
    stored: () => storedRecord(getOrbControllerCredentials, { deviceId }),
    write: "updateOrbControllerCredentials",
    // The second write gives a wrong old password, so its user name must not appear in the record.
    body: ({ password }, time) => (time === 1 ? { oldPassword: password, username: "ines" } : { oldPassword: "wrong", username: "eve" }),
    held: { username: "ines" },
  }),
])("$write, twice in a row, loses nothing", losesNothing);

it("what reboots the group is known before it is back", async () => {
  service.signIn();
  service.pace.reportSeconds = 20;
  const mesh = storedRecord(getOrbMesh, { deviceId });
  const optimization = storedRecord(getOrbChannelOptimization, { deviceId });
  // Both records are read beforehand, so that there is something stored for the writes to change.
  await Promise.all([mesh.read(), optimization.read()]);
  await send("enableMesh", { deviceId, radio: "2.4GHz" });
  // The country is written by itself but read as part of the channel optimisation record.
  await send("updateOrbCountry", { deviceId, countryCode: "CA" });
  expect(await mesh.read()).toMatchObject({ enabled: true, radio: "2.4GHz" });
  expect(await optimization.read()).toMatchObject({ countryCode: "CA" });
});

it("a network that is shared straight after another change takes the mark from the former one", async () => {
  service.signIn();
  service.pace.reportSeconds = 20;
  const networks = storedRecord(getOrbSsids, { deviceId });
  const { items: [first] = [] } = await networks.read();
  // Sends the first network with its name unchanged and the shared mark set, just before the
  // second one asks for it.
  await send("updateOrbSsid", { ...first, deviceId, ssid: first.name, usage: "user", isKTSharedSSID: true });
  await send("shareSsidTemplate", { locationId: "villa", deviceFamily: "ORB", templateId: "2", controllerId: deviceId });
  expect((await networks.read()).items).toMatchObject([{ isKTSharedSSID: false }, { isKTSharedSSID: true }]);
});

it("a group that was set back to its factory state lists no network any more", async () => {
  service.signIn();
  service.pace.reportSeconds = 20;
  const networks = storedRecord(getOrbSsids, { deviceId });
  // Makes sure that there were networks to lose, or the empty list at the end would prove nothing.
  expect((await networks.read()).items).not.toEqual([]);
  await thenLoadAnew(() => send("factoryDefaultOrbGroup", { deviceId }));
  expect((await networks.read()).items).toEqual([]);
});
