import { pollUntilNumbered } from "~/services/pollUntilNumbered";
import { ON_OPENING } from "~/services/useReadOnOpening";
import type { ListedPtzTrace, PtzTrace } from "./ptzRecords";
import { useGetPtzTracesQuery } from "./ptzSettings.slice";

const isNumbered = (trace: ListedPtzTrace): trace is PtzTrace => trace.traceId !== undefined;

/** `listed` holds new traces too; only the `numbered` ones can be run, changed or chosen. */
export function usePtzTraceRead(deviceId: string) {
  const read = useGetPtzTracesQuery({ deviceId }, ON_OPENING);
  const listed = read.currentData?.traces ?? [];
  const pollingInterval = pollUntilNumbered(listed.map(({ traceId }) => traceId));
  useGetPtzTracesQuery({ deviceId }, { skip: !pollingInterval, pollingInterval });
  return { read, listed, numbered: listed.filter(isNumbered) };
}
