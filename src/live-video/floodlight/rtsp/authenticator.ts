import { toBase64 } from "~/services/format/base64";
import { md5 } from "./md5";
import type { Endpoint } from "./Url";

const quote = (text: string) => `"${text.replace(/["\\]/g, "\\$&")}"`;
const unquote = (text: string) => text.replace(/\\(.)/g, "$1");

/** Gives the `Authorization` value for a method. */
export type Authenticator = (method: string) => string;

/** Answers a `WWW-Authenticate` challenge (RFC 2617). A digest names `uri` whatever address its request goes to. */
export function createAuthenticator(challenge: string, { user = "", pass = "", auth }: Endpoint, uri: string): Authenticator {
  const [scheme] = challenge.split(" ");
  if (scheme.toLowerCase() !== "digest") return () => `Basic ${toBase64(auth)}`;

  // A name begins where no name is running: a long one would else be tried from each of its letters.
  const pairs = [...challenge.slice(scheme.length).matchAll(/(?<![\w-])([\w-]+) *= *(?:"((?:[^"\\]|\\.)*)"|([^,]*))/g)];
  const { realm = "", nonce = "" } = Object.fromEntries(
    pairs.map(([, name, quoted, bare]) => [name.toLowerCase(), bare?.trim() ?? unquote(quoted)]),
  );
  const ha1 = md5(`${user}:${realm}:${pass}`);
  return (method) => {
    const response = md5(`${ha1}:${nonce}:${md5(`${method}:${uri}`)}`);
    const directives = Object.entries({ username: user, realm, nonce, uri, response });
    return `Digest ${directives.map(([name, value]) => `${name}=${quote(value)}`).join(", ")}`;
  };
}
