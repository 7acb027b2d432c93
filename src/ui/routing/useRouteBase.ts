import { use } from "react";
import { UNSAFE_RouteContext, useLocation } from "react-router";

/**
 * The address of the enclosing route without what its `*` matched: below "device/:deviceId/*", the device's own address.
 * The router resolves relative links against the whole address instead, so links start from this.
 */
export function useRouteBase(): string {
  const matched = use(UNSAFE_RouteContext).matches.at(-1)?.pathnameBase ?? "";
  // The router encodes its own copy a second time, so only its length is taken.
  const segmentCount = matched.replace(/\/$/, "").split("/").length;
  return useLocation().pathname.split("/").slice(0, segmentCount).join("/");
}
