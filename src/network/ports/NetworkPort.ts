import type { ServiceAnswer } from "~/services/serviceAnswer";

/** A device seen on a port. */
export type NetworkPortDevice = {
  id?: string;
  deviceName?: string;
  mac?: string;
  manufacturer?: string;
  /** Directly attached, where several are seen. */
  primary?: boolean;
  isUnmanagedDevice?: boolean;
  /** It has a device page of its own. */
  inVelmora?: boolean;
};

export type NetworkPort = {
  /** "1/0/5". The second segment of a module's port is the module. */
  interface?: string;
  name?: string;
  isSfp?: boolean;
  isModule?: boolean;
  isUp?: boolean;
  /** "1G FULL" or "NOT CONNECTED". */
  actualSpeed?: string;
  hasPoe?: boolean;
  /** Watts, as is `powerConsumption`. */
  poePower?: number | string;
  powerConsumption?: number | string;
  maxPowerAllocation?: string;
  avProfile?: { name?: string };
  portDevices?: NetworkPortDevice[];
  macAddress?: string;
  manufacturer?: string;
};

export type PortConfig = ServiceAnswer & { lanPorts?: NetworkPort[]; wanPorts?: NetworkPort[]; dateTime?: string };

/** `interfaces` is one text: "1/0/3, 1/0/4". */
export type SwitchAcl = { ACLName: string; interfaces?: string };
