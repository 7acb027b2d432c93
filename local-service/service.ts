/*
 * Builds an in-memory service out of the route, socket and site modules that the globs find.
 * `createLocalService` creates and seeds a world, then `createApp` puts the shared steps in front
 * of the routes: due jobs, then key and session for paths below /api, then the pace. The order of
 * registration is the order in which these run, so a new step must be placed with care. Routes,
 * sockets and hints all work on the same world and clock.
 */
import { Hono } from "hono";
import { parseSettings } from "~/services/settingsFile";
import localSettingsText from "../environments/local.env?raw";
import { Refusal, type Routes, type ServiceEnv } from "./answers";
import { type Clock, createClock } from "./clock";
import { watchEventStreams } from "./eventStreams";
import { HINTS_PATH, type Hints, hintsPage } from "./hintsPage";
import { withStaffReach } from "./ops/staff";
import { type Keeper, keepPace, type Pace } from "./pace";
import { createRelay, type SocketRoute } from "./relay";
import { seedCustomerBook } from "./seed/customerBook";
import { seedPeople } from "./seed/people";
import { sampleLogins } from "./users/signIn.routes";
import { createWorld, type Letter, type World } from "./world";

/** A `<subject>.routes.ts` (below /api) or a file under `outside/` (below /outside, no key or token). */
type PathFamily = {
  default: (routes: Routes, world: World) => void;
  /** Lines of the hints page, for whoever wants to try the family. */
  hints?: (world: World) => string[];
  /** Who keeps what these paths are about, if not the devices that they name. */
  keptBy?: Keeper;
};

const apiFamilies = import.meta.glob<PathFamily>("./**/*.routes.ts", { eager: true });
const outsideFamilies = import.meta.glob<PathFamily>(["./outside/*.ts", "!**/*.test.ts"], { eager: true });
const socketRoutes = Object.values(import.meta.glob<SocketRoute[]>("./**/*.sockets.ts", { import: "default", eager: true })).flat();
const sampleSites = Object.values(import.meta.glob<(world: World) => void>("./**/*.site.ts", { import: "default", eager: true }));

export const localSettings = parseSettings(localSettingsText);

/**
 * These need no session, but still need the API key, which is checked first. The pattern is
 * anchored at both ends, so a longer path that merely begins like one of these needs a session
 * too.
 */
const OPEN_PATHS =
  /^\/api\/v1\/(users\/(login|login-sso|mfasendtoken|mfaverifytoken|accepttermsofservice|forgotpassword|forgotpasswordcomplete|activate)|companies\/signup(confirm)?|termsofservice|privacypolicy)$/;
/**
 * The reverse case: no API key, but a session is still required. The comparison is exact.
 */
const TOKEN_ONLY_PATHS = ["/api/v1/drivers/read/sse", "/api/v1/drivers/write"];

function gatherHints(world: World): Hints {
  const byFolder: Hints = new Map();
  for (const [file, { hints }] of Object.entries({ ...apiFamilies, ...outsideFamilies })) {
    // The folder is the second piece of the path: "./users/banners.routes.ts" gives "users". Hints
    // of several files in one folder are appended in turn under that one heading.
    const folder = file.split("/")[1];
    if (hints) byFolder.set(folder, [...(byFolder.get(folder) ?? []), ...hints(world)]);
  }
  return byFolder;
}

type Options = { clock?: Clock; pace?: Partial<Pace>; onLetter?: (letter: Letter) => void; onFault?: (fault: string) => void };

export type LocalService = ReturnType<typeof createLocalService>;

/** Answers requests from a world. */
function createApp(world: World, onFault: (fault: string) => void, pace?: Pace) {
  const app = new Hono<ServiceEnv>();
  // A `Refusal` is an ordinary answer that a handler chose to throw, so it isn't reported.
  // Anything else goes to `onFault` with its stack and becomes a 500.
  app.onError((error, call) => {
    if (error instanceof Refusal) return error.toResponse();
    onFault(`${call.req.method} ${call.req.path} failed: ${error.stack}`);
    return new Refusal(500, "The local service failed.", { developerDetails: error.message }).toResponse();
  });
  // An unknown path answers 501, which keeps it apart from the 404 that routes give for an unknown
  // record.
  app.notFound((call) => {
    const fault = `The local service does not know ${call.req.method} ${call.req.path}`;
    onFault(fault);
    return new Refusal(501, fault).toResponse();
  });

  // Jobs that have fallen due run before the handler, so it sees the world as it should be by now.
  // The `Date` header follows the world's clock, which may differ from the real one.
  app.use(async (call, next) => {
    world.clock.runDueJobs();
    await next();
    call.res.headers.set("Date", new Date(world.clock.now()).toUTCString());
  });
  app.use("/api/*", async (call, next) => {
    const needsKey = !TOKEN_ONLY_PATHS.includes(call.req.path);
    if (needsKey && call.req.header("X-API-KEY") !== localSettings.X_API_KEY) throw new Refusal(403, "The API key is missing or wrong.");
    if (OPEN_PATHS.test(call.req.path)) return next();
    const session = world.sessions.get(call.req.header("Authorization")?.match(/^Bearer (.+)$/)?.[1] ?? "");
    const user = session && world.users.get(session.userId);
    // A session whose user no longer exists is refused like a missing one.
    if (!session || !user) throw new Refusal(401, "Your session has expired. Please log in again.");
    call.set("session", session);
    // Handlers should take the user from `call.var.user`, since for operations staff it is what
    // `withStaffReach` returns. On open paths neither variable is set.
    call.set("user", user.isOps ? await withStaffReach(call, world, user) : user);
    return next();
  });

  const keepers = new Map<object, Keeper | undefined>();
  // The inner app for a past world gets no pace, so a request served from it isn't paced a second
  // time. The map of keepers is still empty here; it is read through a function, once requests
  // arrive.
  if (pace) {
    const serve = (past: World) => createApp(past, onFault).fetch;
    app.use(
      "/api/*",
      keepPace(pace, world, (route) => keepers.get(route), serve),
    );
  }
  for (const family of Object.values(apiFamilies)) {
    // `basePath` shares the route list of `app`, so whatever lies beyond the old length was added
    // by this family: with 40 routes before and 43 after, the last three get its keeper.
    const known = app.routes.length;
    family.default(app.basePath("/api"), world);
    for (const route of app.routes.slice(known)) keepers.set(route, family.keptBy);
  }
  for (const family of Object.values(outsideFamilies)) family.default(app.basePath("/outside"), world);
  // The hints are gathered anew for each request, so an invitation that has been used is gone from
  // the page.
  app.get(HINTS_PATH, (call) => call.html(hintsPage(gatherHints(world))));
  return app;
}

/** A fresh sample world behind the cloud service's interface. `onFault` hears of unknown paths and of its own bugs. */
export function createLocalService({ clock = createClock(), onLetter, onFault = console.error, ...options }: Options = {}) {
  const world = createWorld(clock, onLetter);
  seedPeople(world);
  seedCustomerBook(world);
  for (const addSite of sampleSites) addSite(world);

  // This is a new object, so setting `reportSeconds` on the one passed in has no effect later; use
  // the `pace` that is returned.
  const pace: Pace = { reportSeconds: 0, awaySeconds: {}, answerSeconds: {}, ...options.pace };
  const app = createApp(world, onFault, pace);
  const relay = createRelay(socketRoutes, world, onFault);
  const eventStreams = watchEventStreams(clock, onFault);

  // `routes` leaves out the method ALL, under which Hono lists the steps added by `app.use`, as
  // these aren't endpoints.
  return {
    world,
    /** Can be changed at any time. */
    pace,
    fetch: async (request: Request) => eventStreams.watch(await app.fetch(request), request.signal),
    admitSocket: relay.admit,
    /** Ends the open sockets and event streams. */
    close() {
      relay.closeAll();
      eventStreams.closeAll();
    },
    /** All that it answers, in the order in which it looks. */
    routes: () => [
      ...app.routes.filter(({ method }) => method !== "ALL").map(({ method, path }) => ({ method, path })),
      ...socketRoutes.map(({ path }) => ({ method: "SOCKET", path })),
    ],
    /** What `npm start` prints below the address. */
    greeting: (pageAddress: string) => [...sampleLogins(world), "", `What to try in each family: ${new URL(HINTS_PATH, pageAddress)}`],
  };
}
