/*
 * Shows that work is under way, as a spinning ring, a sliding bar or three blinking dots, with no
 * measure of how far it has got. `LegacyProgress` picks the look by class names, and `Indicator`
 * holds the rules for them. The parts are painted from `currentColor`, so a parent's rule can
 * recolour them, as the flat `LegacyButton` does.
 */
import { keyframes, styled } from "@mui/material/styles";
import type { ComponentProps } from "react";
import { classNames, type Named, tint } from "../theme/namedTokens";
import { colors } from "../theme/ThemeTokens";
import { colorClasses } from "./controlColors";

const spin = keyframes({ to: { transform: "rotate(360deg)" } });
/**
 * Percentages here refer to the bar's own width, which is 40% of the track: it starts just out of
 * sight on the left, and 250% of 40% is 100%, just past the right end.
 */
const slide = keyframes({ from: { transform: "translateX(-100%)" }, to: { transform: "translateX(250%)" } });
const blink = keyframes({ "50%": { opacity: 0.2 } });

/**
 * The font size sets the scale of the ring and the dots, which are measured in em; the bar keeps
 * its height of 4 pixels.
 */
const Indicator = styled("div")({
  ...colorClasses((color) => ({ color })),
  "&.color-light": { color: colors.permanent.white },
  fontSize: "2rem",
  "&.size-small": { fontSize: "1rem" },
  "&.size-large": { fontSize: "3rem" },
  "&.variant-circular": {
    flexShrink: 0,
    width: "1em",
    height: "1em",
    marginInline: "auto",
    border: `max(2px, 0.1em) solid ${tint("currentColor", 20)}`,
    borderTopColor: "currentColor",
    borderRadius: "50%",
    animation: `${spin} 0.9s linear infinite`,
  },
  "&.variant-horizontal": {
    flexShrink: 0,
    width: "100%",
    height: 4,
    overflow: "hidden",
    background: tint("currentColor", 20),
    "&::before": {
      content: '""',
      display: "block",
      width: "40%",
      height: "100%",
      background: "currentColor",
      animation: `${slide} 1.4s ease-in-out infinite`,
    },
  },
  "&.variant-dots": {
    display: "flex",
    justifyContent: "center",
    gap: "0.2em",
    "&::before, & > div, &::after": {
      content: '""',
      width: "0.3em",
      height: "0.3em",
      borderRadius: "50%",
      background: "currentColor",
      animation: `${blink} 1.2s infinite`,
    },
    "& > div": { animationDelay: "0.2s" },
    "&::after": { animationDelay: "0.4s" },
  },
});

type Props = ComponentProps<typeof Indicator> & {
  variant?: "circular" | "horizontal" | "dots";
  color?: Named<"primary" | "light">;
  size?: Named<"small" | "normal" | "large">;
};

export function LegacyProgress({ variant = "circular", color = "primary", size = "normal", className, ...props }: Props) {
  // The first and last dot are pseudo-elements, so only the middle one needs an element.
  return (
    <Indicator
      role="progressbar"
      aria-label="progressbar"
      data-testid="progress"
      className={classNames(`variant-${variant}`, color && `color-${color}`, size && `size-${size}`, className)}
      {...props}
    >
      {variant === "dots" && <div />}
    </Indicator>
  );
}
