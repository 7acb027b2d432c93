/*
 * Gathers the traces of the routed camera, its presets, the starting values for a new trace and
 * five writes. The rows come from usePtzTraceRead, which keeps polling while pollUntilNumbered
 * gives an interval, so a trace just created can be listed before it has an id. Creating and
 * updating close the modal when they succeed; the other writes do not touch it.
 */
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { HOLD_TIMES } from "./ptzRecords";
import {
  storedPtzTraces,
  useCreatePtzTraceMutation,
  useDeletePtzTraceMutation,
  useGetPtzPresetsQuery,
  useRunPtzTraceMutation,
  useStopPtzTraceMutation,
  useUpdatePtzTraceMutation,
} from "./ptzSettings.slice";
import { usePtzOperation } from "./usePtzOperation";
import { usePtzTraceRead } from "./usePtzTraceRead";

const MOVE_FAILED = "There was an issue with trace. Try again.";

export function usePtzTraces(closeModal?: () => void) {
  const { deviceId } = useDeviceMatch().params;
  const { read, listed } = usePtzTraceRead(deviceId);
  const presetRead = useGetPtzPresetsQuery({ deviceId }, ON_OPENING);
  const presets = presetRead.currentData?.presets ?? [];

  // In the rows a missing traceId stays undefined, because Number(undefined) would give NaN, while
  // "7" becomes 7. The default preset is the first one read; until the presets have arrived, or
  // when there are none, its id is 0.
  return {
    reads: [read, presetRead],
    presets,
    rows: listed.map((trace) => ({ ...trace, traceId: trace.traceId && Number(trace.traceId) })),
    defaultValues: {
      traceName: "",
      traceId: 0,
      presets: [{ presetId: presets[0]?.id ?? 0, presetHoldTime: HOLD_TIMES[0], presetSpeed: 1 }],
    },
    createTrace: usePtzOperation(useCreatePtzTraceMutation(), {
      success: "New Trace has been successfully created.",
      failure: "There was an issue creating a trace. Please try again.",
      onSuccess: closeModal,
    }),
    updateTrace: usePtzOperation(useUpdatePtzTraceMutation(), {
      success: "Trace has been successfully updated.",
      failure: "There was an issue updating this trace. Please try again.",
      stored: storedPtzTraces(deviceId),
      onSuccess: closeModal,
    }),
    deleteTrace: usePtzOperation(useDeletePtzTraceMutation(), {
      success: "Trace has been successfully deleted.",
      failure: "There was an issue deleting this trace. Please try again.",
    }),
    runTrace: usePtzOperation(useRunPtzTraceMutation(), { success: "Trace run is successful.", failure: MOVE_FAILED }),
    stopTrace: usePtzOperation(useStopPtzTraceMutation(), { success: "Trace stop is successful.", failure: MOVE_FAILED }),
  };
}
