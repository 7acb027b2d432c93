import { isOnline, isUnreachable } from "~/services/devices/ConnectionState";
import { type DeviceFacts, DeviceSource } from "~/services/devices/deviceDetails";
import type { DeviceContextRecord } from "../DeviceContext";
import { deviceConditions } from "../header/deviceConditions";
import type { StatusFields } from "./tiles/StatusFields";

type IdentityFields = {
  firmwareTitle?: string;
  pingResponsePercentage?: number | string | null;
  pingResponseTime?: number | string | null;
  pingLastOccurrence?: string;
  power?: { powerState?: string };
  driverVersion?: string;
  appVersion?: string;
  aiModel?: string;
};

/** What the details card draws: the device's record with the answers of the card's sources over it. */
export type DetailsRecord = DeviceContextRecord & IdentityFields & StatusFields;

/** Folded, the card shows only its tiles. It opens where there are none, or nothing follows it. */
export function opensByItself({ connectionState, class: source, type }: DeviceFacts, isLastWidget: boolean) {
  return isUnreachable(connectionState) || source === DeviceSource.Discovered || type === "FENNIC CONTROLS" || isLastWidget;
}

export function canStartFirmwareUpdate(device: DeviceFacts) {
  const { connectionState, class: source, type } = device;
  return isOnline(connectionState) && !deviceConditions(device).isUpdateBusy && source !== DeviceSource.Proxy && type !== "BRIDGE";
}
