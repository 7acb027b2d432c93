/*
 * Keeps the groups of each company and answers who belongs to them and what they cover. Groups
 * live in a map by id, and functions hand out the stored objects, so a change to a group's sets is
 * seen by whoever reads it next. Lists of ids from requests enter through `ownGroups`, which
 * refuses before anything is changed.
 */
import { Refusal } from "../answers";
import { type Location, stateById, type World } from "../world";

export type Group = {
  groupId: string;
  name: string;
  description: string;
  isOwner: boolean;
  hasAdministrationActions: boolean;
  hasDeleteActions: boolean;
  hasSurveillanceActions: boolean;
  /**
   * Outweighs both lists below: `covers` does not look at them when this is true.
   */
  hasAllCustomers: boolean;
  /** Whole customers, with the locations that they get later. */
  customerIds: Set<string>;
  /** Single locations of other customers. */
  locationIds: Set<string>;
  userIds: Set<string>;
};

export const ALL_PERMISSIONS = {
  hasAdministrationActions: true,
  hasDeleteActions: true,
  hasSurveillanceActions: true,
  hasAllCustomers: true,
};

type NewGroup = Partial<Group> & Pick<Group, "groupId" | "name">;

/**
 * The sets are made anew on each call, so that groups do not share members. Given fields come last
 * and win over the defaults.
 */
const newGroup = (fields: NewGroup): Group => ({
  description: "",
  isOwner: false,
  hasAdministrationActions: false,
  hasDeleteActions: false,
  hasSurveillanceActions: false,
  hasAllCustomers: false,
  customerIds: new Set(),
  locationIds: new Set(),
  userIds: new Set(),
  ...fields,
});

/** A company's groups by id. Each company starts with its owner's group, whose one member is the company's first user. */
export const groupsOf = stateById((companyId, world) => {
  // Users come in the order in which they were added, so the owner must be added before the
  // colleagues. A company without users gets an owner's group with no members.
  const founder = [...world.users.values()].find((user) => user.companyId === companyId);
  const owners = newGroup({
    ...ALL_PERMISSIONS,
    groupId: `${companyId}-owner`,
    name: "Owner",
    description: "The owner of the company account",
    isOwner: true,
    userIds: new Set(founder ? [founder.userId] : []),
  });
  return new Map([[owners.groupId, owners]]);
});

/**
 * A group with the same id is replaced.
 */
export function addGroup(world: World, companyId: string, fields: NewGroup): Group {
  const group = newGroup(fields);
  groupsOf(world, companyId).set(group.groupId, group);
  return group;
}

/**
 * The cast holds because the group is made with the company's map, and the delete route refuses to
 * remove it.
 */
export const ownerGroupOf = (world: World, companyId: string) => groupsOf(world, companyId).get(`${companyId}-owner`) as Group;

export const isOwner = (world: World, companyId: string, userId: string) => ownerGroupOf(world, companyId).userIds.has(userId);

export const groupsOfUser = (world: World, companyId: string, userId: string) =>
  [...groupsOf(world, companyId).values()].filter((group) => group.userIds.has(userId));

/** Refuses what is no list of the company's own groups. */
export function ownGroups(world: World, companyId: string, groupIds: unknown): Group[] {
  // An empty list is accepted and gives no groups.
  if (!Array.isArray(groupIds)) throw new Refusal(400, "A list of groups is required.");
  return groupIds.map((groupId) => {
    const group = groupsOf(world, companyId).get(groupId);
    if (!group) throw new Refusal(404, "The group could not be found.");
    return group;
  });
}

/** Puts the user into exactly these groups. The owner's group changes only with the ownership. */
export function setUserGroups(world: World, companyId: string, userId: string, groupIds: unknown) {
  const chosen = ownGroups(world, companyId, groupIds);
  for (const group of groupsOf(world, companyId).values()) {
    // The owner's group is passed over even if it was chosen, so its members neither grow nor
    // shrink here.
    if (group.isOwner) continue;
    if (chosen.includes(group)) group.userIds.add(userId);
    else group.userIds.delete(userId);
  }
}

export const covers = (group: Group, { customerId, locationId }: Location) =>
  group.hasAllCustomers || group.customerIds.has(customerId) || group.locationIds.has(locationId);
