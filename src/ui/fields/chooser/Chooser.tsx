import Autocomplete, { type AutocompleteProps, createFilterOptions } from "@mui/material/Autocomplete";
import TextField, { type TextFieldProps } from "@mui/material/TextField";
import { useForkRef } from "@mui/material/utils";
import { type KeyboardEvent, type ReactNode, useEffect, useEffectEvent, useRef, useState } from "react";
import { FieldMessage, FieldMessageSlot } from "~/ui/form/FieldMessage";
import { withSlotProps } from "~/ui/form/TextField";
import { CHOOSE_FROM_LIST, entryNamed, hasHighlight, isNamed, isOnlyMatch, useBarredSubmit } from "./typedText";

export type Choice = {
  id: string;
  label: string;
  disabled?: boolean;
  /** An offer to create an entry of that name. The field keeps the name, and nothing is chosen until there is one. */
  newName?: string;
};

type KitProps<Option> = AutocompleteProps<Option, false, boolean, false>;

export type ChooserProps<Option extends Choice> = Pick<KitProps<Option>, "options" | "filterOptions" | "disableClearable"> &
  Pick<KitProps<Option>, "id" | "size" | "sx" | "style" | "fullWidth" | "disabled" | "readOnly" | "loading" | "onBlur" | "onInput"> & {
    value: Option | null;
    onChange(choice: Option | null): void;
    /** The choice is carried out at once. A typed name then counts when the field is left, since "Bar" is on the way to "Barn". */
    actsAtOnce?: boolean;
    errorText?: ReactNode;
    /** The text field's own props. */
    field: Omit<TextFieldProps, "error" | "variant">;
  };

/**
 * Chooses one entry of a list, which typing narrows. What the field shows is what is chosen: while its text is no entry's,
 * nothing is, the form around it can't be submitted, and the field says so.
 */
export function Chooser<Option extends Choice>({
  value,
  onChange,
  onBlur,
  actsAtOnce = false,
  errorText,
  field,
  ...props
}: ChooserProps<Option>) {
  const { options, loading, readOnly, disableClearable } = props;
  // The text since the last choice.
  const [typed, setTyped] = useState<string>();
  const [isOpen, setIsOpen] = useState(false);
  const input = useRef<HTMLInputElement>(null);
  const inputRef = useForkRef(input, field.inputRef);

  // A value from elsewhere, as from a reset of the form, takes the place of the text.
  const [reportedId, setReportedId] = useState(value?.id);
  if (value?.id !== reportedId) {
    setReportedId(value?.id);
    setTyped(undefined);
  }

  const isChosen = typed === undefined || Boolean(value && isNamed(value, typed));
  const isUnmatched = !isChosen && !readOnly && Boolean(typed.trim() || disableClearable);
  useBarredSubmit(input, isUnmatched);

  function choose(choice: Option | null) {
    setReportedId(choice?.newName ? undefined : choice?.id);
    onChange(choice);
  }

  function enabledEntry(text: string) {
    const named = entryNamed(options, text);
    return named?.disabled ? undefined : named;
  }

  const takeLateEntry = useEffectEvent(() => {
    const named = isUnmatched && !actsAtOnce && enabledEntry(typed);
    if (named) choose(named);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the typed name may be among the entries that have come
  useEffect(() => takeLateEntry(), [options]);

  /** Nothing is left to choose, and the list would lie over the next field. */
  const isSettled = (text: string) => !actsAtOnce && Boolean(enabledEntry(text)) && isOnlyMatch(options, text);

  function type(text: string) {
    setTyped(text);
    if (isSettled(text)) setIsOpen(false);
    // Also without a `value`: the caller may hold one whose entry has not come yet.
    choose((!actsAtOnce && enabledEntry(text)) || null);
  }

  function handleKey(event: KeyboardEvent) {
    // The first Enter after a name ends the choice, whether or not the list is still open.
    const endsTyping = !isOpen && typed !== undefined && isSettled(typed);
    if (event.key !== "Enter" || !(isOpen || isUnmatched || endsTyping)) return;
    event.preventDefault();
    if (endsTyping) setTyped(undefined);
    if (!hasHighlight(input.current)) setIsOpen(false);
  }

  function leave() {
    const named = actsAtOnce && isUnmatched && enabledEntry(typed);
    if (named) choose(named);
    if (named || isChosen) setTyped(undefined);
  }

  const complaint = !isOpen && !loading && CHOOSE_FROM_LIST;
  const problem = isUnmatched ? complaint : errorText;
  return (
    <Autocomplete
      filterOptions={createFilterOptions<Option>({ trim: true })}
      {...props}
      autoHighlight={Boolean(typed)}
      clearOnBlur={false}
      value={value}
      inputValue={typed ?? value?.label ?? ""}
      open={isOpen}
      getOptionKey={({ id }) => id}
      getOptionDisabled={({ disabled }) => Boolean(disabled)}
      isOptionEqualToValue={(option, chosen) => option.id === chosen.id}
      // The kit opens the list at each typed letter.
      onOpen={({ type: cause }) => setIsOpen(cause !== "change" || !isSettled(input.current?.value ?? ""))}
      onClose={() => setIsOpen(false)}
      onKeyDown={handleKey}
      onBlur={(event) => {
        leave();
        onBlur?.(event);
      }}
      onInputChange={(_event, text, reason) => {
        if (reason === "input") type(text);
        if (reason === "selectOption") setTyped(undefined);
      }}
      onChange={(_event, choice) => {
        setTyped(choice?.newName);
        choose(choice);
      }}
      renderInput={({ slotProps, ...params }) => (
        <TextField
          {...params}
          {...field}
          inputRef={inputRef}
          error={Boolean(problem)}
          helperText={<FieldMessage errorText={problem} helperText={field.helperText} />}
          slots={{ formHelperText: FieldMessageSlot }}
          slotProps={withSlotProps(slotProps, field.slotProps)}
        />
      )}
    />
  );
}
