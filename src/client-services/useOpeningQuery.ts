import { useQuery } from "@tanstack/react-query";
import type { LateReport } from "~/services/lateReports";
import { queryClient } from "~/services/queryClient";
import { type UncachedRecord, uncachedRecord } from "~/services/storedRecord";
import { useReadOnOpening } from "~/services/useReadOnOpening";

export type OpeningQuery<Answer> = { currentData?: Answer; error?: unknown; isFetching: boolean; refetch(): Promise<unknown> };

type QueriedRecord<Answer> = UncachedRecord<Answer> & { queryKey: unknown[] };

/** A record that screens read under an array key, where they see at once what a write has left. */
export const queriedRecord = <Answer>(
  queryKey: unknown[],
  ask: () => Promise<Answer>,
  options: LateReport & { order?: string },
): QueriedRecord<Answer> => ({
  ...uncachedRecord(JSON.stringify(queryKey), ask, { ...options, show: (answer) => queryClient.setQueryData(queryKey, answer) }),
  queryKey,
});

/** Read when its screen opens, after the record's writes, and never behind the user's back. It has the shape that `WaitOrFailure` takes. */
export function useOpeningQuery<Answer>({ queryKey, read }: QueriedRecord<Answer>, enabled = true): OpeningQuery<Answer> {
  const { data, error, dataUpdatedAt, isFetching, isSuccess, isError, refetch } = useQuery({
    queryKey,
    queryFn: read,
    enabled,
    retry: false,
    refetchOnMount: "always",
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  });
  const progress = useReadOnOpening({ requestId: String(dataUpdatedAt), isFetching, isSuccess, isError });
  return {
    currentData: progress === "answered" ? data : undefined,
    error: progress === "waiting" ? undefined : error,
    isFetching,
    refetch,
  };
}
