import { type Call, ok, Refusal, type Routes } from "../answers";
import { list } from "../lists";
import type { World } from "../world";
import { controllerAt, projectState } from "./automationSites";

type Routine = { id: number; name: string; routineName: string; enabled: boolean };
type HistoryEntry = { key: number; eventTime: string; subcategory: string; description: string };

const PATH = "/v1/keystead/routines/:deviceId";

export const routinesOf = projectState(() => {
  const routines = new Map<number, Routine>();
  let lastId = 0;
  function install(routineName: string) {
    const routine = { id: ++lastId, name: routineName, routineName, enabled: true };
    routines.set(routine.id, routine);
    return routine;
  }
  return { routines, install, history: [] as HistoryEntry[] };
});

export default function routineRoutes(routes: Routes, world: World) {
  const controllerOf = (call: Call) => routinesOf(controllerAt(call, world, call.req.param("deviceId")).site);

  function installed(call: Call, routineId: number) {
    const routine = controllerOf(call).routines.get(routineId);
    if (!routine) throw new Refusal(404, "The routine could not be found.");
    return routine;
  }

  function record(call: Call, { name }: Routine, event: string) {
    const { history } = controllerOf(call);
    history.unshift({ key: history.length + 1, eventTime: world.clock.isoNow(), subcategory: name, description: `${name} was ${event}` });
    return ok(call);
  }

  routes.get(PATH, (call) => ok(call, { data: [...controllerOf(call).routines.values()] }));
  routes.get("/v1/keystead/:deviceId/history", (call) => list(call, controllerOf(call).history));

  routes.post(PATH, async (call) => {
    const { routineName } = await call.req.json();
    return record(call, controllerOf(call).install(routineName), "installed");
  });

  routes.patch(PATH, async (call) => {
    const { routineId, name, enabled } = await call.req.json();
    const routine = installed(call, routineId);
    return record(call, Object.assign(routine, { name: name ?? routine.name, enabled: enabled ?? routine.enabled }), "changed");
  });

  routes.delete(PATH, async (call) => {
    const routine = installed(call, (await call.req.json()).routineId);
    controllerOf(call).routines.delete(routine.id);
    return record(call, routine, "deleted");
  });
}
