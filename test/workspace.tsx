import type { ReactNode } from "react";
import { LocationWorkspace } from "~/locations/LocationWorkspace";
import type { RenderOptions } from "./render";
import { openScreens } from "./screens";

/** Opens a location's workspace without the shell around it, or `page` in its place. */
export function openWorkspace(path: string, { page, ...options }: Omit<RenderOptions, "path"> & { page?: ReactNode } = {}) {
  return openScreens([{ path: "/customers/:customerId/:locationId/*", element: page ?? <LocationWorkspace /> }], { ...options, path });
}
