/*
 * Answers with the signed-in user's own fields, rights and company data, joined by counts of the
 * company's locations. The counts are worked out anew for each request from the state of the
 * world. `userDetails` merges everything into one flat object, in which a later part replaces a
 * field of the same name from an earlier one.
 */
import { ok, type Routes } from "../answers";
import { dealerMappingsOf } from "../automation/partnerAccounts";
import { hasCoordinates, surveyHealth } from "../devices/health";
import { AUTOMATION_RELEASE_TIERS } from "../locations/releaseTiers.routes";
import { companyLocations } from "../records";
import type { Session, User, World } from "../world";

function locationCounts(world: World, companyId: string) {
  const healthOf = surveyHealth(world);
  // Health fields replace customer fields of the same name. The location's own fields are not
  // copied, so whatever is counted below has to come from the customer or from `healthOf`.
  const all = companyLocations(world, companyId).map((location) => ({
    ...world.customers.get(location.customerId),
    ...healthOf(location),
    isVerified: hasCoordinates(location),
  }));
  // A location counts as verified when it has coordinates. If 3 of 10 locations are offline and
  // one of those has no coordinates, `offlineLocationCount` is 3 and
  // `verifiedOfflineLocationCount` is 2.
  const verified = all.filter((location) => location.isVerified);
  return {
    locationCount: all.length,
    offlineLocationCount: all.filter((location) => location.hasOfflineDevices).length,
    proLocationCount: all.filter((location) => location.licenseType === "pro").length,
    updateLocationCount: all.filter((location) => location.hasFirmwareUpdates).length,
    verifiedLocationCount: verified.length,
    verifiedOfflineLocationCount: verified.filter((location) => location.hasOfflineDevices).length,
    verifiedProLocationCount: verified.filter((location) => location.licenseType === "pro").length,
    verifiedUpdateLocationCount: verified.filter((location) => location.hasFirmwareUpdates).length,
    verifiedSharedIn: verified.filter((location) => location.isSharedIn).length,
    verifiedSharedOut: verified.filter((location) => location.isSharedOut).length,
  };
}

export function userDetails(world: World, user: User, { impersonatorId }: Session) {
  const { userId, companyId, username, firstName, lastName, phoneNumber, isOps = false, isSSOUser = false } = user;
  // If no impersonator is found, both names are left out of the answer, because spreading
  // undefined adds nothing.
  const impersonator = world.users.get(impersonatorId ?? "");
  // Each right becomes a field set to true. A right that the user lacks is absent rather than
  // false, so a reader must treat absence as a no.
  return {
    userId,
    companyId,
    username,
    firstName,
    lastName,
    phoneNumber,
    isOps,
    isSSOUser,
    hasKTPartnerMapping: dealerMappingsOf(world, companyId).size > 0,
    dCode: isOps ? undefined : world.companies.get(companyId)?.accountNum,
    accountLinked: [],
    releaseTiers: AUTOMATION_RELEASE_TIERS,
    technicianId: `T-${userId.toUpperCase()}`,
    ...Object.fromEntries(user.rights.map((right) => [right, true])),
    ...locationCounts(world, companyId),
    ...(impersonator && {
      impersonatorName: `${impersonator.firstName} ${impersonator.lastName}`,
      impersonatorCompanyName: world.companies.get(impersonator.companyId)?.name,
    }),
  };
}

export default function userDetailsRoutes(routes: Routes, world: World) {
  routes.get("/v1/users/mydetails", (call) => ok(call, userDetails(world, call.var.user, call.var.session)));
}
