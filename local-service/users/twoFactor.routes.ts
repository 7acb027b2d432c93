/*
 * Turns two-factor authentication on or off for the signed-in user. Switching it off works at
 * once. New settings first wait in `pending` while a code is sent to where they point, and reach
 * the user only when mfaconfirmsettings receives that code.
 */
import { ok, Refusal, type Routes } from "../answers";
import { demandBotCheck } from "../outside/botCheck";
import type { World } from "../world";
import { checkVerificationCode, type SentCode, sendVerificationCode } from "./verificationCodes";

const METHODS = ["TEXT", "EMAIL", "BOTH"];
/**
 * A plus, a first digit from 1 to 9 and 7 to 14 more, so 8 to 15 digits in all, without spaces or
 * hyphens.
 */
const FULL_PHONE_NUMBER = /^\+[1-9]\d{7,14}$/;

export default function twoFactorRoutes(routes: Routes, world: World) {
  /** By user id: the settings that wait for their test code. */
  const pending = new Map<string, { mfaMethod: string; phoneNumber: string; code: SentCode }>();

  routes.post("/v1/users/validatepassword", async (call) => {
    const { password } = await call.req.json();
    if (password !== call.var.user.password) throw new Refusal(401, "The password is incorrect.");
    return ok(call);
  });

  routes.post("/v1/users/mfaupdatesettings", async (call) => {
    const { user } = call.var;
    const body = await call.req.json();
    demandBotCheck(world, "turnstileMfaUpdateSettings", body);
    if (user.isOps || user.isSSOUser) throw new Refusal(403, "Two-factor authentication can't be changed for this account.");
    // Only an explicit false switches it off; a request without `enabled` is taken as new
    // settings.
    if (body.enabled === false) {
      user.mfaEnabled = false;
      // Without this, a code that is still out could switch the feature on again.
      pending.delete(user.userId);
      return ok(call);
    }

    if (!METHODS.includes(body.method)) throw new Refusal(400, "Choose how verification codes are delivered.");
    if (user.isUnconfirmed) throw new Refusal(400, "The settings were not saved.", { internalError: "Email address is not verified" });
    const isByText = body.method !== "EMAIL";
    if (isByText && !FULL_PHONE_NUMBER.test(body.phoneNumber)) {
      throw new Refusal(400, "The settings were not saved.", { developerDetails: `Phone number ${body.phoneNumber} is not valid format` });
    }
    const phoneNumber = isByText ? body.phoneNumber : user.phoneNumber;
    // Parts that don't apply are false and drop out: TEXT leaves the number, EMAIL the username,
    // and BOTH joins the two with a comma for a single code.
    const to = [isByText && phoneNumber, body.method !== "TEXT" && user.username].filter(Boolean).join(", ");
    pending.set(user.userId, { mfaMethod: body.method, phoneNumber, code: sendVerificationCode(world, to) });
    return ok(call);
  });

  routes.post("/v1/users/mfaconfirmsettings", async (call) => {
    const { user } = call.var;
    const { mfaCode } = await call.req.json();
    // With nothing pending, `code` is undefined and the check below throws, so no empty settings
    // are applied.
    const { code, ...settings } = pending.get(user.userId) ?? {};
    checkVerificationCode(code, mfaCode);
    pending.delete(user.userId);
    Object.assign(user, settings, { mfaEnabled: true });
    return ok(call);
  });
}
