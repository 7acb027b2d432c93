/*
 * Checks that a device's pages end up at the address of the place where the device really is,
 * whatever address was opened. The cases cover wrong, deleted and missing locations, a move while
 * the page is open, a stale cached record and a sample device.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { deviceScreens, PIER_DEVICES as PIER } from "~test/devicePage";
import { controlTime, currentPath, passTime } from "~test/render";
import { openScreens } from "~test/screens";
import { changeDevice, service } from "~test/service";
import { DEVICE_POLL_MS } from "./record/deviceQueryOptions";

const BOATHOUSE = "/customers/harbour/boathouse/device";

// The sub-page and the query string must survive the move.
it.each([
  { from: `${BOATHOUSE}/switch-1/notes?from=mail`, to: `${PIER}/switch-1/notes?from=mail` },
  { from: "/customers/solo/pier-7/device/pdu-1/ip-settings", to: `${PIER}/pdu-1/ip-settings` },
  { from: "/customers/harbour/deleted/device/switch-1/update-firmware", to: `${PIER}/switch-1/update-firmware` },
  { from: "/inventory/device/switch-1/configure", to: `${PIER}/switch-1/configure` },
  { from: `${PIER}/spare-switch/notes`, to: "/inventory/device/spare-switch/notes" },
])("leads from $from to the device's own place, and sends nothing for the other", async ({ from, to }) => {
  openScreens(deviceScreens, { path: from });
  await waitFor(() => expect(currentPath()).toBe(to));
  await screen.findAllByTestId("Title");
  // Collects the fields of every request, query and body alike, to find customer or location ids
  // taken from the wrong address.
  const places = service.requests().flatMap(({ query, body }) => Object.entries({ ...query, ...(body as object) }));
  const foreign = places.filter(([name, id]) => /^(customer|location)Id$/.test(name) && !["harbour", "pier-7"].includes(String(id)));
  expect(foreign).toEqual([]);
});

it("follows a device that a colleague moves", async () => {
  controlTime();
  const { goTo } = openScreens(deviceScreens, { path: `${PIER}/switch-1/notes` });
  await screen.findByText("Rack switch");
  changeDevice("switch-1", { locationId: "boathouse" });
  // One polling interval is enough for the page to learn of the move.
  await passTime(DEVICE_POLL_MS);
  await waitFor(() => expect(currentPath()).toBe(`${BOATHOUSE}/switch-1/notes`));

  await goTo("/elsewhere");
  changeDevice("switch-1", { locationId: undefined });
  await passTime(DEVICE_POLL_MS);
  // The cache may still name the boathouse. Watching `replaceState` catches even a brief detour
  // there, which the final address would not reveal.
  const replaced = vi.spyOn(history, "replaceState");
  await goTo("/inventory/device/switch-1/notes");
  await screen.findByText("Rack switch");
  expect(replaced.mock.calls.map(([, , address]) => address).filter((address) => !String(address).includes("/inventory/"))).toEqual([]);
});

it("leaves a sample bulb, which the service does not know, where it was opened", async () => {
  openScreens(deviceScreens, { path: `${BOATHOUSE}/tirelle-mock-1/notes` });
  await screen.findByText("Tirelle Bulb");
  expect(currentPath()).toBe(`${BOATHOUSE}/tirelle-mock-1/notes`);
});
