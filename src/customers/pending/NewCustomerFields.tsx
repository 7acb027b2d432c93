import Stack from "@mui/material/Stack";
import { useRef } from "react";
import { useFormContext } from "react-hook-form";
import { formErrorMessages } from "~/locations/form/LocationFormValues";
import { FormField } from "~/ui/form/FormField";
import { type AcceptFormValues, fullName } from "./acceptance";

const MAX_NAME_LENGTH = 40;

const nameField = {
  required: true,
  fullWidth: true,
  slotProps: { htmlInput: { maxLength: MAX_NAME_LENGTH } },
  validation: {
    required: formErrorMessages.required,
    pattern: { value: /^\S(.*\S)?$/, message: formErrorMessages.pattern },
    // Two long names can make a "Display As" that could not have been typed.
    maxLength: { value: MAX_NAME_LENGTH, message: formErrorMessages.pattern },
  },
};

/** "Display As" follows the two names until the user writes one of their own. */
export function NewCustomerFields() {
  const { getValues, setValue } = useFormContext<AcceptFormValues>();
  const displayAs = useRef({ lastWritten: fullName(getValues()), isCustomised: false });

  function followNames() {
    const { lastWritten, isCustomised } = displayAs.current;
    const shown = getValues("displayAs");
    if (shown && (isCustomised || shown !== lastWritten)) return;
    const name = fullName(getValues());
    setValue("displayAs", name, { shouldValidate: true });
    displayAs.current = { lastWritten: name, isCustomised: false };
  }

  function noteTyping(typed: unknown) {
    if (!typed) displayAs.current.isCustomised = false;
    else if (typed !== fullName(getValues())) displayAs.current.isCustomised = true;
  }

  return (
    <Stack spacing={5} sx={{ mt: 4 }}>
      <Stack direction={{ xs: "column", md: "row" }} spacing={{ xs: 5, md: 3 }}>
        <FormField name="firstName" label="First Name" {...nameField} onValueChange={followNames} />
        <FormField name="lastName" label="Last Name" {...nameField} onValueChange={followNames} />
      </Stack>
      <FormField name="displayAs" label="Display As" {...nameField} onValueChange={noteTyping} />
      <div>
        <FormField type="switch" id="location-notifications" name="hasNotificationsEnabled" label="Notify me" />
      </div>
    </Stack>
  );
}
