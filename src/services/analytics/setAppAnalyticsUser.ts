import { getEnvironmentValue } from "../environment";
import { loadScript } from "../loadScript";

declare global {
  interface Window {
    /** What the script of `APP_ANALYTICS_SCRIPT_URL` must define. */
    appAnalytics?: { setUserProperties: (properties: Record<string, string>) => void };
  }
}

/** Tells the second analytics client whose session this is. Never fails. */
export async function setAppAnalyticsUser(companyId: string, userId: string) {
  const address = getEnvironmentValue("APP_ANALYTICS_SCRIPT_URL");
  if (!address) return;
  try {
    if (!window.appAnalytics) await loadScript(address, "app-analytics");
    window.appAnalytics?.setUserProperties({ company_id: companyId, user_id: userId });
  } catch {
    // Many browsers block analytics.
  }
}
