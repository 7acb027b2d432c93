import Box from "@mui/material/Box";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { use } from "react";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { HealthTileRow } from "../health/HealthTileRow";
import { LocationInformationCard } from "../information/LocationInformationCard";
import { LocationMap } from "../information/LocationMap";
import { LocationContext } from "../LocationContext";
import { DashboardContext } from "./DashboardContext";
import { DashboardSection } from "./DashboardSection";
import { HealthTestsSection } from "./HealthTestsSection";
import { useLocationDashboard } from "./useLocationDashboard";
import { useLocationHealthScores } from "./useLocationHealthScores";

const notAvailable = <Typography color="textSecondary">This section is not available yet.</Typography>;

export function LocationDashboardPage() {
  const dashboard = useLocationDashboard();
  const { isMobileView, isTabletView, geometry } = dashboard;
  const health = useLocationHealthScores();
  const { locationHeaderData } = use(LocationContext);

  if (dashboard.isLoading && !dashboard.locationData && !dashboard.customerData) return <PageLoadingIndicator />;

  const columnDivider = isMobileView ? undefined : <Divider flexItem orientation={isTabletView ? "horizontal" : "vertical"} />;
  return (
    <DashboardContext value={dashboard.dashboardValue}>
      <Stack sx={{ maxWidth: 2560, gap: { xs: 3, md: 4 }, pb: 4 }}>
        <HealthTileRow scores={health.scores} isLoading={health.isLoading} />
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
            <DashboardSection title="Linked Resources" isFolded={isMobileView}>
              {notAvailable}
            </DashboardSection>
          </Box>
          {locationHeaderData?.hubDeviceId && (
            <Box sx={{ flex: dashboard.showLocationDashboardUpdates ? 1 : 2 }}>
              <HealthTestsSection speedTestDeviceName={dashboard.dashboardItems.speedTestDeviceName} />
            </Box>
          )}
          {dashboard.isShowDashboardMonthlyReports && (
            <Box sx={{ flex: 1 }}>
              <DashboardSection title="Monthly Reports">{notAvailable}</DashboardSection>
            </Box>
          )}
        </Stack>
      </Stack>
    </DashboardContext>
  );
}
