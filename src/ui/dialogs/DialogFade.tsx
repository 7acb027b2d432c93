import Fade, { type FadeProps } from "@mui/material/Fade";
import { type FocusEvent, useEffect, useRef } from "react";

function elementsAround(opener: Element | null) {
  const around: HTMLElement[] = [];
  for (let place = opener?.parentElement; place; place = place.parentElement) around.push(place);
  return around;
}

/**
 * The fade of every dialog. What opened it gets the focus back, unless it is gone or disabled by then:
 * the keyboard goes on from what is left around it.
 */
export function DialogFade({ onFocus, ...props }: FadeProps) {
  const around = useRef<HTMLElement[]>(undefined);

  function onFirstFocus(event: FocusEvent<HTMLElement>) {
    around.current ??= elementsAround(event.relatedTarget);
    onFocus?.(event);
  }

  useEffect(
    () => () => {
      const place = around.current?.find(({ isConnected }) => isConnected);
      if (!place || document.activeElement !== document.body) return;
      // The browser counts from where the focus was last.
      const mark = document.createElement("span");
      mark.tabIndex = -1;
      place.prepend(mark);
      mark.focus({ preventScroll: true });
      mark.remove();
    },
    [],
  );
  return <Fade {...props} onFocus={onFirstFocus} />;
}
