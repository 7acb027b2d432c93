/*
 * Drives a device's wireless pages in the newer or older generation, which a flag selects. Tests
 * open a page, fill and save its form, then compare what the screen says with what the service's
 * world holds, read through the `stored…` functions.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect } from "vitest";
import { accessPointNetworksOf } from "~service/wifi/device/accessPointNetworks";
import { brevikNetworksOf } from "~service/wifi/device/brevikNetworks.routes";
import { routerWirelessOf } from "~service/wifi/device/routerWireless.routes";
import { deviceScreens } from "./devicePage";
import { setFlags } from "./flags";
import { openScreens } from "./screens";
import { service } from "./service";

export const generations = ["newer", "older"] as const;
export type Generation = (typeof generations)[number];

/** A device of Pier 7 or of the mill: `openWireless("router-1/configure", "older")`. */
export function openWireless(path: string, generation: Generation = "newer") {
  // The flag has to be set before the page is drawn, because the flag service is asked while
  // drawing.
  setFlags({ newDeviceDetails: generation === "newer" });
  // A path such as "mill-router/configure" leads to "tidemill/mill"; one without that prefix leads
  // to "harbour/pier-7".
  const site = path.startsWith("mill-") ? "tidemill/mill" : "harbour/pier-7";
  return openScreens(deviceScreens, { path: `/customers/${site}/device/${path}` });
}

export const storedAccessPoint = () => accessPointNetworksOf(service.world, "access-point-1");
export const storedRouter = (deviceId = "router-1") => routerWirelessOf(service.world, deviceId);
export const storedBrevik = (deviceId = "brevik-access-point-1") => brevikNetworksOf(service.world, deviceId);

export const findSwitch = (name: string) => screen.findByLabelText(`Toggle ${name} network`);

/** The ends of the addresses that a list's rows lead to. */
export function linksOf(title: string) {
  const links = within(screen.getByRole("region", { name: title })).getAllByRole("link");
  // An address ending in "configure-wireless-network/2" gives "2". A link without that segment
  // gives undefined, so it still shows up in the comparison.
  return links.map((link) => link.getAttribute("href")?.split("configure-wireless-network/")[1]);
}

export const NAME = /^Wireless Network Name/;

export async function fill(label: string | RegExp, value: string) {
  const field = await screen.findByLabelText(label);
  // The change event sets the whole text at once, and the blur then lets handlers that wait for
  // the field to be left run too.
  fireEvent.change(field, { target: { value } });
  fireEvent.blur(field);
}

export async function save() {
  // A missing button and a disabled one both keep this waiting, so `save` can directly follow
  // `fill`.
  await waitFor(() => expect(screen.getByText("Save")).toBeEnabled());
  fireEvent.click(screen.getByText("Save"));
}

/**
 * Either of two messages counts as success. The anchors demand the whole text, so a longer message
 * containing one of them does not match.
 */
export const findSaved = () => screen.findByText(/^(Your SSID settings have been saved|Wireless network settings saved successfully)$/);
