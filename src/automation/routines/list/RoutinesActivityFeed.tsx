/*
 * Lists the latest page of routine changes from the controller's history below the routines grid.
 * It reads and shows something only when there is a device and its routines could be read. Until
 * entries are there, a wait or failure notice takes their place.
 */
import Chip from "@mui/material/Chip";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useGetKeysteadDeviceIdHistoryV1Query } from "../routines.slice";
import { RoutineAgentStatus } from "./routineReads";

const FIRST_PAGE = { filter: "type:Routines Setup Changed,category:Routines", offset: 0, limit: 50 };

export function RoutinesActivityFeed({ deviceId, routineAgentStatus }: { deviceId: string; routineAgentStatus: number }) {
  const isShown = Boolean(deviceId) && routineAgentStatus === RoutineAgentStatus.Read;
  // Skipped rather than left out, since a hook has to run on each render; the early return may
  // only follow it.
  const history = useGetKeysteadDeviceIdHistoryV1Query({ deviceId, ...FIRST_PAGE }, { skip: !isShown, ...ON_OPENING });
  if (!isShown) return null;
  // Unlike data, currentData is empty while another device's history loads, so entries of the
  // former device don't show. An empty list is still a list and gives the text above instead of
  // the wait notice.
  const entries = history.currentData?.items;

  return (
    <Stack component="section" spacing={2} sx={{ mt: 4 }}>
      <Typography variant="h2">Activity Feed</Typography>
      {entries?.length === 0 && <Typography color="textSecondary">No routine has been changed yet.</Typography>}
      {entries?.map(({ key, eventTime, subcategory, description }) => (
        <ActivityFeedItem key={key} timestamp={eventTime} tags={["Routines", subcategory]} title={description} />
      )) ?? <WaitOrFailure read={history} text="The activity could not be loaded." />}
    </Stack>
  );
}

/**
 * The set drops repeated tags, which would also give two chips the same key: a subcategory of
 * Routines leaves one chip. An empty tag gets none.
 */
function ActivityFeedItem({ timestamp, tags, title }: { timestamp: string; tags: string[]; title: string }) {
  return (
    <Paper variant="outlined" sx={{ p: 2 }}>
      <Typography variant="caption" color="textSecondary">
        {timestamp}
      </Typography>
      <Typography sx={{ overflowWrap: "anywhere" }}>{title}</Typography>
      <Stack direction="row" sx={{ flexWrap: "wrap", gap: 1, mt: 1 }}>
        {[...new Set(tags)].map((tag) => tag && <Chip key={tag} size="small" label={tag} sx={{ textTransform: "none" }} />)}
      </Stack>
    </Paper>
  );
}
