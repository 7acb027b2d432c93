import { macAddressRegex } from "../validators/patterns";

/** Up to six pairs of letters and digits, in upper case, with colons between them. */
export function formatMacAddress(text: string): string {
  const characters = text.replace(/[^0-9a-z]/gi, "").slice(0, 12);
  return characters.toUpperCase().replace(/..(?!$)/g, "$&:");
}

export function useInputFormatMacAddress(text: string): [formatted: string, isValid: boolean] {
  const formatted = formatMacAddress(text);
  return [formatted, macAddressRegex.test(formatted)];
}
