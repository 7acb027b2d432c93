import { use } from "react";
import { UNSAFE_RouteContext } from "react-router";

/**
 * The address of the enclosing route without what its `*` matched: below "device/:deviceId/*", the device's own address.
 * The router resolves relative links against the whole address instead, so links start from this.
 */
export function useRouteBase(): string {
  return (use(UNSAFE_RouteContext).matches.at(-1)?.pathnameBase ?? "").replace(/\/$/, "");
}
