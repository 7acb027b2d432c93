/*
 * Renders the older pair of test cards from the record in DashboardContext. The running state and
 * the handlers come from useLatencyTest and useSpeedTest, which the newer cards use as well, so
 * failures and repeated runs behave alike in both. Only the texts differ, coming from latencyText
 * and speedText.
 */
import { use } from "react";
import type { LocationHeader } from "~/services/slices/LocationHeader";
import { DashboardContext } from "../../dashboard/DashboardContext";
import { TestCard, TestFootnote, TestMetric, TestMetrics } from "../TestCard";
import { formatTestTime, latencyColor } from "../testResults";
import { useDashboardTestState, useLatencyTest, useSpeedTest } from "../useDashboardTestState";
import { latencyText, speedText } from "./testTexts";

export function LegacyHealthTestCards({ header }: { header: LocationHeader }) {
  const { dashboardItems: items } = use(DashboardContext);
  // Supplies just the id, the zone and the busy state here; the measurements are read from the
  // context above.
  const { locationId, siteZone, isTestButtonDisabled } = useDashboardTestState(header);
  const latency = useLatencyTest(locationId);
  const speed = useSpeedTest(locationId);

  // Missing flags count as not configured, so a measurement of 0 then reads "N/A".
  const { lastLanPingTest: lan, lastWanPingTest: wan, canRunPingTest = false, canRunSpeedTest = false } = items;
  const agent = { hasScanDevice: header.hasScanDevice, isHubOnline: header.isHubOnline };
  // The same value can be coloured differently: 100 ms is above the LAN limit of 50 and shows as
  // an error, but as WAN it lies between 60 and 150 and shows as a warning.
  const latencyMetric = (kind: "lan" | "wan", ms?: number) => ({
    isRunning: latency.isRunning,
    result: latencyText(ms, canRunPingTest),
    color: latencyColor(kind, ms),
  });
  const speedMetric = (mbps?: string) => ({ isRunning: speed.isRunning, result: speedText(mbps, canRunSpeedTest) });

  // An empty LAN time falls back to the WAN time when deciding whether there is a history. Each
  // run button is blocked by a busy hub or by its own test, not by the other card's test.
  return (
    <>
      {items.canDisplayPingTest && (
        <TestCard
          type="latencytest"
          {...agent}
          isConfigured={canRunPingTest}
          isTestDisabled={isTestButtonDisabled || latency.isRunning}
          isTestRunning={latency.isRunning}
          lastTestTime={lan?.time || wan?.time}
          handleRun={latency.run}
        >
          <TestMetrics>
            <TestMetric id="dashboard_lan_latency" title="LAN Latency" {...latencyMetric("lan", lan?.result)} />
            <TestMetric id="dashboard_wan_latency" title="WAN Latency" {...latencyMetric("wan", wan?.result)} />
          </TestMetrics>
          <TestFootnote isRunning={latency.isRunning}>{formatTestTime(lan?.time, siteZone)}</TestFootnote>
        </TestCard>
      )}
      {items.canDisplaySpeedTest && (
        <TestCard
          type="speedtest"
          showSpeedTestLogo
          {...agent}
          isConfigured={canRunSpeedTest}
          isTestDisabled={isTestButtonDisabled || speed.isRunning}
          isTestRunning={speed.isRunning}
          lastTestTime={items.lastSpeedTestTime}
          handleRun={speed.run}
        >
          <TestMetrics>
            <TestMetric id="dashboard_download_speed" title="Download Speed" {...speedMetric(items.lastDownload)} />
            <TestMetric id="dashboard_upload_speed" title="Upload Speed" {...speedMetric(items.lastUpload)} />
          </TestMetrics>
          <TestFootnote isRunning={speed.isRunning}>{formatTestTime(items.lastSpeedTestTime, siteZone)}</TestFootnote>
        </TestCard>
      )}
    </>
  );
}
