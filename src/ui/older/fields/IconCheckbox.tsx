/*
 * Draws a checkbox as one of two icons over a hidden native input, and keeps its entry in the
 * surrounding form up to date. A `checked` prop decides when given; otherwise the box holds its
 * own state, which starts from `defaultChecked`.
 */
import { styled } from "@mui/material/styles";
import { type ComponentProps, useLayoutEffect } from "react";
import { useFollowingState } from "../../fields/useFollowingState";
import { FontIcon, type FontIconProps } from "../../icons/FontIcon";
import { focusRing, HiddenControl } from "./fieldLook";
import { registerEntry } from "./useFormEntry";
import { type WithForm, withLegacyForm } from "./withLegacyForm";

type Glyph = FontIconProps;

type Props = Omit<ComponentProps<"input">, "type" | "form"> & {
  checkedIcon: Glyph["variant"];
  uncheckedIcon: Glyph["variant"];
  checkedColor?: Glyph["color"];
  uncheckedColor?: Glyph["color"];
  classes?: { inputStyle?: string; icon?: string };
};

/**
 * The input inside cannot show its focus, so the label draws the ring. Being a label, it also
 * passes clicks on the icon to the input.
 */
const Label = styled("label")(({ theme }) => ({
  position: "relative",
  display: "inline-flex",
  cursor: "pointer",
  "&:has(:focus-visible)": focusRing(theme),
}));

export const IconCheckbox = withLegacyForm<Props>(function IconCheckbox({
  form: { inputs, updateForm },
  checked,
  defaultChecked,
  onChange,
  classes,
  checkedIcon,
  checkedColor,
  uncheckedIcon,
  uncheckedColor,
  ...inputProps
}: Props & WithForm) {
  const { name, required } = inputProps;
  const [ownChecked, setOwnChecked] = useFollowingState(Boolean(defaultChecked));
  // `??` keeps a given false in force; `||` would let the box's own state override it.
  const isChecked = checked ?? ownChecked;

  // Registers again whenever the state changes, with the returned function as cleanup. Unchecked
  // counts as incomplete, and `isRequired` goes along separately.
  useLayoutEffect(
    () => registerEntry({ inputs, updateForm }, name, { value: isChecked, isRequired: required, isComplete: isChecked }),
    [inputs, updateForm, name, required, isChecked],
  );

  return (
    <Label>
      <HiddenControl
        {...inputProps}
        type="checkbox"
        className={classes?.inputStyle}
        checked={isChecked}
        onChange={(event) => {
          setOwnChecked(event.target.checked);
          onChange?.(event);
        }}
      />
      <FontIcon
        className={classes?.icon}
        variant={isChecked ? checkedIcon : uncheckedIcon}
        color={isChecked ? checkedColor : uncheckedColor}
      />
    </Label>
  );
});
