/*
 * Renders the newer latency and speed cards, each from the dashboard query's record as given by
 * useDashboardTestState. Running a test goes through the shared hooks, and the formatters turn raw
 * values into text, unit and colour for the TestCard parts. Each card decides for itself whether
 * it is displayed.
 */
import type { LocationHeader } from "~/services/slices/LocationHeader";
import { ConfigurationLink, TestCard, TestFootnote, TestMetric, TestMetrics } from "./TestCard";
import { formatLatency, formatSpeeds, formatTestTime, latencyColor } from "./testResults";
import { useDashboardTestState, useLatencyTest, useSpeedTest } from "./useDashboardTestState";

export function LatencyTestCard({ header }: { header: LocationHeader }) {
  const { locationId, lastLanPingTest: lan, lastWanPingTest: wan, ...state } = useDashboardTestState(header);
  const { isRunning, run } = useLatencyTest(locationId);
  // Must stay below the hooks, which have to run in the same order on every render.
  if (!state.canDisplayPingTest) return null;

  // Undefined for a missing or "never" time. That one value both brings up the prompt in the
  // footnote and disables the history button.
  const lastTestTime = formatTestTime(lan?.time || wan?.time, state.siteZone);
  const metric = { unit: "ms", isRunning };
  return (
    <TestCard
      type="latencytest"
      hasScanDevice={header.hasScanDevice}
      isHubOnline={header.isHubOnline}
      isConfigured={Boolean(state.canRunPingTest)}
      isTestDisabled={state.isTestButtonDisabled || isRunning}
      isTestRunning={isRunning}
      lastTestTime={lastTestTime}
      handleRun={run}
    >
      <TestMetrics>
        <TestMetric title="LAN Latency" {...metric} result={formatLatency(lan?.result)} color={latencyColor("lan", lan?.result)} />
        <TestMetric title="WAN Latency" {...metric} result={formatLatency(wan?.result)} color={latencyColor("wan", wan?.result)} />
      </TestMetrics>
      <TestFootnote isRunning={isRunning}>
        <span>{lastTestTime ?? "Run test to see latency metrics"}</span>
      </TestFootnote>
    </TestCard>
  );
}

export function SpeedTestCard({ header, speedTestDeviceName }: { header: LocationHeader; speedTestDeviceName?: string }) {
  const { locationId, ...state } = useDashboardTestState(header);
  const { isRunning, run } = useSpeedTest(locationId);
  if (!state.canDisplaySpeedTest) return null;

  // Both metrics share one unit: 1500 down and 40 up become "1.50" and "0.04" Gbps. A missing
  // speed stays undefined and shows as a dash beside the unit.
  const { unit, download, upload } = formatSpeeds(state.lastDownload, state.lastUpload);
  const lastTestTime = formatTestTime(state.lastSpeedTestTime, state.siteZone);
  // The device name links to the configuration only if the test can run and a name was passed in.
  return (
    <TestCard
      type="speedtest"
      showSpeedTestLogo
      hasScanDevice={header.hasScanDevice}
      isHubOnline={header.isHubOnline}
      isConfigured={Boolean(state.canRunSpeedTest)}
      isTestDisabled={state.isTestButtonDisabled || isRunning}
      isTestRunning={isRunning}
      lastTestTime={lastTestTime}
      handleRun={run}
    >
      <TestMetrics>
        <TestMetric title="Download Speed" isRunning={isRunning} unit={unit} result={download} />
        <TestMetric title="Upload Speed" isRunning={isRunning} unit={unit} result={upload} />
      </TestMetrics>
      <TestFootnote isRunning={isRunning}>
        <span>{lastTestTime ?? "Run test to see speed metrics"}</span>
        {state.canRunSpeedTest && speedTestDeviceName && <ConfigurationLink>{speedTestDeviceName}</ConfigurationLink>}
      </TestFootnote>
    </TestCard>
  );
}
