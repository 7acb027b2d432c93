import { parsePhoneNumberFromString } from "libphonenumber-js/min";

// A number without its "+" can come as a number.
const withPlus = (phone: string) => `+${phone}`.replace("++", "+");

/** An emptied phone field can leave its dial code behind, such as "+1". */
export const isUsablePhone = (phone: string | null | undefined): phone is string => String(phone ?? "").length > 2;

export const toTelLink = (phone: string) => `tel:${withPlus(phone)}`;

/** What is no phone number comes back as it is. */
export const formatPhoneInternational = (phone: string) => parsePhoneNumberFromString(withPlus(phone))?.formatInternational() ?? phone;
