/*
 * Draws the text button in flat, text and outlined variants. `LegacyButton` turns its props into
 * class names on `Wrapper`, whose rules hand the colour down to the inner tag through the
 * variables `--button-color` and `--button-ink`. The tag itself is a `ButtonOrLink` that holds the
 * label or, while loading, a spinner, and a `Ripple` that listens for presses on it. `className`
 * goes to the wrapper, but `style` and the remaining props go to the tag.
 */
import { styled } from "@mui/material/styles";
import type { CSSProperties } from "react";
import { classNames, type Named, PRIMARY_INK, tint } from "../theme/namedTokens";
import { borderRadius, colors, fontWeights, mediaQueries, sizes } from "../theme/ThemeTokens";
import { ButtonOrLink, type ButtonOrLinkProps } from "./ButtonOrLink";
import { type ControlColor, colorClasses } from "./controlColors";
import { LegacyProgress } from "./LegacyProgress";
import { Ripple } from "./Ripple";

/**
 * The ink is set just for the status colours; with the others the text falls back to
 * `--button-color`. Order matters among the rules below: the flat fill has the same specificity as
 * the general hover rule and comes later, so flat needs a hover rule of its own. In the same way
 * the phone height comes last to win over the sizes, taking a small button from 1.875rem to
 * 2.75rem.
 */
const Wrapper = styled("div")(({ theme: { palette } }) => ({
  "--button-color": PRIMARY_INK,
  ...colorClasses((color) => ({ "--button-color": color })),
  "&:is(.color-success)": { "--button-ink": palette.ink.success },
  "&:is(.color-warning)": { "--button-ink": palette.ink.warning },
  "&:is(.color-info)": { "--button-ink": palette.ink.info },
  "&:is(.color-danger, .color-error)": { "--button-ink": palette.ink.error },
  display: "inline-block",
  minWidth: "7.5rem",
  maxWidth: "100%",
  verticalAlign: "middle",
  "& > .Button__tag": {
    position: "relative",
    display: "flex",
    alignItems: "center",
    justifyContent: "center",
    width: "100%",
    minHeight: "2.25rem",
    padding: `${sizes.xxsmall} ${sizes.normal}`,
    border: "1px solid transparent",
    borderRadius,
    background: "none",
    color: "var(--button-ink, var(--button-color))",
    fontSize: "0.875rem",
    fontWeight: fontWeights.medium,
    letterSpacing: "0.4px",
    cursor: "pointer",
    // A double click would leave the label selected.
    userSelect: "none",
    transition: "background-color 0.2s",
    "&:hover": { background: tint("var(--button-color)", 10) },
    "&:focus-visible": { outline: `2px solid ${PRIMARY_INK}`, outlineOffset: 2 },
  },
  "& .Button__content": { display: "inline-flex", alignItems: "center", gap: sizes.xsmall },
  "&.variant-outlined > .Button__tag": { borderColor: "currentColor" },
  "&.variant-flat > .Button__tag": {
    background: "var(--button-color)",
    color: colors.gray.lightest,
    "&:hover": { background: tint("var(--button-color)", 85) },
    // In the button's own colour the spinner would vanish on the fill.
    "& [role=progressbar]": { color: "inherit" },
  },
  "&.variant-flat.color-light > .Button__tag": { color: PRIMARY_INK },
  "&.variant-flat:is(.color-success, .color-warning, .color-info) > .Button__tag": { color: colors.gray.darkest },
  "&.variant-flat:is(.color-danger, .color-error) > .Button__tag": { color: colors.permanent.white },
  "&.size-small": { minWidth: "4rem", "& > .Button__tag": { minHeight: "1.875rem", paddingInline: sizes.small, fontSize: sizes.small } },
  "&.size-large > .Button__tag": { minHeight: "3rem", fontSize: sizes.normal },
  "&.size-noMinWidth": { minWidth: 0 },
  "&.fullWidth": { display: "block", width: "100%" },
  "&.disabled": { opacity: 0.45, cursor: "not-allowed", "& > .Button__tag": { pointerEvents: "none" } },
  [mediaQueries.forPhoneOnly]: { "&:not(.noMobile) > .Button__tag": { minHeight: "2.75rem" } },
}));

export type LegacyButtonProps = ButtonOrLinkProps & {
  variant?: "flat" | "text" | "outlined";
  color?: ControlColor;
  transform?: CSSProperties["textTransform"];
  size?: Named<"small" | "normal" | "large">;
  fullWidth?: boolean;
  noMinWidth?: boolean;
  /** Keeps its desktop height on phones, where buttons otherwise grow to a finger's size. */
  noMobile?: boolean;
  /**
   * Looks disabled and ignores presses, but doesn't make the element `disabled`, so it stays
   * focusable and a keyboard user keeps their place.
   */
  isLoading?: boolean;
};

export function LegacyButton({
  variant = "flat",
  color = "primary",
  transform = "uppercase",
  size = "normal",
  fullWidth,
  noMinWidth,
  noMobile,
  isLoading,
  className,
  style,
  children,
  ...props
}: LegacyButtonProps) {
  // Both `disabled` and `isLoading` dim the wrapper and shut out the pointer through the same
  // class. `onClick` has to follow the spread props, or the caller's handler would come back while
  // loading. A flat button gets a light ripple, because one in its own colour would not show on
  // the fill.
  return (
    <Wrapper
      className={classNames(
        `Button wrapper color-${color} size-${size} variant-${variant}`,
        fullWidth && "fullWidth",
        (props.disabled || isLoading) && "disabled",
        noMinWidth && "size-noMinWidth",
        noMobile && "noMobile",
        className,
      )}
    >
      <ButtonOrLink
        className="Button__tag button"
        style={{ textTransform: transform, ...style }}
        aria-busy={isLoading}
        {...props}
        // It keeps the focus, and the keyboard would send its request a second time.
        onClick={isLoading ? undefined : props.onClick}
      >
        <span className="Button__content">{isLoading ? <LegacyProgress color={color} size="small" /> : children}</span>
        <Ripple contained color={variant === "text" || variant === "outlined" ? color : "light"} />
      </ButtonOrLink>
    </Wrapper>
  );
}
