/*
 * Creates a company with its first user and sends that user a confirmation link. The user starts
 * as `isUnconfirmed`, which the password login refuses, until signupconfirm receives the id from
 * the link. The ids that wait are held in a map that belongs to one call of this function.
 */
import { ok, Refusal, type Routes } from "../answers";
import { demandBotCheck } from "../outside/botCheck";
import type { User, World } from "../world";
import { currentPrivacyPolicy, currentTermsOfService } from "./legalTexts.routes";
import { addDealerUser, demandStrongPassword, demandTexts } from "./newUsers";

export default function signUpRoutes(routes: Routes, world: World) {
  const usersByConfirmId = new Map<string, User>();

  routes.post("/v1/companies/signup", async (call) => {
    const body = await call.req.json();
    demandBotCheck(world, "turnstileEnforceSignup", body);
    demandTexts(body, ["firstName", "lastName", "companyName", "email"]);
    demandStrongPassword(body.password);

    const { firstName, lastName, companyName, email, password } = body;
    const companyId = world.newId("company");
    // Runs before the company is stored because it throws when the address is taken; otherwise a
    // company without a user would remain. The terms count as accepted only if both ids are the
    // current ones; if not, signing in asks for them.
    const user = addDealerUser(world, {
      companyId,
      username: email,
      password,
      firstName,
      lastName,
      isUnconfirmed: true,
      hasAcceptedCurrentTerms:
        body.termsOfServiceId === currentTermsOfService.termsOfServiceId && body.privacyPolicyId === currentPrivacyPolicy.privacyPolicyId,
    });
    // Counted before the company is added: with 4 companies in the world, the new one gets D30004
    // and S30004. The numbers stay distinct as long as no company is removed.
    const number = 30_000 + world.companies.size;
    world.companies.set(companyId, {
      companyId,
      name: companyName,
      accountNum: `D${number}`,
      erpCode: `S${number}`,
      email,
      contactName: `${firstName} ${lastName}`,
      licenseType: "pro",
    });

    const signUpConfirmId = crypto.randomUUID();
    usersByConfirmId.set(signUpConfirmId, user);
    world.send({ to: email, subject: "Confirm your account", link: `/confirm/${signUpConfirmId}` });
    return ok(call);
  });

  routes.post("/v1/companies/signupconfirm", async (call) => {
    const { signUpConfirmId } = await call.req.json();
    const user = usersByConfirmId.get(signUpConfirmId);
    if (!user) throw new Refusal(404, "This confirmation link is unknown or was used before.");
    usersByConfirmId.delete(signUpConfirmId);
    user.isUnconfirmed = false;
    return ok(call);
  });
}
