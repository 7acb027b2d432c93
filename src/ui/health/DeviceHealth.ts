/*
 * Reduces a device's signs to one of three steps, then maps the step to a table cell or, by sort
 * order, back to its label. `deviceHealthStep` holds the decision; the tables only present it.
 */
import { ConnectionState } from "~/services/devices/ConnectionState";
import { type StatusCellTuple, statusCell } from "./statusCell";

export const DeviceHealth = { Healthy: "Healthy", Limited: "Limited", Critical: "Critical" } as const;
export type DeviceHealth = (typeof DeviceHealth)[keyof typeof DeviceHealth];

export const deviceHealthStatuses: Record<DeviceHealth, StatusCellTuple> = {
  Healthy: statusCell(0, "Healthy"),
  Limited: statusCell(1, "Limited"),
  Critical: statusCell(2, "Critical"),
};

/** By sort order. */
export const healthLabels: Record<number, DeviceHealth> = { 0: "Healthy", 1: "Limited", 2: "Critical" };

export type HealthSigns = {
  connectionState?: string | null;
  /** Over-current protection. Here and in `poeStatus`, any set value is a fault. */
  ocpState?: unknown;
  poeStatus?: unknown;
  hasBatteryCountMismatch?: boolean | null;
  batteryHealth?: string | null;
  tempSensorActiveAlarms?: number | null;
};

/**
 * The worst step is tested first: a disconnected device is Critical even with `ocpState` set. A
 * missing or unlisted connection state is no fault in itself.
 */
export function deviceHealthStep(signs: HealthSigns): DeviceHealth {
  const { connectionState, ocpState, poeStatus, hasBatteryCountMismatch, batteryHealth, tempSensorActiveAlarms } = signs;
  if (connectionState === ConnectionState.Disconnected) return DeviceHealth.Critical;
  const isHalfConnected =
    connectionState === ConnectionState.CloudConnectedHubInvisible || connectionState === ConnectionState.CloudDisconnectedHubVisible;
  // Case is ignored, so "bad" and "BAD" both count; null doesn't.
  const hasBatteryFault = hasBatteryCountMismatch || batteryHealth?.toUpperCase() === "BAD";
  // Truthiness decides for `ocpState` and `poeStatus`, so 0 and "" pass. A null alarm count
  // becomes 0, and one alarm is enough for Limited.
  const isLimited = isHalfConnected || ocpState || poeStatus || hasBatteryFault || (tempSensorActiveAlarms ?? 0) > 0;
  return isLimited ? DeviceHealth.Limited : DeviceHealth.Healthy;
}

/** @unlinked The lists keep the step, to sort and filter by, and look its cell up themselves. */
export const getDeviceHealth = (signs: HealthSigns): StatusCellTuple => deviceHealthStatuses[deviceHealthStep(signs)];
