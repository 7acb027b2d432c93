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

/** One choice of a port's setting. A link speed may name the only duplex modes that go with it. */
export type PortOption = { requestValue: string; displayName: string; duplexModes?: string[] };

export type NetworkPort = {
  /** "1/0/5". The second segment of a module's port is the module. */
  interface?: string;
  name?: string;
  isSfp?: boolean;
  isModule?: boolean;
  isUp?: boolean;
  /** "1G FULL" or "NOT CONNECTED". */
  actualSpeed?: string;
  setSpeed?: string;
  setSpeedOptions?: PortOption[];
  duplex?: string;
  duplexOptions?: PortOption[];
  /** "downlink", "uplink" or "module". */
  subCategory?: string;
  vlan?: number | string;
  aggregationGroup?: number | string;
  /** Counted since the last reboot, as are the next three. */
  rx?: number | string;
  tx?: number | string;
  errorsSent?: number | string;
  errorsReceived?: number | string;
  hasPoe?: boolean;
  poeOptions?: PortOption[];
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

/** Of each port only its name, speed and duplex mode can be written. A caller may send no more than these, in port order. */
export function applyPortChanges(config: PortConfig, written: PortConfig) {
  for (const list of ["lanPorts", "wanPorts"] as const) {
    for (const [place, { interface: address, name, setSpeed, duplex }] of (written[list] ?? []).entries()) {
      const port = address ? config[list]?.find((one) => one.interface === address) : config[list]?.[place];
      if (port)
        Object.assign(port, name !== undefined && { name }, setSpeed !== undefined && { setSpeed }, duplex !== undefined && { duplex });
    }
  }
}

type Assigned = { mac?: string; isUnmanagedDevice?: boolean; name?: string };

/** The devices seen on a port, once an installer has said which of them, or which unmanaged one, is plugged into it. */
export function withAssignment(devices: NetworkPortDevice[] = [], { mac, isUnmanagedDevice, name }: Assigned): NetworkPortDevice[] {
  const seen = devices
    .filter((device) => !device.isUnmanagedDevice)
    .map((device) => ({ ...device, primary: Boolean(mac) && device.mac === mac }));
  return isUnmanagedDevice ? [{ deviceName: name, isUnmanagedDevice, primary: true }, ...seen] : seen;
}
