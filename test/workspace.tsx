import type { ReactNode } from "react";
import { Route, Routes } from "react-router";
import { LocationWorkspace } from "~/locations/LocationWorkspace";
import { withFlags } from "./flags";
import { type RenderOptions, renderInApp } from "./render";

/** Opens a location's workspace without the shell around it, or `page` in its place. */
export function openWorkspace(path: string, { page, ...options }: Omit<RenderOptions, "path"> & { page?: ReactNode } = {}) {
  const routes = (
    <Routes>
      <Route path="/customers/:customerId/:locationId/*" element={page ?? <LocationWorkspace />} />
    </Routes>
  );
  return renderInApp(withFlags(routes), { ...options, path });
}
