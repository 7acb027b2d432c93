/*
 * Draws options as a row of toggle buttons for one form field. The group works out the next value
 * from the pressed button and passes it to `change`, which may drop it; otherwise it goes into the
 * form as it is. The buttons carry the options' own values, so nothing has to be looked up from a
 * text. Props left in `rest` override the binding of the group.
 */
import FormControl from "@mui/material/FormControl";
import FormLabel from "@mui/material/FormLabel";
import ToggleButton from "@mui/material/ToggleButton";
import ToggleButtonGroup, { type ToggleButtonGroupProps } from "@mui/material/ToggleButtonGroup";
import { type ReactNode, useId } from "react";
import { FieldMessage } from "./FieldMessage";
import { type OptionProps, readOptions } from "./fieldOptions";
import { type FieldBinding, useFormField } from "./useFormField";

type Props<Option> = FieldBinding<unknown> &
  OptionProps<Option> &
  Omit<ToggleButtonGroupProps, "defaultValue"> & {
    label?: ReactNode;
    helperText?: ReactNode;
    /** The last pressed button can't be released. */
    keepOneChosen?: boolean;
  };

/**
 * One shared array, so that the empty value doesn't differ from render to render.
 */
const NOTHING_CHOSEN: unknown[] = [];

/** The form holds the list of pressed values; with `exclusive`, the one value or null. */
export function FormToggleButtons<Option extends object>(props: Props<Option>) {
  // The empty value follows the group's two modes: null where one button at most is pressed, a
  // list otherwise.
  const [field, unbound] = useFormField(props, (props.exclusive ? null : NOTHING_CHOSEN) as unknown);
  const { options, valueKey, labelKey, renderOption, label, helperText, keepOneChosen, ...rest } = unbound;
  const choices = readOptions(props).filter((option) => !option.hidden);
  // The field's ref needs a button that can take the focus, hence the first one that isn't
  // disabled.
  const focusTarget = choices.find((option) => !option.disabled);
  const id = useId();

  // Releasing the last button gives null in an exclusive group and [] in the other kind. With
  // `keepOneChosen` such a change is dropped: if the form holds [6], pressing 6 again leaves [6].
  function change(value: unknown) {
    const isEmpty = Array.isArray(value) ? value.length === 0 : value === null;
    if (!isEmpty || !keepOneChosen) field.setValue(value);
  }

  return (
    <FormControl error={field.isInvalid} required={field.required} disabled={field.disabled}>
      {label && (
        <FormLabel id={`${id}-label`} sx={{ mb: 1 }}>
          {label}
        </FormLabel>
      )}
      <ToggleButtonGroup
        color="primary"
        size="small"
        value={field.value}
        disabled={field.disabled}
        onChange={(_, value) => change(value)}
        onBlur={field.onBlur}
        aria-labelledby={label ? `${id}-label` : undefined}
        aria-describedby={`${id}-message`}
        {...rest}
      >
        {choices.map((option) => (
          <ToggleButton
            key={String(option.value)}
            ref={option === focusTarget ? field.ref : undefined}
            value={option.value}
            disabled={field.disabled || option.disabled}
          >
            {option.label}
          </ToggleButton>
        ))}
      </ToggleButtonGroup>
      <FieldMessage id={`${id}-message`} errorText={field.errorText} helperText={helperText} />
    </FormControl>
  );
}
