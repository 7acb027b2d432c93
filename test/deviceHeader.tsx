/*
 * Puts one device's header on the screen with its record altered first, and returns the view with
 * helpers that press its buttons and menu entries. The customer and location in the address are
 * looked up in the service's world, so a test names only the device.
 */
import { screen } from "@testing-library/react";
import { deviceAddress } from "~/services/session/addresses";
import { detailsTab, tab } from "~service/widgetNodes";
import type { Device } from "~service/world";
import { deviceScreens } from "./devicePage";
import { openScreens } from "./screens";
import { changeDevice, service } from "./service";

type Options = { phone?: boolean; tab?: string; state?: unknown };

/** Comes from "/start" to a device's page, without the shell around it. Its tabs are empty unless `fields` brings `widgets`. */
export async function openDeviceHeader(
  deviceId: string,
  fields: Partial<Device> = {},
  { phone, tab: page = "details", state }: Options = {},
) {
  // `fields` is spread last, so its `widgets` replace both default tabs instead of joining them.
  changeDevice(deviceId, { widgets: [detailsTab(), tab("Configure", "cog", [])], ...fields });
  const locationId = service.world.devices.get(deviceId)?.locationId;
  const customerId = service.world.locations.get(locationId ?? "")?.customerId;
  const view = openScreens(deviceScreens, { path: "/start", phone });
  await view.goTo(deviceAddress({ customerId, locationId, deviceId }, page), state);
  // `chooseFromMenu` looks for this button without waiting, so it relies on this wait.
  await screen.findByLabelText("more");

  async function chooseFromMenu(label: string) {
    await view.user.click(screen.getByLabelText("more"));
    await view.user.click(await screen.findByRole("menuitem", { name: label }));
  }
  const press = async (name: string) => view.user.click(await screen.findByRole("button", { name }));
  return { ...view, chooseFromMenu, press };
}
