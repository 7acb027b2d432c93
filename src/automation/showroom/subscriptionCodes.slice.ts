import { api } from "~/services/api";
import { del, get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

/** An invitation to a free plan. It is consumed once somebody has entered it in the phone app, and only then has a place. */
export type SubscriptionCode = {
  id: string;
  generatedCode: string;
  invitedEmail: string;
  customerId?: string;
  customerName?: string;
  locationId?: string;
  locationName?: string;
  /** The dealer of the account that accepted the invitation. */
  customerDealerName?: string;
};

export type ShowroomCodes = {
  generatedCodes?: { consumedCodes?: SubscriptionCode[]; unconsumedCodes?: SubscriptionCode[] };
  /** The plans that can still be handed out. */
  remainingCodes?: number;
};

/** `inviteCode` is the code to send again; empty asks for a new one. */
export type ConnectInvite = { sku: "KT-CONNECT"; inviteEmail: string; inviteCode: string };

const tags = ["subscriptionsCodesV1"] as const;

export const subscriptionCodesApi = api.enhanceEndpoints({ addTagTypes: tags }).injectEndpoints({
  endpoints: (build) => ({
    getSubscriptionsCodesV1: build.query<{ subscriptionCodes?: ShowroomCodes }, void>({
      query: get("v1/subscriptions/codes"),
      providesTags: tags,
    }),
    postSubscriptionsCodesV1: build.mutation<ServiceAnswer, ConnectInvite>({
      query: post("v1/subscriptions/codes"),
      invalidatesTags: tags,
    }),
    deleteSubscriptionsCodesV1: build.mutation<ServiceAnswer, { code: string }>({
      query: del("v1/subscriptions/codes"),
      invalidatesTags: tags,
    }),
  }),
});

export const { usePostSubscriptionsCodesV1Mutation: useSendConnectInvite, useDeleteSubscriptionsCodesV1Mutation: useRemoveConnectInvite } =
  subscriptionCodesApi;

export const useSubscriptionCodes = () =>
  subscriptionCodesApi.useGetSubscriptionsCodesV1Query(undefined, { refetchOnMountOrArgChange: true });

export function countPlans({ generatedCodes, remainingCodes }: ShowroomCodes = {}) {
  const handedOut = (generatedCodes?.consumedCodes?.length ?? 0) + (generatedCodes?.unconsumedCodes?.length ?? 0);
  const isCounted = typeof remainingCodes === "number";
  return { used: isCounted ? handedOut : 0, total: handedOut + (remainingCodes ?? 0), isUsedUp: isCounted && remainingCodes <= 0 };
}
