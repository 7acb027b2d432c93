import { createContext, type SetStateAction, use } from "react";

/** A contact that the end-user app offers. An empty one is three empty texts. */
export type SupportProfile = { phone: string; phoneExt: string; email: string };

export type Company = {
  companyId: string;
  name: string;
  accountNum: string;
  erpCode: string;
  email: string;
  contactName: string;
  licenseType: string;
  logoUrl?: string | null;
  supportProfile1?: SupportProfile;
  supportProfile2?: SupportProfile;
  /** The dealer account at the automation brand; only in a read with `includeKeystead`. */
  keystead?: { dealerName?: string; ownerName?: string; emailAddress?: string };
};

/** Holds only `update` until the company has been read. */
export const CompanyContext = createContext<Partial<Company> & { update: (company: SetStateAction<Partial<Company>>) => void }>({
  update: () => {},
});

export const useCompany = () => use(CompanyContext);
