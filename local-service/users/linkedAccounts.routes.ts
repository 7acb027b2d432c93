/*
 * Links a sample outside account to the signed-in user, with one POST route for each entry of
 * `sampleAccounts`. A request must name the caller's own session and carry the sample credentials;
 * the account then joins the lists that the preferences route sends out.
 */
import { ok, Refusal, type Routes } from "../answers";
import { SAMPLE_PASSWORD } from "../seed/people";
import type { World } from "../world";
import { linkedAccountsOf } from "./userPreferences.routes";

/**
 * `listedIn` names the list that receives the account, and `as const` keeps it a literal type, so
 * that it can index the result of `linkedAccountsOf`.
 */
const sampleAccounts = [
  { integrationType: "Satchwell", username: "dana@satchwell.example", listedIn: "accountsLinked" },
  { integrationType: "Vantyr", username: "dana@vantyr.example", listedIn: "accountsLinkedVantyr" },
] as const;

export const hints = () => [
  `Accounts to link in the older user settings, with the sample password: ${sampleAccounts.map(({ username }) => username).join(", ")}`,
];

export default function linkedAccountRoutes(routes: Routes, world: World) {
  for (const { integrationType, username, listedIn } of sampleAccounts) {
    // The type in lower case ends the path: Satchwell is linked at
    // /v1/users/linkedaccounts/satchwell.
    routes.post(`/v1/users/linkedaccounts/${integrationType.toLowerCase()}`, async (call) => {
      const sent = await call.req.json();
      if (world.sessions.get(sent.sessionId) !== call.var.session) throw new Refusal(403, "This is not your session.");
      if (sent.username !== username || sent.password !== SAMPLE_PASSWORD) {
        throw new Refusal(400, `${integrationType} did not accept these credentials.`);
      }
      const timestamp = Date.parse(world.clock.isoNow());
      linkedAccountsOf(world, call.var.user.userId)[listedIn].push({ integrationType, username, timestamp });
      return ok(call);
    });
  }
}
