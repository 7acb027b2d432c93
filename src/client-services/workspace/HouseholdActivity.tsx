/*
 * Shows the location's activity as a table with times in the site's time zone. It is asked for on
 * opening, and until there is an answer the wait or the failure takes the table's place.
 */
import { useLocationIds } from "~/locations/useLocationIds";
import { useSiteZone } from "~/locations/useSiteZone";
import { browserZoneName, formatSiteTime } from "~/services/time-zones/siteClock";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { Card } from "~/ui/older/Card";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { Table } from "~/ui/older/table/Table";
import { useGetConnectActivitiesV1Query } from "./workspace.slice";

/**
 * Each `name` must match a key of the row objects built below.
 */
const columns = [
  { name: "time", label: "Time", width: "30%" },
  { name: "display", label: "Activity" },
];

/** Who ran a command or paused a profile, newest first. */
export function HouseholdActivity() {
  const { locationId } = useLocationIds();
  const siteZone = useSiteZone();
  const activities = useGetConnectActivitiesV1Query({ locationId }, ON_OPENING);
  // An answer with no items passes this check, so it reaches the table and its "No activity yet"
  // text.
  if (!activities.currentData) {
    return <WaitOrFailure read={activities} text="The activity could not be loaded." wait={<LegacyProgress variant="horizontal" />} />;
  }

  // Rows keep the order of the answer, as nothing is sorted here. Without a site zone the times
  // fall back to the browser's zone.
  return (
    <Card noPadding>
      <Table
        columnConfig={columns}
        rowData={activities.currentData.items.map(({ activityId, createdAt, display }) => ({
          key: activityId,
          time: formatSiteTime(siteZone || browserZoneName(), Date.parse(createdAt)),
          display,
        }))}
        noResultsIcon="calendar"
        noResultsTitle="No activity yet"
        noResultsDescription="Commands that are run and profiles that are paused or resumed appear here."
      />
    </Card>
  );
}
