import Autocomplete, { type AutocompleteProps, type AutocompleteRenderGroupParams, createFilterOptions } from "@mui/material/Autocomplete";
import Box from "@mui/material/Box";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import type { KeyboardEvent, ReactNode, Ref } from "react";
import { FieldMessage, FieldMessageSlot } from "~/ui/form/FieldMessage";
import { MultiSelectOption } from "./MultiSelectOption";
import { MultiSelectTags, type TagSettings } from "./MultiSelectTags";
import { gatherByGroup, hasOption, isSelectAll, SELECT_ALL_ID, type SelectGroup, type SelectOption } from "./selection";

/** Keys for a caller's `sx`. */
export const MultiSelectSx = {
  ROOT: "& .MuiInputLabel-root",
  LABEL: "& .MuiChip-label",
  OUTLINE: "& .MuiOutlinedInput-root .MuiOutlinedInput-notchedOutline",
  OUTLINE_HOVER_OR_FOCUSED: "& .MuiOutlinedInput-root:is(:hover, .Mui-focused) .MuiOutlinedInput-notchedOutline",
} as const;

type OwnProps = "options" | "value" | "onChange" | "renderInput";
type KitProps<Option> = Omit<AutocompleteProps<Option, true, boolean, false>, OwnProps>;

export interface MultiSelectProps<Option extends SelectOption> extends KitProps<Option>, TagSettings {
  options: Option[];
  value: Option[];
  onChange: (selection: Option[]) => void;
  label?: ReactNode;
  selectAll?: boolean;
  selectAllLabel?: string;
  /** "Select all" leaves out the disabled options. */
  disabledValues?: boolean;
  groups?: SelectGroup[];
  dense?: boolean;
  /** Shown under the input. */
  errorText?: ReactNode;
  inputRef?: Ref<HTMLInputElement>;
}

/** A form would be sent without the entry that is being chosen. */
function keepFormUnsent(event: KeyboardEvent & { defaultMuiPrevented?: boolean }) {
  if (event.key !== "Enter") return;
  const input = event.target as HTMLInputElement;
  const hasEntries = input.getAttribute("aria-expanded") === "true";
  if (input.value || hasEntries) event.preventDefault();
  // The kit would choose the entry that was last highlighted, and fails without it.
  event.defaultMuiPrevented = !hasEntries;
}

export function MultiSelect<Option extends SelectOption>({
  options,
  value,
  onChange,
  label,
  selectAll = true,
  selectAllLabel = "Select all",
  disabledValues = false,
  groups = [],
  dense = false,
  expandTags = false,
  limitTags,
  tagStyle,
  errorText,
  inputRef,
  getOptionDisabled = (option) => option.disabled ?? false,
  ...autocompleteProps
}: MultiSelectProps<Option>) {
  const hasGroups = groups.length > 0;
  const selectable = disabledValues ? options.filter((option) => !option.disabled) : options;
  const isFull = value.length > 0 && value.length === selectable.length;
  const groupId = groups.length === 1 ? groups[0]?.id : SELECT_ALL_ID;
  // The entry lives only inside the list, so it can do without whatever else the caller's options carry.
  const selectAllEntry = { id: SELECT_ALL_ID, value: "select-all", label: selectAllLabel, groupId } as Option;

  function change(chosen: Option[]) {
    if (chosen.some(isSelectAll)) onChange(value.length === 0 ? selectable : []);
    // A disabled option can leave, but is never added.
    else onChange(chosen.filter((option) => !option.disabled || hasOption(value, option)));
  }

  function renderGroup({ key, group, children }: AutocompleteRenderGroupParams) {
    const header = groups.find(({ id }) => String(id) === group)?.label;
    return (
      // Without a box of its own the group lets "Select all" stick along the whole list.
      <Box key={key} component="li" role="group" aria-label={header} className="MultiSelectGroup" sx={{ display: "contents" }}>
        {header && (
          <Typography component="div" variant="caption" color="textSecondary" sx={{ px: 3, py: dense ? 0.5 : 1.5 }}>
            {header}
          </Typography>
        )}
        {children}
      </Box>
    );
  }

  return (
    <Autocomplete<Option, true, boolean, false>
      multiple
      disableCloseOnSelect
      size="small"
      getOptionKey={(option) => option.id}
      isOptionEqualToValue={(option, { id }) => option.id === id}
      filterOptions={(all, state) => {
        const found = createFilterOptions<Option>()(all, state);
        // An empty list is what lets the kit say that it is loading.
        return selectAll && all.length > 0 ? [selectAllEntry, ...found] : found;
      }}
      groupBy={hasGroups ? (option) => String(option.groupId ?? "") : undefined}
      renderGroup={renderGroup}
      renderOption={({ key, ...rowProps }, option) => (
        <MultiSelectOption
          key={key}
          {...rowProps}
          option={option}
          checked={isSelectAll(option) ? isFull : hasOption(value, option)}
          indeterminate={isSelectAll(option) && value.length > 0 && !isFull}
          dense={dense}
          inGroup={hasGroups}
        />
      )}
      renderValue={(_value, getItemProps) =>
        value.length > 0 && <MultiSelectTags {...{ value, options, getItemProps, expandTags, limitTags, tagStyle }} />
      }
      renderInput={(params) => (
        <TextField
          {...params}
          label={label}
          inputRef={inputRef}
          error={Boolean(errorText)}
          helperText={<FieldMessage errorText={errorText} />}
          slots={{ formHelperText: FieldMessageSlot }}
          className={["MultiSelect-root", hasGroups && "MultiSelect-hasGroups", dense && "MultiSelect-dense"].filter(Boolean).join(" ")}
        />
      )}
      slotProps={{
        popper: { modifiers: [{ name: "offset", options: { offset: [0, 10] } }] },
        // In the dark theme a raised sheet is lighter, and "Select all" has its colour. On a plain one it would look highlighted.
        paper: { elevation: 8, sx: { bgcolor: "background.default", backgroundImage: "var(--Paper-overlay)" } },
      }}
      onKeyDown={keepFormUnsent}
      {...autocompleteProps}
      options={hasGroups ? gatherByGroup(options) : options}
      value={value}
      // A disabled option that is selected must still answer, or it could never be removed.
      getOptionDisabled={(option) => !isSelectAll(option) && getOptionDisabled(option) && !hasOption(value, option)}
      onChange={(_event, chosen) => change(chosen)}
    />
  );
}
