import Autocomplete, { type AutocompleteProps, type AutocompleteRenderGroupParams, createFilterOptions } from "@mui/material/Autocomplete";
import Box from "@mui/material/Box";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { type ReactNode, type Ref, useRef } from "react";
import { MultiSelectOption } from "./MultiSelectOption";
import { MultiSelectTags, type TagSettings } from "./MultiSelectTags";
import {
  gatherByGroup,
  hasOption,
  isSelectAll,
  nextSelection,
  SELECT_ALL_ID,
  type SelectGroup,
  type SelectOption,
  selectAllOf,
} from "./selection";

/** Keys for a caller's `sx`. */
export const MultiSelectSx = {
  ROOT: "& .MuiInputLabel-root",
  LABEL: "& .MuiChip-label",
  OUTLINE: "& .MuiOutlinedInput-root .MuiOutlinedInput-notchedOutline",
  OUTLINE_HOVER_OR_FOCUSED: "& .MuiOutlinedInput-root:is(:hover, .Mui-focused) .MuiOutlinedInput-notchedOutline",
} as const;

type KitProps<Option> = Omit<AutocompleteProps<Option, true, boolean, false>, "options" | "value" | "onChange" | "renderInput">;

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

/** Behind the chosen values the field to type in needs no room of its own until it has the focus. */
const withoutEmptyLine = {
  "& .MuiAutocomplete-inputRoot:not(.Mui-focused) .MuiAutocomplete-tag ~ .MuiAutocomplete-input": { minWidth: 0, px: 0 },
};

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
  // What the typed text leaves of the list, known once the list has been drawn with it.
  const foundByText = useRef<Option[]>(undefined);
  const getSelectAll = () => selectAllOf(value, selectable, foundByText.current);
  const groupId = groups.length === 1 ? groups[0]?.id : undefined;
  // The entry lives only inside the list, so it can do without whatever else the caller's options carry.
  const selectAllEntry = { id: SELECT_ALL_ID, value: "select-all", label: selectAllLabel, groupId } as Option;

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
      options={hasGroups ? gatherByGroup(options) : options}
      value={value}
      onChange={(_event, chosen) => onChange(nextSelection(chosen, value, getSelectAll()))}
      isOptionEqualToValue={(option, selected) => option.id === selected.id}
      getOptionKey={(option) => option.id}
      // A disabled option that is selected must still answer, or it could never be removed.
      getOptionDisabled={(option) => !isSelectAll(option) && getOptionDisabled(option) && !hasOption(value, option)}
      filterOptions={(all, state) => {
        const found = createFilterOptions<Option>()(all, state);
        foundByText.current = found.length < all.length ? found : undefined;
        // An empty list is what lets the loading text show.
        const isWaiting = autocompleteProps.loading && all.length === 0;
        return selectAll && !isWaiting ? [selectAllEntry, ...found] : found;
      }}
      groupBy={hasGroups ? (option) => String(option.groupId ?? "") : undefined}
      renderGroup={renderGroup}
      renderOption={({ key, ...rowProps }, option, { selected }) => {
        const { count, reach } = getSelectAll();
        const isFull = count > 0 && count === reach.length;
        return (
          <MultiSelectOption
            key={key}
            {...rowProps}
            option={option}
            checked={isSelectAll(option) ? isFull : selected}
            indeterminate={isSelectAll(option) && count > 0 && !isFull}
            dense={dense}
            inGroup={hasGroups}
          />
        );
      }}
      renderValue={(_value, getItemProps, { focused }) => (
        <MultiSelectTags {...{ value, options, getItemProps, expandTags, tagStyle }} limitTags={focused ? undefined : limitTags} />
      )}
      renderInput={(params) => (
        <TextField
          {...params}
          label={label}
          inputRef={inputRef}
          error={Boolean(errorText)}
          helperText={errorText}
          sx={withoutEmptyLine}
          className={["MultiSelect-root", hasGroups && "MultiSelect-hasGroups", dense && "MultiSelect-dense"].filter(Boolean).join(" ")}
        />
      )}
      slotProps={{
        popper: { modifiers: [{ name: "offset", options: { offset: [0, 10] } }] },
        paper: { elevation: 8, sx: { bgcolor: "background.default" } },
      }}
      {...autocompleteProps}
    />
  );
}
