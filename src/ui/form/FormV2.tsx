import { useEffect } from "react";
import { type DefaultValues, type FieldValues, type UseFormReset, type UseFormReturn, useForm } from "react-hook-form";
import { FormElement, type NativeFormProps } from "./FormElement";

export type FormV2Props<Values extends FieldValues> = NativeFormProps & {
  /** Taken once, when the form is built. */
  defaultValues?: DefaultValues<Values>;
  /** The latest values read from the service: untouched fields follow them, edited fields stay. */
  values?: Values;
  /** A controller of the caller's own, made with `mode: "onChange"`. */
  formContext?: UseFormReturn<Values>;
  /** The form counts as submitting until the answer settles. Telling the user of a failure is the handler's business. */
  onSuccess?: (values: Values) => unknown;
  onReset?: (reset: UseFormReset<Values>) => void;
};

export function FormV2<Values extends FieldValues>({ defaultValues, formContext, onSuccess, onReset, ...props }: FormV2Props<Values>) {
  const ownForm = useForm<Values>({ mode: "onChange", defaultValues: { ...defaultValues, ...props.values } as DefaultValues<Values> });
  const form = formContext ?? ownForm;

  useEffect(() => {
    onReset?.(form.reset);
  }, [form.reset, onReset]);

  return <FormElement autoComplete="off" {...props} form={form} onValid={onSuccess} />;
}
