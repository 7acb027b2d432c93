/*
 * Draws the text inputs and the password field of the sign-up form, and defines its empty values,
 * from which the type of the form is derived. It has to stand inside a react-hook-form provider,
 * because useFormContext finds the form there. The two consents belong to the same values but are
 * drawn by other components.
 */
import Stack from "@mui/material/Stack";
import { useFormContext } from "react-hook-form";
import { PasswordField } from "~/ui/fields/password/PasswordField";
import { FormTextField } from "~/ui/form/FormTextField";
import { useAutofillDetection } from "~/ui/form/useAutofillDetection";
import { emailRegex, postalCodeRegex } from "~/ui/validators/patterns";

export const emptyAccountForm = {
  firstName: "",
  lastName: "",
  companyName: "",
  zipCode: "",
  email: "",
  confirmEmail: "",
  password: "",
  tos: false,
  privacypolicy: false,
};

export type CreateAccountFormFields = typeof emptyAccountForm;

const autofilledNames = ["firstName", "lastName", "companyName", "zipCode", "email", "confirmEmail"];
const emailPattern = { value: emailRegex, message: "Please enter a valid email address" };

export function CreateAccountFields() {
  const { getValues, trigger } = useFormContext<CreateAccountFormFields>();
  const { isUsingAutofill } = useAutofillDetection(autofilledNames);
  // Props of a required field, whose label doubles as its placeholder. The postal code is optional
  // and therefore spells out its own.
  const text = (label: string) => ({ label, placeholder: label, required: true, allowShrink: !isUsingAutofill });
  // Adds a cap of 50 characters, used for the two personal names and the company.
  const name = (label: string) => ({ ...text(label), slotProps: { htmlInput: { maxLength: 50 } } });

  return (
    <Stack spacing={5}>
      <FormTextField name="firstName" {...name("First Name")} autoComplete="given-name" autoFocus />
      <FormTextField name="lastName" {...name("Last Name")} autoComplete="family-name" />
      <FormTextField name="companyName" {...name("Company Name")} autoComplete="organization" />
      <FormTextField
        name="zipCode"
        label="ZIP/Postal Code (Optional)"
        placeholder="ZIP/Postal Code"
        allowShrink={!isUsingAutofill}
        autoComplete="postal-code"
        validation={{ pattern: { value: postalCodeRegex, message: "Please enter a valid US ZIP / Canadian Postal Code" } }}
      />
      <FormTextField
        name="email"
        {...text("Email")}
        type="email"
        autoComplete="email"
        validation={{ pattern: emailPattern }}
        onValueChange={(email) => email && getValues("confirmEmail") && trigger("confirmEmail")}
      />
      <FormTextField
        name="confirmEmail"
        {...text("Confirm Email")}
        type="email"
        autoComplete="off"
        validation={{ pattern: emailPattern, validate: (repeated, { email }) => repeated === email || "Email fields must match" }}
      />
      <PasswordField />
    </Stack>
  );
}
