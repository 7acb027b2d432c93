/*
 * Wraps wide content in an area that scrolls sideways, with an arrow at an edge beyond which
 * something is hidden. Scroll events and size changes are measured into the two `hides` states,
 * which decide on the arrows and on whether the area takes keyboard focus. Presses move a target
 * kept in `position`, which is brought in line with the real position once scrolling has settled.
 */
import Box from "@mui/material/Box";
import { type ReactNode, useEffect, useRef, useState } from "react";
import { IconButton } from "../IconButton";

const SCROLL_SETTLED_MS = 100;
// Zoomed screens stop a fraction short of the edge.
const EDGE_TOLERANCE_PX = 1;

type Props = {
  /** Arrows and shadows at the edges that hide something. */
  hasControls: boolean;
  /** The shadows show at any screen width, not only on phones. */
  alwaysShadows?: boolean;
  /** Each change scrolls back to the left edge. */
  rewindOn?: unknown;
  children: ReactNode;
};

/**
 * The largest `scrollLeft` the area can reach: content 900 wide in an area of 360 gives 540.
 */
const widestPosition = (area: HTMLElement) => Math.max(Math.floor(area.scrollWidth - area.clientWidth), 0);

export function SidewaysScroller({ hasControls, alwaysShadows, rewindOn, children }: Props) {
  const areaRef = useRef<HTMLDivElement>(null);
  // Where the area is heading, so that quick presses add up.
  const position = useRef(0);
  const [hidesLeft, setHidesLeft] = useState(false);
  const [hidesRight, setHidesRight] = useState(false);

  useEffect(() => {
    const area = areaRef.current;
    if (!area) return;
    let settleTimer: number | undefined;
    const measure = () => {
      setHidesLeft(area.scrollLeft > 0);
      // With a widest position of 540, stopping at 539.5 already counts as the right edge, so the
      // arrow goes away.
      setHidesRight(area.scrollLeft < widestPosition(area) - EDGE_TOLERANCE_PX);
    };
    const follow = () => {
      measure();
      clearTimeout(settleTimer);
      settleTimer = window.setTimeout(() => {
        // Waits for a pause in the scroll events. Copied at once, a point halfway through a smooth
        // scroll would replace the target, and the next press would fall short.
        position.current = area.scrollLeft;
        measure();
      }, SCROLL_SETTLED_MS);
    };

    measure();
    const sizes = new ResizeObserver(measure);
    // Content can grow while the area keeps its size, so the children are watched as well.
    for (const element of [area, ...area.children]) sizes.observe(element);
    area.addEventListener("scroll", follow, { passive: true });
    return () => {
      // A timer left running would still measure after the component is gone.
      clearTimeout(settleTimer);
      sizes.disconnect();
      area.removeEventListener("scroll", follow);
    };
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: `rewindOn` is only a trigger
  useEffect(() => {
    // The target goes back together with the area, or the next press would count from the old
    // place.
    position.current = 0;
    areaRef.current?.scrollTo({ left: 0, behavior: "smooth" });
  }, [rewindOn]);

  function scroll(side: "left" | "right") {
    const area = areaRef.current;
    if (!area) return;
    const step = (side === "left" ? -window.innerWidth : window.innerWidth) / 2;
    // Counts from the target, not from `scrollLeft`, which lags during a smooth scroll. In a
    // window 400 wide, three quick presses to the right head for 200, 400 and then 540, if that is
    // the widest position.
    position.current = Math.min(Math.max(position.current + step, 0), widestPosition(area));
    area.scrollTo({ left: position.current, behavior: "smooth" });
  }

  const edge = (side: "left" | "right") => (
    <Box sx={edgeStyle(side, alwaysShadows)}>
      <IconButton iconVariant={`arrow-${side}`} size="normal" aria-label={`Scroll ${side}`} onClick={() => scroll(side)} />
    </Box>
  );

  return (
    <Box sx={{ position: "relative" }}>
      <Box ref={areaRef} tabIndex={hidesLeft || hidesRight ? 0 : undefined} sx={{ overflowX: "auto" }}>
        {children}
      </Box>
      {hasControls && hidesLeft && edge("left")}
      {hasControls && hidesRight && edge("right")}
    </Box>
  );
}

/**
 * The strip covers the full height of its edge, so it lets clicks through to the content, and the
 * button alone takes them back. The sign of the offset puts the inset shadow on the strip's outer
 * side.
 */
function edgeStyle(side: "left" | "right", alwaysShadows?: boolean) {
  const shadow = { boxShadow: `inset ${side === "left" ? 12 : -12}px 0 10px -10px rgba(0, 0, 0, 0.45)` };
  return {
    position: "absolute",
    insetBlock: 0,
    [side]: 0,
    p: 1,
    pointerEvents: "none",
    ...(alwaysShadows ? shadow : { "@media (max-width: 600px)": shadow }),
    "& button": { width: 32, height: 32, borderRadius: "50%", bgcolor: "background.paper", boxShadow: 2, pointerEvents: "auto" },
  };
}
