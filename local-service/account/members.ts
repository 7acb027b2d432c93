import { type Call, Refusal } from "../answers";
import { invitationsOf } from "../users/activation.routes";
import { addDealerUser } from "../users/newUsers";
import { stateById, type User, type World } from "../world";
import { groupsOf } from "./groups";

/** By company: the users of other companies who were granted access to it. */
export const externalIdsOf = stateById(() => new Set<string>());

export const isMember = (world: World, companyId: string, user: User) =>
  user.companyId === companyId || externalIdsOf(world, companyId).has(user.userId);

export const membersOf = (world: World, companyId: string) => [...world.users.values()].filter((user) => isMember(world, companyId, user));

/** The caller's company, for those who may administer it. */
export function administered(call: Call) {
  if (!call.var.user.rights.includes("canViewAccountsNav")) throw new Refusal(403, "You are not allowed to administer this company.");
  return call.var.user.companyId;
}

export function ownMember(world: World, companyId: string, userId: unknown): User {
  const user = world.users.get(String(userId));
  if (!user || !isMember(world, companyId, user)) throw new Refusal(404, "The user could not be found.");
  return user;
}

/** Nobody knows the password, and the name is the address, until the link has been followed. */
export function addPendingUser(world: World, companyId: string, username: string, fields: Partial<User> = {}): User {
  const unknown = { password: crypto.randomUUID(), firstName: "", lastName: "", hasAcceptedCurrentTerms: false };
  return addDealerUser(world, { companyId, username, ...unknown, isUnconfirmed: true, ...fields });
}

function withdrawInvitations(world: World, { username }: User) {
  for (const [id, { email }] of invitationsOf(world)) if (email === username) invitationsOf(world).delete(id);
}

/** The link of an earlier invitation stops working. */
export function sendInvitation(world: World, user: User) {
  withdrawInvitations(world, user);
  const activationId = crypto.randomUUID();
  invitationsOf(world).set(activationId, { companyId: user.companyId, email: user.username });
  world.send({ to: user.username, subject: "You are invited to Velmora", link: `/user-register/${activationId}` });
}

/** An external user only loses this company. An employee goes altogether, from the other companies too. */
export function removeMember(world: World, companyId: string, user: User) {
  const isEmployee = user.companyId === companyId;
  for (const id of isEmployee ? world.companies.keys() : [companyId]) {
    externalIdsOf(world, id).delete(user.userId);
    for (const group of groupsOf(world, id).values()) group.userIds.delete(user.userId);
  }
  if (!isEmployee) return;
  withdrawInvitations(world, user);
  world.users.delete(user.userId);
}
