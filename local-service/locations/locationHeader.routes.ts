/*
 * Sums up a location for the page header, and records the handoff of its cameras. The summary is
 * worked out anew at each request from the location's devices, its wifi state and a shared
 * activity record. The handoff route writes to that same record, so the next header shows the
 * change.
 */
import type { LocationHeader } from "~/services/slices/LocationHeader";
import { ok, Refusal, type Routes } from "../answers";
import { devicesAt, isAgent, isConnected, ownLocation } from "../records";
import { wifiSiteOf } from "../wifi/wifiSites";
import { stateById, type World } from "../world";

/** What goes on at a location. The families that scan, take over or hand off change it; the header reports it. */
export const locationActivityOf = stateById(() => ({
  isScanning: false,
  isScanningComplete: false,
  isTakeoverRunning: false,
  surveillance: { isHandoffComplete: false, handoffStartDate: "", duration: "" },
}));

export function locationHeader(world: World, locationId: string): LocationHeader {
  const activity = locationActivityOf(world, locationId);
  const devices = devicesAt(world, locationId);
  // Types must match exactly, which is why a router with a built-in hub has to be named beside the
  // plain one.
  const ofType = (...types: string[]) => devices.filter((device) => types.includes(device.type));
  const agents = devices.filter(isAgent);
  // A connected agent is preferred, but an offline one still counts as the hub: the header then
  // has a `hubDeviceId` while `isHubOnline` is false.
  const hub = agents.find(isConnected) ?? agents.at(0);
  const routers = ofType("ROUTER", "ROUTER_HUB");
  const castline = ofType("CASTLINE").at(0);
  // The activity is spread first because `surveillance` is built again further down, with
  // `hasSystem` added to the stored fields.
  return {
    ...activity,
    hubDeviceId: hub?.deviceId ?? "",
    hasScanDevice: Boolean(hub),
    isHubOnline: agents.some(isConnected),
    isHubIdle: !activity.isScanning && !activity.isTakeoverRunning,
    isRouterOnline: routers.some(isConnected),
    hasVlanSupport: Boolean(hub),
    supportContentFiltering: routers.length > 0,
    scanDeviceRestrictions: [],
    safeVoltageSetAlert: ofType("VOLTARO").flatMap((unit) => (unit.needsInputVoltage ? [unit.deviceId] : [])),
    castlineSystemManagement: {
      hasCastlineSystem: Boolean(castline),
      castlineDeviceId: castline?.deviceId ?? "",
      transmitterCount: ofType("AUDIO TRANSMITTER", "VIDEO TRANSMITTER").length,
      receiverCount: ofType("AUDIO RECEIVER", "VIDEO RECEIVER").length,
      transceiverCount: devices.filter((device) => device.type.endsWith("TRANSCEIVER")).length,
      version: castline ? String(castline.castlineVersion ?? "v1v2") : "",
    },
    ssidManagement: wifiSiteOf(world, locationId).headerState,
    surveillance: { ...activity.surveillance, hasSystem: ofType("CAMERA", "NVR", "DVR").length > 0 },
  };
}

export default function locationHeaderRoutes(routes: Routes, world: World) {
  routes.get("/v1/locations/header", (call) => {
    const { locationId } = ownLocation(call, world, call.req.query("locationId"));
    return ok(call, locationHeader(world, locationId));
  });

  routes.put("/v1/oculin/handoff", async (call) => {
    const body = await call.req.json<{ locationId: string; handoffStartDate?: string }>();
    const activity = locationActivityOf(world, ownLocation(call, world, body.locationId).locationId);
    // A handoff happens once. A repeated request is refused before the stored start date can be
    // overwritten.
    if (activity.surveillance.isHandoffComplete) throw new Refusal(409, "The cameras have already been handed to the customer.");
    // The header reads this record later, so the change has to be made on the record itself and
    // not on a copy.
    activity.surveillance = { isHandoffComplete: true, handoffStartDate: body.handoffStartDate ?? world.clock.isoNow(), duration: "" };
    return ok(call);
  });
}
