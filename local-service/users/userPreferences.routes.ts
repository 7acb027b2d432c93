/*
 * Keeps notification switches, linked accounts and push tokens for each user of a world, and lets
 * users read and change their own. The accessors are exported, so that other modules work on the
 * same state, as the routes for linked accounts do.
 */
import { ok, type Routes } from "../answers";
import { stateById, type World } from "../world";

/** By user id. */
export const notificationSwitchesOf = stateById(() => ({
  notificationsEnabled: true,
  inAppEnabled: true,
  emailEnabled: false,
  deviceOnline: true,
  deviceOffline: true,
  deviceDegraded: false,
}));

type LinkedAccount = { integrationType: string; username: string; timestamp: number };

/** By user id. */
export const linkedAccountsOf = stateById(() => ({ accountsLinked: [] as LinkedAccount[], accountsLinkedVantyr: [] as LinkedAccount[] }));

/** By user id: the phones that get the user's pushes. */
export const pushTokensOf = stateById(() => new Set<string>());

export default function userPreferencesRoutes(routes: Routes, world: World) {
  routes.get("/v1/users/preferences", (call) => {
    const { userId, mfaEnabled, mfaMethod } = call.var.user;
    return ok(call, { ...notificationSwitchesOf(world, userId), ...linkedAccountsOf(world, userId), mfaEnabled, mfaMethod });
  });

  routes.post("/v1/users/preferences", async (call) => {
    const sent = await call.req.json();
    // The loop writes into this object and nothing is stored afterwards, so it must be the kept
    // object and not a copy.
    const switches: Record<string, boolean> = notificationSwitchesOf(world, call.var.user.userId);
    // Goes through the known switches, not the sent fields: unknown names add nothing, and a
    // missing or non-boolean value leaves its switch as it was.
    for (const name of Object.keys(switches)) {
      if (typeof sent[name] === "boolean") switches[name] = sent[name];
    }
    return ok(call);
  });

  routes.post("/v1/users/pushtoken", async (call) => {
    const { token, previousToken } = await call.req.json();
    const tokens = pushTokensOf(world, call.var.user.userId);
    // Deleting comes before adding, so that a phone whose token has not changed stays registered.
    tokens.delete(previousToken);
    tokens.add(token);
    return ok(call);
  });
}
