/*
 * Takes the orders that set up, register, unregister and clear a controller's project. Most go
 * through one helper that finds the controller named in the body and refuses shared locations; the
 * lifecycle functions then check and change the state. A usual course is to start the director,
 * poll until it is connected, bootstrap the project and register it. Clearing demands that the
 * registration is removed first and ends with a director restart.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { recordActivity } from "../devices/activities";
import { ownLocation } from "../records";
import type { World } from "../world";
import { directorDeviceIdOf } from "./automationControllers.routes";
import { automationSiteOf, controllerAt, directorOf, projectTypeOf } from "./automationSites";
import { existing } from "./partnerAccounts";
import { clearProject, createProject, register, restartDirector, unregister } from "./projectLifecycle";

const DIRECTOR_START_MS = 8000;
const DIRECTOR_RESET_MS = 9500;
/** For so long a controller goes on reporting the director that a clearing has restarted as connected. */
const DIRECTOR_REPORT_MS = 5000;
const BOOTSTRAP_MS = 3000;

export const keptBy = "cloud";

export default function registrationRoutes(routes: Routes, world: World) {
  /** The controller that an order's body names. Only the location's owner may give one. */
  async function ordered(call: Call, options?: { mayBeOffline: boolean }) {
    const found = controllerAt(call, world, (await call.req.json()).deviceId, options);
    if (found.site.customer?.isSharedIn) throw new Refusal(403, "A project of a shared location cannot be changed.");
    return found;
  }

  routes.post("/v1/keystead/enabledirector", async (call) => {
    const { controller } = await ordered(call);
    if (directorOf(controller) === "connected") return ok(call);
    // Only a disabled director is started. While it is initializing, a repeated request just gets
    // the 202 again and does not begin the wait anew.
    if (directorOf(controller) === "disabled") restartDirector(world, controller, DIRECTOR_START_MS);
    return call.json({ message: { code: 202, description: "The director is starting." } });
  });

  routes.post("/v2/keystead/bootstrapcontroller", async (call) => {
    // The caller waits for this answer, so the service's own clock can't stand in.
    await new Promise((resolve) => setTimeout(resolve, BOOTSTRAP_MS));
    // The controller and site are looked up after the wait, so the checks below see the state at
    // its end.
    const { controller, site } = await ordered(call);
    // The primary controller itself may pass and be set up again; only a different one is refused.
    if (site.primary && site.primary !== controller) throw new Refusal(409, "This location already has a project.");
    // A director that isn't connected counts as a failed run within a successful answer, not as a
    // refusal.
    if (directorOf(controller) !== "connected") return ok(call, { executionStatus: "FAILED", directorDeviceId: 0 });
    createProject(site, controller);
    recordActivity(world, controller, "Project set up", call.var.user);
    return ok(call, { executionStatus: "COMPLETED", directorDeviceId: directorDeviceIdOf(controller) });
  });

  routes.post("/v1/keystead/patch", async (call) => {
    // Awaited only for its refusals; the order changes nothing.
    await ordered(call);
    return call.json({ message: { code: 200, description: "Controller is up to date..." } });
  });

  routes.post("/v1/keystead/syncagent", async (call) => {
    (await ordered(call)).controller.hasSyncAgent = true;
    return ok(call);
  });

  // Makes the account forget a controller that holds no project.
  routes.post("/v1/accounts/automation/fixproject", async (call) => {
    const { account, primary } = automationSiteOf(world, ownLocation(call, world, (await call.req.json()).locationId).locationId);
    // While a primary controller exists the account is left as it is, and the answer is still ok.
    if (account && !primary) Object.assign(account, { controllerId: undefined, registeredController: undefined });
    return ok(call);
  });

  routes.post("/v2/accounts/automation/registration", async (call) => {
    const { controller, site } = await ordered(call);
    // The helper has already read the body, so this relies on the request handing out the same
    // JSON twice.
    const { projectType, csAccountId } = await call.req.json();
    if (projectType !== projectTypeOf(controller))
      throw new Refusal(400, `The controller cannot run a project of the type ${projectType}.`);
    // The id is compared as a string because the accounts list sends it as a number. An unknown id
    // gives 404; a missing one leads to the location's own account or a new one.
    const linked = csAccountId && existing(site.companyAccounts.find((account) => account.externalAccountId === String(csAccountId)));
    register(site, controller, linked || undefined);
    recordActivity(world, controller, "Controller registered", call.var.user);
    return ok(call);
  });

  routes.delete("/v2/accounts/automation/registration", async (call) => {
    // This is the one order here that passes mayBeOffline.
    const { controller, site } = await ordered(call, { mayBeOffline: true });
    unregister(site, controller);
    recordActivity(world, controller, "Controller unregistered", call.var.user);
    return ok(call);
  });

  routes.post("/v1/keystead/clearproject", async (call) => {
    const { controller, site } = await ordered(call);
    // Clearing comes before the restart: it throws for a registered controller, so nothing
    // restarts then, and it unsets hasProject, which makes the restart end in "connected".
    clearProject(site, controller);
    restartDirector(world, controller, DIRECTOR_RESET_MS);
    // The report masks the restart for its first 5 seconds. From then until 9.5 seconds the
    // initializing state shows, and after that the director is connected.
    controller.reportedDirector = "connected";
    world.clock.after(DIRECTOR_REPORT_MS, () => {
      controller.reportedDirector = undefined;
    });
    recordActivity(world, controller, "Project cleared", call.var.user);
    return ok(call);
  });
}
