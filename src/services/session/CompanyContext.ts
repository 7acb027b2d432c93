import { createContext, type SetStateAction, use } from "react";

export type Company = {
  companyId: string;
  name: string;
  accountNum: string;
  erpCode: string;
  email: string;
  contactName: string;
  licenseType: string;
  logoUrl?: string | null;
};

/** Holds only `update` until the company has been read. */
export const CompanyContext = createContext<Partial<Company> & { update: (company: SetStateAction<Partial<Company>>) => void }>({
  update: () => {},
});

export const useCompany = () => use(CompanyContext);
