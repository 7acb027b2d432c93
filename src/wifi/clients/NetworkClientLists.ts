export type NetworkClient = { Mac?: string; Ip?: string; Name?: string; Mfg?: string; [field: string]: unknown };

/** Its names come over the air: anybody in range chooses them. */
export type WirelessClientRecord = NetworkClient & {
  /** Stands in for `Name` when it is not empty. */
  WirelessProfileName?: string;
  /** The operating system. */
  OS?: string;
  /** The band, such as "5GHz". */
  Int?: string;
  /** In dBm. */
  Rssi?: number;
  /** Sent to the client and received from it. */
  Tx?: number | string;
  Rx?: number | string;
  Ssid?: string;
  /** The name, id and type of the access point or router that serves it. */
  Source?: string;
  SourceId?: string;
  SourceType?: string;
};

export type NetworkClientLists = { wireless?: WirelessClientRecord[]; wired?: NetworkClient[]; networkDevices?: NetworkClient[] };
