import { useState } from "react";

type Read = { requestId?: string; isFetching: boolean; isSuccess: boolean; isError: boolean };

/** The query option that `useReadOnOpening` relies on. */
export const ON_OPENING = { refetchOnMountOrArgChange: true };

/**
 * How far the read is that a screen made when it opened. The cache offers the last visit's answer meanwhile, which will not do
 * for a save or a decision. Once "answered" it stays so, whatever becomes of later refreshes.
 */
export function useReadOnOpening({ requestId, isFetching, isSuccess, isError }: Read): "waiting" | "answered" | "failed" {
  const [earlierRequest] = useState(isFetching ? undefined : requestId);
  const [wasAnswered, setWasAnswered] = useState(false);
  const hasEnded = requestId !== earlierRequest && !isFetching;
  if (hasEnded && isSuccess && !wasAnswered) setWasAnswered(true);

  if (wasAnswered) return "answered";
  return hasEnded && isError ? "failed" : "waiting";
}
