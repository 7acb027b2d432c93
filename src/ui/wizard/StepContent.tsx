import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useEffect, useId, useRef } from "react";
import { useStepper } from "./StepperProvider";

export function StepContent() {
  const { currentStep, currentStepIndex, isLastStep } = useStepper();
  const titleId = useId();
  const frame = useRef<HTMLDivElement>(null);
  const shownIndex = useRef(currentStepIndex);

  // The button that had the focus went away with its step.
  useEffect(() => {
    if (shownIndex.current !== currentStepIndex && !frame.current?.contains(document.activeElement)) frame.current?.focus();
    shownIndex.current = currentStepIndex;
  }, [currentStepIndex]);

  if (!currentStep) return null;
  const { title, description, content, actions } = currentStep;

  return (
    <Stack
      key={currentStepIndex}
      ref={frame}
      role="group"
      aria-labelledby={title ? titleId : undefined}
      tabIndex={-1}
      sx={{ gap: 3, outline: 0 }}
    >
      {title && (
        <Typography id={titleId} component="h2" sx={{ fontSize: "1.125rem", fontWeight: 700 }}>
          {title}
        </Typography>
      )}
      {description && (
        <Typography component="div" variant="body2">
          {description}
        </Typography>
      )}
      {/* Enter in a field submits a form that has no submit button, but not one whose first is disabled. */}
      {!isLastStep && <button type="submit" disabled hidden />}
      <div>{content}</div>
      {actions}
    </Stack>
  );
}
