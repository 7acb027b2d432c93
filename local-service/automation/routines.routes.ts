/*
 * Plays the routines agent of a controller: lists the gallery, installs routines from it, and
 * changes or deletes them. Requests reach the state through routinesAgentAt, which first refuses
 * controllers that cannot run routines. That state holds the installed routines by id and a
 * history, which the history route reads as well. Installed routines keep their sections with the
 * current control values, while the list shows only a summary. Handlers change a routine first and
 * then record what happened.
 */
import type { Routine, RoutineSectionRecord } from "~/automation/routines/routine";
import { type Call, ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { controllerAt, projectState } from "./automationSites";
import { routinesGallery } from "./routinesGallery";

type Installed = Omit<Routine, "configComplete" | "configuration"> & { sections: RoutineSectionRecord[] };

const PATH = "/v1/keystead/routines/:deviceId";
const FIRST_SUPPORTING_OS = 3;

const controlsOf = ({ sections }: Installed) => sections.flatMap(({ objects = [] }) => objects);

/**
 * A routine is incomplete while a list control has an empty value. One without controls counts as
 * complete, since every() holds for an empty array.
 */
function summaryOf(routine: Installed): Routine {
  const { sections: _, ...fields } = routine;
  return { ...fields, configComplete: controlsOf(routine).every(({ type, value }) => type !== "list" || value !== "") };
}

/**
 * Ids count up from 1 and are not given out again after a deletion, because lastId only grows.
 */
export const routinesOf = projectState(() => {
  const routines = new Map<number, Installed>();
  let lastId = 0;
  function install(routineName: string) {
    const template = routinesGallery.find(({ displayName }) => displayName === routineName);
    if (!template) throw new Error(`The gallery has no routine ${routineName}`);
    // Commands write values into the sections. Without the deep copy they would change the gallery
    // and other routines installed from the same template.
    const { fileName: _, displayName, ...fields } = structuredClone(template);
    const routine = { ...fields, id: ++lastId, name: displayName, routineName, enabled: true };
    routines.set(routine.id, routine);
    return routine;
  }
  return { routines, install, history: [] as object[] };
});

/** The routines of the controller that the path names. */
export function routinesAgentAt(call: Call, world: World) {
  const { controller, site } = controllerAt(call, world, call.req.param("deviceId"));
  // Only the major version counts: "2.10.6" parses to 2 and is refused. Missing firmware parses to
  // NaN, which is not below 3, and passes.
  if (Number.parseInt(String(controller.firmware), 10) < FIRST_SUPPORTING_OS) throw new Refusal(405, "The controller knows no routines.");
  // Only an explicit false means uninstalled; a controller without the field is taken to have the
  // agent.
  if (controller.hasRoutinesAgent === false) throw new Refusal(404, "The routines agent is not installed.");
  return routinesOf(site);
}

export default function routineRoutes(routes: Routes, world: World) {
  const agentOf = (call: Call) => routinesAgentAt(call, world);

  // The map's keys are numbers, so an id from the path must be converted before it is looked up.
  function installed(call: Call, routineId: number) {
    const routine = agentOf(call).routines.get(routineId);
    if (!routine) throw new Refusal(404, "The routine could not be found.");
    return routine;
  }

  function record(call: Call, { name, category }: Installed, event: string) {
    const { history } = agentOf(call);
    // Newest first. The key is worked out before the entry goes in, so the first gets 1 and the
    // next 2.
    history.unshift({
      key: history.length + 1,
      type: "Routines Setup Changed",
      category: "Routines",
      subcategory: category,
      eventTime: world.clock.isoNow().slice(0, 19).replace("T", " "),
      description: `${name} was ${event}`,
    });
  }

  routes.get(PATH, (call) => ok(call, { data: [...agentOf(call).routines.values()].map(summaryOf) }));

  routes.get(`${PATH}/gallery`, (call) => {
    // Called only for its refusals: the gallery is the same for all controllers, but one that
    // cannot run routines must not show it.
    agentOf(call);
    const data = routinesGallery.map(({ fileName, displayName, description, category }) => ({
      fileName,
      displayName,
      description,
      category,
    }));
    return ok(call, { data });
  });

  // The pattern accepts digits only, so the word "gallery" is not taken for an id.
  routes.get(`${PATH}/:routineId{[0-9]+}`, (call) => {
    const routine = installed(call, Number(call.req.param("routineId")));
    return ok(call, { data: { ...summaryOf(routine), configuration: { sections: routine.sections } } });
  });

  routes.post(PATH, async (call) => {
    const { routines = [] } = await call.req.json<{ routines?: { fileName: string }[] }>();
    // Unknown files drop out, which makes the result shorter than the request. The next line then
    // refuses everything, so nothing is installed in part.
    const templates = routines.flatMap((asked) => routinesGallery.find(({ fileName }) => fileName === asked.fileName) ?? []);
    if (!templates.length || templates.length < routines.length) throw new Refusal(400, "The gallery has no such routines.");
    const added = templates.map(({ displayName }) => agentOf(call).install(displayName));
    for (const routine of added) record(call, routine, "installed");
    return ok(call, { data: { installed: added.map(({ id }) => ({ routineId: id })) } });
  });

  routes.patch(PATH, async (call) => {
    const { routineId, name, enabled } = await call.req.json();
    const routine = installed(call, routineId);
    if (typeof enabled !== "boolean") throw new Refusal(400, "The routine's state is missing.");
    // A copy, because the assignment below changes the routine in place. The rename is recorded
    // under the old name, and the comparisons need the old values.
    const before = { ...routine };
    Object.assign(routine, { enabled, name: name ?? routine.name });
    if (routine.name !== before.name) record(call, before, `renamed to ${routine.name}`);
    if (enabled !== before.enabled) record(call, routine, enabled ? "enabled" : "disabled");
    return ok(call);
  });

  routes.post(`${PATH}/:routineId/command`, async (call) => {
    const { id, command, value, extraParameters } = await call.req.json();
    const routine = installed(call, Number(call.req.param("routineId")));
    const control = controlsOf(routine).find((candidate) => candidate.id === id && candidate.command === command);
    // The check for control.command is needed because a request without a command would match a
    // control that has none.
    if (!control?.command || value === undefined || !Array.isArray(extraParameters)) throw new Refusal(400, "The command is not known.");
    // A button has no value to keep, and setting the same value again adds nothing to the history.
    if (control.type !== "button" && control.value !== value) {
      control.value = value;
      record(call, routine, `changed: ${control.label}`);
    }
    return ok(call);
  });

  routes.delete(PATH, async (call) => {
    const routine = installed(call, (await call.req.json()).routineId);
    agentOf(call).routines.delete(routine.id);
    record(call, routine, "deleted");
    return ok(call);
  });
}
