/*
 * Turns the network form into the body that the chosen family's endpoint takes. The main function
 * fills in the security defaults, picks the stored settings to carry over and then branches by
 * family. ORB gets a flat body of its own, and the Brevik families go to `buildBrevikPart`. AX and
 * QVA both extend one common part, and keys that they set after spreading it replace its values.
 */
import { isAx7Family, isAxFamily, isBrevikFamily, WirelessFamily } from "../../site/WirelessFamily";
import { carryingDevices, type NetworkDeviceOption } from "../form/deviceOptions";
import type { NetworkTemplateFormValues } from "../form/NetworkTemplateFormValues";
import { latestSettingsOf, type NetworkSettingsRecord, type SsidDetails } from "../SsidDetails";
import { orbNetworkId } from "../SsidTemplate";
import { buildBrevikPart } from "./buildBrevikPart";
import type { NetworkAddress } from "./useNetworkTemplateSubmit";

type Sources = NetworkAddress & {
  deviceOptions: NetworkDeviceOption[];
  formValues: NetworkTemplateFormValues;
  /**
   * Without this, a password is taken to be required and a RADIUS server not.
   */
  securityRequirements?: { isPasswordRequired?: boolean; hasRadiusServer?: boolean };
  /**
   * Read for the AX families only, where it sends `wifi6` as `false` whatever the form says.
   */
  shouldForceDisableWifi6Toggle?: boolean;
  ssidDetails: SsidDetails;
  /**
   * Decides whether an AX7 body mentions `mlo` at all. For a guest network the field is then
   * `false`.
   */
  wifiManagementR80MLO?: boolean;
};

type Request = Sources & {
  needsPassword: boolean;
  needsRadius: boolean;
  /** What the body takes along although the form doesn't show it. */
  stored: NetworkSettingsRecord;
};

/**
 * "20" becomes 20. With VLAN off or the field empty the result is `undefined`, so no id is sent.
 */
const vlanIdOf = ({ isVlanEnabled, vlanId }: NetworkTemplateFormValues) =>
  isVlanEnabled && vlanId ? Number.parseInt(vlanId, 10) : undefined;

/**
 * An empty port is read as 1, since parsing an empty text would give `NaN`.
 */
const radiusOf = ({ radiusPort, radiusSecret, radiusServer }: NetworkTemplateFormValues) => ({
  radiusPort: Number.parseInt(radiusPort || "1", 10),
  radiusSecret,
  radiusServer,
});

const guestFieldsOf = ({ endingIp, startingIp, subnetMask, gatewayIp }: NetworkTemplateFormValues) => ({
  isGuestNetwork: true,
  guestEnabled: true,
  ...{ endingIp, startingIp, subnetMask, gatewayIp },
});

/** A controller may have access points that the site doesn't list, because nobody has claimed them. They keep the network. */
function orbCarriers({ formValues: values, deviceOptions, ssidDetails }: Request) {
  const carrying = carryingDevices(values, deviceOptions).map(({ macAddress = "" }) => macAddress.toLowerCase());
  // This takes in unticked access points too. One that the user has just unticked is thus known to
  // the form and isn't brought back from the stored addresses below.
  const listed = values.devices.map(({ macAddress }) => macAddress?.toLowerCase());
  return [...carrying, ...(ssidDetails.mac ?? []).filter((mac) => !listed.includes(mac.toLowerCase()))];
}

/**
 * Members are named by MAC address, not by device id, and each band has its own flag. A VLAN that
 * is off or empty is sent as "1".
 */
function buildOrbPart(request: Request) {
  const { formValues: values, cloudSsidTemplateId, isGuestNetwork, needsPassword, needsRadius } = request;
  return {
    broadcast: values.isBroadcastEnabled,
    clientIsolation: values.isIsolated,
    enabled: values.isEnabled,
    encryption: values.securityMode || undefined,
    fastRoaming: (needsPassword || needsRadius) && values.isFastRoamingEnabled,
    neighborReport: values.isNeighborReportEnabled,
    id: orbNetworkId(cloudSsidTemplateId),
    mac: orbCarriers(request),
    ofdmOnly: values.isOfdmEnabled,
    "x-passphrase": values.password,
    ssid: values.ssid,
    usage: isGuestNetwork ? "guest" : "user",
    vlan: (values.isVlanEnabled && values.vlanId) || "1",
    wifi6: values.isWifi6Enabled,
    wlanBind24G: values.radio.includes("2.4GHz"),
    wlanBind5G: values.radio.includes("5GHz"),
    wlanBind6G: values.radio.includes("6GHz"),
    isKTSharedSSID: values.isKTSharedSSID,
  };
}

/**
 * The fields that AX and QVA share. Band steering needs at least two bands. One band is sent by
 * name and two as "BOTH", except that the AX7 families take the list itself. Sharing is dropped
 * only when the network is explicitly disabled; an `undefined` state leaves it as the form has it.
 */
function buildTarnelPart({ formValues: values, needsPassword, needsRadius }: Request) {
  const { radio } = values;
  return {
    bandSteeringEnabled: radio.length >= 2 && values.isBandSteeringEnabled,
    broadcastEnabled: values.isBroadcastEnabled,
    enabled: values.isEnabled,
    fastRoamingEnabled: (needsPassword || needsRadius) && values.isFastRoamingEnabled,
    ...(isAx7Family(values.deviceFamily) ? { interfaces: radio } : { interface: radio.length === 1 ? radio[0] : "BOTH" }),
    ofdm: values.isOfdmEnabled,
    security: values.securityMode || undefined,
    ssid: values.ssid,
    ...(needsPassword && { password: values.password }),
    isKTSharedSSID: values.isEnabled !== false && values.isKTSharedSSID,
  };
}

function buildAxPart(request: Request) {
  const { formValues: values, isGuestNetwork, stored } = request;
  const isAx7 = isAx7Family(values.deviceFamily);
  // It goes by what the fields hold and not by `needsRadius`, so values left from an earlier mode
  // are sent as well.
  const hasRadiusValue = Boolean(values.radiusPort || values.radiusSecret || values.radiusServer);
  // The order of the spreads matters: `fastRoamingEnabled` and, for AX7, `ofdm` replace those of
  // the common part. Within `radius`, stored settings override the default for accounting, and the
  // form overrides both. Traffic shaping and the index are only carried over for an existing
  // network.
  return {
    ...buildTarnelPart(request),
    ...(isGuestNetwork && guestFieldsOf(values)),
    clientIsolation: values.isIsolated,
    separationEnabled: values.isIsolated,
    vlan: { vlanEnable: values.isVlanEnabled, vlanID: vlanIdOf(values) },
    fastRoamingEnabled: !["OWE", "OPEN"].includes(values.securityMode) && values.isFastRoamingEnabled,
    ...(isAx7 && { ofdm: values.radio.includes("2.4GHz") && values.isOfdmEnabled }),
    ...(isAx7 && request.wifiManagementR80MLO && { mlo: !isGuestNetwork && values.isMloEnabled }),
    ...(hasRadiusValue && { radius: { accountingEnabled: false, ...stored.radius, ...radiusOf(values) } }),
    traffic_shaping: { enabled: false },
    ...(request.cloudSsidTemplateId && { trafficShaping: stored.trafficShaping ?? null, networkIndex: stored.networkIndex || undefined }),
    wifi6: !request.shouldForceDisableWifi6Toggle && values.isWifi6Enabled,
  };
}

/**
 * Unlike AX, this puts the VLAN and RADIUS fields at the top level, and sends RADIUS only when the
 * mode needs it. `vlanTagged` is taken from the stored settings.
 */
function buildQvaPart(request: Request) {
  const { formValues: values } = request;
  return {
    ...buildTarnelPart(request),
    ...(request.isGuestNetwork ? guestFieldsOf(values) : { guestEnabled: false }),
    separationEnabled: values.isIsolated,
    vlanID: vlanIdOf(values),
    vlanIsolation: Boolean(values.isVlanEnabled),
    vlanTagged: request.stored.vlanTagged ?? false,
    ...(request.needsRadius && radiusOf(values)),
  };
}

/** The body of a save, in the format of the network's family. Fields that are left `undefined` are not sent. */
export function buildNetworkTemplateRequest(sources: Sources): object {
  const { formValues: values, cloudSsidTemplateId, isGuestNetwork, locationId, securityRequirements = {} } = sources;
  const { isPasswordRequired: needsPassword = true, hasRadiusServer: needsRadius = false } = securityRequirements;
  // The pending AX7 settings are hidden first, so they can't be what is carried over. With 5 mbps
  // in the current ones and only an index of 4 pending, the body has the 5 mbps and no index.
  const stored = latestSettingsOf({ ...sources.ssidDetails, pendingSettingsAx7: undefined });
  const request = { ...sources, needsPassword, needsRadius, stored };
  // Returns before `base` is made, since an ORB body has neither `locationId` nor `devices`.
  if (values.deviceFamily === WirelessFamily.ORB) return buildOrbPart(request);

  const base = {
    cloudSsidTemplateId: cloudSsidTemplateId || undefined,
    locationId,
    devices: carryingDevices(values, sources.deviceOptions).map(({ deviceId }) => deviceId),
  };
  if (isBrevikFamily(values.deviceFamily)) return { ...base, ...buildBrevikPart({ values, stored, isGuestNetwork, needsRadius }) };
  // A family that is none of those above gets the QVA format, which matches the default in
  // `operationOf`.
  return { ...base, ...(isAxFamily(values.deviceFamily) ? buildAxPart(request) : buildQvaPart(request)) };
}
