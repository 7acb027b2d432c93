import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { renderInApp } from "~test/render";
import { AmbientNoiseSvgChart } from "./AmbientNoiseSvgChart";
import { buildTimeTicks, getHourAlignedRange } from "./readings";
import { timeChartConfig } from "./timeChartConfig";

const at = (clock: string, value = 60) => ({ time: `2026-03-05T${clock}:00`, value });

it.each([
  { clocks: ["10:20", "13:40"], ticks: 9 },
  { clocks: ["10:20", "14:00"], ticks: 9 },
  { clocks: ["10:00"], ticks: 3 },
])("gives $clocks $ticks half-hour ticks", ({ clocks, ticks }) => {
  const { minTime, maxTime } = getHourAlignedRange(clocks.map((clock) => at(clock)));
  expect(buildTimeTicks(minTime, maxTime, 30)).toHaveLength(ticks);
});

it("takes a reading at the threshold for an alert in both charts", async () => {
  const points = [at("14:30", 70), at("10:20", 55)];
  renderInApp(<AmbientNoiseSvgChart threshold={70} points={points} />);
  await screen.findByText("Threshold is exceeded - 70 dB (5 Mar 14:30)");
  const { data, options } = timeChartConfig({ points, threshold: 70, isPhone: false, isBelowMedium: false });
  expect(data.datasets[0].pointBorderColor).toEqual(["rgba(3,169,244,1)", "rgba(255,87,34,1)"]);
  expect(options?.scales?.y).toMatchObject({ min: 45, max: 80 });
});
