import type { PopperProps } from "@mui/material/Popper";

/** Of the window's height: as tall as the kit's lists grow. */
const TALLEST_LIST = 0.4;

/** Where a list has room, whatever it holds: one that gets shorter with each key would change sides under the finger. */
export function sideWithRoom({ top, bottom }: Pick<DOMRect, "top" | "bottom">, height: number) {
  const below = height - bottom;
  return below < TALLEST_LIST * height && top > below ? "top" : "bottom";
}

type PopperState = { placement: string; options: { placement: string }; elements: { reference: Element } };

/** The `popperOptions` of a list that is picked from while one types. */
export const steadySide: PopperProps["popperOptions"] = {
  modifiers: [
    { name: "flip", enabled: false },
    {
      name: "steadySide",
      enabled: true,
      phase: "beforeRead",
      fn({ state }: { state: PopperState }) {
        const [, alignment] = state.options.placement.split("-");
        // The keyboard of some phones covers the window instead of making it smaller.
        const side = sideWithRoom(state.elements.reference.getBoundingClientRect(), window.visualViewport?.height ?? innerHeight);
        state.placement = alignment ? `${side}-${alignment}` : side;
      },
    },
  ],
};
