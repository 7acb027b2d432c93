import { Outlet } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { PageBase } from "~/ui/page/PageBase";
import { GeneratedRoutes } from "~/ui/routing/GeneratedRoutes";
import { ScreenSuspense } from "~/ui/routing/ScreenSuspense";
import { useSiteWifiManagement } from "../site/useSiteWifiManagement";
import { useWifiAdminTabStatus } from "./useWifiAdminTabStatus";
import { WifiManagementPage } from "./WifiManagementPage";
import { buildWifiManagementTabs } from "./wifiManagementTabs";

/** No tab is drawn before all of the site's reads have answered, so none takes a list that failed for an empty one. */
export function WifiManagementRoutes() {
  const { customerId, locationId } = useLocationIds();
  const site = useSiteWifiManagement(locationId, false, true);
  const status = useWifiAdminTabStatus();
  const [showGuestForOrb] = useSplitTreatment(FeatureFlag.wifiManagementORBShowGuest);

  if (site.isLoading) return <PageLoadingIndicator />;
  if (site.hasFailed) {
    return (
      <PageBase page="wifi-management" title="Wi-Fi Management" noDivider>
        <WaitOrFailure read={site.reads} text="The Wi-Fi settings of this location could not be read." />
      </PageBase>
    );
  }

  const tabs = buildWifiManagementTabs({ ...status, customerId, showGuestForOrb });
  const subPaths = tabs.map(({ path, element = <Outlet />, subPaths }) => ({
    path,
    subPaths,
    // The page and its tabs stay while the code of a tab is fetched.
    element: <ScreenSuspense fallback={<PageLoadingIndicator />}>{element}</ScreenSuspense>,
  }));
  const page = { path: "", element: <WifiManagementPage status={status} tabs={tabs} />, subPaths };
  return <GeneratedRoutes config={[page]} fallbackRoute="networks" />;
}
