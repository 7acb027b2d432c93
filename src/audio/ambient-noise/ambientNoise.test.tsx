/*
 * Tests the noise charts at three levels: the tick arithmetic alone, both charts' treatment of a
 * reading at the threshold, and the widget inside its device page. The page tests turn the
 * redesign flag off, so they read the SVG chart's hover texts.
 */
import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { setBrowserZone } from "~test/clock";
import { openDevicePage, PIER_DEVICES } from "~test/devicePage";
import { setFlags } from "~test/flags";
import { renderInApp } from "~test/render";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { AmbientNoiseSvgChart } from "./older/AmbientNoiseSvgChart";
import { buildTimeTicks, getHourAlignedRange } from "./readings";
import { timeChartConfig } from "./timeChartConfig";

const at = (clock: string, value = 60) => ({ time: `2026-03-05T${clock}:00Z`, value });

// The range widens to whole hours: 10:20 to 13:40 becomes 10:00 to 14:00, eight half hours and so
// nine ticks with both ends. An end already on the hour is not pushed further, and a single
// reading still gets a range one hour wide.
it.each([
  { clocks: ["10:20", "13:40"], ticks: 9 },
  { clocks: ["10:20", "14:00"], ticks: 9 },
  { clocks: ["10:00"], ticks: 3 },
])("gives $clocks $ticks half-hour ticks", ({ clocks, ticks }) => {
  const { minTime, maxTime } = getHourAlignedRange(clocks.map((clock) => at(clock)));
  expect(buildTimeTicks(minTime, maxTime, 30)).toHaveLength(ticks);
});

it("takes a reading at the threshold for an alert in both charts", async () => {
  // Given newest first, while the colours below are expected oldest first, so this also covers the
  // sorting.
  const points = [at("14:30", 70), at("10:20", 55)];
  renderInApp(<AmbientNoiseSvgChart threshold={70} points={points} />);
  await screen.findByText("Threshold is exceeded - 70 dB (5 Mar 14:30)");
  const { data, options } = timeChartConfig({ points, threshold: 70, isPhone: false, isBelowMedium: false });
  expect(data.datasets[0].pointBorderColor).toEqual(["rgba(3,169,244,1)", "rgba(255,87,34,1)"]);
  // The axis runs from 10 below the lowest reading, 55, to 10 above the threshold of 70.
  expect(options?.scales?.y).toMatchObject({ min: 45, max: 80 });
});

it("shows the site's time to a viewer elsewhere, and leaves out a reading without a time", async () => {
  setBrowserZone("Asia/Kolkata");
  setFlags({ splChartRedesign: false });
  service.answer("GET /v1/aurix/splreadings", { readings: [{ time: "2026-07-05T14:20:00Z", value: 60 }, { value: 61 }] });
  openWorkspace(`${PIER_DEVICES}/spl-plate-1/details`);
  // 14:20 UTC is 10:20 at the site in July; the viewer's own zone would have given 19:50.
  await screen.findByText("60 dB (5 Jul 10:20)");
});

it("takes the threshold 0 for 70, and reads the readings again once the threshold has been changed", async () => {
  setFlags({ splChartRedesign: false });
  const answerWith = (threshold: number) => service.answer("GET /v1/aurix/splreadings", { threshold, readings: [at("10:20", 69)] });
  answerWith(0);
  const { user, goTo } = openDevicePage("spl-plate-1/details");
  await screen.findByText("69 dB (5 Mar 10:20)");
  await goTo(`${PIER_DEVICES}/spl-plate-1/data-read-rate`);
  // Set before the save, so that the new read it causes finds the threshold 60. The reading stays
  // at 69, under 70 but over 60, so the changed text can come only from a fresh threshold.
  answerWith(60);
  await user.selectOptions(await screen.findByDisplayValue("+90"), "+60");
  await screen.findByText("Settings successfully updated");
  await goTo(`${PIER_DEVICES}/spl-plate-1/details`);
  await screen.findByText("Threshold is exceeded - 69 dB (5 Mar 10:20)");
});
