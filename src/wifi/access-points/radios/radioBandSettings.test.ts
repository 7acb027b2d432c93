/*
 * Checks how stored radio settings of several shapes are read into one common shape, with string
 * values and ready-made labels for each band. Tarnel and Brevik templates go through
 * buildRadioBandSettings, a controller's report goes through buildOrbRadioBandSettings, and
 * mergePendingRadioSettings has to tell whether staged settings differ from the current ones. The
 * small metadata table is shared by these cases and is where labels such as "High" and "20 MHz"
 * come from.
 */
import { describe, expect, it } from "vitest";
import type { AccessPointMetadata } from "../../site/AccessPointMetadata";
import { buildOrbRadioBandSettings } from "./buildOrbRadioBandSettings";
import { buildRadioBandSettings } from "./buildRadioBandSettings";
import { mergePendingRadioSettings, type RadioTemplate, type TarnelBand } from "./RadioTemplate";

const option = (requestValue: string, displayName: string) => ({ requestValue, displayName });
/**
 * US and CA give power 23 different names, so a label reveals which country's table was used. Only
 * mode 11n is listed, which makes 11g a mode without a name or widths.
 */
const metadata: AccessPointMetadata = {
  band24: {
    available_wirelessmodes: [option("11n", "802.11n")],
    available_bandwidths: { "11n": [option("20", "20 MHz")] },
    available_transmit_power: { US: { STANDARD: [option("23", "High")] }, CA: { STANDARD: [option("23", "Canadian high")] } },
    custom_transmit_power: { US: { STANDARD: { MIN: 5, MAX: 20 } } },
    orb_channelization: { default: [option("40", "40 MHz")] },
    orb_power: [option("25", "Full")],
  },
};
/**
 * `more` lands in the settings block beside the band, which is where country_code belongs, and not
 * on the template itself.
 */
const tarnel = (band24: TarnelBand, more = {}): RadioTemplate => ({
  deviceId: "ap",
  deviceFamily: "AX",
  metadata,
  currentSettingsAx: { band24, ...more },
});

describe("Tarnel", () => {
  // Channel 0 is automatic, as a number or as text, and only then does the actual channel show in
  // brackets: 0 with 6 reads "Auto (6)", but 11 with 6 reads "11". A power of 17 has no preset and
  // reads as custom, while a missing power gives empty text. With the unlisted mode 11g the width
  // keeps its value 20 and loses only its label.
  it.each([
    [
      { channel: 0, channelActual: 6 },
      { channel: "0", channelLabel: "Auto (6)" },
    ],
    [{ channel: "0", channelActual: 6 }, { channelLabel: "Auto (6)" }],
    [{ channel: 0 }, { channelLabel: "Auto" }],
    [
      { channel: 11, channelActual: 6 },
      { channel: "11", channelLabel: "11" },
    ],
    [{ transmitPower: 23 }, { transmitPower: "23", transmitPowerLabel: "High" }],
    [{ transmitPower: 17 }, { transmitPowerLabel: "Custom - 17 dBm" }],
    [{}, { transmitPower: "", transmitPowerLabel: "" }],
    [
      { wirelessMode: "11n", channelWidth: 20 },
      { channelWidth: "20", channelWidthLabel: "20 MHz", wirelessModeLabel: "802.11n" },
    ],
    [
      { wirelessMode: "11g", channelWidth: 20 },
      { channelWidth: "20", channelWidthLabel: "", wirelessModeLabel: "" },
    ],
  ])("%j reads %j", (band, expected) => expect(buildRadioBandSettings(tarnel(band)).band24).toMatchObject(expected));

  // The order is a rule that getTransmitOptions relies on when it searches from the end for the
  // lowest custom power.
  it("offers the custom powers from the highest down", () => {
    // Neither the block nor the caller names a country, yet the US range applies. Both ends count:
    // 20 - 5 + 1 = 16 options.
    const powers = buildRadioBandSettings(tarnel({})).band24?.customTransmitPower;
    expect([powers?.length, powers?.at(0), powers?.at(-1)]).toEqual([16, option("20", "20 dBm"), option("5", "5 dBm")]);
  });

  it("takes the access point's own country before the caller's", () => {
    // A label of "High" would mean that the caller's US had won.
    const settings = buildRadioBandSettings(tarnel({ transmitPower: 23 }, { country_code: "CA" }), "US");
    expect(settings).toMatchObject({ countryCode: "CA", band24: { transmitPowerLabel: "Canadian high" } });
  });

  // AXMIXED stands here twice because its settings may come in the Ax block or in the Ax7 block.
  it.each([
    ["QVA", "Qva"],
    ["AX", "Ax"],
    ["AX7", "Ax7"],
    ["AXMIXED", "Ax"],
    ["AXMIXED", "Ax7"],
  ] as const)("%s shows its current %s block, and is edited from the staged one", (deviceFamily, block) => {
    // Only the current block has a band5. As hasDFS is expected in the staged reading too, a band
    // that the staged block lacks must still count as the current block has it.
    const template = {
      deviceId: "ap",
      deviceFamily,
      [`currentSettings${block}`]: { band24: { channel: 1 }, band5: { dfs: true } },
      [`pendingSettings${block}`]: { band24: { channel: 11 } },
    };
    const flags = { hasPendingSettings: true, hasTemplate: true, hasDFS: true };
    expect(buildRadioBandSettings(template)).toMatchObject({ band24: { channel: "1" }, ...flags });
    expect(buildRadioBandSettings(template, "US", "staged")).toMatchObject({ band24: { channel: "11" }, ...flags });
  });
});

it("reads Brevik's settings, which stand by setting and not by band", () => {
  // Brevik values are words: "auto" has to become channel "0", an actual channel of "auto" counts
  // as unknown, and "on" means true.
  const currentSettingsBrvLkLx = {
    channel: { band24: "auto", band5: "36" },
    channel_actual: { band24: "6", band5: "auto" },
    channel_width: { band24: "20" },
    transmit_power: { band24: "23", band5: "9" },
    wireless_mode: { band24: "11n" },
    dfs: "on",
  } as const;
  // The label stays "Auto" although channel 6 is reported as the actual one, unlike in the Tarnel
  // rows. The metadata has no band5, so 9 dBm finds no preset there.
  expect(buildRadioBandSettings({ deviceId: "ap", deviceFamily: "LKLX", metadata, currentSettingsBrvLkLx })).toMatchObject({
    band24: { channel: "0", channelActual: "6", channelLabel: "Auto", channelWidthLabel: "20 MHz", transmitPowerLabel: "High" },
    band5: { channel: "36", channelActual: undefined, channelLabel: "36", transmitPowerLabel: "Custom - 9 dBm" },
    hasDFS: true,
    hasTemplate: true,
    hasPendingSettings: false,
  });
});

it("reads a controller's radios, and nothing where it lists none", () => {
  // The 6GHz radio stands second and must still land in band6, so the name of the band decides and
  // not the position. Its fixed channel 37 wins over the used channel 5, and without `enabled` it
  // counts as off.
  const radio = [
    { radioBand: "2.4GHz", channelSelected: "0", channelUsed: "6", channelization: "40", txPower: "25", enabled: true },
    { radioBand: "6GHz", channelSelected: "37", channelUsed: "5", ieeeRadioType: "802.11be" },
  ];
  expect(buildOrbRadioBandSettings({ metadata, currentSettingsOrb: { role: "master", radio } }, "US")).toMatchObject({
    role: "master",
    band24: { channelLabel: "Auto (6)", channelWidthLabel: "40 MHz", transmitPowerLabel: "Full", wirelessModeLabel: "802.11 AX" },
    band6: { channelActual: "37", channelLabel: "37", enabled: false, wirelessModeLabel: "802.11 BE" },
  });
  expect(buildOrbRadioBandSettings({ metadata, currentSettingsOrb: { radio: [] } })).toEqual({});
});

// Staged settings count as a change only if they differ: channel 1 staged over 1 is none, 6 over 1
// is one.
it.each([
  [undefined, false],
  [{ band24: { channel: 1 } }, false],
  [{ band24: { channel: 6 } }, true],
])("staged settings %j are a change: %s", (pendingSettingsAx, hasPendingChanges) => {
  expect(mergePendingRadioSettings({ ...tarnel({ channel: 1 }), pendingSettingsAx })).toMatchObject({ hasPendingChanges });
});
