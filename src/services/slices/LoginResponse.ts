export type LoginResponse = {
  accessToken?: string;
  /** For the feedback board. */
  cannyToken?: string;
  /** "mfa" or "termsOfServiceUpdate"; the service may know further steps. */
  nextActionType?: string;
  /** Sent back with every request of the pending step. Empty or missing: no step is pending, whatever the type says. */
  nextActionId?: string;
  /** The visible tail of the account's phone number. */
  maskedPhoneNumber?: string;
};
