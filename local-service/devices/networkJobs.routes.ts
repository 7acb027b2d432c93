/*
 * Reports the state of a network job started by the interfaces route. Jobs are looked up within
 * the device's own state, so another device's job id gives 404.
 */
import { ok, Refusal, type Routes } from "../answers";
import { ownDevice } from "../records";
import type { World } from "../world";
import { interfacesOf } from "./networkInterfaces.routes";

export const keptBy = "cloud";

export default function networkJobRoutes(routes: Routes, world: World) {
  routes.get("/v1/networking/:deviceId/jobs/:jobId", (call) => {
    const job = interfacesOf(world, ownDevice(call, world, call.req.param("deviceId")).deviceId).jobs.get(call.req.param("jobId"));
    if (!job) throw new Refusal(404, "The job could not be found.");
    return ok(call, job);
  });
}
