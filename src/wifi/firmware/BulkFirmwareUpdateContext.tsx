/*
 * Shares one firmware dialog's access points and open flag with the components below the provider.
 * The two are set separately, so closing the dialog leaves its devices in place.
 */
import { createContext, type ReactNode, useMemo, useState } from "react";
import type { AccessPointItem } from "../access-points/AccessPointItem";

type BulkFirmwareUpdate = {
  devices: AccessPointItem[];
  setDevices(devices: AccessPointItem[]): void;
  open: boolean;
  setOpen(open: boolean): void;
};

/**
 * Without a provider, consumers get an empty list and setters that do nothing.
 */
export const BulkFirmwareUpdateContext = createContext<BulkFirmwareUpdate>({ devices: [], setDevices() {}, open: false, setOpen() {} });

/** The toolbar and every card open the same dialog. */
export function BulkFirmwareUpdateProvider({ children }: { children: ReactNode }) {
  const [devices, setDevices] = useState<AccessPointItem[]>([]);
  const [open, setOpen] = useState(false);
  // Consumers render again only when the devices or the flag change; React keeps the setters the
  // same.
  const value = useMemo(() => ({ devices, setDevices, open, setOpen }), [devices, open]);
  return <BulkFirmwareUpdateContext value={value}>{children}</BulkFirmwareUpdateContext>;
}
