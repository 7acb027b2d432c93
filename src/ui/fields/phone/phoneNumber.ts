import {
  AsYouType,
  type CountryCode,
  getCountryCallingCode,
  isPossiblePhoneNumber,
  parsePhoneNumberFromString,
} from "libphonenumber-js/min";
import metadata from "libphonenumber-js/min/metadata";
import { UNSEEN } from "../tidyText";

export const INITIAL_COUNTRY: CountryCode = "US";

// Copied numbers have dashes of all kinds.
const DIALLABLE = new RegExp(`^[${UNSEEN}\\d()./\\p{Dash}]*$`, "u");
/** What is dialled before a country's code; 00 stands for it in most of the world. */
const INTERNATIONAL = new RegExp(`^[${UNSEEN}(]*(?:\\+|00(?=[${UNSEEN}]*[1-9]))`);

const digitsOf = (text: string) => text.replace(/\D/g, "");

/** `preferred` when it has that dial code (countries share some), else the code's main country. */
export function countryOfDialCode(dialCode: string | undefined, preferred: CountryCode): CountryCode {
  if (!dialCode || getCountryCallingCode(preferred) === dialCode) return preferred;
  return metadata.country_calling_codes[dialCode]?.[0] ?? preferred;
}

/** The country and national digits of a number that begins with "+" or "00" and a country's dial code; nothing for any other text. */
export function splitFullNumber(text: string, preferred: CountryCode): { country: CountryCode; national: string } | undefined {
  if (!INTERNATIONAL.test(text)) return undefined;
  const digits = digitsOf(text.replace(INTERNATIONAL, ""));
  const reader = new AsYouType();
  reader.input(`+${digits}`);
  const dialCode = reader.getCallingCode();
  const country = reader.getCountry() ?? countryOfDialCode(dialCode, preferred);
  if (getCountryCallingCode(country) !== dialCode) return undefined;
  return { country, national: nationalDigits(digits.slice(dialCode.length), country) };
}

/**
 * Of a stored number, whose "+" may be missing, and which then may come as a number. What could be either is taken for a number of
 * the `preferred` country.
 */
export function splitStoredNumber(number: string | number, preferred: CountryCode): { country: CountryCode; national: string } {
  const stored = String(number);
  const lacksPlus = DIALLABLE.test(stored) && !isPossibleNumber(stored, preferred) && isPossiblePhoneNumber(`+${digitsOf(stored)}`);
  return splitFullNumber(lacksPlus ? `+${stored}` : stored, preferred) ?? { country: preferred, national: stored };
}

/** Without the prefix that is dialled only inside the country, such as Britain's leading 0. */
export function nationalDigits(national: string, country: CountryCode): string {
  const digits = digitsOf(national);
  return parsePhoneNumberFromString(`+${getCountryCallingCode(country)}${digits}`)?.nationalNumber ?? digits;
}

/** "+", dial code and national digits; empty without digits. */
export function fullNumber(national: string, country: CountryCode): string {
  const digits = nationalDigits(national, country);
  return digits && `+${getCountryCallingCode(country)}${digits}`;
}

export const isPossibleNumber = (national: string, country: CountryCode) =>
  DIALLABLE.test(national) && isPossiblePhoneNumber(fullNumber(national, country));

/** The number in its country's groups of digits; an impossible one as it is. */
export function groupedNumber(national: string, country: CountryCode): string {
  if (!isPossibleNumber(national, country)) return national;
  return new AsYouType()
    .input(fullNumber(national, country))
    .replace(`+${getCountryCallingCode(country)}`, "")
    .trim();
}
