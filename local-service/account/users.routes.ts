/*
 * Lists a company's people and lets its administrators invite, remove and regroup them, while its
 * owner can hand the ownership on. Membership and groups live in the world and are changed through
 * the helpers of `members` and `groups`; the routes here decide who may ask and what is refused.
 * Each changing route does its own checks first and writes afterwards, so that a request these
 * checks refuse leaves nothing half done. Records are built anew for each reading, from the point
 * of view of the caller's company.
 */
import type { CompanyUser } from "~/account/users/users.slice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { pageOf } from "../lists";
import { userNamed } from "../users/newUsers";
import type { User, World } from "../world";
import { groupsOf, groupsOfUser, isOwner, ownerGroupOf, ownGroups, setUserGroups } from "./groups";
import { addPendingUser, administered, externalIdsOf, isMember, membersOf, ownMember, removeMember, sendInvitation } from "./members";

/**
 * The same person can look different to two callers: `isExternal`, the groups and the ownership
 * are all judged against the caller's company, not the person's own. `canTransferOwnership` is
 * true just in the owner's own row and just when the owner is the one asking.
 */
function userRecord(call: Call, world: World, user: User): CompanyUser & { lastName: string; name: string } {
  const { companyId, userId: callerId } = call.var.user;
  const { userId, username, firstName, lastName } = user;
  // With both names empty the template yields a single space, which trims to nothing, so the
  // username is shown instead.
  const fullName = `${firstName} ${lastName}`.trim() || username;
  const isExternal = user.companyId !== companyId;
  const owns = isOwner(world, companyId, userId);
  return {
    userId,
    username,
    fullName,
    name: fullName,
    lastName,
    companyName: isExternal ? world.companies.get(user.companyId)?.name : undefined,
    groups: groupsOfUser(world, companyId, userId).map(({ name }) => name),
    status: user.isUnconfirmed ? "PENDING" : "ENABLED",
    isOwner: owns,
    isExternal,
    canTransferOwnership: owns && userId === callerId,
  };
}

/**
 * Refuses a missing or empty list with 400, so callers can count on at least one entry. Entries of
 * other types become strings: 12 turns into "12".
 */
function demandList(list: unknown, name: string): string[] {
  if (!Array.isArray(list) || list.length === 0) throw new Refusal(400, `${name} is required.`);
  return list.map(String);
}

export default function companyUserRoutes(routes: Routes, world: World) {
  /** Answers the person who has that address already, if anybody does. */
  function demandInvitable(companyId: string, username: string) {
    // Asks for one @ with something on either side and no white space. A dot is not demanded, so
    // a@b passes.
    if (!/^[^\s@]+@[^\s@]+$/.test(username)) throw new Refusal(400, `${username} is not an email address.`);
    const known = userNamed(world, username);
    // Somebody known from another company gets through here unless they are already a member or
    // belong to operations.
    if (known && (known.isOps || isMember(world, companyId, known))) throw new Refusal(409, `${username} has already been added.`);
    return known;
  }

  routes.get("/v1/users", (call) => {
    const { companyId } = call.var.user;
    const users = membersOf(world, companyId).map((user) => userRecord(call, world, user));
    const page = pageOf(call, users, {
      filters: { groupId: ({ userId }, groupId) => Boolean(groupsOf(world, companyId).get(groupId)?.userIds.has(userId)) },
    });
    const fields = call.req.query("fields")?.split(",");
    // Fields are picked after paging, so that filters still see whole records. Names that no
    // record has are ignored.
    const pick = (user: CompanyUser) => Object.fromEntries(Object.entries(user).filter(([field]) => fields?.includes(field)));
    return ok(call, { ...page, items: fields ? page.items.map(pick) : page.items });
  });

  routes.get("/v1/users/lookup", (call) => {
    const known = demandInvitable(call.var.user.companyId, call.req.query("username") ?? "");
    return ok(call, { availableToInvite: true, companyName: known && world.companies.get(known.companyId)?.name });
  });

  routes.post("/v1/users", async (call) => {
    const companyId = administered(call);
    const usernames = demandList((await call.req.json()).usernames, "usernames");
    // All addresses are checked before the first person is added: if the third of three is
    // refused, the first two have not been added either.
    for (const username of usernames) demandInvitable(companyId, username);
    const ids = usernames.map((username) => {
      const known = userNamed(world, username);
      const user = known ?? addPendingUser(world, companyId, username);
      // A person of another company keeps their own `companyId` and joins by an entry in this
      // company's external ids. They have an account already, so the invitation below goes to
      // newly added people alone.
      if (user.companyId !== companyId) externalIdsOf(world, companyId).add(user.userId);
      if (!known) sendInvitation(world, user);
      return user.userId;
    });
    return ok(call, { ids });
  });

  routes.delete("/v1/users", async (call) => {
    const companyId = administered(call);
    const users = demandList((await call.req.json()).ids, "ids").map((userId) => ownMember(world, companyId, userId));
    // One owner among the ids refuses the whole request, before anybody is removed.
    if (users.some(({ userId }) => isOwner(world, companyId, userId))) throw new Refusal(403, "The owner cannot be removed.");
    for (const user of users) removeMember(world, companyId, user);
    return ok(call);
  });

  routes.post("/v1/users/resendinvite", async (call) => {
    const user = ownMember(world, administered(call), (await call.req.json()).userId);
    if (!user.isUnconfirmed) throw new Refusal(409, "This user has already accepted the invitation.");
    sendInvitation(world, user);
    return ok(call);
  });

  routes.put("/v1/users/groups", async (call) => {
    const companyId = administered(call);
    const { userIds, groupIds } = await call.req.json();
    const users = demandList(userIds, "userIds").map((userId) => ownMember(world, companyId, userId));
    for (const { userId } of users) setUserGroups(world, companyId, userId, groupIds);
    return ok(call);
  });

  routes.post("/v1/users/transferownership", async (call) => {
    const { companyId, userId } = call.var.user;
    const { newOwnerUserId, transferOwnerToGroupIds } = await call.req.json();
    if (!isOwner(world, companyId, userId)) throw new Refusal(403, "Only the owner can transfer the ownership.");
    const heir = ownMember(world, companyId, newOwnerUserId);
    // The heir must be somebody other than the caller, belong to this company rather than be an
    // external member, and have accepted the invitation.
    if (heir.userId === userId || heir.companyId !== companyId || heir.isUnconfirmed)
      throw new Refusal(400, "This user cannot become the owner.");
    const groups = ownGroups(world, companyId, demandList(transferOwnerToGroupIds, "transferOwnerToGroupIds"));
    // The chosen groups are for the outgoing owner. Allowing the owner's group among them would
    // ask for the caller to be put back into it just after leaving.
    if (groups.some((group) => group.isOwner)) throw new Refusal(400, "The owner's group cannot be joined.");
    // Replacing the whole set brings the heir in and takes the caller out in one step, so the
    // group holds exactly one person.
    ownerGroupOf(world, companyId).userIds = new Set([heir.userId]);
    setUserGroups(world, companyId, userId, transferOwnerToGroupIds);
    return ok(call);
  });
}
