import type { AutomationAccount } from "~/services/slices/accountsAutomationV2.slice";
import { ok, type Routes } from "../answers";
import { devicesAt, isAutomationController } from "../records";
import type { World } from "../world";
import { accountAt } from "./partnerAccounts.routes";

export default function automationAccountRoutes(routes: Routes, world: World) {
  routes.get("/v2/accounts/automation", (call) => {
    const partner = accountAt(call, world, call.req.query("locationId"));
    if (!partner?.locationId) return ok(call);
    const { locationId, projectType, accountName, excludeAssist, registeredController } = partner;
    const account = {
      locationId,
      controllerId: devicesAt(world, locationId).find(isAutomationController)?.deviceId,
      hasRegisteredController: Boolean(registeredController),
      commonName: registeredController?.commonName,
      projectType,
      accountName,
      excludeAssist,
    };
    return ok(call, { account } satisfies AutomationAccount);
  });
}
