/*
 * Shows a device's chart from an embedded dashboard. The outer component settles the device and
 * the chart type, the frame requests a grant for them, and `Dashboard` opens the chart once its
 * `div` exists. Renewal runs the other way: the dashboard calls `getNewToken`, which leads back to
 * `renewToken` in the frame.
 */
import CircularProgress from "@mui/material/CircularProgress";
import Typography from "@mui/material/Typography";
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import { optionList } from "~/services/devices/WidgetDescriptor";
import { type DashboardGrant, isDashboardHost, openDashboard } from "~/services/embeddedDashboard";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useDarkModeClass } from "~/ui/theme/darkMode";
import { useDevice } from "../DeviceContext";
import type { WidgetProps } from "../WidgetProps";
import { type ChartRequest, usePostDevicesDeviceIdChartsEmbeddedV1Mutation } from "./embeddedCharts.slice";

const FIRST_HEIGHT_PX = 300;
const BOTTOM_GAP_PX = 24;

export default function EmbeddedDeviceChart({ deviceId: givenId, widgetData }: WidgetProps) {
  const device = useDevice();
  // An empty id counts as none, and the device from the context takes its place.
  const deviceId = givenId || device.deviceId;
  const chartType = optionList(widgetData).at(0)?.chartType;
  if (!deviceId || !chartType || typeof chartType !== "string") return null;
  // The key mounts a new frame for another device or chart, so the former one's grant and pending
  // renewal aren't carried over.
  return <DeviceChartFrame key={`${deviceId} ${chartType}`} deviceId={deviceId} chartType={chartType} />;
}

function DeviceChartFrame({ deviceId, chartType }: ChartRequest) {
  const [requestGrant, { data: grant, error }] = usePostDevicesDeviceIdChartsEmbeddedV1Mutation();
  // An instance of its own: a new grant in the first would draw the dashboard anew.
  const [requestRenewal] = usePostDevicesDeviceIdChartsEmbeddedV1Mutation();
  // Holds the renewal under way, if there is one.
  const renewal = useRef<Promise<string>>(undefined);

  useEffect(() => {
    requestGrant({ deviceId, chartType });
  }, [requestGrant, deviceId, chartType]);

  function renewToken() {
    // Calls that arrive during a renewal share its promise instead of sending another request.
    // `finally` clears it after a failure as well, so the next call can try again.
    renewal.current ??= requestRenewal({ deviceId, chartType })
      .unwrap()
      .then(({ token }) => token)
      .finally(() => {
        renewal.current = undefined;
      });
    return renewal.current;
  }

  if (error) return <ReadFailure text={`error ${JSON.stringify(error)}`} onReload={() => requestGrant({ deviceId, chartType })} />;
  if (!grant) return <CircularProgress aria-label="Loading" sx={{ display: "block", mx: "auto" }} />;
  // The host is checked before `Dashboard` is mounted, so a grant for any other host is never
  // opened.
  if (!isDashboardHost(grant.instanceUrl)) return <Typography>The chart's host is not set up for this application.</Typography>;
  return <Dashboard grant={grant} renewToken={renewToken} />;
}

function Dashboard({ grant, renewToken }: { grant: DashboardGrant; renewToken(): Promise<string> }) {
  // State and not a ref, because the effects below must run again once the `div` is there.
  const [container, setContainer] = useState<HTMLElement | null>(null);
  const [height, setHeight] = useState(FIRST_HEIGHT_PX);
  const [isDark] = useDarkModeClass();
  // The frame makes a new `renewToken` on each render. As an effect event it stays out of the
  // dependencies, where it would open the dashboard anew each time.
  const getNewToken = useEffectEvent(renewToken);

  // What `openDashboard` returns serves as the cleanup, which React runs before it opens the
  // dashboard again for another theme or grant.
  useEffect(() => {
    if (container) return openDashboard({ container, colorScheme: isDark ? "dark" : "light", ...grant, getNewToken: () => getNewToken() });
  }, [container, isDark, grant]);

  // A layout effect measures before the browser paints, so the first height isn't seen before the
  // fitted one.
  useLayoutEffect(() => {
    if (!container) return;
    // In a window 900 pixels high with the container's top at 200, this gives 900 - 200 - 24 =
    // 676. A container that starts below the window gets 0, not a negative height.
    const fillWindow = () => setHeight(Math.max(0, window.innerHeight - container.getBoundingClientRect().top - BOTTOM_GAP_PX));
    fillWindow();
    window.addEventListener("resize", fillWindow);
    return () => window.removeEventListener("resize", fillWindow);
  }, [container]);

  return <div ref={setContainer} style={{ width: "100%", height }} />;
}
