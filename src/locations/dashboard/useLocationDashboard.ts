/*
 * Gathers what the dashboard page needs about the current location: its records from the context,
 * the dashboard read, two feature flags and the screen width. The read is merged over
 * `emptyDashboard`, so `dashboardItems` is usable before the answer arrives and after a failure.
 */
import { use, useMemo } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { LocationContext } from "../LocationContext";
import { useLocationIds } from "../useLocationIds";
import { emptyDashboard } from "./DashboardContext";
import { useLocationDashboardQuery } from "./dashboard.slice";

export function useLocationDashboard() {
  const { locationId } = useLocationIds();
  const { locationData, customerData } = use(LocationContext);
  const [showLocationDashboardUpdates] = useSplitTreatment(FeatureFlag.locationDashboardUpdates);
  const [isShowDashboardMonthlyReports] = useSplitTreatment(FeatureFlag.locationDashboardMonthlyReports);
  const [isMobileView] = useIsBelowMd();
  const isTabletView = useIsBelow("lg");
  const { data } = useLocationDashboardQuery(locationId);

  // Memoized because it becomes a context value: a new object on each render would render all its
  // consumers again. The defaults come first so that the items read replace them.
  const dashboardValue = useMemo(() => ({ dashboardItems: { ...emptyDashboard, ...data?.items } }), [data]);

  return {
    isTabletView,
    isMobileView,
    isLoading: !data,
    locationId,
    geometry: locationData?.geometry,
    locationData,
    customerData,
    dashboardItems: dashboardValue.dashboardItems,
    dashboardValue,
    showLocationDashboardUpdates,
    isShowDashboardMonthlyReports,
  };
}
