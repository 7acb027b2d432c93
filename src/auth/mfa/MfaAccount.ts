/** Whom a verification code goes to. */
export type MfaAccount = {
  /** Empty after a single sign-on. */
  username: string;
  maskedPhoneNumber?: string;
};

/** Operations staff get their codes by e-mail only. */
export const isOpsUser = ({ username }: MfaAccount) => username.toLowerCase().includes("velmoraops");

export const canBeTexted = (account: MfaAccount) => !isOpsUser(account) && Boolean(account.maskedPhoneNumber);

export const phoneText = ({ maskedPhoneNumber }: MfaAccount) => `••••••${maskedPhoneNumber ?? ""}`;
