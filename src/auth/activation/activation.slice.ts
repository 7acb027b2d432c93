import { api } from "~/services/api";
import { carriedOut } from "~/services/carriedOut";
import { isRefusal } from "~/services/failure";
import { READ_ONCE } from "~/services/requestOrder";
import { get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { store } from "~/services/store";

export type ActivationDetails = { companyName: string; email: string };
export type Activation = { activationId: string; firstName: string; lastName: string; password: string };

const activationApi = api.enhanceEndpoints({ addTagTypes: ["usersActivateV1"] }).injectEndpoints({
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

/** For a link whose details have been read. The service refuses them once the link has been used. */
export function registered(activationId: string, send: () => Promise<unknown>, wasLost: { current: boolean }) {
  async function findUsed() {
    const { error } = await store.dispatch(activationApi.endpoints.getUsersActivateV1.initiate({ activationId }, READ_ONCE));
    return isRefusal(error) ? error : undefined;
  }
  return carriedOut(send, findUsed, wasLost);
}

export const { useGetUsersActivateV1Query, usePostUsersActivateV1Mutation } = activationApi;
