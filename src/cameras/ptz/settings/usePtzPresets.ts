/*
 * Supplies the presets of the open camera and the writes on them. Each write goes through
 * `usePtzOperation`, which adds the device id, shows the matching text and drops a repeat of a
 * request still under way.
 */
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { ON_OPENING } from "~/services/useReadOnOpening";
import {
  useCreatePtzPresetMutation,
  useDeletePtzPresetMutation,
  useGetPtzPresetsQuery,
  useRunPtzPresetMutation,
  useSavePtzPresetPositionMutation,
  useUpdatePtzPresetMutation,
} from "./ptzSettings.slice";
import { usePtzOperation } from "./usePtzOperation";

/**
 * `closeModal` is called after a successful create or update; after a failure the dialog stays
 * open with its entries.
 */
export function usePtzPresets(closeModal?: () => void) {
  const { deviceId } = useDeviceMatch().params;
  const read = useGetPtzPresetsQuery({ deviceId }, ON_OPENING);

  // `rows` is empty both before the read is answered and when there are no presets, so `read` has
  // to tell the two apart. The default id 0 lies outside the accepted 1 to 360.
  return {
    read,
    rows: read.currentData?.presets ?? [],
    defaultValues: { id: 0, presetName: "" },
    createPreset: usePtzOperation(useCreatePtzPresetMutation(), {
      success: "New preset created successfully.",
      failure: "There was an issue creating a new preset. Please try again.",
      onSuccess: closeModal,
    }),
    updatePreset: usePtzOperation(useUpdatePtzPresetMutation(), {
      success: "Preset has been successfully updated.",
      failure: "There was an issue updating this preset. Please try again.",
      onSuccess: closeModal,
    }),
    deletePreset: usePtzOperation(useDeletePtzPresetMutation(), {
      success: "Preset has been successfully deleted.",
      failure: "There was an issue deleting this preset. Please try again.",
    }),
    runPreset: usePtzOperation(useRunPtzPresetMutation(), {
      success: "Preset run is successful.",
      failure: "There was a problem running this preset. Please try again.",
    }),
    savePresetPosition: usePtzOperation(useSavePtzPresetPositionMutation(), {
      success: "Preset successfully saved.",
      failure: "There was a problem saving this preset. Please try again.",
    }),
  };
}
