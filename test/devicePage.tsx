import { useRoutes } from "react-router";
import { DeviceRoutes } from "~/device-page/DeviceRoutes";
import { DialogAsyncProvider } from "~/ui/dialogs/DialogAsyncProvider";
import { DialogProvider } from "~/ui/dialogs/DialogProvider";
import { withFlags } from "./flags";
import { renderInApp } from "./render";
import { service } from "./service";

export const PIER_DEVICES = "/customers/harbour/pier-7/device";

function Workspace() {
  return useRoutes([
    { path: "/customers/:customerId/:locationId/device/:deviceId/*", element: <DeviceRoutes /> },
    { path: "*", element: <p>Elsewhere</p> },
  ]);
}

/** A device at Pier 7 without the shell around it: `openDevicePage("switch-1/notes")`. */
export function openDevicePage(path: string) {
  const page = (
    <DialogProvider>
      <DialogAsyncProvider>
        <Workspace />
      </DialogAsyncProvider>
    </DialogProvider>
  );
  return renderInApp(withFlags(page), { path: `${PIER_DEVICES}/${path}` });
}

export const changeDevice = (deviceId: string, fields: object) => Object.assign(service.world.devices.get(deviceId) ?? {}, fields);
