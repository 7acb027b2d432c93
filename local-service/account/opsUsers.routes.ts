/*
 * Manages the accounts of the staff, who are users with `isOps`. Names and telephone numbers are
 * kept with the user, while the technician ID and groups are in a separate record from
 * `staffRecordOf`, joined by the user's id. The routes go through `staff`, directly or by way of
 * `colleague`, so the caller's rights are checked before anything is read or changed.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { list } from "../lists";
import { requireStaff } from "../ops/staff";
import { addDealerUser, demandTexts } from "../users/newUsers";
import { stateById, type World } from "../world";

/** The staff's groups are fixed, and none of a company's. */
const OPS_GROUPS = [
  { groupId: "ops-billing", name: "Billing" },
  { groupId: "ops-engineering", name: "Engineering" },
  { groupId: "ops-support", name: "Support" },
];

/**
 * What holds for staff with nothing stored yet: the user `trainee` is technician `T-TRAINEE` in
 * the support group.
 */
const staffRecordOf = stateById((userId) => ({ technicianId: `T-${userId.toUpperCase()}`, groupIds: ["ops-support"] }));

function knownGroupIds(groupIds: unknown): string[] {
  if (!Array.isArray(groupIds)) throw new Refusal(400, "A list of groups is required.");
  // An empty list passes, which leaves somebody without groups.
  if (!groupIds.every((id) => OPS_GROUPS.some(({ groupId }) => groupId === id))) throw new Refusal(404, "The group could not be found.");
  return groupIds;
}

export default function opsUserRoutes(routes: Routes, world: World) {
  // Checks the caller as well as fetching the list, so it is worth calling for the check alone, as
  // the groups route does.
  function staff(call: Call) {
    requireStaff(call, "canManageOpsUsers", "canManageKeysteadUsers", "canManageHalcyraUsers");
    return [...world.users.values()].filter((user) => user.isOps);
  }

  // Users who are not staff get the same 404 as unknown ids, so dealers' users cannot be changed
  // or deleted here.
  function colleague(call: Call, userId: unknown) {
    const user = staff(call).find((user) => user.userId === userId);
    if (!user) throw new Refusal(404, "The user could not be found.");
    return user;
  }

  routes.get("/v1/opsusers", (call) => {
    const wanted = call.req.query("userId");
    const records = staff(call)
      .filter(({ userId }) => !wanted || userId === wanted)
      .map(({ userId, firstName, lastName, phoneNumber }) => {
        const { technicianId, groupIds } = staffRecordOf(world, userId);
        const groups = OPS_GROUPS.filter(({ groupId }) => groupIds.includes(groupId));
        return { userId, fullName: `${firstName} ${lastName}`, firstName, lastName, phoneNumber, technicianId, groups };
      });
    return list(call, records);
  });

  routes.get("/v1/opsusers/groups", (call) => {
    staff(call);
    return list(call, OPS_GROUPS);
  });

  routes.post("/v1/opsusers", async (call) => {
    const body = await call.req.json();
    const { firstName, lastName, phoneNumber, technicianId } = body;
    // Comes before the fields are checked so that callers without the right are refused first. A
    // missing technician ID matches nobody and is left to `demandTexts`.
    const isTaken = staff(call).some(({ userId }) => staffRecordOf(world, userId).technicianId === technicianId);
    demandTexts(body, ["firstName", "lastName", "phoneNumber", "technicianId"]);
    if (isTaken) throw new Refusal(409, "This technician ID is already in use.");
    // A plus sign and digits only: `+17045550142` passes, the same number with spaces does not.
    if (!/^\+\d+$/.test(phoneNumber)) throw new Refusal(400, "The phone number must be in its international form.");
    // Must come before the user is added, or unknown groups would leave an account behind after
    // the refusal.
    const groupIds = knownGroupIds(body.groupIds);
    const login = { username: `${technicianId}@staff.velmora.example`, password: crypto.randomUUID(), hasAcceptedCurrentTerms: false };
    const { userId } = addDealerUser(world, {
      ...login,
      companyId: call.var.user.companyId,
      firstName,
      lastName,
      phoneNumber,
      isOps: true,
      rights: [],
    });
    // Replaces the default ID and groups, which the new user would otherwise have.
    Object.assign(staffRecordOf(world, userId), { technicianId, groupIds });
    return ok(call);
  });

  routes.put("/v1/opsusers", async (call) => {
    const { userId, groupIds } = await call.req.json();
    staffRecordOf(world, colleague(call, userId).userId).groupIds = knownGroupIds(groupIds);
    return ok(call);
  });

  routes.delete("/v1/opsusers", async (call) => {
    const user = colleague(call, (await call.req.json()).userId);
    // Compares the objects and not the ids, so the caller must be the very object that
    // `world.users` holds.
    if (user === call.var.user) throw new Refusal(403, "You cannot delete yourself.");
    world.users.delete(user.userId);
    return ok(call);
  });
}
