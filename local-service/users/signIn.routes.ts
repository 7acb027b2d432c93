/*
 * Signs users in by password or single sign-on and leads them through up to two further steps, a
 * verification code and the acceptance of the terms. `admit` decides what comes first. An open
 * step waits in a map of the world under a random id, which the client sends back as
 * `nextActionId`; it is deleted once it succeeds, while a failed attempt leaves it open. Here a
 * session is opened only when no step remains.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { demandBotCheck } from "../outside/botCheck";
import { SAMPLE_PASSWORD } from "../seed/people";
import { openSession, type User, type World, worldState } from "../world";
import { isKnownDevice, rememberDevice } from "./knownDevices";
import { currentPrivacyPolicy, currentTermsOfService } from "./legalTexts.routes";
import { userNamed } from "./newUsers";
import { checkVerificationCode, type SentCode, sendVerificationCode } from "./verificationCodes";

type Step = {
  type: "mfa" | "termsOfServiceUpdate";
  user: User;
  /**
   * Missing until mfasendtoken has run; until then `checkVerificationCode` refuses whatever is
   * typed.
   */
  code?: SentCode;
  /** Handed out by a verification, but no session until the terms are accepted. */
  accessToken?: string;
};

/** By `nextActionId`. */
const stepsOf = worldState(() => new Map<string, Step>());
/**
 * By the `ssoid` of a link that has not been used yet.
 */
const ssoUsersOf = worldState(() => new Map<string, User>());

/** A path that signs the user in once, as the identity provider would send them to it. */
export function issueSsoLink(world: World, user: User) {
  const ssoid = crypto.randomUUID();
  ssoUsersOf(world).set(ssoid, user);
  return `/login?ssoid=${ssoid}`;
}

export function sampleLogins(world: World) {
  const samples = [...world.users.values()].filter((user) => user.about);
  return [
    `Sample logins, all with the password ${SAMPLE_PASSWORD} (verification codes are printed here)`,
    ...samples.map((user) => `  ${user.username.padEnd(26)}${user.about}`),
  ];
}

/**
 * Each call issues new links and so adds entries to the map of the world; links from earlier calls
 * stay good.
 */
export const hints = (world: World) =>
  [...world.users.values()]
    .filter((user) => user.about && user.isSSOUser)
    .map((user) => `Single sign-on for who is signed out, good once: <page>#${issueSsoLink(world, user)}`);

export default function signInRoutes(routes: Routes, world: World) {
  const steps = stepsOf(world);

  function openStep(step: Step) {
    const nextActionId = crypto.randomUUID();
    steps.set(nextActionId, step);
    // Only the last four characters of the phone number leave the service: one that ends in 550142
    // is sent as "0142".
    return { nextActionType: step.type, nextActionId, maskedPhoneNumber: step.user.phoneNumber.slice(-4) };
  }

  function pendingStep(type: Step["type"], nextActionId: string) {
    const step = steps.get(nextActionId);
    // Refuses an unknown id and an id of the other type alike. Without the comparison of types,
    // the id of an "mfa" step could be used to accept the terms and skip the code.
    if (step?.type !== type) throw new Refusal(401, "This sign-in has expired. Please log in again.");
    return step;
  }

  function admit(call: Call, user: User) {
    // The code comes before the terms. A user who owes both gets the "mfa" step here, and
    // mfaverifytoken opens the step for the terms afterwards.
    const needsCode = user.mfaEnabled && !isKnownDevice(world, user.userId, call.req.header("X-Device-Token"));
    if (needsCode) return ok(call, openStep({ type: "mfa", user }));
    const cannyToken = crypto.randomUUID();
    if (!user.hasAcceptedCurrentTerms) return ok(call, { ...openStep({ type: "termsOfServiceUpdate", user }), cannyToken });
    return ok(call, { accessToken: openSession(world, user.userId), cannyToken });
  }

  routes.post("/v1/users/login", async (call) => {
    const { username, password } = await call.req.json();
    const user = userNamed(world, username);
    if (!user || !password || user.password !== password) throw new Refusal(401, "The email or password is incorrect.");
    // Comes after the password check, so that only someone who knows the password learns that the
    // account is unconfirmed.
    if (user.isUnconfirmed) throw new Refusal(401, "Please follow the link in your confirmation email first.");
    return admit(call, user);
  });

  routes.post("/v1/users/login-sso", async (call) => {
    const { ssoid } = await call.req.json();
    const user = ssoUsersOf(world).get(ssoid);
    if (!user) throw new Refusal(401, "This single sign-on link is unknown or was used before.");
    // The link is spent here, even if `admit` goes on to ask for a code or for the terms.
    ssoUsersOf(world).delete(ssoid);
    // No identity provider stands here to be asked for the next one.
    world.send({ to: user.username, subject: "Your next single sign-on", link: issueSsoLink(world, user) });
    return admit(call, user);
  });

  routes.post("/v1/users/logout", (call) => {
    // Looks for the session object and not for the user, so a session of the same user that has
    // its own object stays open.
    for (const [token, session] of world.sessions) if (session === call.var.session) world.sessions.delete(token);
    return ok(call);
  });

  routes.post("/v1/users/mfasendtoken", async (call) => {
    const body = await call.req.json();
    const step = pendingStep("mfa", body.nextActionId);
    if (body.method) demandBotCheck(world, "turnstileMfaSendToken", body);
    const { username, phoneNumber, mfaMethod, isOps } = step.user;
    // A text needs a method other than EMAIL, a phone number, and a user without `isOps`. BOTH
    // therefore goes to the phone alone, and so does a missing method if there is a number. In the
    // other cases the code goes to the username, which serves as the e-mail address.
    const isByText = (body.method ?? mfaMethod) !== "EMAIL" && phoneNumber && !isOps;
    // Replaces an earlier code, which then no longer matches.
    step.code = sendVerificationCode(world, isByText ? phoneNumber : username);
    return ok(call);
  });

  routes.post("/v1/users/mfaverifytoken", async (call) => {
    const body = await call.req.json();
    const { user, code } = pendingStep("mfa", body.nextActionId);
    checkVerificationCode(code, body.mfaCode);
    // Must follow the check, which throws on a wrong code: the step then survives, and the user
    // can try again while attempts are left.
    steps.delete(body.nextActionId);

    // A browser keeps its token, so that it stays known to the other users who share it.
    const deviceToken = call.req.header("X-Device-Token") ?? crypto.randomUUID();
    if (body.rememberDevice) rememberDevice(world, user.userId, deviceToken, call.req.header("User-Agent"));
    if (user.hasAcceptedCurrentTerms) return ok(call, { accessToken: openSession(world, user.userId), deviceToken });
    const accessToken = crypto.randomUUID();
    return ok(call, { ...openStep({ type: "termsOfServiceUpdate", user, accessToken }), accessToken, deviceToken });
  });

  routes.post("/v1/users/accepttermsofservice", async (call) => {
    const { termsOfServiceId, privacyPolicyId, nextActionId } = await call.req.json();
    // A step that `admit` opened has no token, so one is made here. After a verification the step
    // brings the token that the client already holds, and that one becomes the session.
    const { user, accessToken = crypto.randomUUID() } = pendingStep("termsOfServiceUpdate", nextActionId);
    // Both ids are checked before the step is deleted, so a client that showed outdated texts can
    // try again with the same `nextActionId`.
    if (termsOfServiceId !== currentTermsOfService.termsOfServiceId || privacyPolicyId !== currentPrivacyPolicy.privacyPolicyId) {
      throw new Refusal(400, "These are not the current terms.");
    }
    steps.delete(nextActionId);
    user.hasAcceptedCurrentTerms = true;
    world.sessions.set(accessToken, { userId: user.userId });
    return ok(call, { accessToken });
  });
}
