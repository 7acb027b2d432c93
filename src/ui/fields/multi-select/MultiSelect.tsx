import Autocomplete, {
  type AutocompleteCloseReason,
  type AutocompleteProps,
  type AutocompleteRenderGroupParams,
  createFilterOptions,
} from "@mui/material/Autocomplete";
import Box from "@mui/material/Box";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { useForkRef } from "@mui/material/utils";
import { type KeyboardEvent, type ReactNode, type Ref, type SyntheticEvent, useEffect, useEffectEvent, useRef, useState } from "react";
import { FieldMessage, FieldMessageSlot } from "~/ui/form/FieldMessage";
import { CHOOSE_FROM_LIST, entryNamed, hasHighlight, useBarredSubmit } from "../chooser/typedText";
import { MultiSelectOption } from "./MultiSelectOption";
import { MultiSelectTags, type TagSettings } from "./MultiSelectTags";
import {
  gatherByGroup,
  hasOption,
  isSelectAll,
  SELECT_ALL_ID,
  type SelectGroup,
  type SelectOption,
  selectAllOf,
  switchOption,
} from "./selection";

/** Keys for a caller's `sx`. */
export const MultiSelectSx = {
  ROOT: "& .MuiInputLabel-root",
  LABEL: "& .MuiChip-label",
  OUTLINE: "& .MuiOutlinedInput-root .MuiOutlinedInput-notchedOutline",
  OUTLINE_HOVER_OR_FOCUSED: "& .MuiOutlinedInput-root:is(:hover, .Mui-focused) .MuiOutlinedInput-notchedOutline",
} as const;

type OwnProps = "options" | "value" | "onChange" | "inputValue" | "onInputChange" | "open" | "isOptionEqualToValue" | "renderInput";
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

/** Behind the chosen values the field to type in needs no room of its own until it has the focus. */
const withoutEmptyLine = {
  "& .MuiAutocomplete-inputRoot:not(.Mui-focused) .MuiAutocomplete-tag ~ .MuiAutocomplete-input": { minWidth: 0, px: 0 },
};

/** What Enter does in the open list with its highlighted entry. One that has just been chosen is left alone, and the list closes. */
type EnterKey = "chooses" | "switches" | "closes";

/** A typed name chooses its entry, as in `Chooser`. */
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
  onOpen,
  onClose,
  onBlur,
  ...autocompleteProps
}: MultiSelectProps<Option>) {
  const [text, setText] = useState("");
  const [isOpen, setIsOpen] = useState(false);
  const enterKey = useRef<EnterKey>("closes");
  const input = useRef<HTMLInputElement>(null);
  const ref = useForkRef(input, inputRef);
  // Chosen by the text alone: "Port 1" is on the way to "Port 10", and finds it too.
  const [addedId, setAddedId] = useState<Option["id"]>();
  const settled = value.filter(({ id }) => id !== addedId);

  const named = entryNamed(options, text);
  const isUnmatched = text.trim() !== "" && !(named && hasOption(value, named));
  useBarredSubmit(input, isUnmatched);

  const hasGroups = groups.length > 0;
  const selectable = disabledValues ? options.filter((option) => !option.disabled) : options;
  // What the typed text leaves of the list, known once the list has been drawn with it.
  const foundByText = useRef<Option[]>(undefined);
  const getSelectAll = () => selectAllOf(settled, selectable, foundByText.current);
  const groupId = groups.length === 1 ? groups[0]?.id : SELECT_ALL_ID;
  // The entry lives only inside the list, so it can do without whatever else the caller's options carry.
  const selectAllEntry = { id: SELECT_ALL_ID, value: "select-all", label: selectAllLabel, groupId } as Option;

  function show(typed: string, added?: Option) {
    setText(typed);
    setAddedId(added?.id);
    enterKey.current = typed ? "chooses" : "closes";
  }

  function type(typed: string) {
    const entry = entryNamed(options, typed);
    const added = entry && !getOptionDisabled(entry) && !hasOption(settled, entry) ? entry : undefined;
    show(typed, added);
    if (added?.id !== addedId) onChange(added ? [...settled, added] : settled);
  }

  const takeLateEntry = useEffectEvent(() => {
    if (isUnmatched) type(text);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the typed name may be among the options that have come
  useEffect(() => takeLateEntry(), [options]);

  function pick(option: Option, isByKey: boolean) {
    const isKept = isByKey && enterKey.current === "chooses" && hasOption(settled, option);
    show("");
    onChange(isKept ? settled : switchOption(option, settled, getSelectAll()));
  }

  function close(event: SyntheticEvent, reason: AutocompleteCloseReason) {
    setIsOpen(false);
    onClose?.(event, reason);
  }

  function handleKey(event: KeyboardEvent & { defaultMuiPrevented?: boolean }) {
    if (event.key !== "Enter" || !(isOpen || isUnmatched)) return;
    event.preventDefault();
    if (!isOpen || (hasHighlight(input.current) && enterKey.current !== "closes")) return;
    event.defaultMuiPrevented = true;
    close(event, "toggleInput");
  }

  function renderGroup({ key, group, children }: AutocompleteRenderGroupParams) {
    const header = groups.find(({ id }) => String(id) === group)?.label;
    return (
      // Without a box of its own the group lets "Select all" stick along the whole list.
      <Box key={key} component="li" role="group" aria-label={header} className="MultiSelectGroup" sx={{ display: "contents" }}>
        {header && (
          <Typography
            component="div"
            variant="caption"
            color="textSecondary"
            sx={{ px: 3, py: dense ? 0.5 : 1.5, order: groups.length === 1 ? -1 : undefined }}
          >
            {header}
          </Typography>
        )}
        {children}
      </Box>
    );
  }

  const problem = isUnmatched ? !isOpen && CHOOSE_FROM_LIST : errorText;
  return (
    <Autocomplete<Option, true, boolean, false>
      multiple
      disableCloseOnSelect
      size="small"
      getOptionKey={(option) => option.id}
      filterOptions={(all, state) => {
        const found = createFilterOptions<Option>({ trim: true })(all, state);
        foundByText.current = found.length < all.length ? found : undefined;
        // An empty list is what lets the kit say that it is loading, or that it has found nothing.
        if (!selectAll || found.length === 0) return found;
        // The kit highlights the first entry while one types. The last one is drawn first.
        return text ? [...found, selectAllEntry] : [selectAllEntry, ...found];
      }}
      groupBy={hasGroups ? (option) => String(option.groupId ?? "") : undefined}
      renderGroup={renderGroup}
      renderOption={({ key, ...rowProps }, option) => {
        const { count, reach } = getSelectAll();
        const isFull = count > 0 && count === reach.length;
        return (
          <MultiSelectOption
            key={key}
            {...rowProps}
            option={option}
            checked={isSelectAll(option) ? isFull : hasOption(value, option)}
            indeterminate={isSelectAll(option) && count > 0 && !isFull}
            dense={dense}
            inGroup={hasGroups}
          />
        );
      }}
      renderValue={(_value, getItemProps, { focused }) =>
        settled.length > 0 && (
          <MultiSelectTags
            {...{ value: settled, options, getItemProps, expandTags, tagStyle }}
            limitTags={focused ? undefined : limitTags}
          />
        )
      }
      renderInput={(params) => (
        <TextField
          {...params}
          label={label}
          inputRef={ref}
          error={Boolean(problem)}
          helperText={<FieldMessage errorText={problem} />}
          slots={{ formHelperText: FieldMessageSlot }}
          sx={withoutEmptyLine}
          className={["MultiSelect-root", hasGroups && "MultiSelect-hasGroups", dense && "MultiSelect-dense"].filter(Boolean).join(" ")}
        />
      )}
      slotProps={{
        listbox: { sx: { display: "flex", flexDirection: "column", "& > *, & > li > *": { flexShrink: 0 } } },
        popper: { modifiers: [{ name: "offset", options: { offset: [0, 10] } }] },
        // In the dark theme a raised sheet is lighter, and "Select all" has its colour. On a plain one it would look highlighted.
        paper: { elevation: 8, sx: { bgcolor: "background.default", backgroundImage: "var(--Paper-overlay)" } },
      }}
      {...autocompleteProps}
      options={hasGroups ? gatherByGroup(options) : options}
      value={value}
      inputValue={text}
      open={isOpen}
      autoHighlight={Boolean(text)}
      clearOnBlur={false}
      // A disabled option that is selected must still answer, or it could never be removed.
      getOptionDisabled={(option) => !isSelectAll(option) && getOptionDisabled(option) && !hasOption(value, option)}
      // The kit would highlight the first selected entry instead of the first match. `pick` knows what is selected.
      isOptionEqualToValue={() => false}
      onInputChange={(_event, typed, reason) => {
        if (reason === "input") type(typed);
        if (reason === "clear") show("");
      }}
      onChange={(event, chosen, _reason, details) => {
        const isSwitched = details && chosen.length > value.length;
        if (isSwitched) pick(details.option, event.type === "keydown");
        else onChange(chosen);
      }}
      onHighlightChange={(_event, _option, reason) => {
        if (reason === "keyboard") enterKey.current = "switches";
      }}
      onOpen={(event) => {
        setIsOpen(true);
        onOpen?.(event);
      }}
      onClose={close}
      onKeyDown={handleKey}
      onBlur={(event) => {
        if (!isUnmatched) show("");
        onBlur?.(event);
      }}
    />
  );
}
