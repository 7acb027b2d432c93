import type { MiddlewareHandler, Next } from "hono";
import { matchedRoutes } from "hono/route";
import type { Call, ServiceEnv } from "./answers";
import { restartDevice } from "./devices/deviceLifecycle";
import { keepPast } from "./pastWorld";
import type { Device, Location, World } from "./world";

/** How slow the devices are. A route is written "PUT /v1/devices". */
export type Pace = {
  /** For so long a device's reads go on showing what was there before an accepted write. */
  reportSeconds: number | "as in life";
  /** For so long the device is away after that write. */
  awaySeconds: Record<string, number>;
  /** So long that request waits for its answer. */
  answerSeconds: Record<string, number>;
};

/** The cloud knows at once what it has been told. At a "site", some device of the location that a path names keeps its settings. */
export type Keeper = "cloud" | "site";

type Answer = (request: Request) => Response | Promise<Response>;
type Named = Device | Location;
type Past = ReturnType<typeof keepPast> & { named: Named[]; endsAt: number; answer?: Answer };

/** A router takes over its changes slowly, and so does an access point. */
const secondsInLife = (named: Named) => ("type" in named && /^(ROUTER|WAP)/.test(named.type) ? 20 : 4);

async function bodyOf({ req }: Call): Promise<object> {
  const type = req.header("Content-Type") ?? "";
  if (type.includes("multipart")) return Object.fromEntries(await req.formData());
  return JSON.parse((type.includes("json") && (await req.text())) || "{}");
}

async function namedIn<Item extends Named>(call: Call, records: Map<string, Item>): Promise<Item[]> {
  const ids = [...Object.values(call.req.query()), ...call.req.path.split("/"), ...Object.values(await bodyOf(call))].flat();
  return [...new Set(ids)].flatMap((id) => records.get(id as string) ?? []);
}

/** A unit of an AV-over-IP system reports through its controller, to which its changes are sent. */
const reporterOf = ({ class: origin, parentHubDeviceId = "" }: Device) => (origin === "PROXY" ? [parentHubDeviceId] : []);

/** Lets a device's reads show an accepted write only later. Until then they are answered by `serve`, from the world as it was. */
export function keepPace(
  pace: Pace,
  world: World,
  keeperOf: (route: object) => Keeper | undefined,
  serve: (past: World) => Answer,
): MiddlewareHandler<ServiceEnv> {
  const { clock } = world;
  let pasts: Past[] = [];

  const lateness = (named: Named) => (pace.reportSeconds === "as in life" ? secondsInLife(named) : pace.reportSeconds);

  function wait(seconds: number) {
    return new Promise<void>((resolve) => {
      const stopTicking = clock.keepTicking(console.error);
      clock.after(seconds * 1000, () => {
        stopTicking();
        resolve();
      });
    });
  }

  async function answer(call: Call, next: Next) {
    const isRead = call.req.method === "GET";
    const keeper = matchedRoutes(call).map(keeperOf).find(Boolean);
    const devices = keeper ? [] : await namedIn(call, world.devices);
    const named: Named[] = keeper === "site" ? await namedIn(call, world.locations) : devices;
    pasts = pasts.filter(({ endsAt }) => endsAt > clock.now());
    const reporters = devices.flatMap(reporterOf).flatMap((id) => world.devices.get(id) ?? []);
    const shown = isRead && pasts.find((past) => past.named.some((one) => [...named, ...reporters].includes(one)));
    if (shown) {
      shown.refresh();
      shown.answer ??= serve(shown.world);
      return shown.answer(call.req.raw);
    }

    const lateSeconds = isRead ? 0 : Math.max(0, ...named.map(lateness));
    const past = lateSeconds > 0 && keepPast(world, devices);
    await next();
    if (past && call.res.ok) pasts.push({ ...past, named, endsAt: clock.now() + lateSeconds * 1000 });
  }

  return async (call, next) => {
    const route = `${call.req.method} ${call.req.path.replace(/^\/api/, "")}`;
    const { [route]: awaySeconds } = pace.awaySeconds;
    const { [route]: answerSeconds } = pace.answerSeconds;
    const early = await answer(call, next);
    if (awaySeconds && call.res.ok) {
      for (const device of await namedIn(call, world.devices)) restartDevice(world, device, "Settings changed", call.var.user, awaySeconds);
    }
    if (answerSeconds) await wait(answerSeconds);
    return early;
  };
}
