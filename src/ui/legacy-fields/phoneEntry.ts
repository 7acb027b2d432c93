import { type CountryCode, getCountryCallingCode, parsePhoneNumberFromString } from "libphonenumber-js/min";

/** The chosen country and the national number as it was typed. */
export type PhoneEntry = { country: CountryCode; text: string };

/** A whole number that brings its own dial code moves that into the country. */
export function readPhoneEntry(text: string, country: CountryCode): PhoneEntry {
  const number = text.trimStart().startsWith("+") ? parsePhoneNumberFromString(text) : undefined;
  if (!number?.isPossible()) return { country, text };
  const named = number.country ?? number.getPossibleCountries()[0];
  return named ? { country: named, text: number.nationalNumber } : { country, text };
}

export const isValidPhone = ({ country, text }: PhoneEntry) => parsePhoneNumberFromString(text, country)?.isValid() ?? false;

/** "+", the dial code and the digits. */
export function internationalNumber({ country, text }: PhoneEntry) {
  // A trunk prefix, as the 0 of a British 020, is not dialled from abroad.
  const number = parsePhoneNumberFromString(text, country);
  if (number?.isValid()) return number.number;
  return `+${getCountryCallingCode(country)}${text.replace(/\D/g, "")}`;
}
