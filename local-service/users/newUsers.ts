/*
 * Finds users by name, checks submitted fields and passwords, and adds new users to the world. The
 * checks throw a `Refusal` instead of returning a result, so a caller has to run them before it
 * changes anything.
 */
import { passwordRequirements } from "~/ui/fields/password/passwordRequirements";
import { Refusal } from "../answers";
import { dealerRights } from "../seed/people";
import type { User, World } from "../world";

export const userNamed = (world: World, username: unknown) =>
  [...world.users.values()].find((user) => user.username.toLowerCase() === String(username).toLowerCase());

/**
 * Names the first missing field in the order of `fields`. An empty string counts as missing, a
 * single space does not.
 */
export function demandTexts(body: Record<string, unknown>, fields: string[]) {
  const missing = fields.find((field) => typeof body[field] !== "string" || !body[field]);
  if (missing) throw new Refusal(400, `${missing} is required.`);
}

export function demandStrongPassword(password: unknown) {
  if (typeof password !== "string" || !passwordRequirements.every(({ test }) => test(password))) {
    throw new Refusal(400, "The password does not meet the requirements.");
  }
}

type NewUser = Partial<User> & Pick<User, "companyId" | "username" | "password" | "firstName" | "lastName" | "hasAcceptedCurrentTerms">;

/** Adds a user with a dealer's rights; refuses an address that is taken. */
export function addDealerUser(world: World, fields: NewUser): User {
  if (userNamed(world, fields.username)) throw new Refusal(409, "This email address is already in use.");
  // `fields` is spread last, so that a caller can replace each default, such as the empty phone
  // number.
  const user = { userId: world.newId("user"), phoneNumber: "", rights: [...dealerRights], mfaEnabled: false, ...fields };
  world.users.set(user.userId, user);
  return user;
}
