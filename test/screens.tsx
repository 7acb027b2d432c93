import { type RouteObject, useRoutes } from "react-router";
import { DialogAsyncProvider } from "~/ui/dialogs/DialogAsyncProvider";
import { DialogProvider } from "~/ui/dialogs/DialogProvider";
import { withFlags } from "./flags";
import { type RenderOptions, renderInApp } from "./render";

function Screens({ routes }: { routes: RouteObject[] }) {
  return useRoutes([...routes, { path: "*", element: <p>Elsewhere</p> }]);
}

/** Quicker than `openApp`: only these routes, with the shell's flags and dialogs. Any other address reads "Elsewhere". */
export function openScreens(routes: RouteObject[], options: RenderOptions) {
  const screens = (
    <DialogProvider>
      <DialogAsyncProvider>
        <Screens routes={routes} />
      </DialogAsyncProvider>
    </DialogProvider>
  );
  return renderInApp(withFlags(screens), options);
}
