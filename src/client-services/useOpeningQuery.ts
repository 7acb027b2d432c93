import { useQuery } from "@tanstack/react-query";
import { afterTurns } from "~/services/requestOrder";
import { useReadOnOpening } from "~/services/useReadOnOpening";

export type OpeningQuery<Answer> = { currentData?: Answer; error?: unknown; isFetching: boolean; refetch(): Promise<unknown> };

type Options<Answer> = {
  queryKey: unknown[];
  read(): Promise<Answer>;
  /** The key under which the record's writes take their turns. A screen that opens during a save waits for it. */
  turns: string;
  enabled?: boolean;
};

/** An array-keyed read that is made when its screen opens and never behind the user's back, in the shape that `WaitOrFailure` takes. */
export function useOpeningQuery<Answer>({ queryKey, read, turns, enabled }: Options<Answer>): OpeningQuery<Answer> {
  const { data, error, dataUpdatedAt, isFetching, isSuccess, isError, refetch } = useQuery({
    queryKey,
    queryFn: () => afterTurns(turns, read),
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
