import Add from "@mui/icons-material/Add";
import Box from "@mui/material/Box";
import Divider from "@mui/material/Divider";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { use } from "react";
import { Link } from "react-router";
import { locationAddress } from "~/services/session/addresses";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { HealthTileRow } from "../health/HealthTileRow";
import { LocationInformationCard } from "../information/LocationInformationCard";
import { LocationMap } from "../information/LocationMap";
import { LocationContext } from "../LocationContext";
import { useLocationIds } from "../useLocationIds";
import { DashboardContext } from "./DashboardContext";
import { DashboardSection } from "./DashboardSection";
import { FirstDeviceHint } from "./FirstDeviceHint";
import { HealthTestsSection } from "./HealthTestsSection";
import { useLocationDashboard } from "./useLocationDashboard";
import { useLocationHealthScores } from "./useLocationHealthScores";

const notAvailable = <Typography color="textSecondary">This section is not available yet.</Typography>;

export function LocationDashboardPage() {
  const dashboard = useLocationDashboard();
  const { isMobileView, isTabletView, geometry } = dashboard;
  const health = useLocationHealthScores();
  const { locationData, locationHeaderData } = use(LocationContext);

  // The header shows the wait or the failure, and would push down whatever was drawn before it.
  if (!locationData) return null;
  if (dashboard.isLoading && !dashboard.locationData && !dashboard.customerData) return <PageLoadingIndicator />;

  const columnDivider = isMobileView ? undefined : <Divider flexItem orientation={isTabletView ? "horizontal" : "vertical"} />;
  return (
    <DashboardContext value={dashboard.dashboardValue}>
      <Stack sx={{ maxWidth: 2560, gap: { xs: 3, md: 4 }, pb: 4 }}>
        {health.hasFailed ? (
          <ReadFailure text="The devices could not be loaded." onReload={health.reload} />
        ) : (
          <HealthTileRow scores={health.scores} isLoading={health.isLoading} />
        )}
        <FirstDeviceHint />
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
            <DashboardSection title="Linked Resources" isFolded={isMobileView} action={<AddResourceLink />}>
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

function AddResourceLink() {
  return (
    <IconButton
      component={Link}
      to={locationAddress(useLocationIds(), "linked-resources")}
      color="primary"
      aria-label="Add linked resource"
    >
      <Add />
    </IconButton>
  );
}
