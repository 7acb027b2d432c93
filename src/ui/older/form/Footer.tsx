/*
 * Draws a bar that sticks to the bottom of its scrolling area, with optional extra content, a
 * cancel button and a submit button. The cancel button runs what `useCancelAction` makes of
 * `closeAction` and `onCancel`, and rests while the form submits. The confirm button has no click
 * handler here: `FormSubmit` receives its look, its disabled state and the cooldown settings.
 */
import Box from "@mui/material/Box";
import { useFormState } from "react-hook-form";
import type { FormActionsProps } from "../../form/FormActions";
import { type CancelProps, useCancelAction } from "../../form/useCancelAction";
import { Button } from "../../in-house-form/Button";
import { FormSubmit } from "../../in-house-form/FormSubmit";
import type { CooldownProps } from "../../in-house-form/useCooldown";
import { classNames } from "../../theme/namedTokens";
import { colors, mediaQueries } from "../../theme/ThemeTokens";

/**
 * Spells out six prop names, from `closeButtonContent` to `showConfirm`. `Pick` checks them
 * against `FormActionsProps`, so renaming one there fails to compile here.
 */
type ButtonChoices = `${"close" | "confirm"}Button${"Content" | "Id"}` | `show${"Close" | "Confirm"}`;

type Props = CancelProps &
  CooldownProps &
  Pick<FormActionsProps, ButtonChoices | "confirmButtonDisabled" | "confirmColor" | "rightContent"> & {
    shadowless?: boolean;
    stackOnMobile?: boolean;
    className?: string;
  };

/**
 * The colour token is set inside `rgba()`, so it has to be bare channel numbers and not a complete
 * colour.
 */
const bar = {
  position: "sticky",
  bottom: 0,
  display: "flex",
  alignItems: "center",
  justifyContent: "flex-end",
  gap: "1rem",
  padding: "2rem",
  backgroundColor: `rgba(${colors.rgb.grayLightest}, 0.9)`,
  // Keeps the text that scrolls underneath from reading as part of the buttons.
  backdropFilter: "blur(8px)",
  [mediaQueries.forPhoneOnly]: { padding: "1rem" },
};
/**
 * The negative offset casts the shadow upwards, onto the content above the bar.
 */
const shadow = { boxShadow: "0 -1px 3px rgba(0, 0, 0, 0.12)" };
/**
 * Has to follow `bar` in the `sx` list, where later entries win; the phone padding from `bar`
 * still applies.
 */
const stacked = { [mediaQueries.forPhoneOnly]: { flexDirection: "column", justifyContent: "center" } };

/** Cancel and Save at the foot of a `FormPage`. It must stand inside an in-house `Form`. */
export function Footer({
  closeButtonContent = "Cancel",
  closeButtonId,
  closeAction,
  onCancel,
  showClose = true,
  confirmButtonContent = "Save",
  confirmButtonId,
  confirmButtonDisabled,
  confirmColor = "primary",
  showConfirm = true,
  cooldownId,
  cooldownTimeSeconds,
  shadowless = false,
  stackOnMobile = false,
  rightContent,
  className,
}: Props) {
  // Called without arguments, this reads the form from react-hook-form's context. Taking just
  // `isSubmitting` also keeps the footer from rendering again when other form state changes.
  const { isSubmitting } = useFormState();
  const cancel = useCancelAction({ closeAction, onCancel });
  return (
    <Box className={classNames("Footer__wrapper", className)} sx={[bar, !shadowless && shadow, stackOnMobile && stacked]}>
      {rightContent}
      {showClose && (
        <Button id={closeButtonId} variant="text" size="large" disabled={isSubmitting} onClick={cancel}>
          {closeButtonContent}
        </Button>
      )}
      {showConfirm && (
        <FormSubmit
          id={confirmButtonId}
          color={confirmColor}
          disabled={confirmButtonDisabled}
          cooldownId={cooldownId}
          cooldownTimeSeconds={cooldownTimeSeconds}
        >
          {confirmButtonContent}
        </FormSubmit>
      )}
    </Box>
  );
}
