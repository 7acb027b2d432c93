/*
 * Draws a glyph, with an optional caption, as a button or link that answers a press with a
 * growing, fading copy of itself. The outer span sets size, colour and direction, and `Tag`
 * inherits them, so both the face and its copy follow one set of values. `press` raises
 * `isRippling`, which mounts the copy, and the effect takes it down again once the animation's
 * time is up.
 */
import Box from "@mui/material/Box";
import { keyframes, styled, useTheme } from "@mui/material/styles";
import { type MouseEvent, type ReactNode, useEffect, useState } from "react";
import { FontIcon, type FontIconProps } from "../icons/FontIcon";
import { classNames, PRIMARY_INK, type SizeName, sizeOf, tint } from "../theme/namedTokens";
import { colors, fontWeights, sizes } from "../theme/ThemeTokens";
import { ButtonOrLink, type ButtonOrLinkProps } from "./ButtonOrLink";

/**
 * Shared by the CSS animation and the timer that unmounts the copy, so the two end together.
 */
const RIPPLE_MS = 1000;

const buttonColors = {
  primary: PRIMARY_INK,
  secondary: colors.brand.tertiary,
  disabled: colors.gray.mid,
  danger: colors.accent.danger,
  info: colors.accent.info,
  success: colors.accent.success,
  warning: colors.accent.warning,
  dark: colors.gray.darker,
  gray: colors.gray.mid,
  light: colors.gray.light,
  white: colors.gray.lightest,
};

const fadesOnHover = ["dark", "light", "white"];

const grow = keyframes({ from: { opacity: 0.5 }, to: { opacity: 0, transform: "scale(1.5)" } });

/**
 * In a `color` rule `currentColor` means the inherited colour, so the hover shade is worked out
 * from the wrapper's colour and doesn't build on itself.
 */
const Tag = styled(ButtonOrLink)({
  position: "relative",
  padding: sizes.xxsmall,
  border: 0,
  background: "none",
  color: "inherit",
  fontSize: "inherit",
  cursor: "pointer",
  "&, & > .IconButton__ripple": { display: "flex", flexDirection: "inherit", alignItems: "center", justifyContent: "center", gap: 2 },
  "&:hover": { color: "var(--hover-color)" },
  "&:disabled, &[aria-disabled=true]": { pointerEvents: "none" },
  "& > .IconButton__ripple": { position: "absolute", inset: 0, opacity: 0, pointerEvents: "none", animation: `${grow} ${RIPPLE_MS}ms` },
  "& .IconButton__title": { fontSize: "0.5em", fontWeight: fontWeights.bold, textTransform: "uppercase" },
});

export type IconButtonProps = ButtonOrLinkProps & {
  iconVariant?: FontIconProps["variant"];
  /** Drawn instead of the glyph. */
  icon?: ReactNode;
  size?: SizeName;
  color?: keyof typeof buttonColors;
  labelPosition?: "top" | "bottom";
};

export function IconButton({
  iconVariant,
  icon,
  size = "normal",
  color = "primary",
  labelPosition = "bottom",
  className,
  onClick,
  children,
  ...props
}: IconButtonProps) {
  const isDimmed = useTheme().palette.mode === "dark" && (color === "secondary" || color === "disabled");
  const [isRippling, setIsRippling] = useState(false);

  // A second press while the copy is shown leaves the state at true, so the effect doesn't run
  // again and the time counts from the first press.
  useEffect(() => {
    if (!isRippling) return;
    const timer = setTimeout(() => setIsRippling(false), RIPPLE_MS);
    return () => clearTimeout(timer);
  }, [isRippling]);

  function press(event: MouseEvent<HTMLElement>) {
    // A row or card around the button would otherwise take the press as its own click.
    event.stopPropagation();
    setIsRippling(true);
    onClick?.(event);
  }

  const face = (
    <>
      {icon ?? (iconVariant && <FontIcon variant={iconVariant} />)}
      {children && <span className="IconButton__title">{children}</span>}
    </>
  );

  // When disabled, `Tag` ignores the pointer, so the cursor has to be set on this wrapper to be
  // seen.
  return (
    <Box
      component="span"
      className={classNames("IconButton", className)}
      sx={{
        display: "inline-flex",
        flexDirection: labelPosition === "top" ? "column-reverse" : "column",
        verticalAlign: "middle",
        fontSize: sizeOf(size),
        color: isDimmed ? colors.font.mid : buttonColors[color],
        "--hover-color": fadesOnHover.includes(color) ? tint("currentColor", 10) : "color-mix(in srgb, currentColor, black 10%)",
        ...(props.disabled && { opacity: 0.3, cursor: "not-allowed" }),
      }}
    >
      <Tag onClick={press} {...props}>
        {face}
        {isRippling && (
          <span className="IconButton__ripple" aria-hidden>
            {face}
          </span>
        )}
      </Tag>
    </Box>
  );
}
