/*
 * Sets a new password in one of two ways: through a link sent to the user, or with the old
 * password of a signed-in user. Both end in `setPassword`. Open links wait in a map that belongs
 * to one call of this function, so they are gone once the routes are set up anew.
 */
import { ok, Refusal, type Routes } from "../answers";
import type { User, World } from "../world";
import { demandStrongPassword, userNamed } from "./newUsers";

export const RESET_LINK_LIFETIME_MS = 60 * 60_000;

export default function passwordRoutes(routes: Routes, world: World) {
  const usersByResetId = new Map<string, User>();

  function setPassword(user: User, password: string) {
    // Goes first because it throws: a refused password leaves the old one in force and the reset
    // link usable.
    demandStrongPassword(password);
    user.password = password;
    // Using one link also ends the others that the user has asked for.
    for (const [id, owner] of usersByResetId) if (owner === user) usersByResetId.delete(id);
  }

  // The answer is the same for any name, so that it tells nobody who has an account.
  routes.post("/v1/users/forgotpassword", async (call) => {
    const user = userNamed(world, (await call.req.json()).username);
    if (user) {
      const id = crypto.randomUUID();
      usersByResetId.set(id, user);
      world.clock.after(RESET_LINK_LIFETIME_MS, () => usersByResetId.delete(id));
      world.send({ to: user.username, subject: "Reset your password", link: `/change-password/${id}` });
    }
    return ok(call);
  });

  routes.post("/v1/users/forgotpasswordcomplete", async (call) => {
    const { forgotPasswordId, newPassword } = await call.req.json();
    const user = usersByResetId.get(forgotPasswordId);
    if (!user) throw new Refusal(404, "This reset link has expired or was used before.");
    setPassword(user, newPassword);
    return ok(call);
  });

  routes.post("/v1/users/changepassword", async (call) => {
    const { username, oldPassword, newPassword } = await call.req.json();
    const { user } = call.var;
    // Compares the user objects, so a name that nobody has is refused here too.
    if (userNamed(world, username) !== user) throw new Refusal(403, "You can only change your own password.");
    if (oldPassword !== user.password) throw new Refusal(401, "The current password is incorrect.");
    setPassword(user, newPassword);
    return ok(call);
  });
}
