import { useEffect } from "react";
import { setAppAnalyticsUser } from "~/services/analytics/setAppAnalyticsUser";
import { useProductAnalytics } from "~/services/analytics/useProductAnalytics";
import { useCompany } from "~/services/session/CompanyContext";
import { useUserDetails } from "~/services/session/UserDetailsContext";

/** Belongs inside the frame, so that no outside script is fetched before the first screen is drawn. */
export function UsageTracking() {
  const user = useUserDetails();
  useProductAnalytics(user, useCompany());
  useEffect(() => {
    setAppAnalyticsUser(user.companyId, user.userId);
  }, [user.companyId, user.userId]);
  return null;
}
