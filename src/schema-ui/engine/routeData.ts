import { joinPaths } from "~/ui/routing/joinPaths";

/** What the data says of a child that is a route or a tab. */
export type RouteData = { path?: string; name?: string; icon?: string };
/** Where the first `Router` stands. */
export type BaseMatch = { path: string; url: string };

export const RouteMeta = { RouteBaseMatch: "baseMatch" } as const;

/** The address of a path that the data names. It is a single segment below the screen, so that no driver leads anywhere else. */
export const addressBelow = (base: string, path: string) => joinPaths(base, encodeURIComponent(path.replace(/^[./]+/, "")));

/** "roomEq" is "room Eq", "wanIPSettings" is "wan IP Settings". */
export function tabLabel(name: string) {
  if (name.includes(" ")) return name;
  if (!/[A-Z]{2}/.test(name)) return name.replace(/([A-Za-z])(?=[A-Z])/g, "$1 ");
  return name.replace(/[A-Z]+/g, (run, start) => {
    const following = name.length - start - run.length;
    if (following === 0) return ` ${run}`;
    return following === 1 ? ` ${run} ` : ` ${run.slice(0, -1)} ${run.at(-1)}`;
  });
}
