/*
 * Makes up throughput figures for an access point from the time alone, so the same query gives the
 * same curve. The span and end date fix a row of times, which all series share as their x axis,
 * and busyness turns each time into a share of a series' peak.
 */
import type { Throughput } from "~/wifi/device/traffic/trafficLines";
import { ok, Refusal, type Routes } from "../../answers";
import { ownDevice } from "../../records";
import type { World } from "../../world";

const HOUR_MS = 3_600_000;
const MEGABYTE = 1024 ** 2;
const SPANS: Record<string, { points: number; hours: number }> = { day: { points: 24, hours: 1 }, week: { points: 7, hours: 24 } };

/** Between 0.2 and 1, and the same for the same time. */
const busyness = (time: number) => 0.6 + 0.4 * Math.sin(time / (4.3 * HOUR_MS));

/** The service keeps these figures itself, so the device need not be connected. Nobody uses the 2.4 GHz radio. */
export default function throughputRoutes(routes: Routes, world: World) {
  routes.get("/v1/wap/throughput", (call) => {
    const { deviceId, endDate, span } = call.req.query();
    ownDevice(call, world, deviceId);
    const end = Date.parse(endDate);
    if (!Object.hasOwn(SPANS, span) || Number.isNaN(end)) throw new Refusal(400, "A span and an end date are required.");

    const { points, hours } = SPANS[span];
    const stepMs = hours * HOUR_MS;
    // Rounds the end down to a whole step in UTC and counts back from there, oldest first. A day
    // ending at 10:30 gives 24 points, from 11:00 the day before to 10:00.
    const times = Array.from({ length: points }, (_, n) => (Math.floor(end / stepMs) - (points - 1 - n)) * stepMs);
    const xAxis = { timestamp: times.map((time) => new Date(time).toISOString()) };
    const upTo = (most: number) => times.map((time) => Math.round(most * busyness(time)));

    const throughput: Throughput = {};
    for (const radio of ["ALL", "5GHz"]) {
      // Sums grow with the step: up to 90 MB for an hour, 2160 MB for a day. Client counts are
      // peaks and don't.
      throughput[`radio.${radio}.rx`] = { xAxis, yAxis: { sum: upTo(90 * hours * MEGABYTE) } };
      throughput[`radio.${radio}.tx`] = { xAxis, yAxis: { sum: upTo(20 * hours * MEGABYTE) } };
      throughput[`radio.${radio}.clients`] = { xAxis, yAxis: { max: upTo(15) } };
      throughput[`radio.${radio}.networks`] = { xAxis, yAxis: { max: times.map(() => 3) } };
    }
    return ok(call, { throughput });
  });
}
