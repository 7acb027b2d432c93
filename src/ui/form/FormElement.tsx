import { type ComponentProps, createContext, useState } from "react";
import { type FieldValues, FormProvider, type UseFormReturn, useFormState } from "react-hook-form";
import { RestingForm } from "./Resting";
import { useLatestValues } from "./useLatestValues";

/** Called whenever the form's submit handler has ended without throwing, even when the form has left the screen by then. */
export const SubmitListenersContext = createContext<Set<() => void> | undefined>(undefined);

export type NativeFormProps = Omit<ComponentProps<"form">, "onSubmit" | "onReset">;

type Props<Values extends FieldValues> = NativeFormProps & {
  form: UseFormReturn<Values>;
  values?: Values;
  onValid?: (values: Values) => unknown;
};

/** What `FormV2` and the in-house `Form` have in common: a form element whose descendants reach the controller. */
export function FormElement<Values extends FieldValues>({ form, values, onValid, ...props }: Props<Values>) {
  const [submitListeners] = useState(() => new Set<() => void>());
  const { isSubmitting } = useFormState({ control: form.control });
  useLatestValues(form, values);

  async function handOver(validValues: Values) {
    const listeners = [...submitListeners];
    await onValid?.(validValues);
    for (const listener of listeners) listener();
  }

  return (
    <FormProvider {...form}>
      <SubmitListenersContext value={submitListeners}>
        <RestingForm {...props} isResting={isSubmitting} onSubmit={(event) => form.handleSubmit(handOver)(event).catch(console.error)} />
      </SubmitListenersContext>
    </FormProvider>
  );
}
