/*
 * Builds real charts from the usage configuration and reads back the legend, tooltip and axis
 * texts that the library produces. Only the empty case renders the component itself.
 */
import { screen } from "@testing-library/react";
import { BasicPlatform } from "chart.js";
import { expect, it, onTestFinished } from "vitest";
import { blindCanvas } from "~test/blindCanvas";
import { renderInApp } from "~test/render";
import { Chart } from "./Chart";
import { NetworkUsageChart } from "./NetworkUsageChart";
import { usageChartConfig } from "./usageChartConfig";

it("names only the traffic in the legend, and the counts too in the tooltip", () => {
  // Each series holds its own constant value, 1 to 4, so a tooltip line shows which series it came
  // from. Month 2 is March, as months count from zero, and the time is 14:05 on the local clock.
  const lines = ["Downloaded", "Uploaded", "Clients", "SSIDs Enabled"].map((label, index) => ({
    label,
    data: [2, 3].map((day) => ({ x: new Date(2026, 2, day, 14, 5), y: index + 1 })),
  }));
  const chart = new Chart(blindCanvas(), { ...usageChartConfig(lines), platform: BasicPlatform });
  // Registered before the assertions, so the chart is destroyed even when one of them fails.
  onTestFinished(() => chart.destroy());
  const firstPoints = lines.map((_line, datasetIndex) => ({ datasetIndex, index: 0 }));
  // Activates the tooltip directly, with the first point of every series, as hovering over that
  // day would.
  chart.tooltip?.setActiveElements(firstPoints, { x: 0, y: 0 });

  expect(chart.legend?.legendItems?.map((item) => item.text)).toEqual(["Downloaded", "Uploaded"]);
  expect(chart.tooltip?.title).toEqual(["02:05PM March 2 2026"]);
  expect(chart.tooltip?.body.flatMap((item) => item.lines)).toEqual([" 1MB", " 2MB", " Clients: 3", " SSIDs Enabled: 4"]);
  // The second point falls on March 3 2026, a Tuesday.
  expect(chart.scales.x.ticks.map((tick) => tick.label)).toContain("Tuesday");
});

it("draws by the clock of the place where the traffic was", () => {
  // In July New York is four hours behind UTC, so 02:30 on the 16th is 22:30 on the 15th there.
  // Both the hour and the date must shift.
  const lines = [{ label: "Downloaded", data: [{ x: new Date("2026-07-16T02:30:00Z"), y: 1 }] }];
  const chart = new Chart(blindCanvas(), { ...usageChartConfig(lines, "America/New_York"), platform: BasicPlatform });
  onTestFinished(() => chart.destroy());
  chart.tooltip?.setActiveElements([{ datasetIndex: 0, index: 0 }], { x: 0, y: 0 });
  expect(chart.tooltip?.title).toEqual(["10:30PM July 15 2026"]);
});

it("says when there is nothing to draw", () => {
  renderInApp(<NetworkUsageChart lines={[]} />);
  expect(screen.getByText("There is no available information to display.")).toBeVisible();
});
