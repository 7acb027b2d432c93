import { type DefaultValues, type FieldValues, type UseFormReturn, useForm } from "react-hook-form";
import { FormElement, type NativeFormProps } from "../form/FormElement";

export type FormProps<Values extends FieldValues> = NativeFormProps & {
  onSubmit?: (values: Values) => unknown;
  /** A controller of the caller's own, made with `mode: "onChange"`. */
  useFormMethods?: UseFormReturn<Values>;
  /** The latest values read from the service: untouched fields follow them, edited fields stay. */
  values?: Values;
};

export function Form<Values extends FieldValues>({ onSubmit, useFormMethods, ...props }: FormProps<Values>) {
  const ownForm = useForm<Values>({ mode: "onChange", defaultValues: props.values as DefaultValues<Values> | undefined });
  return <FormElement {...props} form={useFormMethods ?? ownForm} onValid={onSubmit} />;
}
