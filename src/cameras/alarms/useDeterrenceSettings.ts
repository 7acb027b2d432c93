/*
 * Joins the read and the write of each alarm into one record per camera, and merges both alarms
 * into a flat set of settings for the deterrence page. `useLightAlarm` and `useAudioAlarm` pair a
 * query with its stored record and a send function; `useDeterrenceSettings` calls both for the
 * open camera and fills the gaps with fallbacks.
 */
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useCameraRecord } from "../controls/useCameraRecord";
import { useCameraDeviceType } from "../useCameraDeviceType";
import { LONG_LIGHT_MODES, SHORT_LIGHT_MODES } from "./alarmOptions";
import {
  storedAudioAlarm,
  storedLightAlarm,
  useGetOculinAudioalarmV1Query,
  useLightAlarmSettingsQuery,
  usePutOculinAudioalarmV1Mutation,
  useUpdateLightAlarmSettingsMutation,
} from "./alarms.slice";

export function useLightAlarm(deviceId: string) {
  // Without a device id there is nothing to ask for, so the query is skipped and no record
  // arrives.
  const query = useLightAlarmSettingsQuery({ deviceId }, { ...ON_OPENING, skip: !deviceId });
  const [update] = useUpdateLightAlarmSettingsMutation();
  // Callers pass just the changed fields, and the device id is added here. `unwrap` makes a
  // refused write reject, so that the failure reaches the record's writer.
  return useCameraRecord(query, storedLightAlarm(deviceId), (changes) => update({ deviceId, ...changes }).unwrap());
}

export function useAudioAlarm(deviceId: string) {
  const query = useGetOculinAudioalarmV1Query({ deviceId }, { ...ON_OPENING, skip: !deviceId });
  const [update] = usePutOculinAudioalarmV1Mutation();
  return useCameraRecord(query, storedAudioAlarm(deviceId), (changes) => update({ deviceId, ...changes }).unwrap());
}

const OUTCOMES = { success: "Settings updated", failure: "Could not update settings" };

/** Both alarms of the open camera. Its values say nothing about the camera until `isRead`. */
export function useDeterrenceSettings() {
  const { url, params } = useDeviceMatch();
  const { isPtzCamera, isActiveDeterrenceCamera } = useCameraDeviceType(useDevice());
  const light = useLightAlarm(params.deviceId);
  const audio = useAudioAlarm(params.deviceId);

  // Fallbacks keep the controls defined when a camera omits a field. A missing repeat becomes 5
  // here, while the audio alarm form shows 1. The light modes are not the camera's list itself: if
  // it contains "on", the choices are on, flashing, off, otherwise flashing, off.
  return {
    reads: [light.read, audio.read],
    isRead: Boolean(light.record && audio.record),
    lightMode: light.record?.lightMode ?? "",
    duration: light.record?.duration ?? 0,
    frequency: light.record?.frequency ?? "",
    mappedLightModeValues: light.record?.lightModeAvailableValues?.includes("on") ? LONG_LIGHT_MODES : SHORT_LIGHT_MODES,
    voice: audio.record?.voice ?? "",
    repeat: audio.record?.repeat ?? 5,
    availableVoices: audio.record?.availableVoices ?? [],
    volume: audio.record?.volume ?? 0,
    isPTZ: isPtzCamera,
    is4KCamera: isActiveDeterrenceCamera && !isPtzCamera,
    url: `${url}/audio-settings`,
    putOculinLightAlarm: light.writer(OUTCOMES),
    putOculinAudioAlarm: audio.writer(OUTCOMES),
  };
}
