import { type ComponentProps, createContext, type SubmitEvent, useState } from "react";
import { type FieldValues, FormProvider, type UseFormReturn } from "react-hook-form";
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
  useLatestValues(form, values);

  async function handOver(validValues: Values) {
    const listeners = [...submitListeners];
    await onValid?.(validValues);
    for (const listener of listeners) listener();
  }

  function submit(event: SubmitEvent) {
    // React carries events through portals: a dialog's form would else submit the page's form too.
    event.stopPropagation();
    form.handleSubmit(handOver)(event).catch(console.error);
  }

  return (
    <FormProvider {...form}>
      <SubmitListenersContext value={submitListeners}>
        <form noValidate {...props} onSubmit={submit} />
      </SubmitListenersContext>
    </FormProvider>
  );
}
