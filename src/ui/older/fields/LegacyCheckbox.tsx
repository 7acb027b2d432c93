/*
 * Draws a checkbox in three looks around a real but hidden input, which keeps keyboard and form
 * behaviour native. The checked state comes from `checked` or else from the component's own state,
 * and feeds the input, the drawn box and the form entry alike. Most of the styling follows the
 * input's own state through CSS selectors, so the order of the elements inside the label matters.
 */
import { alpha, styled } from "@mui/material/styles";
import type { ComponentProps } from "react";
import { useFollowingState } from "../../fields/useFollowingState";
import { FontIcon, type FontIconProps } from "../../icons/FontIcon";
import { classNames, raisedEdge } from "../../theme/namedTokens";
import { borderRadius, colors, sizes } from "../../theme/ThemeTokens";
import { chipLook, focusRing, HiddenControl } from "./fieldLook";
import { useFormEntry } from "./useFormEntry";

type Glyph = FontIconProps["variant"];

type Props = Omit<ComponentProps<"input">, "onChange" | "type"> & {
  variant?: "default" | "chip" | "card";
  checkedIcon?: Glyph;
  uncheckedIcon?: Glyph;
  /**
   * Counts for "chip" and "card" only; the default look draws its box in any case.
   */
  hasIcon?: boolean;
  hasHighlight?: boolean;
  onChange?: (isChecked: boolean) => void;
};

/**
 * The `~` selectors reach only siblings that come after the input. Moving the box before
 * `HiddenControl`, or wrapping either of them, would lose the checked and focus styles.
 */
const Label = styled("label")(({ theme }) => ({
  position: "relative",
  display: "flex",
  alignItems: "center",
  gap: sizes.small,
  padding: `${sizes.xxsmall} 0`,
  fontWeight: 400,
  cursor: "pointer",
  "& .checkbox__content": { flexGrow: 1, minWidth: 0 },
  "& .checkbox__content:empty": { display: "none" },
  "& .checkbox__box": { display: "inline-flex", alignItems: "center", justifyContent: "center", flexShrink: 0, color: colors.gray.mid },
  "&[data-variant=default]": {
    "& .checkbox__box": { width: 20, height: 20, border: "2px solid", borderRadius },
    "& :checked ~ .checkbox__box": { borderColor: "transparent", background: colors.brand.primary, color: colors.permanent.white },
    "& :checked:disabled ~ .checkbox__box": { background: colors.gray.mid },
    "& :focus-visible ~ .checkbox__box": focusRing(theme),
  },
  "&[data-variant=chip]": { ...chipLook(theme), "& :checked ~ .checkbox__box": { color: "inherit" } },
  "&[data-variant=card]": {
    ...raisedEdge,
    width: "100%",
    padding: sizes.normal,
    background: colors.gray.lightest,
    "& :checked ~ .checkbox__box": { color: theme.palette.primary.main },
    "&&:has(:focus-visible)": focusRing(theme),
  },
  "&[data-highlight=true]": { padding: sizes.small, "&:has(:checked)": { background: alpha(colors.brand.primary, 0.2) } },
  "&:has(:disabled)": { color: colors.gray.mid, cursor: "not-allowed" },
}));

export function LegacyCheckbox({
  variant = "default",
  checkedIcon = "check",
  uncheckedIcon = "check",
  hasIcon = true,
  hasHighlight = false,
  checked,
  defaultChecked,
  onChange,
  className,
  children,
  ...inputProps
}: Props) {
  const { id, name, required } = inputProps;
  const [ownChecked, setOwnChecked] = useFollowingState(Boolean(defaultChecked));
  // Only null and undefined fall through to the own state; a given `checked={false}` wins.
  const isChecked = checked ?? ownChecked;
  // A required checkbox is complete only when ticked, since `isComplete` is the checked state
  // itself.
  useFormEntry(name, { value: isChecked, isRequired: required, isComplete: isChecked });

  const isSquare = variant === "default";
  // The square stays empty until checked. The other looks draw a glyph in both states, and with
  // both icons left at "check" only the colour tells them apart.
  const box = (
    <span id={id && `${id}__checkbox__box`} className="checkbox__box">
      {isSquare ? isChecked && <FontIcon variant="check" size="normal" /> : <FontIcon variant={isChecked ? checkedIcon : uncheckedIcon} />}
    </span>
  );

  return (
    <Label className={classNames("checkbox", className)} data-variant={variant} data-highlight={hasHighlight}>
      <HiddenControl
        {...inputProps}
        type="checkbox"
        checked={isChecked}
        onChange={({ target }) => {
          // The own state is kept up even when `checked` is given, though it then has no effect on
          // what is drawn.
          setOwnChecked(target.checked);
          onChange?.(target.checked);
        }}
      />
      {isSquare && box}
      <span id={id && `${id}__checkbox__content`} className="checkbox__content">
        {children}
      </span>
      {!isSquare && hasIcon && box}
    </Label>
  );
}
