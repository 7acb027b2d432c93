import { useDeviceNetworkClientLists } from "~/device-page/record/useDeviceNetworkClientLists";
import type { NetworkClient } from "~/wifi/clients/NetworkClientLists";
import { isSameMac, useDhcpReservations } from "../lan/useDhcpReservations";

export type ReservableClient = {
  id: string;
  /** Connected now; a lease outlasts the connection. */
  status: boolean;
  deviceName: string;
  manufacturer: string;
  macAddress: string;
  ipAddress: string;
  reserved: boolean;
  /** What the client is attached to, where the router reports it. */
  sourceId?: string;
};

export type RouterClients = ReturnType<typeof useRouterClients>;

/** The clients that hold an address from the router, and the way to fix that address. */
export function useRouterClients(deviceId: string) {
  const lists = useDeviceNetworkClientLists(deviceId);
  const { read, currentReservations, isSaving, reservingMac, save, remove } = useDhcpReservations(deviceId);

  function toClient({ Mac = "", Ip = "", Name = "", Mfg = "", Connected, SourceId }: NetworkClient): ReservableClient {
    return {
      id: Mac,
      status: Connected !== false,
      deviceName: Name,
      manufacturer: Mfg,
      macAddress: Mac,
      ipAddress: Ip,
      reserved: currentReservations.some(({ mac }) => isSameMac(mac, Mac)),
      sourceId: SourceId as string | undefined,
    };
  }

  function setReservation({ deviceName, ipAddress, macAddress, reserved }: ReservableClient) {
    if (reserved) return remove(macAddress);
    // A reservation needs a description of 1 to 64 characters, and clients name themselves.
    const description = deviceName.trim().slice(0, 64) || macAddress;
    return save({ description, enabled: true, ip: ipAddress, mac: macAddress }, macAddress);
  }

  // Without the reservations every client would look unreserved.
  const clients = read.currentData ? [...lists.wiredClients, ...lists.wirelessClients] : [];
  // One that has just moved between cable and air is in both lists.
  const byMac = new Map(clients.filter(({ Ip }) => Ip).map((client) => [client.Mac, client]));
  return {
    reads: [read, lists.read],
    clientList: [...byMac.values()].map(toClient),
    isLoading: !read.currentData || !lists.read.currentData,
    isSaving,
    reservingMac,
    setReservation,
  };
}
