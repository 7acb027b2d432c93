import type { NetworkPort } from "./NetworkPort";

export type EtherPortConf = { speed?: string; duplexMode?: string };

/** By port name: "LAN1". A port that is down has the speed "Not Connected" and the duplex mode "--". */
export type AccessPointPortStatus = { etherPortStatus?: Record<string, EtherPortConf & Pick<NetworkPort, "rx" | "tx">> };

export type AccessPointPortConfig = AccessPointPortStatus & {
  /** By port name, among members that are no ports. */
  etherPortConfs?: Record<string, EtherPortConf>;
  /** In port order. */
  lanPortMetadata?: (Pick<NetworkPort, "setSpeedOptions" | "duplexOptions" | "hasPoe"> & { poeStandard?: string })[];
  metadataWap?: Pick<NetworkPort, "setSpeedOptions">;
};

const PORT_NAME = /^(LAN|WAN|ETH)\d*$/i;

/** The ports as they are set. */
export function configuredPorts({ etherPortConfs = {}, lanPortMetadata = [], metadataWap }: AccessPointPortConfig) {
  return Object.entries(etherPortConfs)
    .filter(([name]) => PORT_NAME.test(name))
    .map(([name, { speed, duplexMode }], index) => ({
      name,
      setSpeed: speed,
      duplex: duplexMode,
      setSpeedOptions: lanPortMetadata[index]?.setSpeedOptions ?? metadataWap?.setSpeedOptions,
      duplexOptions: lanPortMetadata[index]?.duplexOptions,
    }));
}

/** The ports as they are running. */
export function runningPorts(status: AccessPointPortStatus | undefined, config: AccessPointPortConfig | undefined) {
  return Object.entries(status?.etherPortStatus ?? config?.etherPortStatus ?? {}).map(
    ([name, { speed = "", duplexMode = "", ...rest }]) => {
      const isUp = speed.toLowerCase() !== "not connected";
      const actualSpeed = isUp ? speed : "";
      return { ...rest, name, isUp, actualSpeed, setSpeed: actualSpeed, duplex: duplexMode === "--" ? "" : duplexMode };
    },
  );
}
