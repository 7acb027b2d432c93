import ArrowBackIcon from "@mui/icons-material/ArrowBack";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import { type ComponentType, type SetStateAction, useCallback, useState } from "react";
import { StepperProvider, useStepper } from "./StepperProvider";
import { type StepButtons, withStepDefaults } from "./withStepDefaults";

export type StepDialogStep<Data> = StepButtons & { title: string; Content: ComponentType<StepContentProps<Data>>; onNext?(): void };

export type StepContentProps<Data> = {
  index: number;
  step: StepDialogStep<Data>;
  sharedData: Data | undefined;
  setSharedData(change: SetStateAction<Data | undefined>): void;
  toggleEnableNext(isEnabled: boolean, index: number): void;
};

type ActionsProps<Data> = ReturnType<typeof useStepDialogState<Data>> & { onClose(): void };

type Props<Data> = {
  steps: StepDialogStep<Data>[];
  initialStep?: number;
  initialData?: Data;
  isOpen: boolean;
  id?: string;
  width?: number | string;
  height?: number | string;
  onStepChange?(step: StepDialogStep<Data>): void;
  onClose(): void;
  onFinish?(): void;
  /** Keeps step and data while the dialog is closed. */
  persist?: boolean;
  DialogActionsComponent?: ComponentType<ActionsProps<Data>>;
};

function useStepDialogState<Data>({ initialData, persist = true, onStepChange, onFinish, onClose, ...props }: Props<Data>) {
  const { currentStepIndex: currentStep, isFirstStep, isLastStep, actions } = useStepper();
  const [sharedData, setData] = useState(initialData);
  const [nextByIndex, setNextByIndex] = useState<Record<number, boolean>>({});
  const steps = withStepDefaults(props.steps.map((step, index) => ({ ...step, canClickNext: nextByIndex[index] ?? step.canClickNext })));
  const step = steps[currentStep];
  const toggleEnableNext = useCallback(
    (isEnabled: boolean, index: number) => setNextByIndex((all) => ({ ...all, [index]: isEnabled })),
    [],
  );

  function moveTo(index: number) {
    actions.goTo(index);
    onStepChange?.(steps[index]);
  }

  return {
    steps,
    step,
    currentStep,
    sharedData,
    toggleEnableNext,
    disableNext: !step.canClickNext,
    disableBack: isFirstStep || !step.canClickBack,
    setSharedData(change: SetStateAction<Data | undefined>) {
      if (initialData === undefined) throw new Error("Initial data is not provided.");
      setData(change);
    },
    handleNextStep() {
      moveTo(isLastStep ? currentStep : currentStep + 1);
      (isLastStep ? onFinish : step.onNext)?.();
    },
    handleBackStep: () => moveTo(Math.max(0, currentStep - 1)),
    handleClose() {
      if (!persist) {
        actions.reset();
        setNextByIndex({});
        setData(initialData);
      }
      onClose();
    },
  };
}

function StepDialogActions<Data>({
  step,
  currentStep,
  disableBack,
  disableNext,
  handleBackStep,
  handleNextStep,
  onClose,
}: ActionsProps<Data>) {
  const named = (id: string) => ({ id, "aria-labelledby": id });
  return (
    <DialogActions>
      <Button
        {...named(`step-dialog-back-${currentStep}`)}
        variant="text"
        startIcon={<ArrowBackIcon />}
        disabled={disableBack}
        onClick={handleBackStep}
        sx={{ mr: "auto", visibility: currentStep === 0 ? "hidden" : undefined }}
      >
        {step.backButtonText}
      </Button>
      <Button {...named("step-dialog-cancel")} variant="text" onClick={onClose}>
        {step.cancelButtonText}
      </Button>
      <Button
        {...named(`step-dialog-next-${currentStep}`)}
        variant="text"
        disabled={disableNext}
        loading={step.isLoadingNext}
        onClick={handleNextStep}
      >
        {step.nextButtonText}
      </Button>
    </DialogActions>
  );
}

function StepWindow<Data>(props: Props<Data>) {
  const { id, isOpen, width = "auto", height = "auto", onClose, DialogActionsComponent = StepDialogActions } = props;
  const state = useStepDialogState(props);
  const { step, currentStep, sharedData, setSharedData, toggleEnableNext, handleClose } = state;
  return (
    <Dialog id={id} data-testid="step-dialog" open={isOpen} onClose={handleClose} slotProps={{ transition: { onExited: handleClose } }}>
      <DialogTitle>{step.title}</DialogTitle>
      <DialogContent dividers sx={{ width, height }}>
        <step.Content index={currentStep} {...{ step, sharedData, setSharedData, toggleEnableNext }} />
      </DialogContent>
      <DialogActionsComponent {...state} onClose={onClose} />
    </Dialog>
  );
}

/** A wizard in a dialog, whose steps share one piece of data. */
export function StepDialog<Data>(props: Props<Data>) {
  return (
    <StepperProvider steps={props.steps} initialStep={props.initialStep}>
      <StepWindow {...props} />
    </StepperProvider>
  );
}
