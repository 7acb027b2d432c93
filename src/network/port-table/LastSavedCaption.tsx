/*
 * Shows the saved time in the site's time zone, or nothing while none is known.
 */
import Typography from "@mui/material/Typography";
import { useSiteZone } from "~/locations/useSiteZone";
import { formatServiceTime } from "~/services/format/formatServiceTime";
import { useGetNetworkingPortconfigV2Query } from "../ports/ports.slice";

/** When the switch's AV profiles were last saved. */
export function LastSavedCaption({ deviceId }: { deviceId: string }) {
  const { currentData, isFetching } = useGetNetworkingPortconfigV2Query({ deviceId }, { skip: !deviceId });
  const siteZone = useSiteZone();
  const savedAt = currentData?.avProfileLastSaved;
  // Checked before the loading text, so "Loading..." appears only while a time that is already
  // known is being fetched again.
  if (!savedAt) return null;
  return (
    <Typography variant="caption" sx={{ textAlign: "right", whiteSpace: "pre-line" }}>
      {isFetching ? "Loading..." : `Last Saved\n${formatServiceTime(savedAt, "MM/DD/YYYY h:mm A", siteZone)}`}
    </Typography>
  );
}
