/*
 * Gives components ready-made functions for writing output and speaker settings, and tells the
 * user how each write ended. `send` builds the request, and `report` waits for it, shows the
 * message and passes on whether it succeeded.
 */
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { settingWrite } from "../orrinSetting";
import { type LevelChannel, OutputControl, type OutputKey } from "./outputSettings";
import { sentField, usePutOrrinDeviceIdSettingsOutputsKeyV1Mutation } from "./outputs.slice";
import { usePutOrrinDeviceIdSettingsSpeakersV1Mutation } from "./speakers.slice";

/**
 * Promises callers no result, so they cannot wait for the outcome here; the test tone needs it and
 * uses the other hook.
 */
export type SetOutput = (value: number | boolean, bindingId: number, key: OutputKey, channel?: string) => void;

/** Both writes go unsent, and fail, without a device id. */
function useOutputRequests(deviceId: string) {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [putOutput] = usePutOrrinDeviceIdSettingsOutputsKeyV1Mutation();

  /** Answers whether the write succeeded. */
  async function report(write: Promise<{ error?: unknown }>, { isQuiet = false } = {}) {
    const { error } = await write;
    if (error) enqueueErrorSnackbar("Unable to update Output settings. Please try again.");
    else if (!isQuiet) enqueueSuccessSnackbar("Output settings updated successfully.", { autoHideDuration: 2000 });
    // The test tone relies on this to return its button to Play after a failure.
    return !error;
  }

  async function send(...[value, bindingId, key, channel]: Parameters<SetOutput>) {
    // The key becomes part of the request path, so an unknown one is stopped here. It counts as an
    // error in `report`, like a refused request.
    if (!Object.values(OutputControl).includes(key)) return { error: `An output has no setting ${key}` };
    // "testSignalVolume" may come in as a channel but is not sent as one; the write then goes to
    // the output without a channel.
    const target = channel && channel !== "testSignalVolume" ? { channel } : {};
    return putOutput({ key, ...settingWrite(deviceId, { bindingId, [sentField(key)]: value, ...target }) });
  }

  return { send, report };
}

export function useOutputWrites(deviceId: string): { setOutput: SetOutput } {
  const { send, report } = useOutputRequests(deviceId);
  return { setOutput: (...write) => report(send(...write)) };
}

export function useOutputSettingControls(deviceId: string) {
  const { send, report } = useOutputRequests(deviceId);
  const [putSpeakers] = usePutOrrinDeviceIdSettingsSpeakersV1Mutation();
  return {
    // A tone is renewed every few seconds, so its successes stay silent. Its failures are still
    // shown.
    onChangeOutputSettingControl: (value: number | boolean, control: OutputKey, bindingId: number, channel?: string) =>
      report(send(value, bindingId, control, channel), { isQuiet: control === OutputControl.TestTone }),
    onChangeSpeakerSettingsControl: (gain: number, channel: LevelChannel, output: number) =>
      report(putSpeakers(settingWrite(deviceId, { gain, channel, output }))),
  };
}
