import type { ConnectionState } from "./ConnectionState";

/** A device as the device list answers it. */
export type LocationDevice = {
  deviceId: string;
  name: string;
  brand: string;
  model: string;
  type: string;
  class: string;
  locationId?: string;
  macAddress: string;
  connectionState: ConnectionState;
  [field: string]: unknown;
};
