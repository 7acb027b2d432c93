import { useEffect, useEffectEvent } from "react";

/** Physical key codes. On a touch screen the arrows are swipes and the letters taps. */
export const UNLOCK_SEQUENCE = "ArrowLeft ArrowLeft ArrowUp ArrowRight ArrowRight ArrowDown ArrowLeft ArrowRight KeyD KeyV".split(" ");

const PAUSE_MS = 2000;
const MIN_SWIPE_PX = 30;

export function touchEntry(dx: number, dy: number) {
  if (Math.max(Math.abs(dx), Math.abs(dy)) < MIN_SWIPE_PX) return "Tap";
  if (Math.abs(dx) > Math.abs(dy)) return dx < 0 ? "ArrowLeft" : "ArrowRight";
  return dy < 0 ? "ArrowUp" : "ArrowDown";
}

/** Calls `onEntered` when the sequence, and nothing else, has been entered since the last pause. */
export function useCheatCode(onEntered: () => void, sequence = UNLOCK_SEQUENCE) {
  const announce = useEffectEvent(onEntered);
  const byKeys = sequence.join("");

  useEffect(() => {
    const byTouch = byKeys.replace(/Key./g, "Tap");
    let entered = "";
    let pause: ReturnType<typeof setTimeout> | undefined;
    let start: Touch | undefined;

    function add(entry: string) {
      entered += entry;
      if (entered === byKeys || entered === byTouch) announce();
      clearTimeout(pause);
      pause = setTimeout(() => {
        entered = "";
      }, PAUSE_MS);
    }

    // Autofill and on-screen keyboards release keys that have no code.
    const releaseKey = ({ code }: KeyboardEvent) => code && add(code);
    const startTouch = ({ changedTouches }: TouchEvent) => {
      start = changedTouches[0];
    };
    const endTouch = ({ changedTouches }: TouchEvent) => {
      const end = changedTouches[0];
      if (start && end) add(touchEntry(end.screenX - start.screenX, end.screenY - start.screenY));
    };

    document.addEventListener("keyup", releaseKey);
    document.addEventListener("touchstart", startTouch);
    document.addEventListener("touchend", endTouch);
    return () => {
      document.removeEventListener("keyup", releaseKey);
      document.removeEventListener("touchstart", startTouch);
      document.removeEventListener("touchend", endTouch);
      clearTimeout(pause);
    };
  }, [byKeys]);
}
