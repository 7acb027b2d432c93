import { createContext, type ReactNode, use, useEffect, useEffectEvent, useRef, useState } from "react";

export type StepDescriptor = {
  id?: string;
  title?: ReactNode;
  description?: ReactNode;
  content?: ReactNode;
  /** Drawn under the content, usually a `StepperActions`. */
  actions?: ReactNode;
  canNavigatePrev?: boolean;
  canNavigateNext?: boolean;
  onStepEnter?: () => void;
  onStepLeave?: () => void;
};

type Stepper = {
  currentStepIndex: number;
  currentStep: StepDescriptor | undefined;
  totalSteps: number;
  isFirstStep: boolean;
  isLastStep: boolean;
  canGoBack: boolean;
  canGoNext: boolean;
  visitedSteps: number[];
  actions: { next: () => void; prev: () => void; goTo: (index: number) => void; reset: () => void };
};

type Props = {
  steps: StepDescriptor[];
  initialStep?: number;
  onStepChange?: (index: number, step: StepDescriptor) => void;
  onComplete?: () => void;
  children?: ReactNode;
};

const StepperContext = createContext<Stepper | undefined>(undefined);

/** Keeps a wizard's place. Back follows the steps that were visited, not their numbers. */
export function StepperProvider({ steps, initialStep = 0, onStepChange, onComplete, children }: Props) {
  const [visitedSteps, setVisitedSteps] = useState([initialStep]);
  const index = visitedSteps[visitedSteps.length - 1];
  const step: StepDescriptor | undefined = steps[index];
  const isFirstStep = index === 0;
  const isLastStep = index === steps.length - 1;
  const canGoBack = !isFirstStep && visitedSteps.length > 1 && step?.canNavigatePrev !== false;
  const canGoNext = !isLastStep && step?.canNavigateNext !== false;

  const entered = useRef<number>(undefined);
  const enterStep = useEffectEvent(() => step?.onStepEnter?.());
  useEffect(() => {
    if (entered.current !== index) enterStep();
    entered.current = index;
  }, [index]);

  function show(history: number[]) {
    const target = history[history.length - 1];
    setVisitedSteps(history);
    onStepChange?.(target, steps[target]);
  }

  function goTo(target: number) {
    if (!steps[target] || target === index) return;
    step?.onStepLeave?.();
    show([...visitedSteps, target]);
  }

  function next() {
    if (isLastStep) onComplete?.();
    if (canGoNext) goTo(index + 1);
  }

  function prev() {
    if (!canGoBack) return;
    step?.onStepLeave?.();
    show(visitedSteps.slice(0, -1));
  }

  const stepper: Stepper = {
    currentStepIndex: index,
    currentStep: step,
    totalSteps: steps.length,
    isFirstStep,
    isLastStep,
    canGoBack,
    canGoNext,
    visitedSteps,
    actions: { next, prev, goTo, reset: () => show([initialStep]) },
  };

  return <StepperContext value={stepper}>{children}</StepperContext>;
}

export function useStepper(): Stepper {
  const stepper = use(StepperContext);
  if (!stepper) throw new Error("useStepper needs a StepperProvider around it.");
  return stepper;
}
