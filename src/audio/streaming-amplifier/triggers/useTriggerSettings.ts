/*
 * Reads and writes the trigger settings of one device. The read hook merges in the write hook's
 * result, so a caller gets both from one call.
 */
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useCommand } from "~/ui/writes/useCommand";
import { settingWrite } from "../orrinSetting";
import { useGetOrrinDeviceIdSettingsTriggersV1Query, usePutOrrinDeviceIdSettingsTriggersV1Mutation } from "./triggers.slice";

export function useModifyTrigger(deviceId: string) {
  const [putTrigger] = usePutOrrinDeviceIdSettingsTriggersV1Mutation();
  const { run, isBusy } = useCommand();
  return {
    isPutting: isBusy,
    modifyTrigger: (trigger: number, assignment: number) =>
      run({
        // unwrap makes a refused request reject; without it the promise would resolve with an
        // error inside.
        send: () => putTrigger(settingWrite(deviceId, { assignment, trigger })).unwrap(),
        success: "Trigger modified successfully",
        failure: "Failed to modify trigger. Please try again later.",
      }),
  };
}

export function useTriggerSettings(deviceId: string) {
  const read = useGetOrrinDeviceIdSettingsTriggersV1Query({ deviceId }, ON_OPENING);
  // currentData is undefined while another device's settings load.
  return { read, data: read.currentData?.setting.value, isLoading: read.isLoading, ...useModifyTrigger(deviceId) };
}
