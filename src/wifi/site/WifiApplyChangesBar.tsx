/*
 * Draws the buttons that close the Wi-Fi form, in two sets chosen by the pending count, a failed
 * apply and whether the footer's submit is disabled. The footer serves a form with nothing staged;
 * the row serves staged changes, or another try after a failure.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { FormActions } from "~/ui/form/FormActions";

type Props = {
  pendingChangesCount: number;
  applyFailed?: boolean;
  isDiscarding?: boolean;
  isPushing?: boolean;
  /** Disables the row for staged changes, not the form's footer. */
  disabled?: boolean;
  /** Disables the footer's "Apply Changes", not the row's. */
  isSubmitButtonDisabled?: boolean;
  onCancel(): void;
  onDiscard(): void;
};

/** Stands inside a form: either "Apply Changes" submits it. */
export function WifiApplyChangesBar(props: Props) {
  const { applyFailed, disabled = false, isSubmitButtonDisabled } = props;
  // Decides what the row's left button does: with staged changes it discards them, and after a
  // failed apply with none left it cancels.
  const hasPendingChanges = props.pendingChangesCount > 0;
  // The conditions overlap on purpose of neither: with 2 pending changes and
  // `isSubmitButtonDisabled`, both sets are drawn; with 2 pending and an enabled submit, the row
  // alone. A failed apply hides the footer in each case.
  return (
    <>
      {!applyFailed && (!hasPendingChanges || isSubmitButtonDisabled) && (
        <FormActions
          rightAligned
          confirmButtonContent="Apply Changes"
          confirmButtonDisabled={isSubmitButtonDisabled}
          onCancel={props.onCancel}
        />
      )}
      {(hasPendingChanges || applyFailed) && (
        <Stack direction="row" sx={{ justifyContent: "flex-end", flexWrap: "wrap", gap: 3, py: 5 }}>
          {hasPendingChanges ? (
            <Button
              size="large"
              variant="outlined"
              loading={props.isDiscarding}
              disabled={disabled || props.isPushing}
              onClick={() => props.onDiscard()}
            >
              Discard Changes
            </Button>
          ) : (
            <Button size="large" variant="outlined" disabled={disabled} onClick={() => props.onCancel()}>
              Cancel
            </Button>
          )}
          <Button type="submit" size="large" variant="contained" loading={props.isPushing} disabled={disabled}>
            Apply Changes
          </Button>
        </Stack>
      )}
    </>
  );
}
