/*
 * Tests how Wi-Fi jobs are followed against a simulated service that has its own clock. Two tests
 * mount useWifiJobPoller alone and tell it of a job; the other two mount useSiteWifiManagement
 * while a job is already running. Where a job has to end, the service's clock is advanced first,
 * and passTime then lets the next poll, due every 5 seconds, find that out.
 */
import { act, screen } from "@testing-library/react";
import { beforeEach, expect, it } from "vitest";
import { apiClient } from "~/services/apiClient";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { watchHook } from "~test/watchHook";
import { wifiAt, wifiPath } from "~test/wifi";
import { useSiteWifiManagement } from "../site/useSiteWifiManagement";
import { useWifiJobPoller } from "./useWifiJobPoller";

const STATUS = "GET /v1/wifi/jobs";

beforeEach(controlTime);

/**
 * autoStart stays off, so the poller reads nothing until startProximityJob is called.
 */
const watchPoller = () => watchHook(wifiPath("hotel", ""), () => useWifiJobPoller({ apProximity: true }));

it("follows a check that the screen started through a lost poll, announces its end and then rests", async () => {
  const { result, until } = watchPoller();
  await until({ hasAnyActiveJob: false });
  expect(service.requests(STATUS)).toEqual([]);
  // The job is posted directly because startProximityJob sends nothing; it only tells the hook
  // that the service has accepted one.
  await apiClient.post("/v1/wifi/proximitycheck", { locationId: "hotel" });
  act(() => result.current.startProximityJob());
  await until({ isBusyApProximity: true });

  // A failed poll leaves the job's phase as it was, so the interval goes on and the next poll can
  // succeed.
  const mend = service.refuse(STATUS);
  await passTime(5000);
  expect(await screen.findByText("Failed to check job status. Retrying...")).toBeVisible();
  // The check ends while polls are still refused, so the first good answer afterwards is the one
  // that shows the end.
  service.world.clock.advance(30_000);
  mend();
  await passTime(5000);
  expect(await screen.findByText("AP Proximity check has completed.")).toBeVisible();
  await until({ hasAnyActiveJob: false, isBusyApProximity: false, proximityWarnings: { length: 2 } });

  // At the old interval 20 seconds would bring four more polls; none may come once the job is
  // over.
  const count = service.requests(STATUS).length;
  await passTime(20_000);
  expect(service.requests(STATUS)).toHaveLength(count);
});

it("does not take a job that was never reported for one that has ended", async () => {
  const { result, until } = watchPoller();
  await until({ hasAnyActiveJob: false });
  act(() => result.current.startProximityJob());
  // No job was posted, so the phase stays at "started". Two polls fit into 11 seconds, and neither
  // answer may count as the end of a job.
  await passTime(11_000);
  expect(service.requests(STATUS).length).toBeGreaterThan(1);
  expect(result.current.hasAnyActiveJob).toBe(true);
  act(() => result.current.stopAllJobs());
  await until({ hasAnyActiveJob: false });
  expect(screen.queryByText(/has completed/)).toBeNull();
});

it("finds a running optimisation, and reads the new channels when it ends", async () => {
  service.signIn();
  await apiClient.post("/v1/wifi/optimization", { locationId: "hotel" });
  const { until } = watchHook(wifiPath("hotel", ""), () => useSiteWifiManagement("hotel"));
  const onChannel = (channelLabel: string) => ({ devices: { 0: { currentSettings: { band24: { channelLabel } } } } });
  // Nothing here calls startChannelOptJob: the running job has to be found from the status read
  // itself.
  await until({ isBusyChannelOpt: true, ...onChannel("Auto (6)") });

  service.world.clock.advance(30_000);
  await passTime(5000);
  expect(await screen.findByText("Channel optimization has completed.")).toBeVisible();
  // The label can change from "Auto (6)" to "1" only if the radios are read again after the job.
  await until({ isBusyChannelOpt: false, ...onChannel("1") });
});

it("lifts the lock of a check that it does not announce", async () => {
  // Put straight into the simulated service, so no hook is told of the check.
  wifiAt("hotel").runWork("proximityCheck", 30_000, () => {});
  const { until } = watchHook(wifiPath("hotel", ""), () => useSiteWifiManagement("hotel"));
  await until({ isBusyApProximity: true });
  service.world.clock.advance(30_000);
  await passTime(5000);
  await until({ isBusyApProximity: false });
  // The lock is gone, yet no message appears, since this screen does not announce proximity
  // checks.
  expect(screen.queryByText(/has completed/)).toBeNull();
});
