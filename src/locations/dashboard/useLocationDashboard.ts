import { use, useMemo } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { locationsDashboardV1Api, useLocationDashboardQuery } from "~/services/slices/locationsDashboardV1.slice";
import { store } from "~/services/store";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { LocationContext } from "../LocationContext";
import { useLocationIds } from "../useLocationIds";
import { type DashboardValue, emptyDashboard } from "./DashboardContext";

export function useLocationDashboard() {
  const { locationId } = useLocationIds();
  const { locationData, customerData } = use(LocationContext);
  const [showLocationDashboardUpdates] = useSplitTreatment(FeatureFlag.locationDashboardUpdates);
  const [isShowDashboardMonthlyReports] = useSplitTreatment(FeatureFlag.locationDashboardMonthlyReports);
  const [isMobileView] = useIsBelowMd();
  const isTabletView = useIsBelow("lg");
  const { data } = useLocationDashboardQuery(locationId);

  const dashboardValue = useMemo<DashboardValue>(
    () => ({
      dashboardItems: { ...emptyDashboard, ...data?.items },
      setDashboardItems: (change) =>
        store.dispatch(
          locationsDashboardV1Api.util.updateQueryData("getLocationsDashboardV1", { locationId }, ({ items }) => ({
            items: change(items),
          })),
        ),
    }),
    [data, locationId],
  );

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
