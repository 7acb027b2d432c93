/*
 * Binds a `Chooser` to one form field: the id in the form is looked up among the options to give
 * the entry, and a choice writes its id back, or "" for none. An id without an entry shows as
 * empty but stays in the form.
 */
import { type FieldBinding, useFormField } from "~/ui/form/useFormField";
import { type Choice, Chooser, type ChooserProps } from "./Chooser";

type Props = FieldBinding<string> & Omit<ChooserProps<Choice>, "value" | "onChange">;

/** A `Chooser` in a form, which holds the chosen entry's id, or nothing. */
export function FormChooser(props: Props) {
  const [bound, { field, errorText, onBlur, ...rest }] = useFormField(props, "" as string);
  return (
    <Chooser
      {...rest}
      errorText={errorText || bound.errorText}
      disabled={bound.disabled}
      value={rest.options.find(({ id }) => id === bound.value) ?? null}
      onChange={(choice) => bound.setValue(choice?.id ?? "")}
      onBlur={(event) => {
        bound.onBlur();
        onBlur?.(event);
      }}
      field={{ required: bound.required, ...field, inputRef: bound.ref }}
    />
  );
}
