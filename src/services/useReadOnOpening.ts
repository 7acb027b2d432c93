import { useEffect, useEffectEvent, useState } from "react";
import { api } from "./api";
import { lacksSecret, readKey } from "./lateReports";
import { storedRecord } from "./storedRecord";

type Read = {
  requestId?: string;
  isFetching: boolean;
  isSuccess: boolean;
  isError: boolean;
  /** These two come with a read of the request cache. */
  endpointName?: string;
  originalArgs?: unknown;
};

/** The query option that `useReadOnOpening` relies on. */
export const ON_OPENING = { refetchOnMountOrArgChange: true };

/**
 * How far the read is that a screen made when it opened. The cache offers the last visit's answer meanwhile, which will not do
 * for a save or a decision. Once "answered" it stays so, whatever becomes of later refreshes.
 */
export function useReadOnOpening(read: Read): "waiting" | "answered" | "failed" {
  const { requestId, isFetching, isSuccess, isError, endpointName, originalArgs } = read;
  const [earlierRequest] = useState(isFetching ? undefined : requestId);
  const [wasAnswered, setWasAnswered] = useState(false);

  const isIncomplete = !wasAnswered && isSuccess && endpointName !== undefined && lacksSecret(readKey(endpointName, originalArgs));
  const waitForSecret = useEffectEvent(() => {
    const { [endpointName as string]: endpoint } = api.endpoints as Record<string, Parameters<typeof storedRecord>[0]>;
    storedRecord(endpoint, originalArgs)
      .read()
      .catch(() => {});
  });
  useEffect(() => {
    if (isIncomplete) waitForSecret();
  }, [isIncomplete]);

  const hasEnded = requestId !== earlierRequest && !isFetching && !isIncomplete;
  if (hasEnded && isSuccess && !wasAnswered) setWasAnswered(true);

  if (wasAnswered) return "answered";
  return hasEnded && isError ? "failed" : "waiting";
}
