/*
 * Signs a user in by exact username and password and answers with the token of a new session. It
 * also lists the sample logins as hints, leaving out users without an about text.
 */
import { ok, Refusal, type Routes } from "../answers";
import { SAMPLE_PASSWORD } from "../seed/people";
import { openSession, type World } from "../world";

export const hints = (world: World) => [
  `Sample logins, all with the password ${SAMPLE_PASSWORD}`,
  ...[...world.users.values()].filter((user) => user.about).map((user) => `  ${user.username.padEnd(26)}${user.about}`),
];

export default function signInRoutes(routes: Routes, world: World) {
  routes.post("/v1/users/login", async (call) => {
    const { username, password } = await call.req.json();
    const user = [...world.users.values()].find((one) => one.username === username && one.password === password);
    // An unknown name and a wrong password get the same answer.
    if (!user) throw new Refusal(401, "The email or password is incorrect.");
    return ok(call, { accessToken: openSession(world, user.userId) });
  });
}
