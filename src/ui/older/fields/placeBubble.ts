export type Side = "top" | "bottom" | "left" | "right";
type Size = { width: number; height: number };
type Position = { top: number; left: number };

/** The first side on which the bubble lies wholly inside the window; the preferred one when there is none. */
export function placeBubble(preferred: Side, anchor: Position & Size, bubble: Size, view: Size): Position {
  const top = anchor.top + anchor.height / 2 - bubble.height / 2;
  const left = anchor.left + anchor.width / 2 - bubble.width / 2;
  const at: Record<Side, Position> = {
    top: { top: anchor.top - bubble.height, left },
    bottom: { top: anchor.top + anchor.height, left },
    left: { top, left: anchor.left - bubble.width },
    right: { top, left: anchor.left + anchor.width },
  };
  const fits = ({ top, left }: Position) => left > 0 && top > 0 && left + bubble.width < view.width && top + bubble.height < view.height;
  return [at[preferred], at.left, at.right, at.bottom, at.top].find(fits) ?? at[preferred];
}
