/*
 * Turns plain labels or option records into one list of entries, and draws a button for the chosen
 * entry beside an arrow that opens the list. Picking from the list moves the choice, closes the
 * popup and reports through `onChange`; the entry's handler waits for a press of the first button.
 * `useChoice` holds the choice and matches it against the entries at each render, so a caller may
 * pass changed options at any time.
 */
import ArrowDropDownIcon from "@mui/icons-material/ArrowDropDown";
import Box from "@mui/material/Box";
import Button, { type ButtonProps } from "@mui/material/Button";
import ButtonGroup, { type ButtonGroupProps as GroupProps } from "@mui/material/ButtonGroup";
import CircularProgress from "@mui/material/CircularProgress";
import MenuItem from "@mui/material/MenuItem";
import { type ReactNode, useRef, useState } from "react";
import { useIsBelow } from "../theme/useIsBelow";
import { PopupList, usePopupList } from "./PopupList";

export type SplitButtonOption = { label: string; handleClick?: () => void; disabled?: boolean; startIcon?: ReactNode };

type WithLabels = {
  options?: string[];
  optionsV2?: undefined;
  onChange?: (label: string, index: number) => void;
};

type WithRecords = {
  /**
   * Used only while `optionsV2` is empty.
   */
  options?: string[];
  optionsV2: SplitButtonOption[];
  onChange?: (option: SplitButtonOption, index: number) => void;
};

type Props = (WithLabels | WithRecords) & {
  /** Runs one of `options`; those of `optionsV2` bring their own. */
  handleClick?: (label: string, index: number) => void;
  /**
   * Draws lines of the list, and only for `options`. The first button keeps to the plain label.
   */
  renderOption?: (label: string, index: number) => ReactNode;
  disabled?: boolean;
  isLoading?: boolean;
  showButtonOnly?: boolean;
  /** The accessible name of the arrow. */
  menuButtonLabel?: string;
  iconsOnlyForMobile?: boolean;
  startIcon?: ReactNode;
  endIcon?: ReactNode;
  style?: GroupProps["variant"];
  /**
   * Spread last on the group, so a `style` given here replaces the fixed height instead of adding
   * to it.
   */
  ButtonGroupProps?: GroupProps;
  sxFirstButton?: ButtonProps["sx"];
};

/** A button that runs the chosen option, and a drop-down in which another is chosen without being run. */
export function SplitButton(props: Props) {
  const { options = [], optionsV2 = [], handleClick, renderOption, disabled = false, isLoading = false, style = "outlined" } = props;
  const hasRecords = optionsV2.length > 0;
  // Each label becomes a record whose handler passes on the label and its index. After this only
  // `choose` and the drawing of a line ask which kind came in.
  const entries: SplitButtonOption[] = hasRecords
    ? optionsV2
    : options.map((label, index) => ({ label, handleClick: () => handleClick?.(label, index) }));
  const [chosenIndex, setChosenIndex] = useChoice(entries);
  const popup = usePopupList("split-button-menu");
  const group = useRef<HTMLDivElement>(null);
  const isPhone = useIsBelow("sm");
  // Stands after the hooks, which must run in the same order at each render, and before
  // `entries[chosenIndex]`, which would be undefined for an empty list.
  if (entries.length === 0) return null;

  const chosen = entries[chosenIndex];
  const label = chosen.label || "No Option";
  const showsIconOnly = props.iconsOnlyForMobile && isPhone && !!chosen.startIcon;
  const hasMenu = entries.length > 1 && !props.showButtonOnly;
  // Reaches the arrow too, through the group. A disabled choice alone does not count here, so the
  // user can still open the list and pick another.
  const isGroupDisabled = isLoading || disabled || entries.every((entry) => entry.disabled);

  function choose(index: number) {
    setChosenIndex(index);
    popup.close();
    // The two forms of `onChange` differ in their first argument, and the compiler cannot tie them
    // to `hasRecords`.
    const onChange = props.onChange as ((option: SplitButtonOption | string, index: number) => void) | undefined;
    onChange?.(hasRecords ? entries[index] : entries[index].label, index);
  }

  return (
    <>
      <ButtonGroup ref={group} variant={style} disabled={isGroupDisabled} style={{ height: 35 }} {...props.ButtonGroupProps}>
        <Button
          data-testid="split-button-primary"
          aria-label={showsIconOnly || isLoading ? label : undefined}
          disabled={isGroupDisabled || chosen.disabled}
          startIcon={props.startIcon ?? (!showsIconOnly && !isLoading && chosen.startIcon)}
          endIcon={props.endIcon}
          sx={props.sxFirstButton}
          style={{ whiteSpace: "nowrap" }}
          onClick={() => chosen.handleClick?.()}
        >
          {showsIconOnly ? (
            chosen.startIcon
          ) : isLoading ? (
            <CircularProgress aria-label="Loading" size={20} data-testid="CircularProgress" />
          ) : (
            label
          )}
        </Button>
        {hasMenu && (
          <Button {...popup.buttonProps} size="small" aria-label={props.menuButtonLabel ?? "select button option"}>
            <ArrowDropDownIcon />
          </Button>
        )}
      </ButtonGroup>
      {hasMenu && (
        <PopupList
          popup={popup}
          anchor={group.current}
          placement="bottom-end"
          disablePortal
          sx={{ zIndex: 1000 }}
          paperProps={{ variant: "outlined", elevation: 0, sx: { bgcolor: "background.default" } }}
        >
          {entries.map((entry, index) => (
            <MenuItem
              // biome-ignore lint/suspicious/noArrayIndexKey: labels may repeat, and an entry keeps no state
              key={index}
              selected={index === chosenIndex}
              disabled={disabled || entry.disabled}
              sx={{ gap: 1 }}
              onClick={() => choose(index)}
            >
              {entry.startIcon && <Box sx={{ display: "flex" }}>{entry.startIcon}</Box>}
              {renderOption && !hasRecords ? renderOption(entry.label, index) : entry.label}
            </MenuItem>
          ))}
        </PopupList>
      )}
    </>
  );
}

/** The choice stays with its option when the options move, and returns to the first usable one whenever that one's place changes. */
function useChoice(options: SplitButtonOption[]): [index: number, choose: (index: number) => void] {
  // `findIndex` gives -1 when no option is usable, and 0 then keeps the index in range. With A
  // disabled before B and C, the result is 1.
  const defaultIndex = Math.max(
    options.findIndex((option) => !option.disabled),
    0,
  );
  // The label finds the option after a move; `defaultIndex` remembers which place was the first
  // usable one when the user chose.
  const [choice, setChoice] = useState<{ index: number; label: string; defaultIndex: number }>();
  const choose = (index: number) => setChoice({ index, label: options[index].label, defaultIndex });

  // Setting state during a render makes React render again at once, before anything is drawn. With
  // C chosen of A B C the remembered place is 0; disabling A makes it 1, so the choice is dropped
  // and B is shown.
  if (choice && choice.defaultIndex !== defaultIndex) setChoice(undefined);
  if (!choice) return [defaultIndex, choose];
  // The old place is tried before the search, since labels may repeat: of two equal ones, the one
  // picked stays chosen.
  if (options[choice.index]?.label === choice.label) return [choice.index, choose];

  const movedTo = options.findIndex((option) => option.label === choice.label);
  if (movedTo >= 0) return [movedTo, choose];
  // The label is gone, so its place counts. With C chosen at 2, the options A B D give D, while A
  // B has no index 2 and gives A.
  return [choice.index < options.length ? choice.index : defaultIndex, choose];
}
