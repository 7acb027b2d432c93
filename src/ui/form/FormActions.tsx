/*
 * Draws the row of buttons that ends a form: optional content first, then one to cancel and one to
 * submit. Both buttons are shown unless switched off. Cancelling goes through the action built
 * from `closeAction` and `onCancel`, while the state of submitting is left to `SubmitButton`.
 */
import Button, { type ButtonProps } from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import type { SxProps, Theme } from "@mui/material/styles";
import type { ReactNode } from "react";
import { sxList } from "../theme/sxList";
import { SubmitButton } from "./SubmitButton";
import { type CancelProps, useCancelAction } from "./useCancelAction";

export type FormActionsProps = CancelProps & {
  closeButtonContent?: ReactNode;
  closeVariant?: ButtonProps["variant"];
  closeButtonId?: string;
  showClose?: boolean;
  confirmButtonContent?: ReactNode;
  confirmButtonId?: string;
  confirmButtonDisabled?: boolean;
  confirmColor?: ButtonProps["color"];
  confirmVariant?: ButtonProps["variant"];
  isButtonEnabled?: boolean;
  isLoading?: boolean;
  showConfirm?: boolean;
  /** Stands before the buttons. */
  rightContent?: ReactNode;
  /** Drops the side padding. */
  rightAligned?: boolean;
  /** The id of the form to submit, where the bar is drawn outside it. */
  form?: string;
  sx?: SxProps<Theme>;
};

/**
 * Wraps, so that long button texts on a narrow screen go onto a second row.
 */
const bar = { alignItems: "center", justifyContent: "flex-end", flexWrap: "wrap", gap: 3, py: 5 };

export function FormActions({
  closeButtonContent = "Cancel",
  closeVariant = "text",
  closeButtonId,
  closeAction,
  onCancel,
  showClose = true,
  confirmButtonContent = "Save",
  confirmButtonId,
  confirmButtonDisabled,
  confirmColor = "primary",
  confirmVariant = "contained",
  isButtonEnabled,
  isLoading,
  showConfirm = true,
  rightContent,
  rightAligned,
  form,
  sx,
}: FormActionsProps) {
  // Called even when the cancel button is hidden, since hooks must run in the same order on every
  // render.
  const cancel = useCancelAction({ closeAction, onCancel });
  // Later `sx` entries win, so the caller's styles can override the bar's, side padding included.
  // The cancel button needs no `type`: Material UI makes its buttons "button", which does not
  // submit a surrounding form.
  return (
    <Stack direction="row" sx={[bar, { px: rightAligned ? 0 : 5 }, ...sxList(sx)]}>
      {rightContent}
      {showClose && (
        <Button id={closeButtonId} size="large" variant={closeVariant} onClick={cancel}>
          {closeButtonContent}
        </Button>
      )}
      {showConfirm && (
        <SubmitButton
          id={confirmButtonId}
          form={form}
          color={confirmColor}
          variant={confirmVariant}
          disabled={confirmButtonDisabled}
          isButtonEnabled={isButtonEnabled}
          isLoading={isLoading}
        >
          {confirmButtonContent}
        </SubmitButton>
      )}
    </Stack>
  );
}
