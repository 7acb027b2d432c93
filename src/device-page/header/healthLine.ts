/*
 * Sums up the findings about a device as one health step and one line of text, or as nothing when
 * there is nothing to report. `healthLine` gets the step from `deviceHealthStep`, and `healthText`
 * then words it by the first finding that matches.
 */
import { ConnectionState } from "~/services/devices/ConnectionState";
import { DeviceHealth, deviceHealthStep } from "~/ui/health/DeviceHealth";

export type HealthFindings = {
  connectionState?: string;
  overCurrent?: boolean;
  notifyPoe?: boolean;
  batteryNeedsAttention?: boolean;
  tempSensorActiveAlarms?: number;
  doesSolvaneNeedAuthentication?: boolean;
};

/**
 * The order of the checks is their priority: with `batteryNeedsAttention` and 2 active alarms the
 * text is the battery's, and the alarms go unmentioned. The last text serves a step that no check
 * above explains.
 */
function healthText(health: DeviceHealth, { tempSensorActiveAlarms = 0, ...findings }: HealthFindings): string {
  if (findings.batteryNeedsAttention) return "Battery needs attention";
  if (tempSensorActiveAlarms > 0) return `${tempSensorActiveAlarms} temperature actions have been activated`;
  if (findings.doesSolvaneNeedAuthentication) return "Enter authorization key";
  if (health === DeviceHealth.Critical) return "This device is not detected";
  if (findings.connectionState === ConnectionState.CloudDisconnectedHubVisible) return "This device is disconnected from Velmora";
  if (findings.overCurrent) return "This device is in Over Current Protection mode.";
  if (findings.notifyPoe) return "PoE power needs attention";
  return "This device was not detected by the Velmora Pro Agent";
}

/** Nothing for a healthy device. */
export function healthLine(findings: HealthFindings): { health: DeviceHealth; text: string } | undefined {
  const step = deviceHealthStep({
    connectionState: findings.connectionState,
    ocpState: findings.overCurrent,
    poeStatus: findings.notifyPoe,
    hasBatteryCountMismatch: findings.batteryNeedsAttention,
    tempSensorActiveAlarms: findings.tempSensorActiveAlarms,
  });
  // `deviceHealthStep` isn't told about the authorization key, so the step can be healthy while
  // the key is missing. The step is then raised to Limited, and the line still appears.
  if (step === DeviceHealth.Healthy && !findings.doesSolvaneNeedAuthentication) return undefined;
  const health = step === DeviceHealth.Healthy ? DeviceHealth.Limited : step;
  return { health, text: healthText(health, findings) };
}
