/*
 * Keeps track of which groups of bulbs are flashing, and sends the commands that start and stop
 * them. A press goes through `onFlash` to `toggle`, which changes the look at once and sends the
 * request after it. The look ends with a stop, a failed request or after FLASH_SECONDS. The timers
 * in the ref decide what is flashing; the `flashing` state copies their keys so that React renders
 * again.
 */
import { type SyntheticEvent, useEffect, useRef, useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { takeTurn } from "~/services/requestOrder";
import { useCommand } from "~/ui/writes/useCommand";
import { FLASH_SECONDS, useStartBulbFlashMutation, useStopBulbFlashMutation } from "./lighting.slice";

const BLINK_MS = 500;

type Ids = (number | string)[];

/** What is flashing. A table keeps this for all its rows, since a row that is out of view has no button to keep it. */
export function useFlashes() {
  const { locationId } = useLocationIds();
  const [start] = useStartBulbFlashMutation();
  const [stop] = useStopBulbFlashMutation();
  const { run } = useCommand();
  const [flashing, setFlashing] = useState<string[]>([]);
  const timers = useRef(new Map<string, ReturnType<typeof setTimeout>>()).current;
  useEffect(() => () => timers.forEach(clearTimeout), [timers]);

  function endLook(key: string) {
    clearTimeout(timers.get(key));
    timers.delete(key);
    setFlashing([...timers.keys()]);
  }

  function beginLook(key: string) {
    // `setTimeout` passes `key` on to `endLook` when the time is up.
    timers.set(key, setTimeout(endLook, FLASH_SECONDS * 1000, key));
    setFlashing([...timers.keys()]);
  }

  async function toggle(ids: Ids) {
    // The order counts: [3, 7] gives "3,7", and [7, 3] would be a different flash.
    const key = ids.join();
    // Read before the look changes, because `send` runs when the map already says the opposite.
    const wasFlashing = timers.has(key);
    (wasFlashing ? endLook : beginLook)(key);

    async function send() {
      const target = { locationId, bulb_or_group_ids: ids };
      if (!locationId || ids.length === 0) throw new Error("There is nothing to flash");
      await (wasFlashing ? stop(target) : start({ ...target, duration: FLASH_SECONDS })).unwrap();
    }
    // Pressed twice, the stop must not overtake the start, or the bulbs would flash on.
    const isSent = await run({ send: () => takeTurn(`flash ${locationId} ${key}`, send), failure: "An unknown error occurred" });
    // A start that failed takes back the look that was shown ahead of the answer.
    if (!isSent) endLook(key);
  }

  return { toggle, isFlashing: (ids: Ids) => flashing.includes(ids.join()) };
}

export type Flashes = ReturnType<typeof useFlashes>;

/** One button's share of `flashes`. */
export function useFlashButton(flashes: Flashes, ids: Ids) {
  const isFlashing = flashes.isFlashing(ids);
  const [color, setColor] = useState<"primary" | "secondary">("primary");

  useEffect(() => {
    if (!isFlashing) return;
    const blinking = setInterval(() => setColor((last) => (last === "primary" ? "secondary" : "primary")), BLINK_MS);
    return () => {
      clearInterval(blinking);
      // Without this, a flash that ends on "secondary" would leave the button in that color.
      setColor("primary");
    };
  }, [isFlashing]);

  function onFlash(event: SyntheticEvent) {
    event.stopPropagation();
    flashes.toggle(ids);
  }

  return { color, onFlash, isFlashing };
}

export const useBulbFlash = (ids: Ids) => useFlashButton(useFlashes(), ids);
