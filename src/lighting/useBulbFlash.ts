import { type SyntheticEvent, useEffect, useRef, useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { FLASH_SECONDS, useStartBulbFlashMutation, useStopBulbFlashMutation } from "./lighting.slice";

const BLINK_MS = 500;

type Ids = (number | string)[];

/** What is flashing. A table keeps this for all its rows, since a row that is out of view has no button to keep it. */
export function useFlashes() {
  const { locationId } = useLocationIds();
  const [start] = useStartBulbFlashMutation();
  const [stop] = useStopBulbFlashMutation();
  const { enqueueErrorSnackbar } = useSnackbar();
  const [flashing, setFlashing] = useState<string[]>([]);
  const timers = useRef(new Map<string, ReturnType<typeof setTimeout>>()).current;
  useEffect(() => () => timers.forEach(clearTimeout), [timers]);

  function endLook(key: string) {
    clearTimeout(timers.get(key));
    timers.delete(key);
    setFlashing([...timers.keys()]);
  }

  function beginLook(key: string) {
    timers.set(key, setTimeout(endLook, FLASH_SECONDS * 1000, key));
    setFlashing([...timers.keys()]);
  }

  async function toggle(ids: Ids) {
    const key = ids.join();
    const wasFlashing = timers.has(key);
    (wasFlashing ? endLook : beginLook)(key);

    const target = { locationId, bulb_or_group_ids: ids };
    const send = () => (wasFlashing ? stop(target) : start({ ...target, duration: FLASH_SECONDS }));
    if (locationId && ids.length > 0 && !(await send()).error) return;
    enqueueErrorSnackbar("An unknown error occurred");
    endLook(key);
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
