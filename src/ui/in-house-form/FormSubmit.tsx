/*
 * Renders a form's submit button, blocked while the form is invalid, validating or submitting, and
 * resting during a cooldown. It doesn't watch for submits itself: it leaves `startCooldown` with
 * the listeners that the surrounding form provides.
 */
import Box from "@mui/material/Box";
import type { ButtonProps } from "@mui/material/Button";
import { use, useEffect } from "react";
import { useFormState } from "react-hook-form";
import { SubmitListenersContext } from "../form/FormV2";
import { absolutelyCentered } from "../theme/ThemeTokens";
import { Button } from "./Button";
import { type CooldownProps, useCooldown } from "./useCooldown";

/** With a cooldown, the button rests for that long after each submit whose handler did not throw. */
export function FormSubmit({ children = "Submit", disabled, cooldownId, cooldownTimeSeconds, ...props }: ButtonProps & CooldownProps) {
  const { isValid, isSubmitting, isValidating } = useFormState();
  // Without an id or a length above zero, `onCooldown` stays false and `startCooldown` does
  // nothing.
  const { onCooldown, timeLeft, startCooldown } = useCooldown({ cooldownId, cooldownTimeSeconds });
  const submitListeners = use(SubmitListenersContext);

  // Has no dependency list on purpose: `startCooldown` is a new function on each render, so the
  // old one must be swapped for the one that knows the latest record.
  useEffect(() => {
    submitListeners?.add(startCooldown);
    return () => void submitListeners?.delete(startCooldown);
  });

  const isBlocked = disabled || !isValid || isSubmitting || isValidating;
  return (
    <Button type="submit" size="large" variant="contained" loading={isSubmitting} {...props} disabled={isBlocked || onCooldown}>
      {onCooldown && !isBlocked && (
        <Box component="span" role="timer" sx={absolutelyCentered}>
          ...{timeLeft}
        </Box>
      )}
      <span style={{ opacity: onCooldown ? 0 : 1 }}>{children}</span>
    </Button>
  );
}
