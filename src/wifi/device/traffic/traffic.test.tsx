/*
 * Checks the conversion to chart lines by itself, then the chart within an opened device page. The
 * test service records what was asked and can refuse or hold an answer, so paging is judged by the
 * requests sent.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { openWireless } from "~test/deviceWifi";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { trafficLines } from "./trafficLines";

const READ = "GET /v1/wap/throughput";
const DAY_MS = 86_400_000;

it("draws megabytes with two decimals, and counts as they are", () => {
  const xAxis = { timestamp: ["2026-05-01T00:00:00Z"] };
  const throughput = {
    "radio.ALL.rx": { xAxis, yAxis: { sum: [1_048_576] } },
    "radio.ALL.tx": { xAxis, yAxis: { sum: [1_300_000] } },
    "radio.ALL.clients": { xAxis, yAxis: { max: [4] } },
  };
  // 1,048,576 bytes make exactly 1, and 1,300,000 / 1,048,576 = 1.2398 rounds to 1.24. The clients
  // stay 4. There is no "networks" metric, so the fourth line is empty and its first point
  // undefined.
  expect(trafficLines(throughput, "ALL").map(({ data }) => data.at(0)?.y)).toEqual([1, 1.24, 4, undefined]);
});

it("pages back in time, returns to now for another period, and tells a silent radio from a failure", async () => {
  const { user } = openWireless("access-point-1/details");
  // Tells the latest request by its span and the age of its end date. Rounding to whole days
  // absorbs the moments between the request and the check.
  const lastAsked = () => {
    const { span, endDate = "" } = service.requests(READ).at(-1)?.query ?? {};
    return `${span}, ${Math.round((Date.now() - Date.parse(endDate)) / DAY_MS)} days ago`;
  };
  const next = await screen.findByRole("button", { name: "Next" });
  expect(next).toBeDisabled();
  await user.click(screen.getByText("Previous"));
  await waitFor(() => expect(lastAsked()).toBe("week, 7 days ago"));
  expect(next).toBeEnabled();
  await user.click(screen.getByLabelText("Period: Week"));
  await user.click(screen.getByText("Day"));
  await waitFor(() => expect(lastAsked()).toBe("day, 0 days ago"));
  expect(next).toBeDisabled();

  await user.click(screen.getByLabelText("Radio: Both"));
  await user.click(screen.getByRole("menuitem", { name: "2.4GHz" }));
  // An answer without figures for the radio gives no lines, which must read as missing data and
  // not as a failure.
  await screen.findByText("There is no available information to display.");
  service.refuse(READ);
  await user.click(screen.getByText("Previous"));
  await screen.findByText("The network traffic could not be read.");
});

it("says when the device is slow to answer", async () => {
  controlTime();
  // The clock and the hold have to be in place before the page opens, or the read could be
  // answered before the wait is measured.
  service.hold(READ);
  openWireless("access-point-1/details");
  await screen.findByText("Network Traffic");
  await passTime(10_000);
  await screen.findByText("The device has not answered yet. Still trying…");
});
