import ChevronLeftIcon from "@mui/icons-material/ChevronLeft";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import type { SxProps, Theme } from "@mui/material/styles";
import type { ReactNode } from "react";
import { sxList } from "../theme/sxList";
import { useStepper } from "./StepperProvider";

type Props = {
  confirmText?: ReactNode;
  confirmEndIcon?: ReactNode;
  confirmDisabled?: boolean;
  /** Called before moving on; the last step submits the surrounding form instead. */
  confirmCallback?: () => void;
  cancelDisabled?: boolean;
  onClose?: () => void;
  /** Each serves as the button's id and its test id. */
  ids?: { back?: string; cancel?: string; confirm?: string };
  sx?: SxProps<Theme>;
};

const barStyle = { display: "flex", flexDirection: { xs: "column", sm: "row" }, justifyContent: "flex-end", gap: 2, mt: 1 };
const named = (id?: string) => ({ id, "data-testid": id });

export function StepperActions({
  confirmText = "Continue",
  confirmEndIcon,
  confirmDisabled = false,
  confirmCallback,
  cancelDisabled = false,
  onClose,
  ids = {},
  sx,
}: Props) {
  const { isFirstStep, isLastStep, canGoBack, canGoNext, actions } = useStepper();

  function moveOn() {
    confirmCallback?.();
    actions.next();
  }

  return (
    <Box sx={sxList(barStyle, sx)}>
      {!isFirstStep && (
        <Button
          {...named(ids.back)}
          variant="text"
          startIcon={<ChevronLeftIcon />}
          disabled={!canGoBack}
          onClick={actions.prev}
          sx={{ mr: { sm: "auto" } }}
        >
          Back
        </Button>
      )}
      <Button {...named(ids.cancel)} variant="text" disabled={cancelDisabled} onClick={() => onClose?.()}>
        Cancel
      </Button>
      {/* Two elements: a button that became a submit button during its own click would submit. */}
      {isLastStep ? (
        <Button key="submit" {...named(ids.confirm)} type="submit" endIcon={confirmEndIcon} disabled={confirmDisabled}>
          {confirmText}
        </Button>
      ) : (
        <Button key="next" {...named(ids.confirm)} endIcon={confirmEndIcon} disabled={confirmDisabled || !canGoNext} onClick={moveOn}>
          {confirmText}
        </Button>
      )}
    </Box>
  );
}
