/*
 * Answers with sample download and upload figures for a router's usage chart. They are computed
 * from the day number alone, so the same span and end date give the same answer on each call.
 */
import { ok, Refusal, type Routes } from "../answers";
import { ownDevice } from "../records";
import type { World } from "../world";

const DAY_MS = 86_400_000;
const SPANS: Record<string, { points: number; daysEach: number }> = {
  week: { points: 7, daysEach: 1 },
  month: { points: 30, daysEach: 1 },
  year: { points: 52, daysEach: 7 },
};

export default function routerUsageRoutes(routes: Routes, world: World) {
  routes.get("/v1/router/usage", (call) => {
    const { deviceId, span = "", endDate = "" } = call.req.query();
    ownDevice(call, world, deviceId);
    const lastDay = Math.floor(Date.parse(endDate) / DAY_MS);
    if (!Object.hasOwn(SPANS, span) || Number.isNaN(lastDay)) throw new Refusal(400, "A span and an end date are needed.");

    const { points, daysEach } = SPANS[span];
    // Counts back from the end date, oldest first: for a year the first point lies 51 * 7 = 357
    // days before it, and the last is the end date itself.
    const days = Array.from({ length: points }, (_, index) => lastDay - (points - 1 - index) * daysEach);
    const block = (dailyMegabytes: number) => ({
      xAxis: { time: days.map((day) => new Date(day * DAY_MS).toISOString()) },
      yAxis: { megabytes: days.map((day) => Math.round(dailyMegabytes * daysEach * (1 + 0.4 * Math.sin(day)))) },
    });
    return ok(call, { download: block(4200), upload: block(650) });
  });
}
