/*
 * Lets a company hand out its free showroom plans by mail. A code is created or sent again, and
 * opening the mailed link gives it a location, which is what marks it as consumed. The codes are
 * kept per company in one array that the handlers change in place, and a link checks that array
 * when it is opened.
 */
import type { ConnectInvite, SubscriptionCode } from "~/automation/showroom/subscriptionCodes.slice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { offerMailLink, staleLink } from "../outside/mailLinks";
import { DEALER_COMPANY } from "../seed/people";
import { stateById, type World } from "../world";

/**
 * Consumed and open codes both count against this. The seeded company has two, so three remain.
 */
const GRANTED_PLANS = 5;

/**
 * The code is derived from the id: "4821" becomes "DEMO-4821".
 */
const newCode = (id: string, invitedEmail: string): SubscriptionCode => ({ id, generatedCode: `DEMO-${id.toUpperCase()}`, invitedEmail });

const atThePier = {
  customerId: "harbour",
  customerName: "Harbour Marina",
  locationId: "pier-7",
  locationName: "Pier 7",
  customerDealerName: "Brightwire",
};

/** By company: its invitations to the free plans of showrooms. One that has a location is consumed. */
const showroomCodesOf = stateById((companyId): SubscriptionCode[] =>
  companyId === DEALER_COMPANY
    ? [{ ...newCode("4821", "showroom@brightwire.example"), ...atThePier }, newCode("7305", "van@brightwire.example")]
    : [],
);

export default function showroomCodeRoutes(routes: Routes, world: World) {
  const codesOf = (call: Call) => showroomCodesOf(world, call.var.user.companyId);

  // Searches only the caller's company, so a code of another company gets the same 404 as one that
  // does not exist.
  function ownCode(call: Call, text: unknown) {
    const code = codesOf(call).find(({ generatedCode }) => generatedCode === text);
    if (!code) throw new Refusal(404, "The invitation could not be found.");
    return code;
  }

  routes.get("/v1/subscriptions/codes", (call) => {
    const codes = codesOf(call);
    const generatedCodes = {
      consumedCodes: codes.filter(({ locationId }) => locationId),
      unconsumedCodes: codes.filter(({ locationId }) => !locationId),
    };
    return ok(call, { subscriptionCodes: { generatedCodes, remainingCodes: GRANTED_PLANS - codes.length } });
  });

  routes.post("/v1/subscriptions/codes", async (call) => {
    const { sku, inviteEmail, inviteCode } = await call.req.json<Partial<ConnectInvite>>();
    // The inviteCode must be present even for a new invitation; a falsy one asks for a new code,
    // any other for a resend.
    if (sku !== "KT-CONNECT" || !inviteEmail?.includes("@") || inviteCode === undefined) {
      throw new Refusal(400, "The invitation is incomplete.");
    }
    const codes = codesOf(call);
    // Only new codes meet the limit, so a resend still works when the plans are used up.
    if (!inviteCode && codes.length >= GRANTED_PLANS) throw new Refusal(409, "All free plans have been handed out.");
    const code = inviteCode ? ownCode(call, inviteCode) : newCode(world.newId("plan"), inviteEmail);
    code.invitedEmail = inviteEmail;
    if (!inviteCode) codes.push(code);

    // The link stands in for entering the code in the phone app.
    const link = offerMailLink(call, world, () => {
      // A code deleted after the mail went out makes its link stale. The same object is compared,
      // so a resend keeps earlier links valid.
      if (!codes.includes(code)) throw staleLink();
      Object.assign(code, atThePier);
      return "Your free plan has begun.";
    });
    world.send({ to: inviteEmail, subject: `Your Keystead Connect code: ${code.generatedCode}`, link });
    return ok(call);
  });

  routes.delete("/v1/subscriptions/codes", async (call) => {
    const codes = codesOf(call);
    // ownCode throws for an unknown code, so indexOf cannot give -1 here, which would make splice
    // remove the last entry.
    codes.splice(codes.indexOf(ownCode(call, (await call.req.json()).code)), 1);
    return ok(call);
  });
}
