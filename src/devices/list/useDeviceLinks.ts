/*
 * Works out the addresses that a list row links to, all from the ids of the current location and
 * the row's device id. Links are plain strings, while `webConnect` navigates when it is called.
 */
import { useNavigate } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { ConnectionState } from "~/services/devices/ConnectionState";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { encodeSegment } from "~/services/requests";
import { deviceAddress, type LocationIds, locationAddress } from "~/services/session/addresses";

export const roomAddress = (ids: LocationIds, roomId?: string) => locationAddress(ids, `room-management/${encodeSegment(roomId) ?? ""}`);

/** Where a row leads. Outside a location these are the addresses of an inventory device. */
export function useDeviceLinks(row: Pick<DeviceListItem, "deviceId"> & Partial<DeviceListItem>) {
  const ids = useLocationIds();
  const navigate = useNavigate();
  const place = { ...ids, deviceId: row.deviceId };
  // The first key of `protocols` becomes the details tab: keys `a` and `b` lead to `a`. Without
  // `hasZintraData`, or with no protocols, the link ends in `details`.
  const firstProtocol = row.hasZintraData ? encodeSegment(Object.keys(row.protocols ?? {})[0]) : undefined;

  return {
    deviceDetailsLink: deviceAddress(place, firstProtocol ?? "details"),
    deviceDetailsConfigureLink: deviceAddress(place, "configure"),
    roomLink: row.roomId ? roomAddress(ids, row.roomId) : "",
    canWebConnect: !row.isFaceplate && Boolean(row.hasWebConnectEnabled) && row.connectionState !== ConnectionState.Disconnected,
    webConnect() {
      // A row without a device id has no page to go to, so the call does nothing.
      if (row.deviceId) navigate(deviceAddress(place, "webconnect"));
    },
  };
}
