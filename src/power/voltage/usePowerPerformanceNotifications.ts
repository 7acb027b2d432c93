/*
 * Joins a unit's stored thresholds with its safe voltage state and the range that applies, and
 * writes edited thresholds back. `read` supplies the page with one record for both form and
 * layout; handleSubmit takes just the edits.
 */
import { useDevice } from "~/device-page/DeviceContext";
import { useCommand } from "~/ui/writes/useCommand";
import { storedPowerStatus } from "../outlets/outlets.slice";
import { storedSafeVoltage, storedThresholds, useUpdatePowerThresholdsMutation } from "./voltage.slice";
import { chosenRange, type NominalVoltageRange, type PowerThresholds, type SafeVoltage } from "./voltageRanges";

export type PowerPerformance = { underOverSettings: PowerThresholds; isSafeVoltageEnabled: boolean; safeRange?: NominalVoltageRange };

/** Reads and writes the open unit's notification thresholds. */
export function usePowerPerformanceNotifications(isNewerLayout: boolean) {
  const { deviceId, international, ranges = [] } = useDevice();
  const [putThresholds] = useUpdatePowerThresholdsMutation();
  const command = useCommand();

  async function read(): Promise<PowerPerformance> {
    // The two reads run side by side, and a failure of either rejects the whole read. The older
    // layout takes the safe voltage from the power status, under the same two field names.
    const [underOverSettings, answer] = await Promise.all([
      storedThresholds(deviceId).read(),
      (isNewerLayout ? storedSafeVoltage : storedPowerStatus)(deviceId).read(),
    ]);
    const { safeVoltageControl = false, safeVoltageValue }: SafeVoltage = answer;
    const safeRange = chosenRange({ international, ranges, safeVoltageControl, safeVoltageValue }, isNewerLayout);
    return { underOverSettings, isSafeVoltageEnabled: safeVoltageControl, safeRange };
  }

  const handleSubmit = (edits: Partial<PowerThresholds>) =>
    command.run({
      // The edits are laid over the fresh record, not over what the page first read, so a
      // threshold changed elsewhere in the meantime survives unless the user edited it too.
      send: () => storedThresholds(deviceId).change((fresh) => putThresholds({ ...fresh, ...edits, deviceId }).unwrap()),
      success: "Your Power Performance Notifications settings updated.",
      failure: "Unable to update Power Performance Notifications settings. Please try again.",
    });

  return { read, handleSubmit };
}
