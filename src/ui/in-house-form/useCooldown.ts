import { useEffect, useReducer } from "react";
import { restOfWait } from "~/services/storage/restOfWait";
import { localJson, useLocalStorage } from "~/services/storage/useStorage";

const KEY_PREFIX = "cooldown-";

type CooldownRecord = { cooldownTimeSeconds: number; cooldownStartTimeStamp: number };

export type CooldownProps = { cooldownId?: string; cooldownTimeSeconds?: number };

/** Reckoned from the clock, since a phone suspends timers while the application is in the background. */
function secondsLeft(record: Partial<CooldownRecord> | null | undefined, usualSeconds?: number) {
  const { cooldownTimeSeconds: seconds = usualSeconds, cooldownStartTimeStamp: start } = record ?? {};
  if (typeof seconds !== "number" || typeof start !== "number") return 0;
  return Math.ceil(restOfWait(start, seconds * 1000) / 1000);
}

/** Clears away the records that have run out or can't be read. */
export function removeExpiredCooldowns() {
  for (const key of Object.keys(localStorage)) {
    if (key.startsWith(KEY_PREFIX) && secondsLeft(localJson.read(key)) === 0) localJson.remove(key);
  }
}

/** A waiting time that survives a reload and is shared by all tabs. */
export function useCooldown({ cooldownId = "", cooldownTimeSeconds = 0 }: CooldownProps, { skip = false } = {}) {
  const isActive = !skip && cooldownId !== "" && cooldownTimeSeconds > 0;
  const key = KEY_PREFIX + cooldownId;
  const [record, store, remove] = useLocalStorage<Partial<CooldownRecord>>(key, {});
  const [, redraw] = useReducer((count: number) => count + 1, 0);

  const timeLeft = isActive ? secondsLeft(record, cooldownTimeSeconds) : 0;
  const onCooldown = timeLeft > 0;

  useEffect(() => {
    if (!onCooldown) return;
    const timer = setInterval(() => (secondsLeft(record, cooldownTimeSeconds) > 0 ? redraw() : remove()), 1000);
    return () => clearInterval(timer);
  }, [onCooldown, record, cooldownTimeSeconds, remove]);

  function startCooldown() {
    if (!isActive) return;
    const seconds = typeof record.cooldownTimeSeconds === "number" ? record.cooldownTimeSeconds : cooldownTimeSeconds;
    store({ cooldownTimeSeconds: seconds, cooldownStartTimeStamp: Date.now() });
  }

  return { onCooldown, timeLeft, startCooldown };
}
