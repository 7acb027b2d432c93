/*
 * Renders a latency and a speed card from the record in DashboardContext and posts the tests
 * directly through apiClient. A click calls `run`, whose answer is turned into dashboard fields
 * and merged into that same record, so the cards redraw from it. The promise of each run also goes
 * to the functions from useTestOutcomes.
 */
import { use, useState } from "react";
import { apiClient } from "~/services/apiClient";
import type { LocationHeader } from "~/services/slices/LocationHeader";
import type { LocationDashboard } from "~/services/slices/locationsDashboardV1.slice";
import { DashboardContext } from "../dashboard/DashboardContext";
import { latencyResults, speedResults } from "./healthTests.slice";
import { TestCard, TestFootnote, TestMetric, TestMetrics } from "./TestCard";
import { formatTestTime, latencyColor, legacyLatencyText, legacySpeedText } from "./testResults";
import { useDashboardTestState, useTestOutcomes } from "./useDashboardTestState";

/** Posts a test's request and writes what `resultsOf` makes of the answer into the page's record. */
function useLegacyTest<Answer>(path: string, locationId: string, resultsOf: (answer: Answer) => LocationDashboard) {
  const { setDashboardItems } = use(DashboardContext);
  // Each call of the hook has its own flag, so the latency and the speed test can run side by
  // side. The flag is lost when the component unmounts.
  const [isRunning, setIsRunning] = useState(false);

  async function run() {
    setIsRunning(true);
    try {
      const { data } = await apiClient.post<Answer>(path, { locationId });
      // The updater form merges into the record as it is when the answer arrives, not as it was at
      // the click. Fields that `resultsOf` does not return keep their values, so a test that ends
      // meanwhile is not overwritten.
      setDashboardItems((items) => ({ ...items, ...resultsOf(data) }));
      return data;
    } finally {
      // Runs after a failure too, otherwise the button would stay disabled. There is no catch, so
      // the rejection still reaches whoever holds the promise of `run`.
      setIsRunning(false);
    }
  }

  return { isRunning, run };
}

export function LegacyHealthTestCards({ header }: { header: LocationHeader }) {
  const { dashboardItems: items } = use(DashboardContext);
  const { locationId, siteZone, isTestButtonDisabled } = useDashboardTestState(header);
  const { followLatencyTest, followSpeedTest } = useTestOutcomes();
  const latency = useLegacyTest("/v1/locations/pingtest", locationId, latencyResults);
  const speed = useLegacyTest("/v1/locations/speedtest", locationId, speedResults);

  // A record without these flags counts as not configured, which disables the run and history
  // buttons in TestCard.
  const { lastLanPingTest: lan, lastWanPingTest: wan, canRunPingTest = false, canRunSpeedTest = false } = items;
  const agent = { hasScanDevice: header.hasScanDevice, isHubOnline: header.isHubOnline };
  // Builds the props that both latency metrics share. The kind matters only for the colour, as LAN
  // and WAN have different limits.
  const latencyMetric = (kind: "lan" | "wan", ms?: number) => ({
    isRunning: latency.isRunning,
    result: legacyLatencyText(ms, canRunPingTest),
    color: latencyColor(kind, ms),
  });
  const speedMetric = (mbps?: string) => ({ isRunning: speed.isRunning, result: legacySpeedText(mbps, canRunSpeedTest) });

  // Each card appears only if the record's canDisplay flag for it is set; whether its test can run
  // is a separate flag. A card's own running test disables its button, but not that of the other
  // card.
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
          handleRun={() => followLatencyTest(latency.run())}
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
          handleRun={() => followSpeedTest(speed.run())}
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
