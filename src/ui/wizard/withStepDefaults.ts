/** What a step of a step dialog may say about the dialog's buttons. */
export type StepButtons = {
  canClickNext?: boolean | null;
  canClickBack?: boolean | null;
  isLoadingNext?: boolean | null;
  nextButtonText?: string | null;
  backButtonText?: string | null;
  cancelButtonText?: string | null;
};

export function withStepDefaults<Step extends StepButtons>(steps: Step[]) {
  return steps.map((step) => ({
    ...step,
    canClickNext: step.canClickNext ?? true,
    canClickBack: step.canClickBack ?? true,
    isLoadingNext: step.isLoadingNext ?? false,
    nextButtonText: step.nextButtonText ?? "Next",
    backButtonText: step.backButtonText ?? "Back",
    cancelButtonText: step.cancelButtonText ?? "Cancel",
  }));
}
