import { screen, waitFor } from "@testing-library/react";
import dayjs from "dayjs";
import { expect, it } from "vitest";
import { controlTime, passTime } from "~test/render";
import { buttonReading, openRouter, pressButton } from "~test/routers";
import { service } from "~test/service";
import { usageLines } from "./usageLines";

const USAGE = "GET /v1/router/usage";
const lastAsked = () => service.requests(USAGE).at(-1)?.query;
const NO_LINES = "There is no available information to display.";

it("starts with a month, pages back by it, and ignores the late answer of a former period", async () => {
  controlTime();
  service.answer(USAGE, {});
  const { user } = openRouter("farmhouse", "clients");
  await screen.findByText(NO_LINES);
  expect(lastAsked()).toMatchObject({ deviceId: "farmhouse-router", span: "month", env: "tablet" });
  expect(buttonReading("Next")).toBeDisabled();
  const firstEnd = lastAsked()?.endDate;

  const release = service.hold(USAGE);
  await pressButton(user, "Previous");
  await waitFor(() => expect(lastAsked()?.endDate).toBe(dayjs(firstEnd).subtract(1, "month").format()));
  service.answer(USAGE, {});
  await pressButton(user, "Month");
  await user.click(await screen.findByText("Week"));
  await screen.findByText(NO_LINES);
  release();
  await passTime(1000);
  expect(lastAsked()?.span).toBe("week");
  expect(screen.getByText(NO_LINES)).toBeVisible();
});

it("pairs times and values by position", () => {
  const block = { xAxis: { day: ["a", "b"] }, yAxis: { mb: [7] } };
  expect(usageLines({ download: block, upload: block })[0].data).toEqual([
    { x: "a", y: 7 },
    { x: "b", y: null },
  ]);
  expect(usageLines({ download: block })).toEqual([]);
});
