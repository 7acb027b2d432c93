import Button, { type ButtonProps } from "@mui/material/Button";
import { useForkRef } from "@mui/material/utils";
import { use, useEffect, useLayoutEffect, useRef } from "react";
import { useFormContext, useFormState } from "react-hook-form";
import { LegacyFormContext } from "../older/form/LegacyFormContext";

export type SubmitButtonProps = ButtonProps & {
  /** Enables the button whatever the form's state and `disabled` say. */
  isButtonEnabled?: boolean;
  isLoading?: boolean;
};

/** Follows the surrounding form, of either generation. Outside the form element, as in a dialog, give it the form's id as `form`. */
export function SubmitButton(props: SubmitButtonProps) {
  const hasController = Boolean(useFormContext());
  const legacyForm = use(LegacyFormContext);
  if (hasController) return <ControllerButton {...props} />;
  return <StatefulButton {...props} isBlocked={!legacyForm.isComplete || Boolean(legacyForm.isLoading)} />;
}

function ControllerButton({ isLoading, ...props }: SubmitButtonProps) {
  const { isValid, isSubmitting } = useFormState();
  return <StatefulButton {...props} isBlocked={isSubmitting || !isValid} isLoading={isSubmitting || isLoading} />;
}

function StatefulButton({ isBlocked, isButtonEnabled, isLoading, disabled, ref, ...props }: SubmitButtonProps & { isBlocked: boolean }) {
  const isDisabled = !isButtonEnabled && (isBlocked || disabled);
  const button = useForkRef(ref, useFocusKeptByForm(Boolean(isDisabled || isLoading)));
  return (
    <Button ref={button} type="submit" size="large" variant="contained" loading={Boolean(isLoading)} disabled={isDisabled} {...props} />
  );
}

/** A button that is disabled by its own press drops the focus. Its form holds it meanwhile, also for a dialog to return to. */
function useFocusKeptByForm(isDisabled: boolean) {
  const ref = useRef<HTMLButtonElement>(null);
  useLayoutEffect(() => {
    const button = ref.current;
    const form = button?.form;
    if (!form || !isDisabled || document.activeElement !== button) return;
    form.tabIndex = -1;
    form.style.outline = "none";
    form.focus({ preventScroll: true });
  }, [isDisabled]);

  // Later than a closing dialog gives the focus back.
  useEffect(() => {
    const button = ref.current;
    if (!isDisabled && button && document.activeElement === button.form) button.focus({ preventScroll: true });
  }, [isDisabled]);
  return ref;
}
