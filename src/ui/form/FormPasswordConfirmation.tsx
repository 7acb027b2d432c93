/*
 * Draws a password field that is valid only while it equals another field of the same form: a rule
 * compares the two on its own edits, and an effect runs that rule again on edits of the other.
 */
import { useEffect } from "react";
import { get, useFormContext, useWatch } from "react-hook-form";
import { FormTextField, type FormTextFieldProps } from "./FormTextField";
import { withValidate } from "./useFormField";

/** A password typed a second time; checked again whenever the first one, `passwordName`, changes. */
export function FormPasswordConfirmation({ passwordName, ...props }: FormTextFieldProps & { passwordName: string }) {
  const { name, validation } = props;
  const { getValues, trigger } = useFormContext();
  const password = useWatch({ name: passwordName });

  // An empty confirmation is left alone, or it would be marked while the first password is still
  // being typed.
  useEffect(() => {
    if (password !== undefined && getValues(name)) trigger(name);
  }, [password, name, getValues, trigger]);

  // A first password that the form doesn't hold yet counts as "".
  const rules = withValidate(validation, {
    confirmation: (value, values) => value === get(values, passwordName, "") || "Passwords do not match",
  });
  return <FormTextField type="password" autoComplete="new-password" {...props} validation={rules} />;
}
