import { api } from "~/services/api";
import { get } from "~/services/requests";

/** An invitation to a free plan. It is consumed once somebody has entered it in the phone app. */
export type SubscriptionCode = { id: string; generatedCode: string; invitedEmail: string };

export type ShowroomCodes = {
  generatedCodes?: { consumedCodes?: SubscriptionCode[]; unconsumedCodes?: SubscriptionCode[] };
  /** The plans that can still be handed out. */
  remainingCodes?: number;
};

const subscriptionCodesApi = api.enhanceEndpoints({ addTagTypes: ["subscriptionsCodesV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getSubscriptionsCodesV1: build.query<{ subscriptionCodes?: ShowroomCodes }, void>({
      query: get("v1/subscriptions/codes"),
      providesTags: ["subscriptionsCodesV1"],
    }),
  }),
});

export const useSubscriptionCodes = () =>
  subscriptionCodesApi.useGetSubscriptionsCodesV1Query(undefined, { refetchOnMountOrArgChange: true });

export function countPlans({ generatedCodes, remainingCodes }: ShowroomCodes = {}) {
  const handedOut = (generatedCodes?.consumedCodes?.length ?? 0) + (generatedCodes?.unconsumedCodes?.length ?? 0);
  return { used: typeof remainingCodes === "number" ? handedOut : 0, total: handedOut + (remainingCodes ?? 0) };
}
