import Button, { type ButtonProps } from "@mui/material/Button";
import { use } from "react";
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

function StatefulButton({ isBlocked, isButtonEnabled, isLoading, disabled, ...props }: SubmitButtonProps & { isBlocked: boolean }) {
  const isDisabled = !isButtonEnabled && (isBlocked || disabled);
  return <Button type="submit" size="large" variant="contained" loading={Boolean(isLoading)} disabled={isDisabled} {...props} />;
}
