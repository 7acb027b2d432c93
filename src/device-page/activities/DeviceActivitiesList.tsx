import Box from "@mui/material/Box";
import LinearProgress from "@mui/material/LinearProgress";
import Typography from "@mui/material/Typography";
import { useQuery } from "@tanstack/react-query";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { DevicesActions } from "~/services/facades/DevicesActions";
import { filterPair } from "~/services/filters";
import { formatServiceTime } from "~/services/format/formatServiceTime";
import { zoneAbbreviation } from "~/services/time-zones/siteClock";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { DeviceIcon } from "~/ui/icons/DeviceIcon";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Placeholder } from "~/ui/page/Placeholder";

/** `source` is "DEVICE" for what the device reported; anything else was done by a user. */
type Activity = { activityId: string; source?: string; display?: string; dateTime?: string };

const rowStyle = { display: "flex", alignItems: "center", gap: 3, px: 3, py: 2, "&:nth-of-type(even)": { bgcolor: "action.hover" } };

export function DeviceActivitiesList({ deviceDetails, deviceId }: { deviceDetails: DeviceFacts; deviceId: string }) {
  const {
    data: activities,
    isError,
    refetch,
  } = useQuery({
    queryKey: ["deviceActivities", deviceId],
    queryFn: async () =>
      (await DevicesActions.getDeviceActivities<Activity>({ filter: filterPair("deviceId", deviceId) })).data.items ?? [],
    enabled: Boolean(deviceId),
    gcTime: 0,
    retry: false,
  });
  const { brand, class: deviceClass, hasUps, type } = deviceDetails;

  return (
    <section>
      <Typography variant="h2" sx={{ mb: 3 }}>
        Device Activities
      </Typography>
      {!activities &&
        (isError ? <ReadFailure text="The activities could not be loaded." onReload={refetch} /> : <LinearProgress aria-label="Loading" />)}
      {activities?.length === 0 && <Placeholder icon="pro-diagnostics" description="No device activity reported at this time." />}
      <Box component="ul" sx={{ m: 0, p: 0, listStyle: "none" }}>
        {activities?.map(({ activityId, source, display, dateTime }) => {
          const time = formatServiceTime(dateTime, "h:mmA MMMM D, YYYY");
          return (
            <Box component="li" key={activityId} sx={rowStyle}>
              {source === "DEVICE" ? (
                <DeviceIcon brand={brand} deviceClass={deviceClass} hasUps={hasUps} type={type} color="disabled" size="xx-large" />
              ) : (
                <FontIcon variant="user" color="disabled" size="xx-large" />
              )}
              <Box sx={{ minWidth: 0, overflowWrap: "anywhere" }}>
                <Typography variant="h5" component="p">
                  {display}
                </Typography>
                {time && (
                  <Typography color="textSecondary">
                    {time} {zoneAbbreviation(Date.parse(dateTime ?? ""))}
                  </Typography>
                )}
              </Box>
            </Box>
          );
        })}
      </Box>
    </section>
  );
}
