export type Login = { user?: string; pass?: string };

export type Endpoint = Login & {
  full: string;
  protocol: string;
  /** "user:pass", or empty unless both are given. */
  auth: string;
  host: string;
  port: string;
  location: string;
  urlpath: string;
};

const DEFAULT_PORTS = new Map([
  ["rtsp", 554],
  ["http", 80],
  ["https", 443],
]);

export function withLogin<Address>(address: Address, { user, pass }: Login) {
  return { ...address, user, pass, auth: user && pass ? `${user}:${pass}` : "" };
}

export const Url = {
  /** User name and password are taken literally: nothing is percent-decoded. */
  parse(full: string): Endpoint {
    const match = /^([^:]+):\/\/([^/]+)(.*)$/.exec(full);
    if (!match) throw new Error("bad url");
    const [, protocol, authority, urlpath] = match;
    const sides = authority.split("@");
    const [login, server] = sides.length === 2 ? sides : [undefined, sides[0]];
    const [user, pass] = login?.split(":") ?? [];
    const [host, givenPort] = server.split(":");
    const port = givenPort || String(Url.protocolDefaultPort(protocol));
    return withLogin({ full, protocol, host, port, location: `${host}:${port}`, urlpath }, { user, pass });
  },

  isAbsolute: (text: string) => /^[^:]+:\/\//.test(text),

  /** The address that a description's `control` names. "*" is the base itself. */
  join(base: string, control = "*") {
    if (Url.isAbsolute(control)) return control;
    return control && control !== "*" ? `${base.replace(/\/$/, "")}/${control.replace(/^\//, "")}` : base;
  },

  protocolDefaultPort: (protocol: string) => DEFAULT_PORTS.get(protocol) ?? 0,
};
