import { type Call, Refusal } from "../answers";
import { filterOf } from "../lists";
import type { User, World } from "../world";

/** Lets only staff through, and of them only who has one of the rights, if any are named. */
export function requireStaff(call: Call, ...anyOf: string[]) {
  const { isOps, rights } = call.var.user;
  const hasRight = anyOf.length === 0 || anyOf.some((right) => rights.includes(right));
  if (!isOps || !hasRight) throw new Refusal(403, "You are not allowed to do this.");
}

function companyNamedBy(world: World, ids: unknown[]) {
  for (const id of ids.map(String)) {
    const owned = world.customers.get(world.locations.get(id)?.customerId ?? id) ?? world.devices.get(id);
    if (owned) return owned.companyId;
  }
}

/** Staff reach any dealer's site: for a call that names one, they count as that dealer's. Changing it takes a right. */
export async function withStaffReach(call: Call, world: World, user: User): Promise<User> {
  const isRead = call.req.method === "GET";
  if (!isRead && !["canImpersonateDealer", "canRemoveDevice"].some((right) => user.rights.includes(right))) return user;
  const body = call.req.header("Content-Type")?.includes("json") ? await call.req.json() : {};
  const { customerId, locationId, deviceId } = { ...filterOf(call), ...call.req.query(), ...body };
  const companyId = companyNamedBy(world, [customerId, locationId, deviceId, ...call.req.path.split("/")]);
  return companyId ? { ...user, companyId } : user;
}
