import { Refusal } from "~service/answers";
import { createLocalService, type LocalService } from "~service/service";
import { openSession } from "~service/world";
import { InProcessSocket } from "./socket";

export type SentRequest = { method: string; url: string; path: string; query: Record<string, string>; headers: Headers; body: unknown };

/** `pass` hands the request to the local service. */
type Interceptor = (request: SentRequest, pass: () => Promise<Response>) => Response | Promise<Response>;

let running: LocalService | undefined;
let sent: SentRequest[] = [];
let sockets: InProcessSocket[] = [];
let faults: string[] = [];
const interceptors = new Map<string, Interceptor>();

const localService = () => (running ??= createLocalService({ onFault: (fault) => faults.push(fault) }));
const routeOf = ({ method, path }: SentRequest) => `${method} ${path}`;

/** The local service of the running test. A route is written "PUT /v1/devices", without /api. */
export const service = {
  get world() {
    return localService().world;
  },

  /** How slow the test's devices are: `service.pace.reportSeconds = 20`. Time goes on with `service.world.clock.advance`. */
  get pace() {
    return localService().pace;
  },

  /** Stores a session's token, as signing in does. */
  signIn(userId = "dealer") {
    localStorage.setItem("accessToken", openSession(service.world, userId));
  },

  /** What the application has sent so far, to one route or to any. */
  requests: (route?: string) => sent.filter((request) => !route || routeOf(request) === route),

  bodies: (route: string) => service.requests(route).map(({ body }) => body),

  /** The sockets that the application has opened so far, each with its `url`, what was `sent`, and `drop()`. */
  sockets: () => sockets,

  /** Answers the route until the returned function is called. */
  intercept(route: string, interceptor: Interceptor) {
    interceptors.set(route, interceptor);
    return () => void interceptors.delete(route);
  },

  answer: (route: string, body: unknown) => service.intercept(route, () => Response.json(body)),

  refuse: (route: string, status: Refusal["status"] = 500, description = "", details?: Refusal["details"]) =>
    service.intercept(route, () => new Refusal(status, description, details).toResponse()),

  disconnect: (route: string) => service.intercept(route, () => Promise.reject(new TypeError("Failed to fetch"))),

  /** The service does what it is asked, and nobody hears of it. */
  loseAnswer: (route: string) =>
    service.intercept(route, async (_request, pass) => {
      await pass();
      throw new TypeError("Failed to fetch");
    }),

  /** Keeps requests waiting until the returned function lets them through. */
  hold(route: string) {
    let release = () => {};
    const released = new Promise<void>((resolve) => {
      release = resolve;
    });
    const stop = service.intercept(route, (_request, pass) => released.then(pass));
    return () => {
      stop();
      release();
    };
  },
};

export function changeDevice(deviceId: string, fields: object) {
  const device = service.world.devices.get(deviceId);
  if (!device) throw new Error(`The sample world has no device ${deviceId}`);
  return Object.assign(device, fields);
}

export async function fetchInProcess(input: string | URL | Request, init?: RequestInit): Promise<Response> {
  const request = new Request(input, init);
  request.signal?.throwIfAborted();
  const url = new URL(request.url);
  const isJson = request.headers.get("Content-Type")?.includes("json");
  const text = isJson ? await request.clone().text() : "";
  const record: SentRequest = {
    method: request.method,
    url: request.url,
    path: url.pathname.replace(/^\/api/, ""),
    query: Object.fromEntries(url.searchParams),
    headers: request.headers,
    body: text ? JSON.parse(text) : undefined,
  };
  sent.push(record);

  const { fetch } = localService();
  // The page itself, which the application reads when a file of its own is missing.
  const pass = async () => (url.pathname === "/" ? new Response() : fetch(request));
  return interceptors.get(routeOf(record))?.(record, pass) ?? pass();
}

export class WebSocketInProcess extends InProcessSocket {
  constructor(url: string | URL, protocols: string | string[] = []) {
    const { admitSocket } = localService();
    super(String(url), () => admitSocket(new URL(url), [protocols].flat()));
    sockets.push(this);
  }
}

/** Forgets the test's world and answers what went wrong in it. */
export function resetService(): string[] {
  running?.close();
  const found = faults;
  running = undefined;
  sent = [];
  sockets = [];
  faults = [];
  interceptors.clear();
  return found;
}
