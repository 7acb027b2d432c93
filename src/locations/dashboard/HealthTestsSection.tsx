/*
 * Shows up to two cards, one with the last LAN and WAN latency and one with the last download and
 * upload speed, each only where the dashboard items permit that test. The values come from
 * `DashboardContext`; the query made here only tells whether the read failed and lets the user
 * repeat it. `latency` and `speed` turn raw results into text, and `LastTest` lays out whatever
 * title and value pairs it gets, with the time of the test below.
 */
import Box from "@mui/material/Box";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { use } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useLocationDashboardQuery } from "~/services/slices/locationsDashboardV1.slice";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { formatSiteTime } from "../formatSiteTime";
import { LocationContext } from "../LocationContext";
import { useLocationIds } from "../useLocationIds";
import { DashboardContext } from "./DashboardContext";
import { DashboardSection } from "./DashboardSection";

/**
 * Checks the type and not truthiness, so a result of 0 still reads "0.00 ms" while a missing one
 * reads "– ms".
 */
const latency = (ms?: number) => `${typeof ms === "number" ? ms.toFixed(2) : "–"} ms`;
/**
 * `Number("")` would be 0, so an empty value is caught first and reads "– Mbps". "94.6" gives "95
 * Mbps", and the string "0" is truthy and stays "0 Mbps".
 */
const speed = (mbps?: string) => `${mbps ? Math.round(Number(mbps)) : "–"} Mbps`;

/** The last results of the on-site agent's tests. */
export function HealthTestsSection({ speedTestDeviceName }: { speedTestDeviceName?: string }) {
  const [isNewer] = useSplitTreatment(FeatureFlag.locationDashboardUpdates);
  const { dashboardItems: items } = use(DashboardContext);
  const { data, isError, refetch } = useLocationDashboardQuery(useLocationIds().locationId);
  const { lastLanPingTest: lan, lastWanPingTest: wan } = items;
  return (
    <DashboardSection title={isNewer ? "System Health" : "Network Health"} titleId="dashboard_network_health">
      <Stack sx={{ gap: 2 }}>
        {isError && !data && <ReadFailure text="The last tests could not be loaded." onReload={refetch} />}
        {items.canDisplayPingTest && (
          <LastTest metrics={{ "LAN Latency": latency(lan?.result), "WAN Latency": latency(wan?.result) }} time={lan?.time || wan?.time} />
        )}
        {items.canDisplaySpeedTest && (
          <LastTest
            metrics={{ "Download Speed": speed(items.lastDownload), "Upload Speed": speed(items.lastUpload) }}
            time={items.lastSpeedTestTime}
            deviceName={speedTestDeviceName}
          />
        )}
      </Stack>
    </DashboardSection>
  );
}

/**
 * The keys of `metrics` serve as titles and as React keys, and are shown in insertion order. A
 * missing time or device name is filtered out before the join, so no separator is left dangling.
 */
function LastTest({ metrics, time, deviceName }: { metrics: Record<string, string>; time?: string; deviceName?: string }) {
  const { locationData } = use(LocationContext);
  return (
    <Paper variant="outlined" sx={{ px: 3, py: 2 }}>
      <Box component="dl" sx={{ display: "grid", gridTemplateColumns: "1fr 1fr", gap: 2, m: 0 }}>
        {Object.entries(metrics).map(([title, value]) => (
          <div key={title}>
            <Typography component="dt" variant="overline" color="textSecondary" noWrap>
              {title}
            </Typography>
            <Typography component="dd" sx={{ fontSize: 22, fontWeight: 500 }}>
              {value}
            </Typography>
          </div>
        ))}
      </Box>
      <Typography variant="caption" color="textSecondary">
        {[time && formatSiteTime(new Date(time), locationData?.timeZoneId), deviceName].filter(Boolean).join(" · ")}
      </Typography>
    </Paper>
  );
}
