/*
 * Lists the cameras of one location in a short form. The location is resolved through ownLocation
 * first, so camerasAt works with the id from that record and not with the raw query.
 */
import { ok, type Routes } from "../answers";
import { isConnected, ownLocation } from "../records";
import type { World } from "../world";
import { camerasAt } from "./recorderState";

export default function cameraListRoutes(routes: Routes, world: World) {
  routes.get("/v1/oculin/cameras", (call) => {
    const { locationId } = ownLocation(call, world, call.req.query("locationId"));
    const cameras = camerasAt(world, locationId).map((camera) => {
      // The address leaves under another name, ipAddress.
      const { deviceId, name, lanAddress, macAddress } = camera;
      return { deviceId, name, ipAddress: lanAddress, macAddress, isConnected: isConnected(camera) };
    });
    return ok(call, { cameras });
  });
}
