import type { Routes } from "../answers";
import { list } from "../lists";
import type { World } from "../world";
import { routinesAgentAt } from "./routines.routes";

// It tells of the changes that have passed through the cloud.
export const keptBy = "cloud";

export default function routineHistoryRoutes(routes: Routes, world: World) {
  routes.get("/v1/keystead/:deviceId/history", (call) => list(call, routinesAgentAt(call, world).history));
}
