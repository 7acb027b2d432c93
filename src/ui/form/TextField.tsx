/*
 * Chooses between a drop-down, a password input, a search input and a plain Material UI text
 * field, and hands the remaining props on to MuiTextField. `select` is looked at before `type`.
 * What a kind adds of its own, such as an icon, goes through `withSlotProps`, so that a caller's
 * `slotProps` add to it instead of replacing the whole slot.
 */
import SearchIcon from "@mui/icons-material/Search";
import VisibilityIcon from "@mui/icons-material/Visibility";
import VisibilityOffIcon from "@mui/icons-material/VisibilityOff";
import IconButton from "@mui/material/IconButton";
import InputAdornment from "@mui/material/InputAdornment";
import MenuItem from "@mui/material/MenuItem";
import { keyframes } from "@mui/material/styles";
import MuiTextField, { type TextFieldProps as MuiTextFieldProps } from "@mui/material/TextField";
import { mergeSlotProps } from "@mui/material/utils";
import { useState } from "react";
import { useIsBelow } from "../theme/useIsBelow";
import { type FieldOption, findOption } from "./fieldOptions";

/**
 * MUI's props are a union told apart by `variant`. Taking it out and adding it back as optional
 * gives one plain type whose rest can be spread.
 */
export type TextFieldProps = Omit<MuiTextFieldProps, "variant"> & {
  variant?: MuiTextFieldProps["variant"];
  /** The entries of a `select`; without them, the children are. */
  options?: readonly FieldOption[];
  /** Whether `options` go into the browser's own list. By default they do below the xl breakpoint. */
  native?: boolean;
};

type SlotProps = NonNullable<MuiTextFieldProps["slotProps"]>;

/** The caller's slot props over a field's own, slot by slot. */
export function withSlotProps(own: SlotProps, given: SlotProps = {}): SlotProps {
  const slots = Object.keys(own) as (keyof SlotProps)[];
  // The merged slots come last, or the caller's raw ones would overwrite them. With own `{ input:
  // { startAdornment } }` and given `{ input: { endAdornment }, htmlInput: { maxLength: 5 } }`,
  // `input` ends up with both adornments and `htmlInput` passes through. Where both set the same
  // prop, the caller's wins.
  return { ...given, ...Object.fromEntries(slots.map((slot) => [slot, mergeSlotProps<object>(given[slot], own[slot] ?? {})])) };
}

export function TextField({ type = "text", options, native, ...props }: TextFieldProps) {
  if (props.select) return options ? <DropDown options={options} native={native} {...props} /> : <MuiTextField {...props} />;
  if (type === "password") return <PasswordInput {...props} />;
  if (type !== "search") return <MuiTextField type={type} {...props} />;

  const startAdornment = (
    <InputAdornment position="start">
      <SearchIcon color="primary" />
    </InputAdornment>
  );
  return <MuiTextField type={type} {...props} slotProps={withSlotProps({ input: { startAdornment } }, props.slotProps)} />;
}

/**
 * With no `to`, it ends at the icon's own size. It plays at each toggle because the other icon is
 * another component, which React mounts anew.
 */
const growIn = keyframes({ from: { transform: "scale(0)" } });

function PasswordInput({ slotProps, ...props }: TextFieldProps) {
  const [isMasked, setIsMasked] = useState(true);
  const Eye = isMasked ? VisibilityOffIcon : VisibilityIcon;
  // Preventing the default of mousedown keeps the focus in the input while the eye is clicked. The
  // label names what a click will do, whereas the icon shows the present state.
  const endAdornment = (
    <InputAdornment position="end">
      <IconButton
        edge="end"
        aria-label={isMasked ? "Show password" : "Hide password"}
        data-testid="visibilityIcon"
        disabled={props.disabled}
        onClick={() => setIsMasked(!isMasked)}
        onMouseDown={(event) => event.preventDefault()}
      >
        <Eye fontSize="small" sx={{ animation: `${growIn} 0.2s ease-out` }} />
      </IconButton>
    </InputAdornment>
  );
  return (
    <MuiTextField
      {...props}
      type={isMasked ? "password" : "text"}
      slotProps={withSlotProps({ input: { endAdornment }, htmlInput: { autoCapitalize: "off", spellCheck: false } }, slotProps)}
    />
  );
}

function DropDown({ options = [], native, value, slotProps, ...props }: TextFieldProps) {
  const isNarrow = useIsBelow("xl");
  // An explicit `false` keeps the menu on narrow screens too. The two report a choice differently:
  // for an option 3, `event.target.value` is "3" from a native list and the number 3 from the
  // menu.
  const isNative = native ?? isNarrow;
  // An undefined value leaves the field uncontrolled, and a list belongs to a multiple choice;
  // neither is replaced. Any other value without an entry is shown as blank.
  const isUnlisted = value !== undefined && !Array.isArray(value) && !findOption(options, value);
  // Makes one value and several alike, as text: 3 gives `["3"]`, `["a", "b"]` stays as it is.
  const chosen = [value].flat().map(String);

  // A native list has no blank state of its own: it would show its first entry as if that had been chosen.
  const nativeEntries = (isUnlisted ? [{ value: "", label: "", hidden: true }, ...options] : options).map((option: FieldOption) => (
    <option key={String(option.value)} value={String(option.value)} hidden={option.hidden} disabled={option.disabled}>
      {option.label}
    </option>
  ));
  // The closed menu takes its text from the chosen entry, so a hidden one stays while it is chosen.
  const menuEntries = options
    .filter((option) => !option.hidden || chosen.includes(String(option.value)))
    .map(({ value, label, disabled, hidden }) => (
      <MenuItem
        key={String(value)}
        value={typeof value === "boolean" ? String(value) : value}
        disabled={disabled || hidden}
        style={hidden ? { display: "none" } : undefined}
      >
        {label}
      </MenuItem>
    ));

  // The menu shows nothing for "" unless `displayEmpty` is set, so an option with that value would
  // lose its label when chosen.
  const select = isNative ? { native: true } : { displayEmpty: Boolean(findOption(options, "")) };
  return (
    <MuiTextField {...props} value={isUnlisted ? "" : value} slotProps={withSlotProps({ select }, slotProps)}>
      {isNative ? nativeEntries : menuEntries}
    </MuiTextField>
  );
}
