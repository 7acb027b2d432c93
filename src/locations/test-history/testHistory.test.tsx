/*
 * Checks the history at two levels. The first tests call the functions that build series, axis
 * bound and chart config directly, with small records around a fixed noon. The later ones open the
 * history from a location's dashboard against the test service, and go through paging, the change
 * of span and a failed read.
 */
import { screen, within } from "@testing-library/react";
import { BasicPlatform } from "chart.js";
import { expect, it, onTestFinished } from "vitest";
import { Chart } from "~/ui/charts/Chart";
import { testHistoryOf } from "~service/agent/speedTests.routes";
import { blindCanvas } from "~test/blindCanvas";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { hasDataWithin, historyChartConfig, latencySeries, speedSeries, upperBound } from "./testHistory";

const NOON = "2025-03-04T12:00:00Z";
/**
 * Dates without a time are parsed as UTC, so the window does not depend on the zone of the
 * machine, and `NOON` lies inside it.
 */
const around = { start: Date.parse("2025-03-01"), end: Date.parse("2025-03-08") };
const NO_DATA = "There is no information available to display";

// The value is rounded up first, then to a step that grows with it. 523 is above 500 and takes
// steps of 100, giving 600, while exactly 500 still takes steps of 50. 200.2 becomes 201 and then
// 250; 5.1 becomes 6 and then 10. The ping of 9000 must not count.
it.each([
  [523, 600],
  [500, 500],
  [200.2, 250],
  [5.1, 10],
  [5, 5],
])("the axis for %s ends at %s, whatever the ping", (upload, bound) => {
  expect(upperBound(speedSeries([{ createdAt: NOON, download: 0, upload, latency: 9000 }]))).toBe(bound);
});

// First the longer LAN list decides. Then the lists are equally long, so the WAN list with its old
// result decides. Last, the only result lies exactly on the window's end, which is outside.
it.each([
  { lan: [NOON, NOON], wan: ["2020-01-01"], isDrawn: true },
  { lan: [NOON], wan: ["2020-01-01"], isDrawn: false },
  { lan: [], wan: ["2025-03-08"], isDrawn: false },
])("LAN $lan with WAN $wan is drawn: $isDrawn", ({ lan, wan, isDrawn }) => {
  const records = (times: string[]) => times.map((createdAt) => ({ createdAt, result: 1 }));
  expect(hasDataWithin(latencySeries(records(lan), records(wan)), around)).toBe(isDrawn);
});

it("draws by the site's clock, and names the ping in the tooltip only", () => {
  // The download of 480 is not drawn under the upload filter, yet it sets the axis: in steps of 50
  // it gives the 500 expected below.
  const series = speedSeries([{ createdAt: NOON, download: 480, upload: 41.5, latency: 700 }]);
  // Noon in UTC is 21:00 in Tokyo, hence the 9 PM in the tooltip's title.
  const config = historyChartConfig(series, { ...around, filter: "upload", unit: "Mbps", siteZone: "Asia/Tokyo" });
  const chart = new Chart(blindCanvas(), { ...config, platform: BasicPlatform });
  // Registered before the expectations, so the chart is destroyed even when one of them fails.
  onTestFinished(() => chart.destroy());
  // With the download filtered out, dataset 0 is the upload and dataset 1 the ping.
  chart.tooltip?.setActiveElements(
    [0, 1].map((datasetIndex) => ({ datasetIndex, index: 0 })),
    { x: 0, y: 0 },
  );

  expect(chart.legend?.legendItems?.map(({ text }) => text)).toEqual(["Upload Speed"]);
  expect(chart.tooltip?.title).toEqual(["Mar 4, 2025, 9:00:00 PM"]);
  expect(chart.tooltip?.body.flatMap(({ lines }) => lines)).toEqual(["42 Mbps", "Ping: 700ms"]);
  expect(chart.scales.y.ticks.at(-1)?.label).toBe("500 Mbps");
});

async function openHistory(name: string) {
  const { user } = openWorkspace("/customers/harbour/boathouse/dashboard");
  await user.click(within(await screen.findByRole("group", { name })).getByText("View history"));
  return user;
}

it("pages back for sixty days, and starts at the present with each span", async () => {
  testHistoryOf(service.world, "boathouse").speed.splice(0, 50);
  const user = await openHistory("speed test");
  await screen.findByRole("img", { name: "Internet Test History" });
  expect(screen.getByText("Test Device: Boathouse hub")).toBeVisible();
  const button = (name: string) => screen.getByText(name).closest("button") ?? document.body;
  expect(button("Next")).toBeDisabled();

  // After seven steps the window starts 56 days back, within the 60 that are kept. The eighth
  // takes it to 63, and paging ends.
  for (let weeks = 0; weeks < 7; weeks++) await user.click(button("Previous"));
  expect(button("Previous")).toBeEnabled();
  await user.click(button("Previous"));
  expect(button("Previous")).toBeDisabled();
  expect(screen.getByText(NO_DATA)).toBeVisible();

  // The month starts from the present again; had the eight weeks back been kept, the chart would
  // not cover the latest results.
  await user.click(screen.getByText("Week"));
  await user.click(screen.getByRole("menuitem", { name: "Month" }));
  expect(screen.queryByText("Previous")).toBeNull();
  expect(screen.queryByText(NO_DATA)).toBeNull();
});

it("does not take a failed read for an empty history", async () => {
  // The refusal lasts until the returned function is called, so the same open window first shows
  // the failure and then, after "Reload", the chart.
  const stopRefusing = service.refuse("GET /v1/locations/pingtesthistory");
  const user = await openHistory("latency test");
  await screen.findByText("The test history could not be loaded.");
  stopRefusing();
  await user.click(screen.getByText("Reload"));
  await screen.findByRole("img", { name: "Ping Test History" });
});
