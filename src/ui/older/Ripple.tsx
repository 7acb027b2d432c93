/*
 * Draws a circle that spreads from the point of each mouse press. The effect listens on the parent
 * element, `addCircle` adds an entry to `circles`, and the render turns each entry into a span
 * whose CSS animation runs once on mounting. Releasing the button starts a timer that empties the
 * list.
 */
import { keyframes, styled } from "@mui/material/styles";
import { useEffect, useRef, useState } from "react";
import { classNames } from "../theme/namedTokens";
import { type ControlColor, colorClasses } from "./controlColors";

/**
 * Must be longer than the 850ms animation, or circles would vanish while still spreading.
 */
const CLEAR_AFTER_MS = 2000;

const spread = keyframes({ from: { transform: "scale(0)", opacity: 0.35 }, to: { transform: "scale(2)", opacity: 0 } });

const Wrapper = styled("span")({
  ...colorClasses((color) => ({ color })),
  position: "absolute",
  inset: 0,
  borderRadius: "inherit",
  pointerEvents: "none",
  "&.contained": { overflow: "hidden" },
  "&.centered": { display: "flex", alignItems: "center", justifyContent: "center" },
  "& > span": { position: "absolute", borderRadius: "50%", background: "currentColor", opacity: 0, animation: `${spread} 850ms` },
});

type Props = { contained?: boolean; centered?: boolean; color?: ControlColor };
type Circle = { key: number; left: number; top: number; diameter: number };

/** Covers its nearest positioned ancestor. */
export function Ripple({ contained = false, centered = false, color = "primary" }: Props) {
  const wrapperRef = useRef<HTMLSpanElement>(null);
  const [circles, setCircles] = useState<Circle[]>([]);

  useEffect(() => {
    const wrapper = wrapperRef.current;
    // The wrapper lets the pointer through to the tooltips and controls below it, so presses are heard on its parent.
    const surface = wrapper?.parentElement;
    if (!wrapper || !surface) return;
    let removal: number | undefined;

    const addCircle = ({ clientX, clientY }: MouseEvent) => {
      // The circle is as wide as the wrapper and centred on the press. With the wrapper at left
      // 100, top 50 and width 80, a press at 130, 60 gives left -10 and top -30, so the centre
      // lies at 30, 10 inside it.
      const { left, top, width } = wrapper.getBoundingClientRect();
      const circle = { left: clientX - left - width / 2, top: clientY - top - width / 2, diameter: width };
      // The list is only emptied as a whole, so its length is a key not yet in use.
      setCircles((shown) => [...shown, { key: shown.length, ...circle }]);
    };
    // Each release restarts the wait, so quick presses are cleared together.
    const scheduleRemoval = () => {
      clearTimeout(removal);
      removal = window.setTimeout(() => setCircles([]), CLEAR_AFTER_MS);
    };

    surface.addEventListener("mousedown", addCircle);
    surface.addEventListener("mouseup", scheduleRemoval);
    return () => {
      surface.removeEventListener("mousedown", addCircle);
      surface.removeEventListener("mouseup", scheduleRemoval);
      clearTimeout(removal);
    };
  }, []);

  return (
    <Wrapper ref={wrapperRef} className={classNames("Ripple wrapper", contained && "contained", centered && "centered", `color-${color}`)}>
      {circles.map(({ key, left, top, diameter }) => (
        <span key={key} style={{ width: diameter, height: diameter, ...(!centered && { left, top }) }} />
      ))}
    </Wrapper>
  );
}
