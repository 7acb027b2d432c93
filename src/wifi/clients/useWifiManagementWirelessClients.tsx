/*
 * Builds the rows and columns of a location's wireless client grid. The client lists are matched
 * by MAC address with the location's own devices, which add a device page and a room and remove
 * clients known to be away. The columns depend on the two location ids alone, so a new set of
 * clients does not rebuild them.
 */
import { useMemo } from "react";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { encodeSegment } from "~/services/requests";
import { deviceAddress, type LocationIds, locationAddress } from "~/services/session/addresses";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { TextLink } from "~/ui/text/TextLink";
import { useLocationDevicesWithRooms } from "../site/useLocationDevicesWithRooms";
import type { WirelessClientRecord } from "./NetworkClientLists";
import { useNetworkClientLists } from "./useNetworkClientLists";
import { WirelessClientSignal } from "./WirelessClientSignal";

export type WirelessClientRow = ReturnType<typeof toRow>;

/**
 * The id joins what tells two rows of one client apart: MAC "02:00", source "hub" and band "5GHz"
 * give "02:00-hub-5GHz". Empty parts are left out. An empty name falls through to the next, down
 * to the MAC address.
 */
function toRow(client: WirelessClientRecord, device: DeviceListItem | undefined) {
  // Evens out the letter case: "5ghz" becomes "5GHZ" and then "5GHz".
  const band = client.Int?.toUpperCase().replace("GHZ", "GHz") ?? "";
  return {
    id: [client.Mac, client.SourceId, band].filter(Boolean).join("-"),
    name: client.WirelessProfileName || client.Name || client.Mac,
    deviceId: device?.deviceId,
    accessPoint: client.Source,
    accessPointId: client.SourceId,
    room: device?.roomName,
    roomId: device?.roomId,
    mac: client.Mac,
    network: client.Ssid,
    band,
    signal: client.Rssi,
    manufacturer: client.Mfg,
  };
}

/** An access point goes on listing a client for a while after it has gone; of the location's own devices the service knows better. */
function buildRows(clients: WirelessClientRecord[], devices: DeviceListItem[]) {
  // The match is exact, letter case included. If two devices had the same address, the later one
  // would hold.
  const byMac = new Map(devices.map((device) => [device.macAddress, device]));
  return clients.flatMap((client) => {
    const device = client.Mac ? byMac.get(client.Mac) : undefined;
    // An explicit false is needed to drop a client. One that matches no device, or whose device
    // does not say, stays.
    return device?.connected === false ? [] : [toRow(client, device)];
  });
}

function buildColumns(ids: LocationIds): GridColumn<WirelessClientRow>[] {
  // Gives plain text when there is no address to go to or either location id is empty. The label
  // is passed as a child and not as markup, so a name such as "<b>phone</b>" appears literally.
  const link = (text: unknown, to: string | undefined, tabIndex: number) => {
    const label = String(text ?? "");
    if (!to || !ids.customerId || !ids.locationId) return label;
    return (
      <TextLink className="cell-text" to={to} tabIndex={tabIndex} variant="inherit">
        {label}
      </TextLink>
    );
  };
  const devicePage = (deviceId?: string) => deviceId && deviceAddress({ ...ids, deviceId }, "details");

  return [
    { field: "id", isKey: true, hide: true, togglable: false, disableExport: true },
    {
      field: "name",
      headerName: "Device Name",
      flex: 2,
      isTitle: true,
      renderCell: ({ row, tabIndex }) => link(row.name, devicePage(row.deviceId), tabIndex),
    },
    {
      field: "accessPoint",
      headerName: "Access Point",
      flex: 1.2,
      minWidth: 175,
      isImportant: true,
      renderCell: ({ row, tabIndex }) => link(row.accessPoint, devicePage(row.accessPointId), tabIndex),
    },
    {
      field: "room",
      headerName: "Room",
      flex: 1,
      hide: true,
      // The cell below gets this as its value, so a client without a room reads "Unassigned".
      valueGetter: (room) => room || "Unassigned",
      // If the room id encodes to nothing, the link goes to the room-management page itself.
      renderCell: ({ row, value, tabIndex }) =>
        link(value, locationAddress(ids, `room-management/${encodeSegment(row.roomId) ?? ""}`), tabIndex),
    },
    { field: "mac", headerName: "MAC Address", flex: 1, hide: true },
    {
      field: "network",
      headerName: "Network",
      flex: 1.5,
      // "Seaview Events" and "5GHz" give "Seaview Events (5GHz)". A missing part leaves no empty
      // brackets or stray space.
      valueGetter: (network, { band }) => [network, band && `(${band})`].filter(Boolean).join(" "),
      renderCell: ({ value }) => String(value),
      wraps: true,
    },
    {
      field: "signal",
      headerName: "Signal",
      type: "number",
      align: "left",
      headerAlign: "left",
      width: 120,
      minWidth: 80,
      flex: 0.7,
      isImportant: true,
      renderCell: ({ row }) => <WirelessClientSignal signal={row.signal} />,
    },
    { field: "manufacturer", headerName: "Manufacturer", flex: 1.5 },
  ];
}

export function useWifiManagementWirelessClients({ customerId = "", locationId = "" }: Partial<LocationIds>) {
  const { clientList, isLoading, hasFailed, refresh } = useNetworkClientLists(locationId, { skip: !locationId });
  const devices = useLocationDevicesWithRooms(locationId, !locationId);
  // Loading covers the devices too: until they are read, the rows lack links and rooms, and
  // clients that are away are still listed.
  return {
    columnConfig: useMemo(() => buildColumns({ customerId, locationId }), [customerId, locationId]),
    wirelessClients: useMemo(() => buildRows(clientList.wireless, devices.data), [clientList.wireless, devices.data]),
    isLoading: isLoading || devices.isLoading,
    hasFailed,
    refresh,
  };
}
