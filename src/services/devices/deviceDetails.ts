import { apiClient } from "../apiClient";
import type { ServiceAnswer } from "../serviceAnswer";
import type { PersistedProtocolProperty } from "../slices/protocolData.slice";
import type { ConnectionState } from "./ConnectionState";
import { DeviceApiPath } from "./DeviceApiPath";
import type { ThirdPartyComponentRecord, WidgetDescriptor } from "./WidgetDescriptor";

export const DeviceSource = {
  /** Connected to the service itself. */
  Velmora: "VELMORA",
  /** Found on the network by the site's agent, and reached through it. */
  Discovered: "DISCOVERED",
  /** Behind a lighting bridge. */
  Lutron: "LUTRON",
  /** Reached through another device, as the units of an AV-over-IP controller are. */
  Proxy: "PROXY",
} as const;
export type DeviceSource = (typeof DeviceSource)[keyof typeof DeviceSource];

export const FirmwareUpdateStatus = { None: "NONE", Waiting: "WAITING", Complete: "COMPLETE", InProgress: "IN-PROGRESS" } as const;
export type FirmwareUpdateStatus = (typeof FirmwareUpdateStatus)[keyof typeof FirmwareUpdateStatus];

type Identity = {
  deviceId: string;
  name: string;
  brand: string;
  model: string;
  /** In upper case: "SWITCH", "VOLTARO", "ROUTER_HUB" … */
  type: string;
  platform: string;
  class: DeviceSource;
  serialNumber: string;
  serviceTag: string;
  macAddress: string;
  /** True marks the active address. */
  macAddresses: Record<string, boolean>;
  appVersions: Record<string, string>;
};

type Placement = { companyId: string; customerId: string; locationId: string; roomId: string; parentHubDeviceId: string };

type State = {
  connected: boolean;
  connectionState: ConnectionState;
  isConnectionDegraded: boolean;
  /** "0001-01-01T00:00:00Z" means never. */
  firstSeenTime: string;
  /** The WAN address. */
  ipAddress: string;
  lanAddress: string;
  isUPnPEnabled: boolean;
  hasNotificationsEnabled: boolean;
  hasWebConnectEnabled: boolean;
  webConnectDetails: Record<string, unknown>[];
  isVirtualDevice: boolean;
  international: boolean;
  firmware: string;
  firmwareUpdateStatus: FirmwareUpdateStatus;
  hasFirmwareUpdate: boolean;
  /** "NONE", "FIRMWARE" or "KT_OS". */
  updateType: string;
  /** Plain text, or the JSON text of a rich-text document. */
  notes: string;
};

type Abilities = {
  canPingHost: boolean;
  canReboot: boolean;
  canScanDevice: boolean;
  canUnclaim: boolean;
  pingHostAction: string;
  rebootAction: string;
  scanDeviceAction: string;
  actions: Record<string, string>;
  isSsidManagementCapable: boolean;
  isDeviceConfigSupported: boolean;
  hasWiFi6: boolean;
  hasActivationUsers: boolean;
};

type Screens = {
  widgets: WidgetDescriptor[];
  protocols: Record<string, ThirdPartyComponentRecord[]>;
  persistData: PersistedProtocolProperty[];
  drivers: { zintraV2?: boolean; state?: string };
  automationChangeCounter: number;
  blockingTimeouts: unknown[];
};

/** What a switch port supplies (`current…`) against what the device needs (`required…`). */
export type PoeNotice = { notifyPoe?: boolean } & Partial<
  Record<"notification" | `${"current" | "required"}${"Name" | "Type" | "Power"}`, string>
>;

type ControllerJob = { status?: string; failReason?: string };

/** How far an automation controller's last system update has come, and the backup made before it. */
export type KeysteadDetails = {
  backup?: ControllerJob;
  update?: ControllerJob & { version?: string; details?: string; dateTime?: string };
};

/** Each family declares its own in its `recordFields.ts`; these two are read by every device's header. In a record all of them are optional. */
export interface FamilyFields {
  keysteadDetails: KeysteadDetails;
  poe: PoeNotice;
}

/** What a device's record says, less the stamps that are new in every answer. */
export type DeviceFacts = Partial<Identity & Placement & State & Abilities & Screens & FamilyFields>;

export type DeviceDetailsRecord = DeviceFacts & ServiceAnswer & { dateTime?: string; lastSeenTime?: string };

/** Past every cache. Screens read the record with `useGetDevicesDetailsV1Query`. */
export async function getDeviceDetails(params: { deviceId: string }): Promise<DeviceDetailsRecord> {
  return (await apiClient.get<DeviceDetailsRecord>(DeviceApiPath.GetDeviceDetails, { params })).data;
}
