/*
 * Supplies feature flags to the components below it from a single `source` state: a table of
 * treatments or a word for the lack of one. An effect asks the service for the current user and
 * races the answer against a time-out.
 */
import { type ReactNode, useEffect, useMemo, useState } from "react";
import { getEnvironmentValue } from "../environment";
import { FlagContext, type Treatments } from "./FlagContext";
import { lastTreatments, readTreatments } from "./readTreatments";
import { standaloneTreatments } from "./standaloneFlags";

export const FLAG_TIMEOUT_MS = 3000;

type Props = {
  /** Whom the flags are evaluated for; "unauthenticated" on the sign-in screens. */
  userName: string;
  children: ReactNode;
};

/** Draws its children at once; a frame that depends on a flag waits for `isSettled` of `useFlagClient`. */
export function FlagProvider({ userName, children }: Props) {
  const [source, setSource] = useState<Treatments | "waiting" | "defaults" | "disconnected">(
    getEnvironmentValue("FLAG_SERVICE_URL") ? "waiting" : standaloneTreatments,
  );
  // Stays true while a service answer is in force, so a new `userName` asks again. After
  // "defaults" or "disconnected" a new name sends nothing.
  const asksService = source !== standaloneTreatments && source !== "defaults" && source !== "disconnected";

  useEffect(() => {
    if (!asksService) return;
    let isCurrent = true;
    const timer = setTimeout(() => settle("defaults"), FLAG_TIMEOUT_MS);
    // The first outcome wins: `stopListening` clears `isCurrent`, so a late answer changes
    // nothing. On failure the user's last answer is preferred to the defaults.
    function settle(outcome: Treatments | "defaults") {
      if (isCurrent) setSource((outcome === "defaults" && lastTreatments(userName)) || outcome);
      stopListening();
    }
    function stopListening() {
      isCurrent = false;
      clearTimeout(timer);
    }
    readTreatments(userName).then(settle, () => settle("defaults"));
    return stopListening;
  }, [userName, asksService]);

  const client = useMemo(
    () => ({
      isSettled: source !== "waiting",
      treatments: typeof source === "string" ? undefined : source,
      disconnect: () => setSource("disconnected"),
      isDisconnected: source === "disconnected",
    }),
    [source],
  );
  return <FlagContext value={client}>{children}</FlagContext>;
}
