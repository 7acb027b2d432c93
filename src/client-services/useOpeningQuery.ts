import { useQuery } from "@tanstack/react-query";
import { useState } from "react";

export type OpeningQuery<Answer> = { currentData?: Answer; error?: unknown; isFetching: boolean; refetch(): Promise<unknown> };

/**
 * An array-keyed read for a screen that writes: made when the screen opens and never behind the user's back. What the cache
 * holds of an earlier visit, answer or failure, does not count. The result suits `WaitOrFailure`. Key the screen by its record's id.
 */
export function useOpeningQuery<Answer>(queryKey: unknown[], read: () => Promise<Answer>, enabled = true): OpeningQuery<Answer> {
  const query = useQuery({
    queryKey,
    queryFn: read,
    enabled,
    retry: false,
    refetchOnMount: "always",
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  });
  const [earlier] = useState({ answeredAt: query.dataUpdatedAt, error: query.error });
  return {
    currentData: query.dataUpdatedAt === earlier.answeredAt ? undefined : query.data,
    error: query.error === earlier.error ? undefined : query.error,
    isFetching: query.isFetching,
    refetch: query.refetch,
  };
}
