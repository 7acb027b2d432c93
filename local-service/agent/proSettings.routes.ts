/*
 * Keeps two sets of schedules: the probe jobs of a location and the job frequencies of a single
 * agent. Each has its own state and its own pair of routes, and neither reads the other. Saving a
 * location's jobs can also start a discovery scan, which shows in the location's activity until
 * the world's clock ends it.
 */
import type { ProbeJobName, ProbeJobSettings } from "~/services/slices/proSettings.slice";
import { ok, Refusal, type Routes } from "../answers";
import { locationActivityOf } from "../locations/locationHeader.routes";
import { devicesAt, isAgent, ownDevice, ownLocation } from "../records";
import { stateById, type World } from "../world";

const SCAN_MS = 10_000;
const JOBS: ProbeJobName[] = ["deviceDiscovery", "speedTest", "lanPingTest", "wanPingTest"];

/** By location: the jobs that somebody has set. */
const savedJobsOf = stateById((): Partial<Record<ProbeJobName, ProbeJobSettings>> => ({}));

/**
 * Saved jobs are spread last and replace the default job whole, not field by field. Without an
 * agent at the location, the default `deviceId` of the first two jobs is undefined.
 */
export function proSettingsOf(world: World, locationId: string) {
  const deviceId = devicesAt(world, locationId).find(isAgent)?.deviceId;
  return {
    deviceDiscovery: { deviceId, frequency: 21_600 },
    speedTest: { deviceId, frequency: 86_400 },
    lanPingTest: { deviceId: "", frequency: 0, hosts: [] },
    wanPingTest: { deviceId: "", frequency: 3600, hosts: ["8.8.8.8"] },
    ...savedJobsOf(world, locationId),
  };
}

export const jobFrequenciesOf = stateById(() => ({
  deviceDiscovery: { isEnabled: true, frequency: 3600 },
  healthMonitor: { isEnabled: true, frequency: 900 },
  speedTest: { isEnabled: false, frequency: 86_400 },
}));

export default function proSettingsRoutes(routes: Routes, world: World) {
  routes.get("/v1/locations/prosettings", (call) =>
    ok(call, proSettingsOf(world, ownLocation(call, world, call.req.query("locationId")).locationId)),
  );

  routes.put("/v1/locations/prosettings", async (call) => {
    const body = await call.req.json();
    const { locationId } = ownLocation(call, world, body.locationId);
    // All four jobs must be sent together. A frequency of 0 is an integer and passes.
    if (!JOBS.every((job) => Number.isInteger(body[job]?.frequency))) throw new Refusal(400, "Every job needs a frequency in seconds.");

    const { frequency } = body.deviceDiscovery;
    // The comparison needs the old frequency, so it has to come before the jobs are saved below.
    // Going from 21600 to 3600 starts a scan; sending 3600 again, or 0, does not.
    if (frequency && frequency !== proSettingsOf(world, locationId).deviceDiscovery.frequency) {
      const activity = Object.assign(locationActivityOf(world, locationId), { isScanning: true, isScanningComplete: false });
      world.clock.after(SCAN_MS, () => Object.assign(activity, { isScanning: false, isScanningComplete: true }));
    }
    for (const job of JOBS) savedJobsOf(world, locationId)[job] = body[job];
    return ok(call);
  });

  routes.get("/v1/hub/jobfrequency", (call) =>
    ok(call, jobFrequenciesOf(world, ownDevice(call, world, call.req.query("deviceId")).deviceId)),
  );

  routes.put("/v1/hub/jobfrequency", async (call) => {
    const { deviceId, ...jobs } = await call.req.json();
    // `deviceId` is split off so that it is not stored as a job. Jobs left out stay as they are,
    // but a job that is sent replaces the stored one whole, so it needs both of its fields.
    Object.assign(jobFrequenciesOf(world, ownDevice(call, world, deviceId).deviceId), jobs);
    return ok(call);
  });
}
