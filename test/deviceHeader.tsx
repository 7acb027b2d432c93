import { screen } from "@testing-library/react";
import { useRoutes } from "react-router";
import { DeviceRoutes } from "~/device-page/DeviceRoutes";
import { deviceAddress } from "~/services/session/addresses";
import { DialogProvider } from "~/ui/dialogs/DialogProvider";
import { detailsTab, tab } from "~service/widgetNodes";
import type { Device } from "~service/world";
import { changeDevice } from "./devicePage";
import { withFlags } from "./flags";
import { renderInApp } from "./render";
import { service } from "./service";

function Pages() {
  return useRoutes([
    { path: "/customers/:customerId/:locationId/device/:deviceId/*", element: <DeviceRoutes /> },
    { path: "/inventory/device/:deviceId/*", element: <DeviceRoutes /> },
    { path: "*", element: <p>Elsewhere</p> },
  ]);
}

type Options = { phone?: boolean; tab?: string; state?: unknown };

/** Comes from "/start" to a device's page, without the shell around it. Its tabs are empty unless `fields` brings `widgets`. */
export async function openDeviceHeader(
  deviceId: string,
  fields: Partial<Device> = {},
  { phone, tab: page = "details", state }: Options = {},
) {
  changeDevice(deviceId, { widgets: [detailsTab(), tab("Configure", "cog", [])], ...fields });
  const locationId = service.world.devices.get(deviceId)?.locationId;
  const customerId = service.world.locations.get(locationId ?? "")?.customerId;
  const view = renderInApp(
    withFlags(
      <DialogProvider>
        <Pages />
      </DialogProvider>,
    ),
    { path: "/start", phone },
  );
  await view.goTo(deviceAddress({ customerId, locationId, deviceId }, page), state);
  await screen.findByLabelText("more");

  async function chooseFromMenu(label: string) {
    await view.user.click(screen.getByLabelText("more"));
    await view.user.click(await screen.findByRole("menuitem", { name: label }));
  }
  const press = async (name: string) => view.user.click(await screen.findByRole("button", { name }));
  return { ...view, chooseFromMenu, press };
}
