/*
 * Turns an invitation into a dealer login. The GET shows whom the link is for, and the POST
 * creates or completes the user and uses up the invitation. Both run without a session, so the
 * company and the e-mail address come from the invitation and not from the request.
 */
import { ok, Refusal, type Routes } from "../answers";
import { DEALER_COMPANY } from "../seed/people";
import { type World, worldState } from "../world";
import { addDealerUser, demandTexts, userNamed } from "./newUsers";

type Invitation = { companyId: string; email: string };

/** By activation id; each is good once, at /user-register/:id. */
export const invitationsOf = worldState(
  () => new Map<string, Invitation>([["sample-invitation", { companyId: DEALER_COMPANY, email: "invited@velmora.example" }]]),
);

export const hints = (world: World) =>
  [...invitationsOf(world)].map(
    ([id, { email }]) => `Invitation of ${email} for who is signed out, good once: <page>#/user-register/${id}`,
  );

export default function activationRoutes(routes: Routes, world: World) {
  function openInvitation(activationId = "") {
    const invitation = invitationsOf(world).get(activationId);
    if (!invitation) throw new Refusal(404, "This activation link is unknown or was used before.");
    return invitation;
  }

  routes.get("/v1/users/activate", (call) => {
    const { companyId, email } = openInvitation(call.req.query("activationId"));
    return ok(call, { companyName: world.companies.get(companyId)?.name, email });
  });

  routes.post("/v1/users/activate", async (call) => {
    const body = await call.req.json();
    const { activationId, firstName, lastName, password } = body;
    const { companyId, email } = openInvitation(activationId);
    // This has to come before the length check, which reads `password` as text.
    demandTexts(body, ["firstName", "lastName", "password"]);
    // The older activation page asks for no more than this.
    if (password.length < 6) throw new Refusal(400, "The password is too short.");
    // The form shows no terms, so the first sign-in does.
    const person = { companyId, username: email, password, firstName, lastName, hasAcceptedCurrentTerms: false };
    const invited = userNamed(world, email);
    // An unconfirmed user of the same company is completed in place and keeps the other fields of
    // the record. In any other case a new user is added.
    if (invited?.isUnconfirmed && invited.companyId === companyId) Object.assign(invited, person, { isUnconfirmed: false });
    else addDealerUser(world, person);
    // Deleted last, so a form that is refused, say for a short password, leaves the link good for
    // another try.
    invitationsOf(world).delete(activationId);
    return ok(call);
  });
}
