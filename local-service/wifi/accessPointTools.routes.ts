/*
 * Lists and starts firmware updates for the access points of a site, and answers site surveys with
 * invented neighbours. Both POST routes find their devices through `reachableDevice` and finish
 * their checks before they act. An update is only queued and the answer comes at once, while a
 * survey keeps the request open until its result is due.
 */
import type { BandKey } from "~/wifi/site/AccessPointMetadata";
import { isAxFamily } from "~/wifi/site/WirelessFamily";
import type { BandSurvey } from "~/wifi/site-survey/siteSurvey.slice";
import { ok, Refusal, type Routes } from "../answers";
import { availableVersion, hasFirmwareJob, queueFirmwareJob } from "../devices/firmwareJobs";
import { reachableDevice } from "../records";
import type { World } from "../world";
import { bandsOf, familyOf } from "./wifiModels";
import { ownWifiSite } from "./wifiSites";

const SURVEY_MS = 5000;
const NEIGHBOURS = ["Harbour View", "Cafe Guests", "Flat 12", "Ferry Office", "Printer-4F2A"];
/**
 * Keyed by the radio name that a request sends; `undefined` in the type makes the code check for
 * unknown names. A band may not list more channels than `NEIGHBOURS` has names, since both are
 * read by the same index.
 */
const SURVEY_BANDS: Record<string, { band: BandKey; channels: number[]; mode: string } | undefined> = {
  "24g": { band: "band24", channels: [1, 6, 6, 11, 3], mode: "11ng" },
  "5g_1": { band: "band5", channels: [36, 44, 149], mode: "11ac" },
  "6g": { band: "band6", channels: [37], mode: "11ax" },
};

/** The last channel of several is too quiet to be measured. */
function survey(channels: number[], mode: string): BandSurvey {
  // On "24g" the second result has channel 6, a `bssid` ending in 06:01, signal -57 and "Open".
  // The summary drops repeated channels and keeps the first three: 1, 6, 6, 11, 3 gives 1, 6 and
  // 11 with 52, 37 and 22. A band of three channels or fewer keeps them all.
  return {
    scanResult: channels.map((channel, n) => ({
      bssid: `02:5E:10:00:${channel.toString(16).toUpperCase().padStart(2, "0")}:0${n}`,
      ssid: NEIGHBOURS[n],
      channel,
      signal: -48 - 9 * n,
      auth_type: n === 1 ? "Open" : "WPA2",
      wireless_mode: mode,
    })),
    summary: [...new Set(channels)].slice(0, 3).map((channel, n) => ({ channel, utilization: 52 - 15 * n })),
  };
}

export const keptBy = "cloud";

export default function accessPointToolRoutes(routes: Routes, world: World) {
  routes.get("/v1/wifi/firmware", (call) => {
    const items = ownWifiSite(call, world, call.req.query("locationId")).accessPoints.map((device) => ({
      deviceId: device.deviceId,
      hasFirmwareUpdate: device.hasFirmwareUpdate,
      firmwareUpdateStatus: device.firmwareUpdateStatus,
      updateCandidate: availableVersion(device) ?? "",
    }));
    return ok(call, { items });
  });

  routes.post("/v1/wifi/firmware", async (call) => {
    const { deviceIds } = await call.req.json();
    if (!Array.isArray(deviceIds) || deviceIds.length === 0) throw new Refusal(400, "At least one device is required.");
    const devices = deviceIds.map((deviceId) => reachableDevice(call, world, deviceId));
    // One unfit device refuses the whole request, and as nothing is queued before this point, no
    // part of the list is updated alone.
    if (devices.some((device) => !device.hasFirmwareUpdate || hasFirmwareJob(device))) {
      throw new Refusal(409, "A device has no update, or is already being updated.");
    }
    for (const device of devices) queueFirmwareJob(world, device);
    return ok(call);
  });

  // A sample device's `deafBand` names a band whose survey brings nothing.
  routes.post("/v1/wifi/sitesurvey", async (call) => {
    const { deviceId, locationId, radio } = await call.req.json();
    const device = reachableDevice(call, world, deviceId);
    const asked = SURVEY_BANDS[radio];
    if (!ownWifiSite(call, world, locationId).accessPoints.includes(device)) throw new Refusal(404, "The access point could not be found.");
    // `asked` is tested first because the last condition reads its band. The device must also
    // belong to the AX family and have that band.
    if (!asked || !isAxFamily(familyOf(device)) || !bandsOf(device).includes(asked.band)) {
      throw new Refusal(400, "The access point can't survey this band.");
    }
    // The refusals above come without this wait; only a valid survey takes the five seconds.
    await new Promise((resolve) => setTimeout(resolve, SURVEY_MS));
    // `deafBand` is compared with the radio name, so it has to be written as "6g" and not as
    // "band6".
    const result = device.deafBand === radio ? {} : survey(asked.channels, asked.mode);
    return ok(call, { data: { deviceResponse: { siteSurveyResult: { [radio]: result } } } });
  });
}
