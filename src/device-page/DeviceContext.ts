import { createContext, use } from "react";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import type { LocationHeader } from "~/services/slices/LocationHeader";
import type { NetworkInterface, NetworkSettings, RouterWanSummary } from "./record/networkReads";
import type { LivePowerStatus } from "./record/usePowerUnitStatus";

/** All that is known of the open device, as one flat record. It never holds `lastSeenTime`. */
export type DeviceContextRecord = DeviceFacts &
  Partial<LocationHeader & RouterWanSummary & NetworkSettings & NetworkInterface & LivePowerStatus>;

export type DeviceContextValue = DeviceContextRecord & {
  deviceId: string;
  /** The site's agent is gathering information about this device. */
  isBeingScanned: boolean;
  /** Reads the record and the widgets' sources again; call it after a successful change. */
  onUpdateDevice: () => void;
  /** Shows saved settings before the device reports them. */
  updateNetworkSettings: (fields: NetworkSettings) => void;
  performHubScan: () => void;
};

export const DeviceContext = createContext<DeviceContextValue | null>({
  deviceId: "",
  isBeingScanned: false,
  onUpdateDevice: () => {},
  updateNetworkSettings: () => {},
  performHubScan: () => {},
});

/** The open device, on its page and on every sub-page. Elsewhere its `deviceId` is empty. */
export function useDevice(): DeviceContextValue {
  const device = use(DeviceContext);
  if (!device) throw new Error("useDevice must be used within a DeviceProvider");
  return device;
}

/** The merged record alone, as widgets get it; absent until its first reads have ended. */
export const MergedRecordContext = createContext<DeviceContextRecord | undefined>(undefined);
