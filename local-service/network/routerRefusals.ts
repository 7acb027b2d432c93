/*
 * Checks that stop a call by throwing a Refusal when a value sent for a router doesn't hold. Bad
 * addresses and repeated values go out through one shared refusal with code 2600, while a value
 * that should be a list gets a plain 400.
 */
import { isSameData } from "~/services/isSameData";
import { ipv4Regex } from "~/ui/validators/patterns";
import { Refusal } from "../answers";

/** The router's own verdict, which the service passes on. */
export const routerRefusal = (internalError: string) =>
  new Refusal(400, "The router has refused the settings.", { code: 2600, internalError });

export function checkAddresses(...addresses: unknown[]) {
  for (const address of addresses) if (!ipv4Regex.test(String(address))) throw routerRefusal(`"${address}" is not an IP address.`);
}

export function checkUnique(what: string, values: unknown[]) {
  // A value is repeated when its first position isn't its own: in [80, 443, 80] the 80 at index 2
  // is first found at 0.
  const repeated = values.find((value, index) => values.indexOf(value) !== index);
  if (repeated !== undefined) throw routerRefusal(`${what} ${repeated} is already in use.`);
}

export function checkList(name: string, list: unknown): asserts list is unknown[] {
  if (!Array.isArray(list)) throw new Refusal(400, `${name} must be a list.`);
}

/** What it holds already the router takes back, whatever that lacks. */
export const changedIn = <Item>(sent: Item[], stored: Item[]) => sent.filter((item) => !stored.some((known) => isSameData(item, known)));
