/*
 * Edits a phone number through a country picker and a text input. Typing goes to `setText` and
 * choosing a country to `setCountry`, both from `usePhoneValues`, which also supplies the country
 * shown and the validation. The text is shown as typed until the focus leaves, then grouped for
 * the country.
 */
import Box from "@mui/material/Box";
import { useState } from "react";
import { useWatch } from "react-hook-form";
import { FormTextField, type FormTextFieldProps } from "~/ui/form/FormTextField";
import { withSlotProps } from "~/ui/form/TextField";
import { DialCodePicker } from "./DialCodePicker";
import { groupedNumber } from "./phoneNumber";
import { usePhoneValues } from "./usePhoneValues";

type Props = Omit<FormTextFieldProps, "onValueChange"> & {
  /** Gets the full number after a keystroke or a change of country. */
  onValueChange?: (fullNumber: string) => void;
};

const fieldStyle = {
  "& .MuiInputBase-root": { pl: 0 },
  "& .MuiInputLabel-root": { ml: "65px", "&.MuiInputLabel-shrink": { ml: "5px" } },
  "& legend": { ml: "5px" },
};

/** A phone number with its country. Load and save `name` + "Intl"; `name` holds the national part as it was typed. */
export function IntlTelFormTextField({ name, validation, slotProps, onChange, onFocus, onValueChange, ...props }: Props) {
  const { country, intl, validate, setCountry, setText } = usePhoneValues(name, onValueChange);
  // Grouping changes only what is shown: "2079460958" in the form appears as "20 7946 0958" for
  // the United Kingdom.
  const national: string = useWatch({ name }) ?? "";
  const [isFocused, setIsFocused] = useState(false);
  // Regrouping the digits under the user's hands would move the caret.
  const [isTyping, setIsTyping] = useState(false);
  // A single function is wrapped under the key `own`, so that it can stand beside the phone check;
  // a record of rules is spread next to it.
  const ownRules = typeof validation?.validate === "function" ? { own: validation.validate } : validation?.validate;

  return (
    <Box
      onBlur={() => {
        // Blur events bubble in React, so leaving the input or the picker button ends up here.
        setIsFocused(false);
        setIsTyping(false);
      }}
      sx={{ width: "100%", flex: { md: 1 }, opacity: props.disabled ? 0.5 : 1, ...fieldStyle }}
    >
      <FormTextField
        type="tel"
        {...props}
        name={name}
        validation={{ ...validation, validate: { validate, ...ownRules } }}
        value={isTyping ? national : groupedNumber(national, country)}
        onFocus={(event) => {
          setIsFocused(true);
          onFocus?.(event);
        }}
        onChange={(event) => {
          // Set on a change and not on focus, so merely entering the field keeps the grouping.
          setIsTyping(true);
          setText(event.target.value);
          onChange?.(event);
        }}
        slotProps={withSlotProps(
          {
            input: { startAdornment: <DialCodePicker country={country} onChange={setCountry} disabled={props.disabled} /> },
            inputLabel: { shrink: isFocused || national !== "" || Boolean(props.placeholder) },
          },
          slotProps,
        )}
      />
      <input type="hidden" name={intl.name} value={intl.value ?? ""} />
    </Box>
  );
}
