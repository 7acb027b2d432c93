import { type ComponentProps, createContext, type SyntheticEvent, useEffect, useState } from "react";
import {
  type DefaultValues,
  type FieldValues,
  FormProvider,
  type UseFormReset,
  type UseFormReturn,
  useForm,
  useFormState,
} from "react-hook-form";
import { RestingForm } from "./Resting";
import { useLatestValues } from "./useLatestValues";

/** Called whenever the form's submit handler has ended without throwing, even when the form has left the screen by then. */
export const SubmitListenersContext = createContext<Set<() => void> | undefined>(undefined);

export type FormV2Props<Values extends FieldValues> = Omit<ComponentProps<"form">, "onSubmit" | "onReset"> & {
  /** Taken once, when the form is built. */
  defaultValues?: DefaultValues<Values>;
  /** The latest values read from the service: untouched fields follow them, edited fields stay. */
  values?: Values;
  /** A controller of the caller's own, made with `mode: "onChange"`. */
  formContext?: UseFormReturn<Values>;
  /** The form counts as submitting until the answer settles. Telling the user of a failure is the handler's business. A form that stays after its save answers true for a success. */
  onSuccess?: (values: Values) => unknown;
  onReset?: (reset: UseFormReset<Values>) => void;
};

export function FormV2<Values extends FieldValues>({
  defaultValues,
  values,
  formContext,
  onSuccess,
  onReset,
  ...props
}: FormV2Props<Values>) {
  const ownForm = useForm<Values>({ mode: "onChange", defaultValues: { ...defaultValues, ...values } as DefaultValues<Values> });
  const form = formContext ?? ownForm;
  const [submitListeners] = useState(() => new Set<() => void>());
  const { isSubmitting } = useFormState({ control: form.control });
  useLatestValues(form, values);

  useEffect(() => {
    onReset?.(form.reset);
  }, [form.reset, onReset]);

  async function handOver(validValues: Values) {
    const listeners = [...submitListeners];
    const answer = await onSuccess?.(validValues);
    for (const listener of listeners) listener();
    return answer;
  }

  async function submit(event: SyntheticEvent) {
    const element = event.target as HTMLFormElement;
    let answer: unknown;
    const take = async (values: Values) => {
      answer = await handOver(values);
    };
    // The first field that is refused then gets the focus, which it couldn't take in an inert form.
    const letFocusIn = () => {
      element.inert = false;
    };
    await form.handleSubmit(take, letFocusIn)(event).catch(console.error);
    return answer;
  }

  return (
    <FormProvider {...form}>
      <SubmitListenersContext value={submitListeners}>
        <RestingForm autoComplete="off" {...props} isResting={isSubmitting} onSubmit={submit} />
      </SubmitListenersContext>
    </FormProvider>
  );
}
