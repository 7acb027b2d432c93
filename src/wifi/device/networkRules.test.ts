/*
 * Checks the rules behind the network forms without rendering anything: how security modes are
 * spelled, when a name is free, and what the request bodies contain. Each case hands plain values
 * to one function and compares the result, so a failure points straight at the rule.
 */
import { expect, it } from "vitest";
import { relabelSecurity } from "./access-point/WapNetworkConfig";
import { buildBandNetworkPayload } from "./brevik/bandNetworkChanges";
import { isNameFree, type NameRule } from "./form-parts/SsidNameField";
import { editedNetworkBody, newNetworkBody } from "./older/wapNetworkBodies";

it.each([
  ["WPA2PSK", "WPA2-PSK", "WPA2-PSK"],
  ["WPAPSKMIXED", "WPA-PSK MIXED", "WPA-PSK MIXED"],
  ["WPAMIXED", "WPA MIXED", "WPAMIXED"],
  ["WPA2", "WPA2", "WPA2-PSK"],
  ["WPA MIXED", "WPA MIXED", "WPA2-PSK"],
  ["WPA3-SAE-MIXED", "WPA3-SAE-MIXED", "WPA3-SAE-MIXED"],
])("writes %s back as %s, for guests as %s", (read, ordinary, guest) => {
  // The flag means a guest network. "WPAMIXED" gains a space for ordinary networks but stays whole
  // for guests, where the spaced form turns into "WPA2-PSK".
  expect([relabelSecurity(read, false), relabelSecurity(read, true)]).toEqual([ordinary, guest]);
});

/**
 * Guest names are held against `nonGuest`, not the radio's list: "home" is free for a guest,
 * "visitors" is not. Without any lists no name counts as free.
 */
const existingNames = { radio_24: ["home"], radio_5: ["lab"], nonGuest: ["visitors"] };

it.each<[string, NameRule, boolean]>([
  ["lab", { radio: "radio_24", existingNames }, true],
  ["lab", { radio: "both", existingNames }, false],
  ["Home", { radio: "radio_24", existingNames }, true],
  ["Home", { radio: "radio_24", existingNames, foldsCase: true }, false],
  ["home", { radio: "radio_24", existingNames, currentName: "home" }, true],
  ["home", { radio: "radio_24", existingNames, isGuest: true }, true],
  ["visitors", { radio: "radio_24", existingNames, isGuest: true }, false],
  ["home", { existingNames }, true],
  ["new", { radio: "radio_5" }, false],
])("the name %s under %j is free: %s", (name, rule, isFree) => expect(isNameFree(name, rule)).toBe(isFree));

it("spells the mixed WPA3 mode by the kind of request, and knows a model with one radio", () => {
  const values = { ssidName: "Lab", securityMode: "wpa3-sae-mixed" };
  expect(newNetworkBody(values, { model: "QV-100-AP-I" })).toMatchObject({ security: "WPA3-SAE-MIXED", interface: "2.4GHz" });
  expect(newNetworkBody(values, {}).interface).toBe("BOTH");
  // An edit writes a space where a new network has a second hyphen.
  expect(editedNetworkBody(values, {}, { radio: "radio_5", isGuest: false, networkIndex: 3 }, {}).security).toBe("WPA3-SAE MIXED");
});

const input = {
  band: "band5" as const,
  values: { ssidName: "Lab", securityMode: "psk2", passphrase_psk2: "long enough", enabled: true, broadcastToggle: false },
  modesByFamily: { LKLX: [{ requestValue: "psk2", displayName: "WPA2" }] },
  ip: "10.0.0.1",
};
/**
 * `hide` is the reverse of the broadcast toggle, so false becomes "on".
 */
const entry = { ssid: "Lab", status: "on", hide: "on", isolate: "off" };

it("cuts a Brevik record down to one private network with its profile", () => {
  // Neither the other band nor the old entry may be sent. The profile's name joins the lower-cased
  // SSID, the mode and the band.
  const record = { private_network: { band24: [{ ssid: "Other" }], band5: [{ ssid: "Old" }] }, guest_network: {} };
  expect(buildBandNetworkPayload({ ...input, family: "LKLX" }, record, false)).toEqual({
    private_network: { band5: [{ ...entry, vlan: "1", security_profile: "lab_psk2_band5" }] },
    security_profiles: [{ profile_name: "lab_psk2_band5", encryption: "psk2", profile_id: "1", password: "long enough" }],
  });
});

it("gives a band's first guest network the DHCP settings", () => {
  // This family keeps encryption and password in the entry itself, without a profile.
  expect(buildBandNetworkPayload({ ...input, family: "LA" }, { private_network: {} }, true)).toEqual({
    guest_network: { ip: "10.0.0.1", band5: [{ ...entry, encryption: "psk2", password: "long enough" }] },
  });
});
