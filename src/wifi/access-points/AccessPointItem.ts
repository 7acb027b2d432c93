/*
 * Merges access points from two sources into one list of card items, and answers the questions
 * that cards ask about them. Standalone devices come from the site and orb devices from their
 * controller; both gain details from the location's device list, matched by deviceId. Radio
 * settings are built differently for each kind, after which both get their page addresses in the
 * same way. The small functions at the end work on the finished items.
 */
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { encodeSegment } from "~/services/requests";
import { deviceAddress, type LocationIds, locationAddress } from "~/services/session/addresses";
import type { OrbAccessPoint, WirelessAccessPoint } from "../site/WirelessAccessPoint";
import { WirelessFamily } from "../site/WirelessFamily";
import { buildOrbRadioBandSettings } from "./radios/buildOrbRadioBandSettings";
import { buildRadioBandSettings } from "./radios/buildRadioBandSettings";

/** An access point with all that its card shows. */
export type AccessPointItem = WirelessAccessPoint &
  Partial<Pick<OrbAccessPoint, "currentSettingsOrb" | "hasAllWapsError" | "isDedicatedMaster">> &
  Partial<Pick<DeviceListItem, "connectionState" | "lastSeenTime" | "firmwareUpdateStatus" | "roomId" | "roomName">> & {
    deviceName?: string;
    deviceModel?: string;
    /** The firmware version that an update installs. */
    updateCandidate?: string;
    deviceURL: string;
    roomURL: string;
  };

type Sources = LocationIds & {
  siteDevices: WirelessAccessPoint[];
  orbDevices: OrbAccessPoint[];
  locationDevices?: Record<string, DeviceListItem | undefined>;
  countryCode: string;
};

/**
 * Only an explicit false excludes a device. One that does not state the capability is kept.
 */
const isManageable = ({ metadata }: WirelessAccessPoint) => metadata.isSsidManagementCapable !== false;

export function buildAccessPointItems({ siteDevices, orbDevices, locationDevices = {}, countryCode, ...ids }: Sources): AccessPointItem[] {
  // Orb devices in the site's list are dropped here because they come from the controller's list,
  // and would otherwise appear twice. Later spreads win, so the device's own values override those
  // of the location list.
  const standalone = siteDevices
    .filter((device) => device.deviceFamily !== WirelessFamily.ORB && isManageable(device))
    .map((device) => ({ ...locationDevices[device.deviceId], ...device, currentSettings: buildRadioBandSettings(device, countryCode) }));

  // For the connection the order is reversed: the location list decides, even when it says false,
  // and the controller's value counts only if the list has none. The name prefers the one in the
  // current orb settings.
  const controlled = orbDevices.filter(isManageable).map((device) => ({
    ...locationDevices[device.deviceId],
    ...device,
    connected: locationDevices[device.deviceId]?.connected ?? device.connected,
    currentSettings: buildOrbRadioBandSettings(device, countryCode),
    deviceModel: device.model,
    deviceName: device.currentSettingsOrb?.devname ?? device.deviceName,
  }));

  // The ids left over from the parameters locate the site. A device without a room segment gets an
  // address that ends at "room-management/".
  return [...standalone, ...controlled].map((item) => ({
    ...item,
    deviceURL: deviceAddress({ ...ids, deviceId: item.deviceId }, "details"),
    roomURL: locationAddress(ids, `room-management/${encodeSegment(item.roomId) ?? ""}`),
  }));
}

export const isOrb = ({ deviceFamily }: AccessPointItem) => deviceFamily === WirelessFamily.ORB;

/**
 * Either sign is enough, and a missing isDedicatedMaster counts as false.
 */
export const isController = (item: AccessPointItem) => item.currentSettings.role === "master" || Boolean(item.isDedicatedMaster);

/** An outdoor unit may use 6 GHz only once it has passed automated frequency coordination. */
export const lacksAfc = (item: AccessPointItem) => item.currentSettingsOrb?.afcPassed === false && Boolean(item.metadata.outdoors);

/** An access point whose radios its controller does not report has nothing that could be sent back. */
export const isEditable = (item: AccessPointItem) =>
  Boolean(item.connected && (item.currentSettings.hasTemplate || item.isDedicatedMaster));

/**
 * An empty name counts as missing too: deviceName "" with name "Lobby" gives "Lobby".
 */
export const nameOf = (item: AccessPointItem) => item.deviceName || item.name || "";

export const modelOf = (item: AccessPointItem) => item.deviceModel || item.model || "";
