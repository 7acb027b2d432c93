/*
 * Puts the dashboard of one location together: health tiles on top, then the location's
 * information and map, then a row of widgets. `useLocationDashboard` supplies the record, layout
 * and flags, and its `dashboardValue` goes into the context from which the sections below take
 * their items. The device counts and the header are read separately, so a failure of the devices
 * replaces only the tiles and leaves the rest of the page standing.
 */
import Box from "@mui/material/Box";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import { isFirstLoad } from "~/services/isFirstLoad";
import { useGetLocationsHeaderV1Query } from "~/services/slices/locationHeader.slice";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { HealthTileRow } from "../health/HealthTileRow";
import { HealthTestsSection } from "../health-tests/HealthTestsSection";
import { LocationInformationCard } from "../information/LocationInformationCard";
import { LocationMap } from "../information/LocationMap";
import { LinkedResourcesWidget } from "../linked-resources/LinkedResourcesWidget";
import { MonthlyReportsWidget } from "../monthly-reports/MonthlyReportsWidget";
import { DashboardContext } from "./DashboardContext";
import { DashboardSection } from "./DashboardSection";
import { useLocationDashboard } from "./useLocationDashboard";
import { useLocationHealthScores } from "./useLocationHealthScores";

/**
 * The hooks all run before the early return, because React needs them in the same order on each
 * render. The tests section is shown while the header loads for the first time and afterwards only
 * if it names a hub device. A location without one therefore loses the section once its header is
 * known.
 */
export function LocationDashboardPage() {
  const dashboard = useLocationDashboard();
  const { isMobileView, isTabletView, geometry, locationData } = dashboard;
  const health = useLocationHealthScores();
  const header = useGetLocationsHeaderV1Query({ locationId: dashboard.locationId });

  // Its fields would look empty, and the map would come late and narrow them.
  if (!locationData) return null;

  // The line has to cross the direction of the stack: horizontal between widgets stacked on a
  // tablet, vertical between widgets side by side. On a phone the gap alone separates them.
  const columnDivider = isMobileView ? undefined : <Divider flexItem orientation={isTabletView ? "horizontal" : "vertical"} />;
  return (
    <DashboardContext value={dashboard.dashboardValue}>
      <Stack sx={{ maxWidth: 2560, gap: { xs: 3, md: 4 }, pb: 4 }}>
        {health.hasFailed ? (
          <ReadFailure text="The devices could not be loaded." onReload={health.reload} />
        ) : (
          <HealthTileRow scores={health.scores} isLoading={health.isLoading} />
        )}
        <DashboardSection title="Location Information" isFolded={isMobileView}>
          <Stack direction={isMobileView ? "column" : "row"} sx={{ gap: 3 }}>
            <LocationInformationCard />
            {Boolean(geometry?.lat && geometry.lng) && <LocationMap />}
          </Stack>
        </DashboardSection>
        {!isMobileView && <Divider />}
        <Stack
          direction={isTabletView ? "column" : "row"}
          divider={columnDivider}
          sx={{ gap: { xs: 3, md: 4 }, "& > div": { minWidth: 0 } }}
        >
          <Box sx={{ flex: 1 }}>
            <LinkedResourcesWidget />
          </Box>
          {(isFirstLoad(header) || header.currentData?.hubDeviceId) && (
            <Box sx={{ flex: dashboard.showLocationDashboardUpdates ? 1 : 2 }}>
              <HealthTestsSection speedTestDeviceName={dashboard.dashboardItems.speedTestDeviceName} />
            </Box>
          )}
          {dashboard.isShowDashboardMonthlyReports && (
            <Box sx={{ flex: 1 }}>
              <MonthlyReportsWidget />
            </Box>
          )}
        </Stack>
      </Stack>
    </DashboardContext>
  );
}
