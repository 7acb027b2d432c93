/*
 * Reads the PTZ lock of the device in the route and puts up to three writes behind one switch. A
 * single `useCommand` run covers the sequence, so the user gets one message for the whole, and the
 * asked position can be shown while it lasts.
 */
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useCommand } from "~/ui/writes/useCommand";
import { useCreatePtzPresetMutation } from "../ptz/settings/ptzSettings.slice";
import {
  storedPtzLock,
  useGetOculinPtzlockV1Query,
  usePutOculinPtzlockV1Mutation,
  usePutOculinSmarttrackinghomeV1Mutation,
} from "./smartTracking.slice";

const HOME_PRESET = { presetId: 89, presetName: "SmartTrack" };

export function useSmartTrackingHomePosition() {
  const { deviceId } = useDeviceMatch().params;
  const read = useGetOculinPtzlockV1Query({ deviceId }, ON_OPENING);
  const [putHome] = usePutOculinSmarttrackinghomeV1Mutation();
  const [putLock] = usePutOculinPtzlockV1Mutation();
  const [createPtzPreset] = useCreatePtzPresetMutation();
  const { run, isBusy, underWay } = useCommand<boolean>();

  // Each `unwrap` throws on a refusal, which ends the sequence. A refused lock thus leaves the
  // home position already sent and the preset not created.
  function setPTZLockData(isOn: boolean) {
    const stored = storedPtzLock(deviceId);
    async function sendAll() {
      await putHome({ deviceId, enabled: isOn }).unwrap();
      await putLock({ deviceId, ptzLock: isOn }).unwrap();
      if (isOn) await createPtzPreset({ deviceId, ...HOME_PRESET }).unwrap();
    }
    return run({
      asked: isOn,
      // The steps go through the stored lock as one write, not as separate ones.
      send: () => stored.write(sendAll),
      success: isOn ? "Smart Tracking Home Position has been enabled." : "Smart Tracking Home Position has been disabled.",
      failure: "The Smart Tracking Home Position could not be updated. Please try again.",
      thenRead: stored,
    });
  }

  // The asked value goes before the stored lock while a command runs. `??` matters here: an asked
  // `false` shows as off at once, where `||` would fall through to the lock that is still on.
  return {
    read,
    smartTrackingHomePosition: underWay.at(-1) ?? Boolean(read.currentData?.ptzLock),
    // Switched off and on again by a double click, the camera would take its present view for its home.
    canSet: Boolean(read.currentData) && !isBusy,
    setPTZLockData,
  };
}
