/*
 * Turns a device record into flags for its connection and its firmware update. An update is on
 * offer only while the device isn't disconnected and no update is waiting or in progress; a
 * limited device still qualifies.
 */
import { ConnectionState } from "~/services/devices/ConnectionState";
import { type DeviceFacts, FirmwareUpdateStatus } from "~/services/devices/deviceDetails";

/** What the header's banners and actions ask of a record. */
export function deviceConditions({ connectionState, firmwareUpdateStatus: status, hasFirmwareUpdate }: DeviceFacts) {
  const isDisconnected = connectionState === ConnectionState.Disconnected;
  const isUpdateBusy = status === FirmwareUpdateStatus.Waiting || status === FirmwareUpdateStatus.InProgress;
  return {
    isDisconnected,
    isLimited: connectionState === ConnectionState.CloudDisconnectedHubVisible,
    isUpdateBusy,
    isUpdateOnOffer: Boolean(hasFirmwareUpdate) && !isDisconnected && !isUpdateBusy,
  };
}
