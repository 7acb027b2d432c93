/*
 * Splits one cached read in two: the hook subscribes to the plans of the route's location and
 * returns the query, and the selector looks the answer up in the store by that query. The
 * subscription itself renders nothing anew when the answer arrives; the selector does that.
 */
import { useMemo } from "react";
import { useParams } from "react-router";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { subscriptionPlansApi } from "./subscriptionPlans.slice";

const readPlans = subscriptionPlansApi.endpoints.getSystemsubscriptionsSubscriptionPlanLocationIdV1;

type PlansQuery = { locationId: string };
type CacheState = Parameters<ReturnType<typeof readPlans.select>>[0];

/** Keeps the plans of the route's location read: `useSelector(selectLocationSubscriptionPlans(useLocationSubscriptionPlans()))`. */
export function useLocationSubscriptionPlans(): PlansQuery {
  const { locationId = "" } = useParams();
  const [isOn] = useSplitTreatment(FeatureFlag.locationDashboardUpdates);
  // The same object for the same location, so the selector's argument is stable between renders.
  const query = useMemo(() => ({ locationId }), [locationId]);
  readPlans.useQuerySubscription(query, { skip: !locationId || !isOn });
  return query;
}

/** Nothing before the first answer. */
export const selectLocationSubscriptionPlans = (query: PlansQuery) => (state: CacheState) => readPlans.select(query)(state).data?.items;
