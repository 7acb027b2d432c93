/*
 * Decides from a feature flag and the user's own record whether the older showroom tab is open to
 * them.
 */
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { oneUser, useGetUsersV1Query } from "../../users/users.slice";

/** The classic showroom tab is for the company's owner and its administrators. */
export function useShowroomAccess(): "unknown" | "granted" | "denied" {
  const { userId, isOps } = useUserDetails();
  const [hasShowroom] = useSplitTreatment(FeatureFlag.snowSubscriptionCodeScreen);
  // A skipped read is not loading and has no data, so without the flag, or for `isOps`, the answer
  // is "denied" at once.
  const { currentData, isLoading } = useGetUsersV1Query(oneUser(userId), { skip: !hasShowroom || isOps });
  if (isLoading) return "unknown";
  const user = currentData?.items[0];
  return user?.isOwner || user?.groups.includes("Administrators") ? "granted" : "denied";
}
