import { api } from "../api";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

type Resolution = { externalAccountId: string; projectType?: string; resolutionType: string };

export const keysteadCustomersExternalAccountIdRequiredActionV1Api = api
  .enhanceEndpoints({ addTagTypes: ["keysteadCustomersExternalAccountIdRequiredActionV1", "keysteadCustomersV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      postKeysteadCustomersExternalAccountIdRequiredActionV1: build.mutation<ServiceAnswer, Resolution>({
        query: post("v1/keystead/customers/{externalAccountId}/required-action"),
        invalidatesTags: ["keysteadCustomersExternalAccountIdRequiredActionV1", "keysteadCustomersV1"],
      }),
    }),
  });

export const { usePostKeysteadCustomersExternalAccountIdRequiredActionV1Mutation } = keysteadCustomersExternalAccountIdRequiredActionV1Api;
