/*
 * Holds the registry in which fields keep their entries, and submits the values found there.
 * Fields change `inputs` in place and call `updateForm`, which works out completeness anew and
 * publishes it through the context. Submitting marks the form as loading, gathers the values by
 * name, and tells of a failure in an alert, or in a snackbar if the user has moved on.
 */
import { styled } from "@mui/material/styles";
import { type ComponentProps, use, useCallback, useMemo, useState } from "react";
import { failureKind, failureMessage, failureText } from "~/services/failure";
import { DialogContext } from "../../dialogs/DialogContext";
import { formStyles } from "../../form/formStyles";
import { RestingForm } from "../../form/Resting";
import { useIsStillShown } from "../../routing/useIsStillShown";
import { useSnackbar } from "../../snackbar/useSnackbar";
import { LegacyFormContext, type LegacyFormRegistry } from "./LegacyFormContext";

const Column = styled(RestingForm, { name: "Form" })(formStyles.wrapper);

export type LegacyFormProps<Values> = Omit<ComponentProps<"form">, "onSubmit"> & {
  /** Gets each field's value under its name. What it throws is shown in an alert. */
  onSubmit?: (values: Values) => unknown;
};

/**
 * An answered failure speaks with the server's text, under "Error" if its title is absent or
 * empty. Any other kind is put down to the connection.
 */
function describeFailure(failure: unknown) {
  if (failureKind(failure) === "answered")
    return { titleContent: failureMessage(failure)?.title || "Error", content: failureText(failure) };
  return {
    titleContent: "Connection Error",
    content: "We had trouble connecting to the server. Please check your internet connection and try again.",
  };
}

export function LegacyForm<Values = Record<string, unknown>>({ onSubmit, ...props }: LegacyFormProps<Values>) {
  const dialog = use(DialogContext);
  const isStillShown = useIsStillShown();
  const { enqueueErrorSnackbar } = useSnackbar();
  const [isLoading, setIsLoading] = useState(false);
  // A form without fields counts as complete. The `inputs` object made here is reused by each
  // later publication.
  const [registry, publish] = useState<Pick<LegacyFormRegistry, "inputs" | "isComplete">>({ inputs: {}, isComplete: true });
  const { inputs } = registry;

  // The fresh outer object is what makes React render again, since `inputs` itself stays the same.
  // For the same reason this callback keeps its identity. A required entry without `isComplete`
  // holds the form back; an optional one never does.
  const updateForm = useCallback(
    () => publish({ inputs, isComplete: Object.values(inputs).every((input) => !input.isRequired || input.isComplete) }),
    [inputs],
  );
  // Without the memo, each render of the form would hand its fields a new context and render them
  // all again.
  const context = useMemo(() => ({ ...registry, updateForm, isLoading }), [registry, updateForm, isLoading]);

  function tell(failure: unknown) {
    const { titleContent, content } = describeFailure(failure);
    if (isStillShown()) dialog?.open({ variant: "alert", color: "danger", confirmButtonContent: "OK", titleContent, content });
    // An alert would take the place of a question that the next screen asks.
    else enqueueErrorSnackbar(`${titleContent}: ${content}`);
  }

  async function submit() {
    setIsLoading(true);
    try {
      // Awaiting inside the `try` matters: a promise returned as it is would reject past the
      // `catch`, and loading would end too early.
      return await onSubmit?.(Object.fromEntries(Object.entries(inputs).map(([name, input]) => [name, input.value])) as Values);
    } catch (failure) {
      // A cancelled confirmation rejects with false: the user's own choice, and no failure.
      if (failure !== false) tell(failure);
    } finally {
      // Runs after success, failure and cancellation alike, so the form never stays loading once
      // the save has settled.
      setIsLoading(false);
    }
  }

  return (
    <LegacyFormContext value={context}>
      <Column {...props} onSubmit={submit} />
    </LegacyFormContext>
  );
}
