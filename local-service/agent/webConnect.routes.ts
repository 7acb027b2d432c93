/*
 * Gives out a URL for reaching a device's local interface, and lists the devices of type WAP at a
 * location. A URL is given only for a protocol and port that the device's record offers.
 */
import { ok, Refusal, type Routes } from "../answers";
import { offerDownload } from "../outside/downloads";
import { devicesAt, ownDevice, ownLocation } from "../records";
import type { World } from "../world";

export default function webConnectRoutes(routes: Routes, world: World) {
  routes.post("/v1/devices/webconnect", async (call) => {
    const { targetDeviceId, protocol, port } = await call.req.json();
    const device = ownDevice(call, world, targetDeviceId);
    const offers = (device.webConnectDetails ?? []) as Record<string, unknown>[];
    // Both values must match within one offer, and strictly: port "80" does not match 80. A device
    // without `webConnectDetails` offers nothing, so each request for it is refused.
    if (!offers.some((offer) => offer.protocol === protocol && offer.port === port))
      throw new Refusal(400, "The device offers no such connection.");
    if (protocol !== "HTTP" && protocol !== "HTTPS") return ok(call, { url: `raw://tunnel.velmora.invalid:${port}` });
    return ok(call, { url: offerDownload(call, world, { type: "text/plain", content: `The local interface of ${device.name}` }) });
  });

  routes.get("/v1/cloudsettings/radios", (call) => {
    const { locationId } = ownLocation(call, world, call.req.query("locationId"));
    const accessPoints = devicesAt(world, locationId).filter(({ type }) => type === "WAP");
    return ok(call, { items: accessPoints.map(({ deviceId }) => ({ deviceId })) });
  });
}
