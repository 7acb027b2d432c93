/*
 * Wraps the MUI select so that entries come from `getItemList` or from `LegacyOption` children,
 * and a stored value missing from them can still be shown. Each render puts the value into list
 * form, builds the items and picks out the chosen ones. Those chosen items then decide the
 * summary, the value given to the select and whether the form entry is complete. A choice updates
 * the own state first and then goes to the caller.
 */
import Box from "@mui/material/Box";
import InputBase from "@mui/material/InputBase";
import MenuItem from "@mui/material/MenuItem";
import Select from "@mui/material/Select";
import { Children, isValidElement, type ReactNode, useId, useState } from "react";
import { useFollowingState } from "../../fields/useFollowingState";
import { FontIcon } from "../../icons/FontIcon";
import { colors, sizes } from "../../theme/ThemeTokens";
import { FieldFrame } from "./fieldLook";
import { LegacyFieldLabel } from "./LegacyFieldLabel";
import { type FieldName, useFormEntry } from "./useFormEntry";

type OptionValue = string | number;

/** A text as `icon` names a glyph. */
export type LegacySelectItem = { name: ReactNode; value: OptionValue; id?: string; icon?: ReactNode; disabled?: boolean };
type OptionProps = Omit<LegacySelectItem, "name"> & { children?: ReactNode };

type Props<Value> = {
  id?: string;
  /** The id of the element that shows the choice. */
  valueId?: string;
  name?: FieldName;
  className?: string;
  label?: ReactNode;
  "aria-label"?: string;
  placeholder?: string;
  /** "text" has no frame. */
  variant?: "outlined" | "text";
  /** "left": the list grows leftward from the field's right edge. */
  anchor?: "left" | "right";
  /** The value is then a list. */
  multiple?: boolean;
  /** Sums up several choices: "3 hosts". */
  pluralDescription?: string;
  required?: boolean;
  disabled?: boolean;
  /**
   * Disables the field as well as showing the ring beside the label.
   */
  isLoading?: boolean;
  value?: Value;
  defaultValue?: Value;
  onChange?: (value: Value) => void;
  getItemList?: () => LegacySelectItem[];
  /** `LegacyOption`s as direct children, in place of `getItemList`. */
  children?: ReactNode;
};

/**
 * Has two uses: `itemsOf` reads its props as data when it is a child of `LegacySelect`, and
 * `drawItem` renders it. Only `icon` and `children` affect what it draws.
 */
export function LegacyOption({ icon, children }: OptionProps) {
  return (
    <>
      {icon && (
        <Box component="span" sx={{ display: "inline-flex", mr: sizes.xsmall, verticalAlign: "middle" }}>
          {typeof icon === "string" ? <FontIcon variant={icon} size="large" /> : icon}
        </Box>
      )}
      {children}
    </>
  );
}

/**
 * Turns `<LegacyOption value="a">Alpha</LegacyOption>` into an item with the value "a" and the
 * name "Alpha". Plain text and blanks among the children are dropped.
 */
const itemsOf = (children: ReactNode): LegacySelectItem[] =>
  Children.toArray(children).flatMap((child) =>
    isValidElement<OptionProps>(child) ? [{ ...child.props, name: child.props.children }] : [],
  );

/** The entries on offer, and what is stored but was never among them, under its own text. */
function useItems(offered: LegacySelectItem[], values: OptionValue[]): LegacySelectItem[] {
  // Compared as text, so a stored "5" matches an offered 5.
  const isOffered = (value: OptionValue) => offered.some((item) => String(item.value) === String(value));
  const [stored, setStored] = useState<OptionValue[]>();
  // Waits for the first entries to arrive, then notes once which values they lack; an empty array
  // also counts as noted. Offered "a" and "b" with the value "c", the list becomes "a", "b", "c".
  // The truth test leaves out "" and 0. Until entries arrive nothing extra is listed, so a preset
  // value shows as no choice.
  if (!stored && offered.length > 0) setStored(values.filter((value) => value && !isOffered(value)));
  // Filtered again at each render, so a stored value that comes on offer later is not listed
  // twice.
  const unlisted = stored?.filter((value) => !isOffered(value)) ?? [];
  return [...offered, ...unlisted.map((value) => ({ value, name: String(value) }))];
}

const drawItem = ({ name, value, icon }: LegacySelectItem) => (
  <LegacyOption value={value} icon={icon}>
    {name}
  </LegacyOption>
);

export function LegacySelect<Value extends OptionValue | OptionValue[] = string>(props: Props<Value>) {
  const { label, multiple, required, isLoading, pluralDescription = "selected", variant = "outlined", anchor } = props;
  const ownId = useId();
  // The fallback must fit the mode, because the select needs a list when `multiple` is set and a
  // single value otherwise.
  const [ownValue, setOwnValue] = useFollowingState<OptionValue | OptionValue[]>(props.value ?? props.defaultValue ?? (multiple ? [] : ""));
  // A given list may be written anew at each render; the form needs one that keeps its identity.
  const [givenValue] = useFollowingState(props.value);
  const value = givenValue ?? ownValue;
  // Brings both modes into one shape: "a" becomes ["a"], and ["a", "b"] stays as it is.
  const values = [value].flat();
  const items = useItems(props.getItemList?.() ?? itemsOf(props.children), values);
  // Keeps the order of the items, not the order in which they were chosen.
  const chosenItems = items.filter((item) => values.some((chosen) => String(chosen) === String(item.value)));
  // A choice that is no longer on offer shows as none, and must not count as one.
  useFormEntry(props.name, { value, isRequired: required, isComplete: chosenItems.some((item) => item.value !== "") });

  const isDisabled = props.disabled || isLoading;
  const labelId = `${ownId}-label`;
  const edge = anchor === "left" ? "right" : "left";

  // Two or more choices are only counted, as in "2 selected". With none, the placeholder or a
  // non-breaking space keeps the line at its height.
  function summary() {
    if (chosenItems.length > 1) return `${chosenItems.length} ${pluralDescription}`;
    return chosenItems[0] ? drawItem(chosenItems[0]) : <span style={{ color: colors.gray.dark }}>{props.placeholder ?? "\u00a0"}</span>;
  }

  return (
    <Box className={props.className} sx={{ minWidth: 0, pb: label ? sizes.xlarge : 0 }}>
      <LegacyFieldLabel id={labelId} label={label} isLoading={isLoading} />
      <FieldFrame data-disabled={isDisabled} sx={[{ p: 0 }, variant === "text" && { borderColor: "transparent", background: "none" }]}>
        <Select
          variant="standard"
          id={props.id}
          labelId={label ? labelId : undefined}
          input={<InputBase fullWidth sx={{ "& .MuiSelect-select": { py: "7.5px", pl: sizes.small, pr: "32px !important" } }} />}
          inputProps={{ "aria-label": props["aria-label"] }}
          multiple={multiple}
          required={required}
          disabled={isDisabled}
          displayEmpty
          value={multiple ? chosenItems.map((item) => item.value) : (chosenItems[0]?.value ?? "")}
          renderValue={() => <span id={props.valueId}>{summary()}</span>}
          MenuProps={{ anchorOrigin: { vertical: "bottom", horizontal: edge }, transformOrigin: { vertical: "top", horizontal: edge } }}
          onChange={({ target }) => {
            setOwnValue(target.value);
            props.onChange?.(target.value as Value);
          }}
        >
          {items.map((item) => (
            <MenuItem key={item.value} id={item.id} value={item.value} disabled={item.disabled}>
              {drawItem(item)}
              {multiple && chosenItems.includes(item) && (
                <Box sx={{ display: "inline-flex", ml: "auto", pl: 2 }}>
                  <FontIcon variant="check" color="primary" />
                </Box>
              )}
            </MenuItem>
          ))}
        </Select>
      </FieldFrame>
    </Box>
  );
}
