/** Who is signed in and, while an operations user acts as a dealer, who is really at the keyboard. */
export type Support = {
  impersonatorName?: string;
  impersonatorCompanyName?: string;
  firstName: string;
  lastName: string;
  /** The company's name and account number, once it has been read. */
  name?: string;
  accountNum?: string;
  stopImpersonating: () => Promise<void>;
  isOps?: boolean;
};
