/*
 * Tests the rules that the Wi-Fi screens share: network limits, the families of a site, the join
 * of access points with their radio templates, and the default security mode. The limit cases for
 * a whole site go through `normalizeSiteAccessPoints` first, because `getSiteNetworkLimits` reads
 * the flags set there.
 */
import { describe, expect, it } from "vitest";
import { pickDefaultSecurityMode } from "../networks/securityOptions";
import type { AccessPointMetadata } from "./AccessPointMetadata";
import { getSiteCountryCode, normalizeSiteAccessPoints } from "./normalizeSiteAccessPoints";
import { getSiteNetworkLimits, hasReachedSsidLimit, RadioBand } from "./ssidLimits";
import type { SiteAccessPoint } from "./WirelessAccessPoint";
import { getFamilyData } from "./WirelessFamily";

/**
 * Private and guest networks share the total of 3, so 2 private and 1 guest fill a band although
 * the private limit is not reached.
 */
const band = { maxPrivate: 3, maxGuest: 1, maxTotal: 3 };
/**
 * Both arguments are spread last: a case that passes its own `ssidCounts` in `wireless` replaces
 * the three band limits altogether and does not add to them.
 */
const limited = (fields: Partial<SiteAccessPoint>, wireless: AccessPointMetadata["wireless"] = {}): SiteAccessPoint => ({
  deviceId: "ap",
  metadata: { wireless: { ssidCounts: { radio24: band, radio5: band, radio6: band }, ...wireless } },
  ...fields,
});

describe("network limits", () => {
  it.each([
    { ssidCounts: { radio5: 2 }, isGuest: false, isFull: false },
    { ssidCounts: { radio5: 3 }, isGuest: false, isFull: true },
    { ssidCounts: { radio5Guest: 1 }, isGuest: false, isFull: false },
    { ssidCounts: { radio5Guest: 1 }, isGuest: true, isFull: true },
    { ssidCounts: { radio5: 2, radio5Guest: 1 }, isGuest: false, isFull: true },
    { ssidCounts: { radio24: 3 }, isGuest: false, isFull: false },
  ])("5 GHz with $ssidCounts, guest $isGuest: full $isFull", ({ ssidCounts, isGuest, isFull }) => {
    // Counts of another band have no say: three networks on 2.4 GHz leave 5 GHz open.
    expect(hasReachedSsidLimit(limited({ ssidCounts }), RadioBand.Band5, isGuest)).toBe(isFull);
  });

  // The profile count goes first when the access point has one: 7 of 8 leaves room even with 9
  // networks against a total of 2. Without it the networks of all bands are added up, guests
  // included, so 1 + 1 reaches the total of 2.
  it.each([
    [{ ssidProfileCount: 8 }, { maxSsidProfileCount: 8 }, true],
    [{ ssidProfileCount: 7, ssidCounts: { radio24: 9 } }, { maxSsidProfileCount: 8, ssidCounts: { maxTotal: 2 } }, false],
    [{ ssidCounts: { radio24: 1, radio6Guest: 1 } }, { maxSsidProfileCount: 8, ssidCounts: { maxTotal: 2 } }, true],
    [{ ssidCounts: { radio24: 99 } }, {}, false],
  ])("without a band, %j under %j: %s", (fields, wireless, isFull) => {
    expect(hasReachedSsidLimit(limited(fields, wireless))).toBe(isFull);
  });

  it("takes a band without stated limits for one with room", () => {
    expect(hasReachedSsidLimit({ deviceId: "ap", ssidCounts: { radio24: 4 } }, RadioBand.Band24)).toBe(false);
  });

  // A site without access points counts as full. The third case has room because `wifi7` brings in
  // the 6 GHz band, which is still empty; the fourth because one access point with room is enough.
  it.each([
    { devices: [], isFull: true },
    { devices: [limited({ ssidCounts: { radio24: 3, radio5: 3 } })], isFull: true },
    { devices: [limited({ ssidCounts: { radio24: 3, radio5: 3 } }, { wifi7: true })], isFull: false },
    { devices: [limited({ ssidCounts: { radio24: 3, radio5: 3 } }), limited({})], isFull: false },
  ])("a site is full when all bands of all access points are (%#)", ({ devices, isFull }) => {
    expect(getSiteNetworkLimits(normalizeSiteAccessPoints({ devices, radioItems: [] })).hasMaxNetworks).toBe(isFull);
  });
});

it.each([
  { families: [], has: [] },
  { families: ["ORB", ""], has: ["hasORB", "hasORBOnly"] },
  { families: ["ORB", "QVA"], has: ["hasORB", "hasQVA"] },
  { families: ["AX7"], has: [] },
  { families: ["AXMIXED", "LA", "LKLX"], has: ["hasAX", "hasLA", "hasLKLX"] },
] as const)("$families has $has", ({ families, has }) => {
  // Lists the flags that are set, in the order in which `getFamilyData` returns them, so the
  // expected names must keep that order.
  expect(Object.entries(getFamilyData([...families])).flatMap(([flag, isSet]) => (isSet ? [flag] : []))).toEqual(has);
});

it.each([
  [false, "AX7"],
  [true, "AXMIXED"],
])("joins an access point with its radio template (one Tarnel family: %s)", (isInTarnelWifi6And7Split, deviceFamily) => {
  // The first access point has no radio template and must still come through. The second has one
  // that contradicts its `outdoors`, to show which side wins.
  const devices = normalizeSiteAccessPoints({
    devices: [
      { deviceId: "orb", metadata: { deviceFamily: "ORB" } },
      { deviceId: "ap", metadata: { deviceFamily: "AX7", outdoors: false } },
    ],
    radioItems: [
      {
        deviceId: "ap",
        deviceFamily: "AX7",
        metadata: { outdoors: true },
        currentSettingsAx7: { band24: { channel: 11 }, country_code: "CA" },
        pendingSettingsAx7: {},
      },
    ],
    isInTarnelWifi6And7Split,
  });
  // The template's metadata overrides the device's, hence `outdoors: true`. An empty
  // `pendingSettingsAx7` already counts as staged. With the split flag the family becomes
  // `AXMIXED` although the template says `AX7`.
  expect(devices).toMatchObject([
    { deviceFamily: "ORB", hasPendingSettings: false, metadata: { wireless: { wifi6: true } } },
    { deviceFamily, hasPendingSettings: true, metadata: { outdoors: true }, currentSettings: { band24: { channelLabel: "11" } } },
  ]);
  // The first device has no country, as it has no template, so the search goes on to the second.
  expect(getSiteCountryCode(devices)).toBe("CA");
});

// A preferred mode that requires a password goes before preferred ones that don't, so "radius" and
// "open" are passed over for "psk-b". "radius" is picked when nothing else is preferred.
it.each([
  { preferred: ["radius", "psk-b"], picked: "psk-b" },
  { preferred: ["open", "psk-b", "psk-a"], picked: "psk-b" },
  { preferred: ["radius"], picked: "radius" },
  { preferred: [], picked: "psk-a" },
])("of $preferred the default security mode is $picked", ({ preferred, picked }) => {
  const options = [
    { requestValue: "radius", hasRadiusServer: true },
    { requestValue: "open" },
    { requestValue: "psk-b", isPasswordRequired: true },
    { requestValue: "psk-a", isPasswordRequired: true },
  ].map((option) => ({ ...option, displayName: "" }));
  expect(pickDefaultSecurityMode(options, preferred)?.requestValue).toBe(picked);
});
