import type { WirelessFamily } from "../../site/WirelessFamily";
import type { Band } from "../networkBands";

export type FormDevice = {
  deviceId: string;
  deviceFamily?: WirelessFamily | "";
  macAddress?: string;
  /** It is to carry the network. */
  checked: boolean;
};

/** A switch that the service said nothing about is unset, and is not written back as "off". */
export type NetworkTemplateFormValues = {
  deviceFamily: WirelessFamily | "";
  ssid: string;
  /** The `requestValue` of a security option. */
  securityMode: string;
  password: string;
  radiusServer: string;
  radiusPort: string;
  radiusSecret: string;
  gatewayIp: string;
  subnetMask: string;
  startingIp: string;
  endingIp: string;
  radio: Band[];
  isEnabled?: boolean;
  isBroadcastEnabled?: boolean;
  isFastRoamingEnabled?: boolean;
  /** Multi-link operation, of Wi-Fi 7. */
  isMloEnabled?: boolean;
  isNeighborReportEnabled?: boolean;
  isVlanEnabled: boolean;
  vlanId: string;
  isBandSteeringEnabled?: boolean;
  isIsolated?: boolean;
  isWifi6Enabled?: boolean;
  isOfdmEnabled?: boolean;
  isKTSharedSSID?: boolean;
  /** The access points of every family. */
  devices: FormDevice[];
};

export const isVlanId = (text: string, highest = 4092) => /^\d+$/.test(text) && Number(text) >= 2 && Number(text) <= highest;

/** An access point's own pages take two ids more than this form does. A network that has one keeps it. */
export const isStoredVlanId = (text: string) => isVlanId(text, 4094);
