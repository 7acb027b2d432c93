import type { OrbRadioTemplate } from "../access-points/radios/OrbRadioTemplate";
import { type OrbSsid, orbTemplateId, type SsidTemplate } from "../networks/SsidTemplate";
import { getSsidLimitFlags } from "../site/ssidLimits";
import type { OrbAccessPoint, WirelessAccessPoint } from "../site/WirelessAccessPoint";
import { buildOrbBandMetadata, type WifiModelMetadata } from "./buildOrbBandMetadata";
import type { ManagedAccessPoint } from "./managedController.slice";

const DEFAULT_POWER = "25";

// The controller and the service write MAC addresses in different cases.
const isSameMac = (one?: string, other?: string) => Boolean(one) && one?.toLowerCase() === other?.toLowerCase();

function normalizeTemplate(template: OrbRadioTemplate): OrbRadioTemplate {
  const radio = template.radio?.map((one) => ({
    ...one,
    channelization: one.channelizationSetting,
    ...(one.txPower === "*" && { txPower: DEFAULT_POWER, hasDefaultPower: true }),
  }));
  return { ...template, radio };
}

type Sources = {
  devices: WirelessAccessPoint[];
  orbWapList?: ManagedAccessPoint[];
  radioTemplates?: OrbRadioTemplate[];
  getMetadataForDevice(model?: string, firmware?: string): WifiModelMetadata;
  hasDedicatedMaster?: boolean;
  hasAllWapsError?: boolean;
};

export function normalizeOrbAccessPoints(sources: Sources): OrbAccessPoint[] {
  const { orbWapList = [], radioTemplates = [], hasDedicatedMaster = false, hasAllWapsError = false } = sources;
  return sources.devices.map((device) => {
    const model = sources.getMetadataForDevice(device.model, device.firmware);
    const template = radioTemplates.find(({ mac }) => isSameMac(device.macAddress, mac));
    const entry = orbWapList.find((one) => one.deviceId === device.deviceId || isSameMac(device.macAddress, one.mac ?? one.macAddress));
    const isMaster = model.role === "master" || entry?.role === "master";
    return {
      ...device,
      ...getSsidLimitFlags(device),
      currentSettingsOrb: template && normalizeTemplate(template),
      deviceFamily: model.deviceFamily || device.metadata.deviceFamily,
      deviceName: device.name,
      hasAllWapsError,
      isAvailable: true,
      isSsidManagementCapable: true,
      selected: true,
      wasSelected: true,
      ...(hasDedicatedMaster && isMaster && { isDedicatedMaster: true }),
      metadata: { ...device.metadata, ...buildOrbBandMetadata(model) },
    };
  });
}

function radiosOf({ wlanBind24G, wlanBind5G }: OrbSsid) {
  if (!wlanBind24G) return "5";
  return wlanBind5G ? "BOTH" : "2.4";
}

export function normalizeOrbSsid(network: OrbSsid, devices: OrbAccessPoint[], locationId: string): SsidTemplate {
  return {
    ...network,
    cloudSsidTemplateId: orbTemplateId(network),
    currentSettingsOrb: {
      broadcastEnabled: network.broadcast,
      clientIsolation: network.clientIsolation,
      separationEnabled: network.separationEnabled,
      enabled: network.enabled,
      fastRoamingEnabled: network.fastRoaming,
      neighborReportEnabled: network.neighborReport,
      guestEnabled: network.isGuest,
      interface: network.radios,
      ofdm: network.ofdmOnly,
      password: network["x-passphrase"] || network.passphrase || "",
      security: network.encryption,
      ssid: network.name,
      ...(network.vlan ? { vlan: { vlanId: network.vlan } } : {}),
      wifi6: network.wifi6,
    },
    deleted: false,
    deletePending: false,
    ...(!network.id && { isPendingAddition: true }),
    isMesh: false,
    isGuestNetwork: network.isGuest,
    locationId,
    radios: radiosOf(network),
    devices,
    ssidDevices: devices.filter(({ macAddress }) => network.mac?.some((mac) => isSameMac(macAddress, mac))),
  };
}
