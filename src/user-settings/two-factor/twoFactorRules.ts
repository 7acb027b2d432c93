import { failureMessage } from "~/services/failure";
import type { TwoFactorMethod } from "~/services/slices/user.slice";
import { fullNumber, INITIAL_COUNTRY, splitStoredNumber } from "~/ui/fields/phone/phoneNumber";

/** Where verification codes go. `phoneNumber` is the full international number. */
export type Delivery = { method: TwoFactorMethod; phoneNumber: string };

/** The longest password that a user can choose. */
export const MAX_PASSWORD_LENGTH = 64;
/** Six digits and a hyphen. */
export const MAX_CODE_LENGTH = 7;

export const methodOptions: { value: TwoFactorMethod; label: string }[] = [
  { value: "TEXT", label: "Text me a verification code" },
  { value: "EMAIL", label: "Email me a verification code" },
  { value: "BOTH", label: "Send me a verification code by both text and email" },
];

/** Accounts can hold a method that is not on offer, such as "PHONE", and a number without its dial code. */
export function currentDelivery({ mfaMethod, phoneNumber = "" }: { mfaMethod?: string; phoneNumber?: string }): Delivery {
  const { national, country } = splitStoredNumber(phoneNumber, INITIAL_COUNTRY);
  return {
    method: methodOptions.find(({ value }) => value === mfaMethod)?.value ?? "TEXT",
    phoneNumber: fullNumber(national, country) || phoneNumber,
  };
}

export const passwordPrompt = (isMfaEnabled?: boolean) =>
  `Please verify your Velmora account password to ${isMfaEnabled ? "disable" : "enable"} this setting.`;

export const DELIVERY_NOT_SAVED = "Your MFA settings weren't updated. Please check the settings and try again.";

/** For the two refusals that the user can do something about. */
export function deliveryAdvice(failure: unknown): string | undefined {
  const { internalError, developerDetails } = failureMessage(failure) ?? {};
  if (String(internalError).includes("Email address is not verified")) {
    return "Your email address is not verified. Please verify your email address and then try again.";
  }
  if (["Phone number", "is not valid format"].every((words) => String(developerDetails).includes(words))) {
    return "Your phone number is not valid. Please enter a valid phone number and try again.";
  }
}
