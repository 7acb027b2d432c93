import { type CountryCode, getCountryCallingCode } from "libphonenumber-js/min";
import { useEffect, useRef, useState } from "react";
import { useController, useFormContext } from "react-hook-form";
import {
  countryOfDialCode,
  fullNumber,
  INITIAL_COUNTRY,
  isPossibleNumber,
  nationalDigits,
  splitFullNumber,
  splitStoredNumber,
} from "./phoneNumber";

/** Keeps a phone field's three form values in step: `name` (national part), `name` + "Intl" and `name` + "DialCode". */
export function usePhoneValues(name: string, onChange?: (fullNumber: string) => void) {
  const intlName = `${name}Intl`;
  const dialCodeName = `${name}DialCode`;
  const { getValues, setValue, resetField, trigger } = useFormContext();
  const intl = useController({ name: intlName, defaultValue: "" }).field;
  useController({ name: dialCodeName });

  // Only settles which of the countries with one dial code is shown; the code itself is the form's, and so follows a reset.
  const [preferred, setPreferred] = useState(INITIAL_COUNTRY);
  const currentCountry = () => {
    const storedCountry = splitFullNumber(getValues(intlName) ?? "", preferred)?.country;
    return countryOfDialCode(storedCountry ? getCountryCallingCode(storedCountry) : getValues(dialCodeName), preferred);
  };

  const knownNumber = useRef("");

  function write(national: string, country: CountryCode) {
    setPreferred(country);
    knownNumber.current = fullNumber(national, country);
    setValue(intlName, knownNumber.current, { shouldDirty: true });
    setValue(dialCodeName, getCountryCallingCode(country));
    setValue(name, national, { shouldDirty: true, shouldValidate: true });
    onChange?.(getValues(intlName));
  }

  // A loaded full number is split into the other two values. Checked after every render, because an owner's reset can
  // undo the split before it was ever drawn. Emptying the field empties the full number too, so that is never refilled.
  useEffect(() => {
    const loaded: string = getValues(intlName) ?? "";
    const wasTakenAway = !loaded && knownNumber.current !== "";
    knownNumber.current = loaded;
    if (wasTakenAway) resetField(name, { defaultValue: "" });
    if (!loaded) return;
    const { country, national } = splitStoredNumber(loaded, INITIAL_COUNTRY);
    const dialCode = getCountryCallingCode(country);
    const shown: string = getValues(name) ?? "";
    if (fullNumber(shown, country) === loaded || (shown === national && getValues(dialCodeName) === dialCode)) return;
    setPreferred(country);
    resetField(dialCodeName, { defaultValue: dialCode });
    resetField(name, { defaultValue: national });
    if (national) void trigger(name);
  });

  return {
    country: currentCountry(),
    intl,
    validate: (national?: string) => !national || isPossibleNumber(national, currentCountry()) || "Please input a valid phone number.",
    setCountry: (country: CountryCode) => write(nationalDigits(getValues(name) ?? "", currentCountry()), country),
    /** A text that begins with a dial code, as pasted and autofilled ones do, chooses its own country. */
    setText(text: string) {
      const { national, country } = splitFullNumber(text, preferred) ?? { national: text, country: currentCountry() };
      write(national, country);
    },
  };
}
