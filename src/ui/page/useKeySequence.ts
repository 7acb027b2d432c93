import { useEffect, useEffectEvent, useState } from "react";

export type KeySequence = { keys: string[]; trigger: () => void; shouldPreventDefault?: boolean };

const TAKES_ENTER = "button, a[href], summary, [role=button], [role=listbox], [role=menu], [role=combobox][aria-expanded=true]";

const isControlsOwnEnter = ({ key, target, defaultPrevented }: KeyboardEvent) =>
  key === "Enter" && (defaultPrevented || (target instanceof Element && target.closest(TAKES_ENTER) !== null));

/**
 * Calls an entry's `trigger` when its keys, and no others, are pressed within `gap` ms of the first.
 * Keys and gap are taken at mount; a trigger is always the newest one, so that it sees the current state.
 */
export function useKeySequence(entries: KeySequence[], gap = 225) {
  const [mounted] = useState({ entries, gap });
  const fire = useEffectEvent((index: number) => entries[index]?.trigger());

  useEffect(() => {
    let typed: string[] = [];

    function press(event: KeyboardEvent) {
      if (isControlsOwnEnter(event)) return;
      typed.push(event.key);
      setTimeout(() => {
        typed = [];
      }, mounted.gap);

      mounted.entries.forEach(({ keys, shouldPreventDefault = true }, index) => {
        if (keys.length !== typed.length || keys.some((key, position) => key !== typed[position])) return;
        if (shouldPreventDefault) event.preventDefault();
        fire(index);
      });
    }

    document.addEventListener("keydown", press);
    return () => document.removeEventListener("keydown", press);
  }, [mounted]);
}
