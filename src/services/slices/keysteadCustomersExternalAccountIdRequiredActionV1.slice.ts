import { api } from "../api";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import { changedByResolution } from "./RequiredAction";

const staleTags = ["keysteadCustomersExternalAccountIdRequiredActionV1", ...changedByResolution] as const;

type Resolution = { externalAccountId: string; projectType?: string; resolutionType: string };

export const keysteadCustomersExternalAccountIdRequiredActionV1Api = api.enhanceEndpoints({ addTagTypes: staleTags }).injectEndpoints({
  endpoints: (build) => ({
    postKeysteadCustomersExternalAccountIdRequiredActionV1: build.mutation<ServiceAnswer, Resolution>({
      query: post("v1/keystead/customers/{externalAccountId}/required-action"),
      invalidatesTags: staleTags,
    }),
  }),
});

export const { usePostKeysteadCustomersExternalAccountIdRequiredActionV1Mutation } = keysteadCustomersExternalAccountIdRequiredActionV1Api;
