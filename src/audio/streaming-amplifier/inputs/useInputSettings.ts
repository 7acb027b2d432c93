/*
 * Connects the input settings card to the API: one hook reads and sorts the settings of the
 * current device, the other supplies the writes with their progress flags. The caller passes the
 * device id from the first hook to the second, so that both concern the same amplifier. Each save
 * function takes just a value, and the device id and envelope are added here.
 */
import { useDevice } from "~/device-page/DeviceContext";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useCommand } from "~/ui/writes/useCommand";
import { type SettingWrite, settingWrite } from "../orrinSetting";
import { sortInputs } from "./inputSettings";
import { orrinInputsApi } from "./inputs.slice";

export const INPUT_SAVED = "Input settings updated successfully.";

/**
 * Without a device id no request is made. Reads with the same id share one cache entry, so the
 * second hook sees the data that the first one reads.
 */
const useInputsRead = (deviceId: string, options?: typeof ON_OPENING) =>
  orrinInputsApi.useGetOrrinDeviceIdSettingsInputsV1Query({ deviceId }, { skip: !deviceId, ...options });

export function useInputSettings() {
  const { deviceId } = useDevice();
  const read = useInputsRead(deviceId, ON_OPENING);
  // Until there is data for this device, sortInputs gets undefined and every input comes back
  // undefined.
  return { ...sortInputs(read.currentData?.setting.value), deviceId, read, isFetching: read.isFetching, isLoading: read.isLoading };
}

/**
 * Describes only the part of a mutation hook's result that `bind` uses, which lets one helper
 * serve them all.
 */
type Mutation<Value> = readonly [(write: SettingWrite<Value>) => { unwrap(): Promise<unknown> }, { isLoading: boolean }];

export type InputSettingsApi = ReturnType<typeof useInputSettingsApi>;

/** Each write rejects when it fails. */
export function useInputSettingsApi(deviceId: string) {
  const { run } = useCommand();
  // unwrap() turns a refusal into a rejection. Without it the promise would resolve with an error
  // inside, and useCommand would have no failure to catch.
  const bind = <Value>([send, { isLoading }]: Mutation<Value>) =>
    [(value: Value) => send(settingWrite(deviceId, value)).unwrap(), isLoading] as const;

  // These are hook calls, so they must run on each render and in the same order.
  const [saveTvAudio, isTvAudioUpdating] = bind(orrinInputsApi.usePutOrrinDeviceIdSettingsInputsTvaudioV1Mutation());
  const [saveName, isNameUpdating] = bind(orrinInputsApi.usePutOrrinDeviceIdSettingsInputsNameV1Mutation());
  const [saveGain, isGainUpdating] = bind(orrinInputsApi.usePutOrrinDeviceIdSettingsInputsGainV1Mutation());
  const [saveDelay, isDelayUpdating] = bind(orrinInputsApi.usePutOrrinDeviceIdSettingsInputsDelayV1Mutation());
  const [saveInputMode, isInputsModeUpdating] = bind(orrinInputsApi.usePutOrrinDeviceIdSettingsInputsModeV1Mutation());
  const [saveHdmiArc, isHdmiArcUpdating] = bind(orrinInputsApi.usePutOrrinDeviceIdSettingsInputsArcV1Mutation());
  const [saveHdmiCec, isHdmiCecUpdating] = bind(orrinInputsApi.usePutOrrinDeviceIdSettingsInputsCecV1Mutation());

  return {
    ...{ saveTvAudio, saveName, saveGain, saveDelay, saveInputMode, saveHdmiArc, saveHdmiCec },
    ...{ isTvAudioUpdating, isNameUpdating, isGainUpdating, isDelayUpdating, isInputsModeUpdating, isHdmiArcUpdating, isHdmiCecUpdating },
    getOrrinDeviceIdSettingsInputsV1Response: useInputsRead(deviceId).currentData,
    /** Tells how a change of gain, delay, mode, ARC or CEC went. */
    report: (write: Promise<unknown>) =>
      run({ send: () => write, success: INPUT_SAVED, failure: "Unable to update Input settings. Please try again." }),
  };
}
