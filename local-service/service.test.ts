/*
 * Checks the local service through its `fetch` and its list of routes, and checks lists and the
 * clock on their own. Requests are handed over in memory, so no port is opened, and a test that
 * needs a service creates its own.
 */
import { Hono } from "hono";
import { expect, it, vi } from "vitest";
import type { ServiceEnv } from "./answers";
import { createClock } from "./clock";
import { list } from "./lists";
import { createLocalService, localSettings } from "./service";
import { openSession } from "./world";

// The rows follow the order of the checks: a wrong key gives 403 even with a valid session, then a
// missing session gives 401, and a request must pass both to get the 501 of an unknown path.
it.each([
  { path: "/v1/users/mydetails", key: "wrong", isSignedIn: true, status: 403 },
  { path: "/v1/users/mydetails", key: localSettings.X_API_KEY, isSignedIn: false, status: 401 },
  { path: "/v1/users/mydetails", key: localSettings.X_API_KEY, isSignedIn: true, status: 200 },
  { path: "/v1/nowhere", key: localSettings.X_API_KEY, isSignedIn: true, status: 501 },
])("answers $path with $status", async ({ path, key, isSignedIn, status }) => {
  const onFault = vi.fn();
  const service = createLocalService({ onFault });
  const token = isSignedIn ? openSession(service.world, "dealer") : "stale";
  const answer = await service.fetch(
    new Request(`http://local/api${path}`, { headers: { "X-API-KEY": key, Authorization: `Bearer ${token}` } }),
  );

  expect([answer.status, (await answer.json()).message.code]).toEqual([status, status]);
  expect(onFault).toHaveBeenCalledTimes(status === 501 ? 1 : 0);
});

/** Whether the first path takes every request that is meant for the second. */
function hides(first: string, second: string) {
  const [wide, narrow] = [first, second].map((path) => path.split("/"));
  // A parameter takes any segment, a fixed segment only itself: "/a/:id" hides "/a/b", but not the
  // other way round.
  const takes = (segment: string, index: number) => segment === narrow[index] || /^:\w+$/.test(segment);
  return wide.length === narrow.length && wide.every(takes);
}

it("answers no method and path twice", () => {
  const routes = createLocalService().routes();
  // Each route is compared with earlier ones only, so a fixed path may stand before a parameter
  // that would also take it.
  const clashes = routes.flatMap((route, index) =>
    routes
      .slice(0, index)
      .filter(({ method, path }) => method === route.method && hides(path, route.path))
      .map(({ path }) => `${route.method} ${route.path} is answered before, as ${path}`),
  );
  expect(clashes).toEqual([]);
});

it("has no two kinds of device of one name", () => {
  const names = Object.keys(import.meta.glob("./**/*.device.ts")).map((file) => file.replace(/^.*\//, ""));
  expect(names.filter((name, index) => names.indexOf(name) !== index)).toEqual([]);
});

// Names sort by the number in them: downwards that is Pier 10, Pier 7, Boathouse, so offset 1
// gives Pier 7, where plain text order would give Pier 10. `totalCount` ignores the paging.
it.each([
  { query: "sort=name:desc&offset=1&limit=1", names: ["Pier 7"], totalCount: 3 },
  { query: "filter=isPro:true,name:*pier", names: ["Pier 10"], totalCount: 1 },
  { query: "search=BOAT", names: ["Boathouse"], totalCount: 1 },
])("lists honour $query", async ({ query, names, totalCount }) => {
  const sites = [
    { name: "Pier 7", isPro: false },
    { name: "Pier 10", isPro: true },
    { name: "Boathouse", isPro: true },
  ];
  const app = new Hono<ServiceEnv>().get("/", (call) => list(call, sites, { searchIn: ["name"] }));
  expect(await (await app.request(`/?${query}`)).json()).toMatchObject({ items: names.map((name) => ({ name })), totalCount });
});

it("runs a chain of jobs in step when the clock jumps", () => {
  const clock = createClock(() => 0);
  const ranAt: number[] = [];
  // The job at 10 plans two more, for 30 and 31. The jump to 30 must still run the first of them,
  // at its own time, and leave the second waiting.
  clock.after(10, () => {
    ranAt.push(clock.now());
    clock.after(20, () => ranAt.push(clock.now()));
    clock.after(21, () => ranAt.push(clock.now()));
  });
  clock.advance(30);
  expect(ranAt).toEqual([10, 30]);
});
