/*
 * Runs the two timed jobs of a site, channel optimisation and the proximity check, and reports on
 * them. Both are started through the site's `runWork`, and their results are worked out when the
 * time is up, from the access points connected then. The job names passed there are the ones the
 * status route compares with `work`, so they must change together.
 */
import type { TarnelRadioSettings } from "~/wifi/access-points/radios/RadioTemplate";
import { ok, type Routes } from "../answers";
import { isConnected } from "../records";
import type { World } from "../world";
import { familyOf } from "./wifiModels";
import { ownWifiSite, type WifiSite } from "./wifiSites";

const JOB_MS = 30_000;
/**
 * Channels 1, 6 and 11 don't overlap on 2.4 GHz. The order decides which access point gets which
 * channel.
 */
const CLEAR_CHANNELS = { band24: [1, 11, 6], band5: [36, 149, 157, 44] };

/** Only Tarnel's Wi-Fi 6 and 7 models take part in a job. */
const participants = (site: WifiSite) =>
  site.radioEntries.filter(([device]) => isConnected(device) && ["AX", "AX7"].includes(familyOf(device)));

/**
 * Deals out the channels in turn and starts again at the end of a list: the fourth access point (n
 * = 3) gets 3 % 3 = 0, channel 1, on 2.4 GHz and 3 % 4 = 3, channel 44, on 5 GHz. The result goes
 * straight into `current`, without a push.
 */
function spreadChannels(site: WifiSite) {
  participants(site).forEach(([, radio], n) => {
    const settings = { ...radio.current } as TarnelRadioSettings;
    for (const band of ["band24", "band5"] as const) {
      const channel = CLEAR_CHANNELS[band][n % CLEAR_CHANNELS[band].length];
      settings[band] = { ...settings[band], channel, channelActual: channel };
    }
    radio.current = settings;
  });
}

/** The access points stand in a row, and the first two too close together. */
function measureProximity(site: WifiSite) {
  const devices = participants(site).map(([device]) => device);
  if (devices.length < 2) return [];
  // Reports come from the first two, but list the others as well. Signals fall with distance: from
  // the first (n = 0) to the third (m = 2) it is -60 - 10 = -70 on 2.4 GHz. The device itself is
  // filtered out after the mapping, so that `m` remains its place in the row.
  return devices.slice(0, 2).map((device, n) => ({
    deviceName: device.name,
    macAddress: device.macAddress,
    otherDevices: devices
      .map((other, m) => ({
        deviceName: other.name,
        macAddress: other.macAddress,
        signals: m < 2 ? { "2.4GHz": -52, "5GHz": -64 } : { "2.4GHz": -60 - 5 * (m - n), "5GHz": -70 - 5 * (m - n) },
        isBroadcasting: { "2.4GHz": true, "5GHz": m < 3 },
      }))
      .filter((_, m) => m !== n),
  }));
}

export default function wifiJobRoutes(routes: Routes, world: World) {
  routes.get("/v1/wifi/jobs", (call) => {
    const { work, lastProximityScan, proximityWarnings } = ownWifiSite(call, world, call.req.query("locationId"));
    return ok(call, {
      isProximityCheckInProgress: work === "proximityCheck",
      isChannelOptimizationInProgress: work === "optimization",
      lastProximityScan,
      proximityWarnings,
    });
  });

  routes.post("/v1/wifi/optimization", async (call) => {
    const site = ownWifiSite(call, world, (await call.req.json()).locationId);
    site.runWork("optimization", JOB_MS, () => spreadChannels(site));
    return ok(call);
  });

  routes.post("/v1/wifi/proximitycheck", async (call) => {
    const site = ownWifiSite(call, world, (await call.req.json()).locationId);
    site.runWork("proximityCheck", JOB_MS, () => {
      site.proximityWarnings = measureProximity(site);
      // Stamped in the callback, so it gives the time at which the scan ended.
      site.lastProximityScan = world.clock.isoNow();
    });
    return ok(call);
  });
}
