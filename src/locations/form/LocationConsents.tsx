/*
 * Asks for the three consents that a new location needs, as required checkboxes of the surrounding
 * form. Two of them contain a button that opens the document in question, and one dialog host
 * shows whichever was asked for. Each checkbox listens for its own error and prints it underneath.
 */
import FormHelperText from "@mui/material/FormHelperText";
import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";
import { useFormState } from "react-hook-form";
import { DocumentButton } from "~/auth/terms/DocumentButton";
import { useConsents } from "~/auth/terms/useConsents";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { FormField } from "~/ui/form/FormField";
import { formErrorMessages, type LocationFormValues } from "./LocationFormValues";

/**
 * Links with a `#` in their address are made to look like plain text and ignore the pointer, so
 * that a click inside a document doesn't change the page's address. Other links in the dialog keep
 * working.
 */
const inertAnchors = { "& a[href*='#']": { pointerEvents: "none", color: "inherit", textDecoration: "none" } };

export function LocationConsents() {
  const { dialog, onCloseDialog, isLoading, contentDialog, onClickTermsOfService, onClickPrivacyPolicy } = useConsents();
  return (
    <Stack spacing={1}>
      <Consent id="tos" name="termsOfService">
        I agree to the <DocumentButton onShow={onClickTermsOfService}>Velmora Terms of Use.</DocumentButton>
      </Consent>
      <Consent id="privacyPolicy" name="privacyPolicy">
        I agree to the <DocumentButton onShow={onClickPrivacyPolicy}>Velmora Privacy Policy.</DocumentButton>
      </Consent>
      <Consent name="consent">I have the customer's consent to enable and use Velmora within this location.</Consent>
      <DialogHost dialog={dialog} closeDialog={onCloseDialog} isLoading={isLoading} wrapperSx={inertAnchors} {...contentDialog} />
    </Stack>
  );
}

/**
 * The names are keys of `LocationFormValues`, which lets the same `name` serve for the field, the
 * subscription and the error lookup.
 */
type ConsentProps = { id?: string; name: "termsOfService" | "privacyPolicy" | "consent"; children: ReactNode };

function Consent({ id, name, children }: ConsentProps) {
  // Subscribes to this one field, so an error in another consent doesn't render this one again. It
  // takes the form from the context, so a consent has to stand inside the form's provider.
  const { errors } = useFormState<LocationFormValues>({ name });
  // An unticked box holds `false`, which breaks the `required` rule and puts the message below the
  // label. The `alert` role has it read out when it appears.
  return (
    <div>
      <FormField
        type="checkbox"
        id={id}
        name={name}
        label={children}
        validation={{ required: formErrorMessages.required }}
        slotProps={{ input: { "aria-required": true } }}
      />
      {errors[name] && (
        <FormHelperText error role="alert" sx={{ mt: -1, ml: 4.5 }}>
          {errors[name].message}
        </FormHelperText>
      )}
    </div>
  );
}
