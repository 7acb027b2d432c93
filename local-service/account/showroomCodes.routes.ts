/*
 * Answers a company's invitation codes for showroom plans, with the used ones apart from the open
 * ones, and how many plans are left to give. The two lists are state kept per company in the
 * world, and the route reads them without changing them.
 */
import type { SubscriptionCode } from "~/account/showroom/subscriptionCodes.slice";
import { ok, type Routes } from "../answers";
import { DEALER_COMPANY } from "../seed/people";
import { stateById, type World } from "../world";

const GRANTED_PLANS = 5;

const code = (id: string, invitedEmail: string): SubscriptionCode => ({ id, generatedCode: `DEMO-${id}`, invitedEmail });

/** By company: its invitations to the free plans of showrooms. */
const showroomCodesOf = stateById((companyId) =>
  companyId === DEALER_COMPANY
    ? { consumedCodes: [code("4821", "showroom@brightwire.example")], unconsumedCodes: [code("7305", "van@brightwire.example")] }
    : { consumedCodes: [], unconsumedCodes: [] },
);

export default function showroomCodeRoutes(routes: Routes, world: World) {
  routes.get("/v1/subscriptions/codes", (call) => {
    const generatedCodes = showroomCodesOf(world, call.var.user.companyId);
    // An open code takes up a plan just as a used one does: one of each leaves 5 - 1 - 1 = 3.
    const remainingCodes = GRANTED_PLANS - generatedCodes.consumedCodes.length - generatedCodes.unconsumedCodes.length;
    return ok(call, { subscriptionCodes: { generatedCodes, remainingCodes } });
  });
}
