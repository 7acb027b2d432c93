import { bitOf, MARK } from "./marks";

// What a device's settings hold of passwords, passphrases and keys is never written into the browser's storage. This is the one
// place that knows them, and that says what stands there instead.

const NAME = /pass(word|phrase|code|wd)?$|secret|psk$|token$|community|^pin$|\wkey$/i;
const ADDRESS_WITH_LOGIN = /:\/\/[^/@\s]+:[^/@\s]*@/;

/** Some devices list their settings as entries, such as `{ property: "Password", value }`. */
export function isSecret(name: string, value: unknown, owner: object): boolean {
  if (typeof value !== "string" || !value) return false;
  const isNamedBeside = () => Object.values(owner).some((text) => typeof text === "string" && text !== value && NAME.test(text));
  return NAME.test(name) || ADDRESS_WITH_LOGIN.test(value) || (name === "value" && isNamedBeside());
}

/** Stand in for a secret and the one that replaced it: just enough to see which of the two a device reports. */
export function marksOf(before: unknown, after: unknown): [unknown, unknown] {
  const [old = "", written = ""] = [before, after] as (string | undefined)[];
  const salt = Array.from({ length: 32 }, (_, place) => place + 1).find((one) => bitOf(old, one) !== bitOf(written, one));
  const markOf = (secret: string) => (salt ? `${MARK} ${salt} ${bitOf(secret, salt)}` : MARK);
  return [old ? markOf(old) : before, written ? markOf(written) : after];
}

/** A copy of a whole record or item, with marks in place of its secrets. */
export const withMarks = (value: unknown): unknown =>
  value &&
  JSON.parse(
    JSON.stringify(value, function (this: object, name, field) {
      return isSecret(name, field, this) ? MARK : field;
    }),
  );
