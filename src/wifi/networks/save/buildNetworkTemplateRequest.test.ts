/*
 * Checks the complete request body for each family of access points. Every case lays its own
 * values over one shared form, passes through the same call, and is compared with a body that is
 * put together from the fragments below. The fragments hold what several families have in common,
 * so a case spells out mainly what sets it apart.
 */
import { expect, it } from "vitest";
import type { NetworkDeviceOption } from "../form/deviceOptions";
import type { NetworkTemplateFormValues } from "../form/NetworkTemplateFormValues";
import { buildNetworkTemplateRequest } from "./buildNetworkTemplateRequest";

/**
 * Written with the form's field names. AX and QVA bodies use them unchanged, while the LA case
 * expects the same addresses as `ip`, `netmask`, `dhcp_start` and `dhcp_end`.
 */
const range = { gatewayIp: "10.1.0.1", subnetMask: "255.255.255.0", startingIp: "10.1.0.10", endingIp: "10.1.0.99" };
/**
 * The port is text, as in the form. AX and QVA bodies must have it as the number 1812, but LA
 * keeps the text.
 */
const radius = { radiusServer: "10.0.0.2", radiusPort: "1812", radiusSecret: "shared" };
/**
 * Stands for a security mode that takes a RADIUS server in place of a password, so the AX and QVA
 * bodies that use it have no `password`.
 */
const needsRadius = { isPasswordRequired: false, hasRadiusServer: true };

/**
 * Apart from VLAN, the switches start on. A `false` in an expected body therefore comes from a
 * rule of the builder or from the case's own values. The MAC addresses begin in capitals because
 * the ORB body must have them in lower case.
 */
const form: NetworkTemplateFormValues = {
  ...{ deviceFamily: "", ssid: "Home", securityMode: "psk2", password: "open sesame", radio: ["2.4GHz", "5GHz"], ...range },
  ...{ radiusServer: "", radiusPort: "", radiusSecret: "", isVlanEnabled: false, vlanId: "" },
  ...{ isEnabled: true, isBroadcastEnabled: true, isIsolated: true, isKTSharedSSID: true },
  ...{ isFastRoamingEnabled: true, isBandSteeringEnabled: true, isMloEnabled: true, isWifi6Enabled: true, isOfdmEnabled: true },
  devices: ["free", "unchecked", "refused", "fixed", "foreign"].map((deviceId) => ({
    deviceId,
    macAddress: `AA:${deviceId}`,
    checked: deviceId !== "unchecked",
  })),
};

/**
 * Of the five devices in the form, only "free" and "fixed" may end up in a body. "unchecked" isn't
 * ticked, "refused" has a message against it, and "foreign" has no option here. "fixed" has a
 * message too, but `forceChecked` keeps it in.
 */
const deviceOptions = [
  { deviceId: "free" },
  { deviceId: "unchecked" },
  { deviceId: "refused", message: "Repeater mode" },
  { deviceId: "fixed", message: "Cannot be removed", forceChecked: true },
] as NetworkDeviceOption[];

/**
 * The start of each body except that of ORB. It has no `cloudSsidTemplateId`, as an empty one is
 * not sent; cases for existing networks add it.
 */
const base = { locationId: "site", devices: ["free", "fixed"] };
/**
 * Shared by the AX, AX7, AXMIXED and QVA cases. The password is left to the cases, since not all
 * of them send one.
 */
const tarnel = {
  ...base,
  ssid: "Home",
  security: "psk2",
  enabled: true,
  broadcastEnabled: true,
  separationEnabled: true,
  isKTSharedSSID: true,
};
/**
 * `vlan` has no `vlanID` here because the form's VLAN is off. The case that turns it on expects
 * the text "20" as the number 20.
 */
const ax = { ...tarnel, clientIsolation: true, traffic_shaping: { enabled: false }, vlan: { vlanEnable: false } };
const guest = { ...range, isGuestNetwork: true, guestEnabled: true };
/**
 * `hide` is the reverse of the form's `isBroadcastEnabled`, hence "off" while the other two are
 * "on".
 */
const entry = { ssid: "Home", hide: "off", status: "on", isolate: "on" };
/**
 * Belongs to another network and must come through unchanged, password included. Its id "1" is why
 * the new profile gets "2".
 */
const otherProfile = { profile_name: "other", profile_id: "1", password: "not this one" };

/**
 * A case gives only the arguments that matter to it; the call below fills in the rest. `values` is
 * a patch for the form, not a whole one.
 */
type Case = Partial<Parameters<typeof buildNetworkTemplateRequest>[0]> & { name: string; values: Partial<typeof form>; body: object };

// Some results to keep in mind. Left-over RADIUS values are sent for AX though no RADIUS is
// needed, and an empty port becomes 1. Stored `accountingEnabled` survives while the form's server
// replaces the stored one. For AXMIXED a stored `networkIndex` of 0 is left out, and the 4 from
// the pending settings is not used. AX7 without 2.4 GHz has `ofdm` off, and a disabled network
// isn't shared. In the last case the profile "low" moves to the end and is the only one to get the
// passphrase.
it.each<Case>([
  {
    name: "ORB, existing and open",
    values: { deviceFamily: "ORB", securityMode: "none", password: "", radio: ["5GHz", "6GHz"], isNeighborReportEnabled: true },
    cloudSsidTemplateId: "skylane-network-7",
    isGuestNetwork: true,
    securityRequirements: { isPasswordRequired: false },
    body: {
      ...{ id: "7", ssid: "Home", usage: "guest", encryption: "none", "x-passphrase": "", vlan: "1", mac: ["aa:free", "aa:fixed"] },
      ...{ enabled: true, broadcast: true, clientIsolation: true, fastRoaming: false, neighborReport: true, ofdmOnly: true, wifi6: true },
      ...{ wlanBind24G: false, wlanBind5G: true, wlanBind6G: true, isKTSharedSSID: true },
    },
  },
  {
    name: "AX, existing, with RADIUS values left over",
    values: { deviceFamily: "AX", radio: ["5GHz"], isVlanEnabled: true, vlanId: "20", radiusServer: "10.0.0.2" },
    cloudSsidTemplateId: "t1",
    ssidDetails: { currentSettingsAx: { networkIndex: 3 } },
    shouldForceDisableWifi6Toggle: true,
    body: {
      ...{ ...ax, cloudSsidTemplateId: "t1", password: "open sesame", interface: "5GHz", vlan: { vlanEnable: true, vlanID: 20 } },
      ...{ bandSteeringEnabled: false, fastRoamingEnabled: true, ofdm: true, wifi6: false, trafficShaping: null, networkIndex: 3 },
      radius: { radiusServer: "10.0.0.2", radiusPort: 1, radiusSecret: "", accountingEnabled: false },
    },
  },
  {
    name: "AX, with accounting that was set up on the access points",
    values: { deviceFamily: "AX", ...radius },
    cloudSsidTemplateId: "t1",
    securityRequirements: needsRadius,
    ssidDetails: { currentSettingsAx: { radius: { radiusServer: "10.9.9.9", accountingEnabled: true } } },
    body: {
      ...{ ...ax, cloudSsidTemplateId: "t1", interface: "BOTH", trafficShaping: null },
      ...{ bandSteeringEnabled: true, fastRoamingEnabled: true, ofdm: true, wifi6: true },
      radius: { ...radius, radiusPort: 1812, accountingEnabled: true },
    },
  },
  {
    name: "AX7, a new guest network with OWE that is off",
    values: { deviceFamily: "AX7", securityMode: "OWE", radio: ["5GHz", "6GHz"], isEnabled: false },
    isGuestNetwork: true,
    securityRequirements: { isPasswordRequired: false },
    wifiManagementR80MLO: true,
    body: {
      ...{ ...ax, ...guest, security: "OWE", interfaces: ["5GHz", "6GHz"], enabled: false, isKTSharedSSID: false },
      ...{ bandSteeringEnabled: true, fastRoamingEnabled: false, ofdm: false, wifi6: true, mlo: false },
    },
  },
  {
    name: "AXMIXED, existing, without the MLO flag",
    values: { deviceFamily: "AXMIXED" },
    cloudSsidTemplateId: "t1",
    ssidDetails: { currentSettingsAx7: { trafficShaping: { mbps: 5 }, networkIndex: 0 }, pendingSettingsAx7: { networkIndex: 4 } },
    body: {
      ...{ ...ax, cloudSsidTemplateId: "t1", password: "open sesame", interfaces: ["2.4GHz", "5GHz"], trafficShaping: { mbps: 5 } },
      ...{ bandSteeringEnabled: true, fastRoamingEnabled: true, ofdm: true, wifi6: true },
    },
  },
  {
    name: "QVA, new, with RADIUS",
    values: { deviceFamily: "QVA", ...radius, isOfdmEnabled: undefined },
    securityRequirements: needsRadius,
    body: {
      ...{ ...tarnel, ...radius, radiusPort: 1812, interface: "BOTH", bandSteeringEnabled: true, fastRoamingEnabled: true },
      ...{ guestEnabled: false, vlanIsolation: false, vlanTagged: false },
    },
  },
  {
    name: "LA, an existing guest network with VLAN off",
    values: { deviceFamily: "LA", radio: ["2.4GHz"], ...radius },
    cloudSsidTemplateId: "t1",
    isGuestNetwork: true,
    securityRequirements: needsRadius,
    ssidDetails: { currentSettingsLa: { guest_network: { band24: [{ vlan: "30" }], dns: "10.1.0.2" } } },
    body: {
      ...{ ...base, cloudSsidTemplateId: "t1" },
      guest_network: {
        band24: [{ ...entry, encryption: "psk2", password: "open sesame", vlan: "1" }],
        ...{ ip: "10.1.0.1", netmask: "255.255.255.0", dhcp_start: "10.1.0.10", dhcp_end: "10.1.0.99", dns: "10.1.0.2" },
        radius_profiles: [radius],
      },
    },
  },
  {
    name: "LKLX, on both bands, with its first profile",
    values: { deviceFamily: "LKLX" },
    ssidDetails: { currentSettingsLkLx: { security_profiles: [otherProfile] } },
    body: {
      ...base,
      private_network: { band5: [{ ...entry, security_profile: "home_psk2_band5", vlan: "10" }] },
      security_profiles: [
        otherProfile,
        { profile_name: "home_psk2_band5", profile_id: "2", in_use: true, encryption: "psk2", password: "open sesame" },
      ],
    },
  },
  {
    name: "LKLX, with a profile for each band: that of 2.4 GHz is kept, and both get the passphrase",
    values: { deviceFamily: "LKLX" },
    cloudSsidTemplateId: "t1",
    ssidDetails: {
      currentSettingsLkLx: {
        private_network: { band24: [{ security_profile: "low" }], band5: [{ security_profile: "high" }] },
        security_profiles: [
          { profile_name: "low", profile_id: "1" },
          { profile_name: "high", profile_id: "2" },
        ],
      },
    },
    body: {
      ...{ ...base, cloudSsidTemplateId: "t1" },
      private_network: { band5: [{ ...entry, security_profile: "low", vlan: "10" }] },
      security_profiles: [
        { profile_name: "high", profile_id: "2" },
        { profile_name: "low", profile_id: "1", encryption: "psk2", password: "open sesame" },
      ],
    },
  },
])("$name", ({ values, body, ...sources }) => {
  // The defaults describe a new private network whose mode needs a password. `sources` is spread
  // last so that a case can replace any of them.
  const request = buildNetworkTemplateRequest({
    ...{ cloudSsidTemplateId: "", isGuestNetwork: false, locationId: "site", ssidDetails: {}, deviceOptions },
    formValues: { ...form, ...values },
    ...sources,
  });
  // `toEqual` passes over keys that are `undefined`, which suits a builder that leaves fields out
  // that way. A `null`, such as that of `trafficShaping`, still has to be there, and the order of
  // devices and profiles counts.
  expect(request).toEqual(body);
});
