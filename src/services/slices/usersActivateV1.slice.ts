/*
 * Reads the company and email behind an activation link, then activates the account with a name
 * and password. Both calls carry the same `activationId`. The post invalidates the read's tag, so
 * a page that still uses the read asks for the details again.
 */
import { api } from "../api";
import { get, post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export type ActivationDetails = { companyName: string; email: string };
export type Activation = { activationId: string; firstName: string; lastName: string; password: string };

export const usersActivateV1Api = api.enhanceEndpoints({ addTagTypes: ["usersActivateV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getUsersActivateV1: build.query<ActivationDetails, { activationId: string }>({
      query: get("v1/users/activate"),
      providesTags: ["usersActivateV1"],
      // The answer also says that the link is still good, which must be asked anew at each visit.
      keepUnusedDataFor: 0,
    }),
    postUsersActivateV1: build.mutation<ServiceAnswer, Activation>({
      query: post("v1/users/activate"),
      invalidatesTags: ["usersActivateV1"],
    }),
  }),
});

export const { useGetUsersActivateV1Query, usePostUsersActivateV1Mutation } = usersActivateV1Api;
