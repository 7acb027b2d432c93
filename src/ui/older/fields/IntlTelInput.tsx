/*
 * Keeps a country and the typed national text as one piece of state, and derives the international
 * number from both at each render. Typed text goes through `readEntry`, which may switch the
 * country, while the dial code picker changes the country and leaves the text alone. An effect
 * reports the derived number to the caller, and a hidden input carries it in the form.
 */
import Box from "@mui/material/Box";
import { type CountryCode, getCountryCallingCode, isValidPhoneNumber } from "libphonenumber-js/min";
import { useEffect, useEffectEvent, useState } from "react";
import { DialCodePicker } from "../../fields/phone/DialCodePicker";
import { fullNumber, INITIAL_COUNTRY, isPossibleNumber, splitFullNumber } from "../../fields/phone/phoneNumber";
import { colors, sizes } from "../../theme/ThemeTokens";
import { Input, type InputProps } from "./Input";

type Props = Omit<InputProps, "value" | "defaultValue"> & { value?: string | null; defaultValue?: string | null };

/** A text that brings its own dial code moves that into the country. */
const readEntry = (text: string, country: CountryCode) => splitFullNumber(text, country) ?? { country, national: text };

const dialCodeLook = { display: "flex", alignSelf: "stretch", ml: `-${sizes.small}`, borderRight: `1px solid ${colors.gray.light}` };

/** Submits the international number under `name`, and the typed text under "_intltelinput_" and `name`. */
export function IntlTelInput({ name, value, defaultValue, onChange, ...inputProps }: Props) {
  const given = value ?? defaultValue ?? "";
  const [{ country, national }, setEntry] = useState(() => readEntry(given, INITIAL_COUNTRY));
  const [followed, setFollowed] = useState(given);
  // Without a number to build, the bare dial code stands in, "+1" for the country "US", so the
  // hidden input is not empty.
  const number = fullNumber(national, country) || `+${getCountryCallingCode(country)}`;

  // Setting state during render takes over a new given value before the old one is painted;
  // `followed` limits this to once per change.
  if (given !== followed) {
    setFollowed(given);
    // A parent that stores what `onChange` told it hands back `number` itself. Reading that again
    // would replace the text as the user typed it.
    if (given !== number) setEntry(readEntry(given, country));
  }

  const announce = useEffectEvent((next: string) => onChange?.(next));
  // This also runs after the first render, so the caller hears the starting number without any
  // typing.
  useEffect(() => void announce(number), [number]);

  const formatCheck = {
    method: (text: string) => isPossibleNumber(text, country) && isValidPhoneNumber(fullNumber(text, country)),
    message: "Wrong phone number format",
    tooltip: "Phone number format should match international phone number pattern",
  };

  return (
    <>
      <Input
        type="tel"
        {...inputProps}
        name={name && `_intltelinput_${name}`}
        validators={inputProps.validators ?? [formatCheck]}
        value={national}
        onChange={(text) => text !== national && setEntry(readEntry(text, country))}
        startAdornment={
          <Box sx={dialCodeLook}>
            <DialCodePicker
              country={country}
              disabled={inputProps.disabled}
              onChange={(chosen) => setEntry({ country: chosen, national })}
            />
          </Box>
        }
      />
      <Input type="hidden" name={name} value={number} />
    </>
  );
}
