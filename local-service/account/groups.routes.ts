/*
 * Lists, creates, changes and deletes a company's groups, and tells which customers a set of
 * groups reaches. Bodies go through `readGroup`, which checks them and turns lists of ids into
 * sets; `groupRecord` goes the other way and makes names and counts of the sets. Changes to
 * existing groups pass `changeableGroups` first, which demands the right to administer and spares
 * the owner's group. Checks come before the first write, so a refused request changes nothing.
 */
import type { GroupBody } from "~/account/groups/groups.slice";
import { countText } from "~/services/format/pluralize";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { list } from "../lists";
import { customersOf, locationsOf, ownCustomer, ownLocation } from "../records";
import type { World } from "../world";
import { addGroup, covers, type Group, groupsOf, isOwner, ownGroups } from "./groups";
import { administered, ownMember } from "./members";

/**
 * `readGroup` reports the first missing field in this order, switches before lists. PATCH also
 * uses `LISTS` to know which fields are sets.
 */
const SWITCHES = ["hasAdministrationActions", "hasDeleteActions", "hasSurveillanceActions", "hasAllCustomers"] as const;
const LISTS = ["customerIds", "locationIds", "userIds"] as const;

type Change = Partial<GroupBody> & { groupId?: string; companyId?: string };

/** Customers and locations that have been deleted or moved away since are left out. */
function customerAccess(world: World, companyId: string, group: Group) {
  const owns = (customerId: string | undefined) => world.customers.get(customerId ?? "")?.companyId === companyId;
  // The empty array makes `flatMap` drop the ids of locations that are gone.
  const singles = [...group.locationIds].flatMap((locationId) => world.locations.get(locationId) ?? []);
  // A customer may be here as a whole and through single locations; the set keeps it to one entry.
  const customerIds = new Set([...group.customerIds, ...singles.map((location) => location.customerId)]);
  return [...customerIds].filter(owns).map((customerId) => ({
    customerId,
    hasAllLocations: group.customerIds.has(customerId),
    locations: locationsOf(world, customerId)
      .filter((location) => covers(group, location))
      .map(({ locationId, name }) => ({ locationId, name })),
  }));
}

function groupRecord(call: Call, world: World, group: Group) {
  const { companyId, userId } = call.var.user;
  const { customerIds, locationIds, userIds, ...fields } = group;
  // With all customers the list stays empty, and only `customerCount` tells how many there are.
  const customers = group.hasAllCustomers ? [] : customerAccess(world, companyId, group);
  return {
    ...fields,
    canTransferOwnership: group.isOwner && isOwner(world, companyId, userId),
    customers,
    customerCount: group.hasAllCustomers ? customersOf(world, companyId).length : customers.length,
    userCount: [...userIds].filter((id) => world.users.has(id)).length,
  };
}

export const hints = () => [
  "Groups: <page>#/account/groups keeps whom a group may see, but limits nobody. Every colleague sees all customers",
];

export default function groupRoutes(routes: Routes, world: World) {
  // An unknown id is refused with 404 before the owner's group is with 403. What comes back are
  // the stored groups themselves, so callers can change them in place.
  function changeableGroups(call: Call, groupIds: unknown) {
    const groups = ownGroups(world, administered(call), groupIds);
    if (groups.some((group) => group.isOwner)) throw new Refusal(403, "The owner's group cannot be changed.");
    return groups;
  }

  /** Takes a whole group only: every list replaces the stored one. */
  function readGroup(call: Call, body: Change) {
    // A switch must be a real boolean: the text "true" counts as missing.
    const missing = SWITCHES.find((field) => typeof body[field] !== "boolean") ?? LISTS.find((field) => !Array.isArray(body[field]));
    if (missing || !body.name?.trim()) throw new Refusal(400, `${missing ?? "name"} is required.`);
    const { name, description = "", hasAdministrationActions, hasDeleteActions, hasSurveillanceActions, ...access } = body as GroupBody;
    // Administrators have all customers whatever was sent for `hasAllCustomers`, and both access
    // lists are then stored empty.
    const hasAllCustomers = access.hasAllCustomers || hasAdministrationActions;
    return {
      name,
      description,
      hasAdministrationActions,
      hasDeleteActions,
      hasSurveillanceActions,
      hasAllCustomers,
      customerIds: new Set(hasAllCustomers ? [] : access.customerIds.map((id) => ownCustomer(call, world, id).customerId)),
      locationIds: new Set(hasAllCustomers ? [] : access.locationIds.map((id) => ownLocation(call, world, id).locationId)),
      userIds: new Set(access.userIds.map((id) => ownMember(world, call.var.user.companyId, id).userId)),
    };
  }

  routes.get("/v1/groups", (call) => {
    const groups = groupsOf(world, call.var.user.companyId);
    // The filters are given records, which no longer hold the sets, so the group is looked up
    // again. It is there, because the records come from the same map.
    const stored = ({ groupId }: { groupId: string }) => groups.get(groupId) as Group;
    return list(
      call,
      [...groups.values()].map((group) => groupRecord(call, world, group)),
      {
        filters: {
          locationId: (group, locationId) => covers(stored(group), ownLocation(call, world, locationId)),
          userId: (group, userId) => stored(group).userIds.has(userId),
        },
      },
    );
  });

  routes.get("/v1/groups/customers", (call) => {
    const { companyId } = call.var.user;
    // Without `groupIds` the value is undefined and refused with 400; an empty text gives an empty
    // list and so no customers.
    const groups = ownGroups(world, companyId, call.req.query("groupIds")?.split(",").filter(Boolean));
    const items = customersOf(world, companyId).flatMap(({ customerId, displayAs: name }) => {
      // One group with the whole customer is enough, and the customer is then listed even if it
      // has no locations.
      const isWhole = groups.some((group) => group.hasAllCustomers || group.customerIds.has(customerId));
      if (isWhole) return { name, locationAccessString: "All Locations" };
      const locations = locationsOf(world, customerId);
      // Counts locations, not groups, so one that two groups cover counts once. A customer with
      // none reached is left out.
      const reached = locations.filter((location) => groups.some((group) => covers(group, location))).length;
      return reached ? { name, locationAccessString: `${reached} of ${countText(locations.length, "Location")}` } : [];
    });
    return ok(call, { items: items.sort((a, b) => a.name.localeCompare(b.name)), totalCount: items.length });
  });

  routes.post("/v1/groups", async (call) => {
    const body = await call.req.json<Change>();
    // The company must be named in the body and be the caller's own; a missing id is refused as
    // well.
    if (body.companyId !== administered(call)) throw new Refusal(404, "The company could not be found.");
    const { groupId } = addGroup(world, body.companyId, { ...readGroup(call, body), groupId: world.newId("group") });
    return ok(call, { groupId });
  });

  routes.on(["PUT", "PATCH"], "/v1/groups", async (call) => {
    const body = await call.req.json<Change>();
    const [group] = changeableGroups(call, [body.groupId]);
    // PATCH fills the gaps from the stored group, with its sets as arrays, because `readGroup`
    // accepts only arrays. A body with just an id and a name thus keeps the rest, while a sent
    // list replaces the old one whole. For PUT this is false and adds nothing, so missing switches
    // or lists are refused.
    const kept = call.req.method === "PATCH" && { ...group, ...Object.fromEntries(LISTS.map((field) => [field, [...group[field]]])) };
    // The object in the map is changed in place. `groupId` and `isOwner` survive, as `readGroup`
    // does not return them.
    Object.assign(group, readGroup(call, { ...kept, ...body } as Change));
    return ok(call);
  });

  routes.delete("/v1/groups", async (call) => {
    const { ids } = await call.req.json();
    // The ids are all checked before the first deletion, so one unknown id, or the owner's group
    // among them, deletes none.
    for (const { groupId } of changeableGroups(call, ids)) groupsOf(world, call.var.user.companyId).delete(groupId);
    return ok(call);
  });
}
