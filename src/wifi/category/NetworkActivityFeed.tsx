/*
 * Lists the recent network activities at the route's location and polls for new ones every minute.
 * Each answer is held whole, and only a growing part of it is drawn, so "Load More" sends no
 * request. The number of rows is stored together with the list it was chosen for; a different list
 * therefore starts folded again without an effect to reset it. Until there is data for the current
 * location, a wait or a failure is shown instead.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Tooltip from "@mui/material/Tooltip";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { api } from "~/services/api";
import { get } from "~/services/requests";
import { deviceAddress } from "~/services/session/addresses";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Placeholder } from "~/ui/page/Placeholder";
import { TextLink } from "~/ui/text/TextLink";

type Activity = { activityId: string; createdAt: string; deviceId: string; deviceName: string; display: string };
type ActivityQuery = { locationId: string; maxActivities: number; activitiesTimeFrameInHours: number };

const networkActivitiesApi = api.enhanceEndpoints({ addTagTypes: ["locationsNetworkactivitiesV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getLocationsNetworkactivitiesV1: build.query<{ activities?: Activity[] }, ActivityQuery>({
      query: get("v1/locations/networkactivities"),
      providesTags: ["locationsNetworkactivitiesV1"],
    }),
  }),
});

const STEP = 15;
/**
 * One constant rather than a new `[]` per render, since lists are compared by identity below.
 */
const NO_ACTIVITIES: Activity[] = [];
/**
 * `as const` keeps the literal types that the options of `toLocaleString` ask for; as plain
 * strings they would not be accepted.
 */
const TIME_FORMAT = { year: "numeric", month: "short", day: "numeric", hour: "numeric", minute: "2-digit", timeZoneName: "short" } as const;

export function NetworkActivityFeed({ title = "Activities" }: { title?: string }) {
  const { locationId } = useLocationIds();
  // Nothing is asked until the location is known. A cached answer can show at once on mounting,
  // but is still read again.
  const read = networkActivitiesApi.useGetLocationsNetworkactivitiesV1Query(
    { locationId, maxActivities: 250, activitiesTimeFrameInHours: 48 },
    { skip: !locationId, pollingInterval: 60_000, refetchOnMountOrArgChange: true },
  );
  // `currentData` is empty after a change of location until the new answer comes, whereas `data`
  // would go on showing the rows of the former one.
  const activities = read.currentData?.activities ?? NO_ACTIVITIES;
  // A poll that brings nothing new brings the same list, which stays unfolded.
  const [unfolded, setUnfolded] = useState({ of: activities, count: STEP });
  // With 40 activities the count goes 15, 30, 45: the last slice simply ends at 40, and the button
  // goes because 40 is not more than 45.
  const count = unfolded.of === activities ? unfolded.count : STEP;

  return (
    <section>
      <Typography variant="h2" sx={{ mb: 3 }}>
        {title}
      </Typography>
      {!read.currentData && <WaitOrFailure read={read} text="The activities could not be read." wait={<PageLoadingIndicator />} />}
      {read.currentData && activities.length === 0 && <Placeholder icon="pro-diagnostics" description="No activity recorded." />}
      <Box component="ul" sx={{ listStyle: "none", m: 0, p: 0 }}>
        {activities.slice(0, count).map((activity) => (
          <ActivityRow key={activity.activityId} {...activity} />
        ))}
      </Box>
      {activities.length > count && (
        <Button
          variant="text"
          sx={{ display: "flex", mx: "auto", mt: 3 }}
          onClick={() => setUnfolded({ of: activities, count: count + STEP })}
        >
          Load More
        </Button>
      )}
    </section>
  );
}

function ActivityRow({ createdAt, deviceId, deviceName, display }: Activity) {
  const ids = useLocationIds();
  // An `undefined` locale means the one of the browser, and the time is given in the reader's own
  // time zone, which the format names.
  const time = new Date(createdAt).toLocaleString(undefined, TIME_FORMAT);
  return (
    <Stack
      component="li"
      direction="row"
      sx={{ alignItems: "center", gap: 3, px: 3, py: 2, "&:nth-of-type(odd)": { bgcolor: "action.hover" } }}
    >
      <FontIcon variant="user" sx={{ fontSize: 24, color: "text.secondary" }} />
      <Box sx={{ minWidth: 0 }}>
        <Typography title={display} sx={{ overflowWrap: "anywhere" }}>
          <TextLink to={deviceAddress({ ...ids, deviceId }, "details")}>{deviceName}</TextLink> - {display}
        </Typography>
        <Tooltip title={time} describeChild>
          <Typography variant="caption" color="textSecondary">
            {time}
          </Typography>
        </Tooltip>
      </Box>
    </Stack>
  );
}
