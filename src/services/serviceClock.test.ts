/*
 * Checks that the service's time is learned from answers on both request paths, and how much of a
 * started wait is left. The first group lets real requests set the offset that `serviceNow`
 * subtracts; the second fixes the date.
 */
import { expect, it, vi } from "vitest";
import { controlTime } from "~test/render";
import { service } from "~test/service";
import { apiClient } from "./apiClient";
import { serviceNow } from "./serviceClock";
import { userApi } from "./slices/user.slice";
import { restOfWait } from "./storage/restOfWait";
import { store } from "./store";

it.each([
  { door: "apiClient", ask: () => apiClient.get("/v1/timezones") },
  { door: "the request cache", ask: () => store.dispatch(userApi.endpoints.getUsersMydetailsV1.initiate()) },
])("knows the service's time from an answer through $door", async ({ ask }) => {
  service.signIn();
  // Sets the service ten minutes behind the browser, far beyond the 5 s that the assertion
  // tolerates.
  service.world.clock.advance(-600_000);
  await ask();
  expect(Math.abs(serviceNow() - service.world.clock.now())).toBeLessThan(5000);
});

it.each([
  { startedSecondsAgo: 10, restSeconds: 20 },
  { startedSecondsAgo: 30, restSeconds: 0 },
  { startedSecondsAgo: -600, restSeconds: 0 },
  { startedSecondsAgo: Number.NaN, restSeconds: 0 },
])("a wait of 30 s that began $startedSecondsAgo s ago lasts $restSeconds s more", ({ startedSecondsAgo, restSeconds }) => {
  controlTime();
  vi.setSystemTime(new Date("2026-07-15T12:00:00Z"));
  // 30 s less the 10 s gone leaves 20 s. A start in the future or an unreadable one gives 0, not a
  // longer wait.
  expect(restOfWait(Date.now() - startedSecondsAgo * 1000, 30_000)).toBe(restSeconds * 1000);
});
