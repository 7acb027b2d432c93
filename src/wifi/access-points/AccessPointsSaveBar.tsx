/*
 * Shows a bar that sticks to the bottom, with the buttons for the current stage of a change.
 * During editing these are Cancel and Save; Save is a submit button, so it goes through validation
 * and the submit handler of the surrounding form instead of a callback. Outside editing they are
 * Discard and Apply for what is already staged, or nothing at all. The bar keeps no state of its
 * own.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { countText } from "~/services/format/pluralize";

type Props = {
  isEditing: boolean;
  isSaving: boolean;
  /** Somebody else's push or import is running. */
  isSiteBusy: boolean;
  cancelEditing(): void;
  totalChangesCount: number;
  applyFailed: boolean;
  isDiscarding: boolean;
  isPushing: boolean;
  onDiscard(): void;
  onPush(): void;
  disabled: boolean;
};

const bar = {
  position: "sticky",
  bottom: 0,
  zIndex: 2,
  bgcolor: "background.default",
  alignItems: "center",
  justifyContent: "flex-end",
  flexWrap: "wrap",
  gap: 2,
  py: 2,
};

export function AccessPointsSaveBar(props: Props) {
  const { isSaving, isSiteBusy, totalChangesCount, applyFailed, isDiscarding, isPushing, disabled } = props;

  // Editing comes first, so staged changes are not mentioned until it ends. A busy site blocks
  // Save but not Cancel. The two bars carry different keys, so React mounts new buttons; otherwise
  // it would reuse Save as Apply, along with its focus.
  if (props.isEditing) {
    return (
      <Stack key="editing" direction="row" sx={bar}>
        {isSiteBusy && !isSaving && <Typography color="textSecondary">The access points are busy. Your changes are kept.</Typography>}
        <Button size="large" variant="text" disabled={disabled || isSaving} onClick={() => props.cancelEditing()}>
          Cancel
        </Button>
        <Button type="submit" size="large" variant="contained" loading={isSaving} disabled={disabled || isSiteBusy}>
          Save
        </Button>
      </Stack>
    );
  }

  // A failed apply keeps the bar even at a count of 0, so the push can be repeated or discarded.
  if (totalChangesCount === 0 && !applyFailed) return null;
  return (
    <Stack key="staged" direction="row" sx={bar}>
      <Typography color="textSecondary" sx={{ flex: { xs: "100%", sm: "none" }, textAlign: "right" }}>
        {applyFailed ? "The last changes did not reach every access point." : countText(totalChangesCount, "pending change")}
      </Typography>
      <Button variant="outlined" loading={isDiscarding} disabled={disabled || isPushing} onClick={() => props.onDiscard()}>
        Discard Changes
      </Button>
      <Button variant="contained" loading={isPushing} disabled={disabled || isDiscarding} onClick={() => props.onPush()}>
        Apply Changes
      </Button>
    </Stack>
  );
}
