import { Refusal } from "./answers";
import { isConnected } from "./records";
import type { Device, User, World } from "./world";

export type Message = string | Uint8Array;

/** The page at the other end of a socket. */
export type Peer = {
  user: User;
  /** The hub or camera whose MAC address leads the address data. */
  device: Device;
  /** The rest of the address data: host, port, encoding and, for SSH, the login. */
  target: string[];
  /** Does nothing once the socket has closed. */
  send(message: Message): void;
  close(code?: number, reason?: string): void;
  onMessage(handler: (message: Message) => void): void;
  /** Runs once, whichever side closes. */
  onClose(handler: () => void): void;
};

/** A path below /relay, the sub-protocol that the page must ask for there, and the device's side of the talk. */
export type SocketRoute = {
  path: string;
  protocol?: string;
  /** Fails the handshake for a target that takes no connection. */
  refuses?: (target: Peer["target"]) => boolean;
  open: (peer: Peer, world: World) => void;
};

/** What carries a socket: a real connection, or the stand-in of the component tests. */
export type Line = { send(message: Message): void; close(code: number, reason: string): void };

/** The answer to a handshake: the status of its refusal, or the way to begin. */
export type Admission =
  { status: number } | { protocol: string | undefined; open(line: Line): { receive(message: Message): void; end(): void } };

const NORMAL_CLOSURE = 1000;
const GOING_AWAY = 1001;
const INTERNAL_ERROR = 1011;

type Caller = Pick<Peer, "user" | "device" | "target">;

function identifyCaller(world: World, { search, searchParams }: URL): Caller {
  const session = world.sessions.get(searchParams.get("velmora-session") ?? "");
  const user = session && world.users.get(session.userId);
  if (!user) throw new Refusal(401, "The session has expired.");

  // Split before it is decoded: a password may hold a comma.
  const addressData = /[?&]x-kt-skybolt=([^&]*)/i.exec(search)?.[1] ?? "";
  const [macAddress, ...target] = addressData.split(",").map(decodeURIComponent);
  const device = [...world.devices.values()].find((one) => one.macAddress === macAddress && one.companyId === user.companyId);
  if (!device) throw new Refusal(404, "The device could not be found.");
  if (!isConnected(device)) throw new Refusal(503, "The device is not connected.");
  return { user, device, target };
}

/** Connects a signed-in page with a device of its company. */
export function createRelay(routes: SocketRoute[], world: World, onFault: (fault: string) => void) {
  const peers = new Set<Peer>();

  function open(route: SocketRoute, caller: Caller, line: Line) {
    const messageHandlers: ((message: Message) => void)[] = [];
    const closeHandlers = [world.clock.keepTicking(onFault)];
    const peer: Peer = {
      ...caller,
      send(message) {
        if (peers.has(peer)) line.send(message);
      },
      close(code = NORMAL_CLOSURE, reason = "") {
        if (peers.has(peer)) line.close(code, reason);
        end();
      },
      onMessage: (handler) => void messageHandlers.push(handler),
      onClose: (handler) => void (peers.has(peer) ? closeHandlers.push(handler) : handler()),
    };

    function guarded(step: () => void) {
      try {
        step();
      } catch (error) {
        onFault(`The socket ${route.path} failed: ${(error as Error).stack}`);
        peer.close(INTERNAL_ERROR);
      }
    }

    function end() {
      if (peers.delete(peer)) for (const handler of closeHandlers) guarded(handler);
    }

    peers.add(peer);
    guarded(() => route.open(peer, world));
    return {
      receive(message: Message) {
        if (peers.has(peer)) for (const handler of messageHandlers) guarded(() => handler(message));
      },
      end,
    };
  }

  return {
    admit(url: URL, protocols: string[]): Admission {
      const route = routes.find(({ path }) => `/relay${path}` === url.pathname);
      if (!route || (route.protocol && !protocols.includes(route.protocol))) {
        onFault(`The local service does not know the socket ${url.pathname} with the sub-protocols [${protocols}]`);
        return { status: 501 };
      }
      try {
        world.clock.runDueJobs();
        const caller = identifyCaller(world, url);
        if (route.refuses?.(caller.target)) return { status: 502 };
        return { protocol: route.protocol, open: (line) => open(route, caller, line) };
      } catch (error) {
        if (error instanceof Refusal) return { status: error.status };
        throw error;
      }
    },

    closeAll() {
      for (const peer of peers) peer.close(GOING_AWAY);
    },
  };
}
