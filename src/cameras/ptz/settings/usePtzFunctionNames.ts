/*
 * Turns the presets, patrols and traces of the open device into choices for a select, grouped by
 * kind. The three reads are handed out beside the names, because a kind that is unread or failed
 * has no choices, just like one without records.
 */
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { asItIs, type Choice, choicesOf } from "../../controls/choices";
import { type NamedKind, PTZ_FUNCTION_KINDS } from "./ptzRecords";
import { useGetPtzPatrolsQuery, useGetPtzPresetsQuery } from "./ptzSettings.slice";
import { usePtzTraceRead } from "./usePtzTraceRead";

export const FUNCTION_OPTIONS = choicesOf(PTZ_FUNCTION_KINDS, asItIs);

/**
 * Select values are text, so a caller has to turn the id back into a number before sending it.
 */
const choice = (id: number, label: string) => ({ value: String(id), label });

/** The stored records that a task or the home position can name. */
export function usePtzFunctionNames() {
  const { deviceId } = useDeviceMatch().params;
  const presets = useGetPtzPresetsQuery({ deviceId }, ON_OPENING);
  const patrols = useGetPtzPatrolsQuery({ deviceId }, ON_OPENING);
  const traces = usePtzTraceRead(deviceId);

  const names: Record<NamedKind, Choice[]> = {
    Preset: presets.currentData?.presets.map(({ id, presetName }) => choice(id, presetName)) ?? [],
    Patrol: patrols.currentData?.patrols.map(({ patrolId, patrolName }) => choice(patrolId, patrolName)) ?? [],
    Trace: traces.numbered.map(({ traceId, traceName }) => choice(traceId, traceName)),
  };
  return { nameReads: [presets, patrols, traces.read], names };
}
