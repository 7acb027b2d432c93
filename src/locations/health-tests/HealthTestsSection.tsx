/*
 * Shows the location dashboard's test section once the header query has supplied a header with a
 * hub device id. The useSplitTreatment flag picks the title and the set of cards, which take over
 * running tests and showing results.
 */
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useGetLocationsHeaderV1Query } from "~/services/slices/locationHeader.slice";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { DashboardSection } from "../dashboard/DashboardSection";
import { useLocationDashboardQuery } from "../dashboard/dashboard.slice";
import { useLocationIds } from "../useLocationIds";
import { LegacyHealthTestCards } from "./older/LegacyHealthTestCards";
import { LatencyTestCard, SpeedTestCard } from "./testCards";

/** The tests of the on-site agent. */
export function HealthTestsSection({ speedTestDeviceName }: { speedTestDeviceName?: string }) {
  const [isNewer] = useSplitTreatment(FeatureFlag.locationDashboardUpdates);
  const { locationId } = useLocationIds();
  // currentData is empty while another location's header is being fetched, so the previous
  // location's hub is not shown under the new id.
  const { currentData: header, isLoading } = useGetLocationsHeaderV1Query({ locationId });
  // Its error is shown only while there is no data at all, so a failed refresh leaves the cards
  // standing without a message.
  const dashboard = useLocationDashboardQuery(locationId);
  if (isLoading) return <LinearProgress aria-label="Loading the tests" />;
  // A header that failed to load ends here too, and the section stays away.
  if (!header?.hubDeviceId) return null;

  return (
    <DashboardSection title={isNewer ? "System Health" : "Network Health"} titleId="dashboard_network_health">
      <Stack sx={{ gap: 2 }}>
        {dashboard.isError && !dashboard.data && <ReadFailure text="The last tests could not be loaded." onReload={dashboard.refetch} />}
        {isNewer ? (
          <>
            <LatencyTestCard header={header} />
            <SpeedTestCard header={header} speedTestDeviceName={speedTestDeviceName} />
          </>
        ) : (
          <LegacyHealthTestCards header={header} />
        )}
      </Stack>
    </DashboardSection>
  );
}
