import type { ConnectionState } from "./ConnectionState";
import type { FirmwareUpdateStatus } from "./deviceDetails";

/** A device as the device list answers it. */
export type DeviceListItem = {
  deviceId: string;
  name: string;
  brand: string;
  model: string;
  firmware: string;
  type: string;
  /** Where the device comes from: "PROXY", "DISCOVERED" and so on. */
  class: string;
  /** "SkylaneNetworksWAP" marks a managed access point. */
  platform?: string;
  lanAddress: string;
  macAddress: string;
  /** Of a device with several: the one in use. */
  activeMacAddress?: string;
  /** The row is a faceplate of another unit. */
  isFaceplate?: boolean;

  /** Both absent in the inventory. */
  customerId?: string;
  locationId?: string;
  roomId?: string;
  /** The default room is called "Unassigned". */
  roomName?: string;

  connectionState: ConnectionState;
  connected?: boolean;
  lastSeenTime: string;
  statusMessage?: string;
  /** The device is monitored. */
  hasNotificationsEnabled: boolean;
  poe?: { notifyPoe?: boolean };
  /** Over-current protection; any set value is a fault. */
  ocpState?: string | number | boolean;
  batteryHealth?: string;
  hasBatteryCountMismatch?: boolean;
  triggeredAlarmCount?: number;

  hasWebConnectEnabled?: boolean;
  /** The device has schema-driven pages, one for each key of `protocols`. */
  hasZintraData?: boolean;
  protocols?: Record<string, unknown>;
  rebootAction?: string;
  /** The agent through which a reboot is sent. */
  parentHubDeviceId?: string;

  isFirmwareUpdateAvailable: boolean;
  firmwareUpdateStatus: FirmwareUpdateStatus;
  /** "FIRMWARE" for a firmware job. */
  updateType: string;
  isDeviceConfigSupported?: boolean;
  /** Not the service's: set here while a backup or template is being restored to the device. */
  isApplyingNewConfig?: boolean;

  /** The inventory's names for `name`, `brand` and `lanAddress`. */
  deviceName?: string;
  brandName?: string;
  ipAddress?: string;
};
