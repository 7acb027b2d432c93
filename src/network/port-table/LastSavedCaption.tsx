import Typography from "@mui/material/Typography";
import dayjs from "dayjs";
import { useGetNetworkingPortconfigV2Query } from "../ports/ports.slice";

/** When the switch's AV profiles were last saved. */
export function LastSavedCaption({ deviceId }: { deviceId: string }) {
  const { currentData, isFetching } = useGetNetworkingPortconfigV2Query({ deviceId }, { skip: !deviceId });
  const savedAt = currentData?.avProfileLastSaved;
  if (!savedAt) return null;
  return (
    <Typography variant="caption" sx={{ textAlign: "right", whiteSpace: "pre-line" }}>
      {isFetching ? "Loading..." : `Last Saved\n${dayjs(savedAt).format("MM/DD/YYYY h:mm A")}`}
    </Typography>
  );
}
