import { useEffect, useState } from "react";
import { countText } from "~/services/format/pluralize";

const TICK_MS = 10_000;

/** What is left of an identification window, in whole minutes rounded up; undefined without one. Verification ends it. */
export function useIdentificationCountdown(endsAt: number | undefined, isVerified: boolean): number | undefined {
  const [now, setNow] = useState(Date.now);
  const isRunning = endsAt !== undefined && now < endsAt && !isVerified;

  useEffect(() => {
    if (!isRunning) return;
    const timer = setInterval(() => setNow(Date.now()), TICK_MS);
    return () => clearInterval(timer);
  }, [isRunning]);

  if (endsAt === undefined) return undefined;
  return isRunning ? Math.ceil((endsAt - now) / 60_000) : 0;
}

export function withCountdown(description: string, minutes: number | undefined): string {
  return description.replace(/\$?\{countdown\}/, minutes === undefined ? "" : countText(minutes, "minute"));
}
