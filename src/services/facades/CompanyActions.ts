import { type CompanyLogo, type CompanyQuery, type CompanyUpdate, companiesApi } from "../slices/companies.slice";
import { store } from "../store";

const { getCompaniesV1, putCompaniesV1, postCompaniesLogoV1, deleteCompaniesLogoV1 } = companiesApi.endpoints;

/** The company calls of the older screens. They go through the request cache, so `CompanyContext` follows them. */
export const CompanyActions = {
  update: (company: CompanyUpdate) => store.dispatch(putCompaniesV1.initiate(company, { track: false })).unwrap(),
  deleteCompanyLogo: () => store.dispatch(deleteCompaniesLogoV1.initiate(undefined, { track: false })).unwrap(),
  updateCompanyLogo: (logo: CompanyLogo) => store.dispatch(postCompaniesLogoV1.initiate(logo, { track: false })).unwrap(),

  // @unlinked Screens read the company through the request cache.
  read: async (query: CompanyQuery = {}) => ({
    data: await store.dispatch(getCompaniesV1.initiate(query, { subscribe: false, forceRefetch: true })).unwrap(),
  }),
};
