import { formErrorMessages } from "./LocationFormValues";

const MAX_NAME_LENGTH = 40;

/** The props of a field for a customer's or a location's name: at most 40 characters, no blank at either end. */
export function nameField({ required = true } = {}) {
  return {
    required,
    slotProps: { htmlInput: { maxLength: MAX_NAME_LENGTH } },
    validation: {
      required: required && formErrorMessages.required,
      pattern: { value: /^\S(.*\S)?$/, message: formErrorMessages.pattern },
      // Two long names can make a "Display As" that could not have been typed.
      maxLength: { value: MAX_NAME_LENGTH, message: `Must be at most ${MAX_NAME_LENGTH} characters` },
    },
  };
}
