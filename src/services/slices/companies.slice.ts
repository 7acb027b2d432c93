/*
 * Reads the companies and changes a company or its logo. The three mutations invalidate the tag
 * that the list provides, so a changed name or a new logo shows once the list has been read again;
 * nothing is patched in the cache here.
 */
import { api } from "../api";
import { del, getList, post, put } from "../requests";
import type { PagedResult, ServiceAnswer } from "../serviceAnswer";
import type { Company } from "../session/CompanyContext";

export type CompanyQuery = { includeKeystead?: boolean };
/**
 * Only the fields to change need to be given, next to companyId, which the second half keeps as
 * Company declares it.
 */
export type CompanyUpdate = Partial<Company> & Pick<Company, "companyId">;

/** `file` is a data URL. */
export type CompanyLogo = { file: string; originalName: string; type: string; size: number };

export const companiesApi = api.enhanceEndpoints({ addTagTypes: ["companiesV1"] }).injectEndpoints({
  endpoints: (build) => ({
    /** The first item is the signed-in user's own company. */
    getCompaniesV1: build.query<PagedResult<Partial<Company>>, CompanyQuery>({
      query: getList("v1/companies"),
      providesTags: ["companiesV1"],
    }),
    putCompaniesV1: build.mutation<ServiceAnswer, CompanyUpdate>({ query: put("v1/companies"), invalidatesTags: ["companiesV1"] }),
    postCompaniesLogoV1: build.mutation<{ companyLogo?: { s3Url?: string } }, CompanyLogo>({
      query: post("v1/companies/logo"),
      invalidatesTags: ["companiesV1"],
    }),
    deleteCompaniesLogoV1: build.mutation<ServiceAnswer, void>({ query: del("v1/companies/logo"), invalidatesTags: ["companiesV1"] }),
  }),
});

export const { useGetCompaniesV1Query, usePutCompaniesV1Mutation, usePostCompaniesLogoV1Mutation, useDeleteCompaniesLogoV1Mutation } =
  companiesApi;
