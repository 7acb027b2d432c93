/*
 * Reads the open camera's configuration and derives the values that the audio page shows, with
 * safe-to-render defaults while nothing has been read. Changes go through one writer with shared
 * messages. Turning the microphone off has a second effect: the audio alarms of both kinds of zone
 * are switched off afterwards.
 */
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import {
  type CameraConfig,
  storedCameraConfig,
  useGetCameraConfigQuery,
  useUpdateCameraConfigMutation,
} from "../config/cameraConfig.slice";
import { useCameraRecord, type WriteFields } from "../controls/useCameraRecord";
import { useUpdateIntrusionZoneMutation, useUpdateLineCrossingMutation } from "../zones/zones.slice";

/** The audio fields of the open camera's configuration. */
export function useCameraAudioConfig() {
  const { deviceId } = useDeviceMatch().params;
  const query = useGetCameraConfigQuery({ deviceId }, ON_OPENING);
  const [updateConfig] = useUpdateCameraConfigMutation();
  const [updateIntrusionZone] = useUpdateIntrusionZoneMutation();
  const [updateLineCrossing] = useUpdateLineCrossingMutation();
  const { enqueueErrorSnackbar } = useSnackbar();

  const {
    read,
    record: data,
    writer,
  } = useCameraRecord(query, storedCameraConfig(deviceId), async (changes) => {
    // A refused write throws here, so the zones keep their alarms when audio was not actually
    // switched off.
    await updateConfig({ deviceId, ...changes }).unwrap();
    // Compared with false because a volume change carries no `microphoneEnabled`. The call is not
    // awaited: a zone failure is reported by its own message and does not turn the saved
    // configuration into a failure.
    if (changes.microphoneEnabled === false) silenceZones();
  });
  const enabledAudio = Boolean(data?.microphoneEnabled);
  const supportsActiveDeterrence = Boolean(data?.activeDeterrenceSupported);

  async function silenceZones() {
    try {
      await updateIntrusionZone({ deviceId, audioAlarm: false }).unwrap();
      await updateLineCrossing({ deviceId, audioAlarm: false }).unwrap();
    } catch {
      // Any other camera has no alarm that could still sound.
      if (supportsActiveDeterrence) enqueueErrorSnackbar("The audio alarm of the zones could not be switched off.");
    }
  }

  const setOculinCameraConfiguration: WriteFields<CameraConfig> = writer({
    success: "Camera configuration updated.",
    failure: "There was an issue updating the camera configuration.",
  });

  return {
    read,
    data,
    enabledAudio,
    micVolume: data?.microphoneSensitivity ?? 0,
    speakerVolume: data?.speakerVolume ?? 0,
    audioInputTypeTitle: data?.microphoneSupported ? "Microphone" : "Audio Input",
    displayAudioOutVolume: Boolean(data?.speakerSupported),
    supportsActiveDeterrence,
    setOculinCameraConfiguration,
    // The sensitivity returns to 0 in both directions, so audio that is switched on again starts
    // silent.
    updateAudioToggle: () => setOculinCameraConfiguration({ microphoneEnabled: !enabledAudio, microphoneSensitivity: 0 }),
  };
}
