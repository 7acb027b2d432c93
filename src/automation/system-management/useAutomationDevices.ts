import { skipToken } from "@reduxjs/toolkit/query";
import { useMemo } from "react";
import { useProgressPolling } from "~/devices/list/useProgressPolling";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { locationDevicesQuery } from "~/services/devices/useLocationDevices";
import { useGetDevicesV1Query } from "~/services/slices/devices.slice";
import { useDevicesWithRooms } from "../rooms/useDevicesWithRooms";

/** `id` is the MAC address. */
export type AutomationDeviceRow = DeviceListItem & { id?: string; isPrimary?: boolean };

const NO_DEVICES: DeviceListItem[] = [];

/** The location's devices of one type ("keystead" or "orrin"): those in a room, and those that still wait for one. */
export function useAutomationDevices(locationId: string, deviceType: string, primaryId?: string) {
  const query = locationDevicesQuery(locationId);
  const read = useGetDevicesV1Query(locationId ? query : skipToken, { refetchOnMountOrArgChange: true, pollingInterval: 120_000 });
  const items = read.currentData?.items ?? NO_DEVICES;
  const devices = useDevicesWithRooms(locationId, items);
  useProgressPolling(query, items);

  const rows = useMemo(() => {
    const ofType = devices.filter(({ type }) => type?.toLowerCase() === deviceType).map((device) => ({ ...device, id: device.macAddress }));
    const assigned: AutomationDeviceRow[] = ofType
      .filter(({ roomName }) => roomName !== "Unassigned")
      .map((row) => ({ ...row, isPrimary: row.deviceId === primaryId }));
    const discovered: AutomationDeviceRow[] = ofType.filter(({ roomName }) => roomName === "Unassigned");
    return { assigned, discovered };
  }, [devices, deviceType, primaryId]);

  return { read, ...rows };
}
