/*
 * Runs speed and ping tests for a location and answers their history. A history is made up
 * backwards from the results the dashboard shows, so that both agree from the start. Each new test
 * then adds a record and updates those dashboard results in place. `runTest` comes first in both
 * test routes: it checks the agent, waits, and hands over the shared history and latest results.
 */
import type { LatencyTestRecord, SpeedTestRecord } from "~/locations/test-history/testHistory.slice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { lastTestsOf } from "../locations/locationDashboard.routes";
import { locationHeader } from "../locations/locationHeader.routes";
import { ownLocation } from "../records";
import { stateById, type World } from "../world";

const TEST_DURATION_MS = 3000;
const HOUR_MS = 3_600_000;
const KEPT_DAYS = 60;

/** What a test finds where the location names no provider. */
const FOUND_PROVIDER = "Fiberline";

/** The value of run number `run`: within a tenth of `usual`, and exactly that for run 0. */
const vary = (usual: number, run: number) => Number((usual * (1 + Math.sin(run * 2.3) / 10)).toFixed(2));

/** Oldest first. It ends with the results that the dashboard shows. */
export const testHistoryOf = stateById((locationId, world) => {
  const last = lastTestsOf(world, locationId);
  function runs<Result>(everyHours: number, resultOf: (runsAgo: number) => Result) {
    // 60 days give 60 daily speed tests and 240 six-hourly ping tests. A location without a hub
    // has no past runs.
    const count = locationHeader(world, locationId).hubDeviceId ? (KEPT_DAYS * 24) / everyHours : 0;
    const timeOf = (runsAgo: number) => new Date(Date.parse(last.lastSpeedTestTime) - runsAgo * everyHours * HOUR_MS).toISOString();
    // Index 0 is the latest run, for which `vary` returns the dashboard's own value. Reversing
    // puts that run at the end, where new tests are pushed.
    return Array.from({ length: count }, (_, runsAgo) => ({ createdAt: timeOf(runsAgo), ...resultOf(runsAgo) })).reverse();
  }
  const speed: SpeedTestRecord[] = runs(24, (run) => ({
    download: vary(Number(last.lastDownload), run),
    upload: vary(Number(last.lastUpload), run),
    latency: vary(last.lastWanPingTest.result, run),
  }));
  const lan: LatencyTestRecord[] = runs(6, (run) => ({ result: vary(last.lastLanPingTest.result, run) }));
  const wan: LatencyTestRecord[] = runs(6, (run) => ({ result: vary(last.lastWanPingTest.result, run) }));
  return { speed, lan, wan };
});

export default function speedTestRoutes(routes: Routes, world: World) {
  /** The request stays open while the agent measures, so this wait is a real one. */
  async function runTest(call: Call) {
    const location = ownLocation(call, world, (await call.req.json()).locationId);
    // The agent's state is read before the wait, so a refusal comes at once. An offline agent is
    // reported as such even if it is not idle either.
    const { isHubOnline, isHubIdle } = locationHeader(world, location.locationId);
    if (!isHubOnline) throw new Refusal(503, "The location has no connected agent.");
    if (!isHubIdle) throw new Refusal(409, "The agent is busy.");
    await new Promise((resolve) => setTimeout(resolve, TEST_DURATION_MS));
    const { locationId } = location;
    // The time is taken after the wait and so marks the end of the test.
    return { location, history: testHistoryOf(world, locationId), last: lastTestsOf(world, locationId), time: world.clock.isoNow() };
  }

  routes.post("/v1/locations/speedtest", async (call) => {
    const { location, history, last, time } = await runTest(call);
    // The number of records so far serves as the run number, which makes repeated tests differ.
    // With 60 records and 100 Mbps last time, the new value is 97.72. That value is then the base
    // of the next test.
    const [download, upload] = [last.lastDownload, last.lastUpload].map((mbps) => vary(Number(mbps), history.speed.length));
    history.speed.push({ createdAt: time, download, upload, latency: last.lastWanPingTest.result });
    // The dashboard keeps its speeds as text while the history keeps numbers, hence the conversion
    // both ways.
    Object.assign(last, { lastDownload: String(download), lastUpload: String(upload), lastSpeedTestTime: time });
    // A provider already named stays. Otherwise the found one is stored on the location, and later
    // tests answer it again.
    location.ispName ||= FOUND_PROVIDER;
    return ok(call, { downloadSpeed: last.lastDownload, uploadSpeed: last.lastUpload, serviceProvider: location.ispName });
  });

  routes.post("/v1/locations/pingtest", async (call) => {
    const { history, last, time } = await runTest(call);
    // `shown` is the dashboard's own object, so changing it here updates the dashboard as well.
    // The run number is taken before the push, as for speed tests.
    function measure(records: LatencyTestRecord[], shown: typeof last.lastLanPingTest) {
      const result = vary(shown.result, records.length);
      records.push({ createdAt: time, result });
      Object.assign(shown, { result, time });
      return [{ result, host: shown.host }];
    }
    return ok(call, { lan: measure(history.lan, last.lastLanPingTest), wan: measure(history.wan, last.lastWanPingTest) });
  });

  const askedHistory = (call: Call) => testHistoryOf(world, ownLocation(call, world, call.req.query("locationId")).locationId);

  routes.get("/v1/locations/speedtesthistory", (call) => ok(call, { items: askedHistory(call).speed }));

  routes.get("/v1/locations/pingtesthistory", (call) => {
    const type = call.req.query("type");
    // The type is used as a key of the history below, so anything but the two ping lists must be
    // refused here, "speed" included.
    if (type !== "lan" && type !== "wan") throw new Refusal(400, 'The type must be "lan" or "wan".');
    return ok(call, { items: askedHistory(call)[type] });
  });
}
