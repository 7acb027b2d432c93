/*
 * Draws a phone field from a country list and a text input, both kept in the one state `entry`.
 * The international number is derived from it on each render, and goes into the hidden input and
 * to `onChange`. In the other direction, a changed `value` is read back into the entry, unless it
 * is the number the field already stands for.
 */
import { styled } from "@mui/material/styles";
import { type CountryCode, getCountries, getCountryCallingCode, isSupportedCountry } from "libphonenumber-js/min";
import { memo, useEffect, useEffectEvent, useState } from "react";
import { colors, sizes } from "../theme/ThemeTokens";
import { focusRing } from "./fieldLook";
import { Input, type InputProps } from "./Input";
import { internationalNumber, isValidPhone, readPhoneEntry } from "./phoneEntry";

type Props = Omit<InputProps, "value" | "defaultValue"> & { value?: string | null; defaultValue?: string | null };

/** Submits the international number under `name`, and the typed text under "_intltelinput_" and `name`. */
export function IntlTelInput({ name, value, defaultValue, onChange, ...inputProps }: Props) {
  // An empty string counts as given; only null and undefined fall through to `defaultValue`.
  const given = value ?? defaultValue ?? "";
  const [entry, setEntry] = useState(() => readPhoneEntry(given, "US"));
  const [followed, setFollowed] = useState(given);
  // "(201) 555-0123" under US gives "+12015550123". With no digits typed, the dial code remains:
  // "+1".
  const number = internationalNumber(entry);

  // Setting state while rendering makes React render again at once, and `followed` keeps that from
  // looping. The inner check protects the typing: a caller handing back "+12015550123" would
  // otherwise turn "(201) 555-0123" into "2015550123".
  if (given !== followed) {
    setFollowed(given);
    if (given !== number) setEntry(readPhoneEntry(given, entry.country));
  }

  // Reaches the latest `onChange` without depending on it, so a caller's inline function doesn't
  // cause a report on each render. The effect also runs on mounting, so the caller hears the
  // number before anything is typed.
  const announce = useEffectEvent((next: string) => onChange?.(next));
  useEffect(() => void announce(number), [number]);

  // Judges the typed text under the chosen country. A caller's own `validators` replace this check
  // rather than add to it.
  const formatCheck = {
    method: (text: string) => isValidPhone({ ...entry, text }),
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
        value={entry.text}
        onChange={(text) => setEntry((current) => (text === current.text ? current : readPhoneEntry(text, current.country)))}
        startAdornment={
          <CountryChoice country={entry.country} disabled={inputProps.disabled} onChange={(country) => setEntry({ ...entry, country })} />
        }
      />
      <Input type="hidden" name={name} value={number} />
    </>
  );
}

// The native list lies unseen over the short form, so that phones show their own picker.
const DialCode = styled("span")(({ theme }) => ({
  position: "relative",
  paddingRight: sizes.xsmall,
  borderRight: `1px solid ${colors.gray.light}`,
  fontWeight: 400,
  whiteSpace: "nowrap",
  "& > span::after": { content: '" ▾"', color: colors.gray.mid },
  "& select": { position: "absolute", inset: "-8px 0", width: "100%", opacity: 0, fontSize: sizes.normal, cursor: "pointer" },
  "&:has(:focus-visible)": focusRing(theme),
}));

type CountryChoiceProps = { country: CountryCode; disabled?: boolean; onChange: (country: CountryCode) => void };

/**
 * Screen readers skip the short form and get the list, which has its own label.
 * `isSupportedCountry` narrows the list's plain string to a `CountryCode`.
 */
function CountryChoice({ country, disabled, onChange }: CountryChoiceProps) {
  return (
    <DialCode>
      <span aria-hidden>
        {country} +{getCountryCallingCode(country)}
      </span>
      <select
        aria-label="Country"
        value={country}
        disabled={disabled}
        onChange={({ target }) => isSupportedCountry(target.value) && onChange(target.value)}
      >
        <CountryOptions />
      </select>
    </DialCode>
  );
}

/**
 * Takes no props, so `memo` spares naming and sorting the countries again at each keystroke. The
 * order follows the English names, not the codes.
 */
const CountryOptions = memo(function CountryOptions() {
  const names = new Intl.DisplayNames("en", { type: "region" });
  return getCountries()
    .map((code) => ({ code, name: names.of(code) ?? code }))
    .sort((a, b) => a.name.localeCompare(b.name))
    .map(({ code, name }) => <option key={code} value={code}>{`${name} +${getCountryCallingCode(code)}`}</option>);
});
