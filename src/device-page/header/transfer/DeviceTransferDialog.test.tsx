/*
 * Tests the transfer of a device through the header's dialog, from the choice of a destination to
 * the request, the device's new place and the page the user ends up on. Some tests change the
 * service's world or hold back its answers midway, to see how the form copes with lists that are
 * out of date or still loading.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import type { Location } from "~service/world";
import { openDeviceHeader } from "~test/deviceHeader";
import { currentPath } from "~test/render";
import { service } from "~test/service";

/**
 * A required field has the asterisk in its label, which tells the chooser "Customer" from the
 * radio button of the same name.
 */
const chooser = (name: string) => screen.getByLabelText(`${name} *`);
const submit = () => screen.getByText("Transfer Device", { selector: "button" });
const options = () => screen.queryAllByRole("option").map((option) => option.textContent);
const placeOf = (deviceId: string) => service.world.devices.get(deviceId)?.locationId;

it("sends no location to the inventory, even after one was chosen", async () => {
  const { user, chooseFromMenu } = await openDeviceHeader("switch-1");
  await chooseFromMenu("Transfer");
  await user.click(await screen.findByLabelText("Customer"));
  await waitFor(() => expect(chooser("Location")).toHaveValue("Boathouse"));
  expect(chooser("Customer")).toHaveValue("Harbour Marina");
  await user.click(chooser("Location"));
  // The other location of this customer is the device's own and isn't offered.
  expect(options()).toEqual(["Boathouse"]);

  // The chosen location stays in the form's values after this switch, so `submit` has to leave it
  // out because of the target.
  await user.click(screen.getByLabelText("Inventory"));
  // Held back so that the dialog can be tried while it sends: neither Escape nor Cancel may close
  // it.
  const release = service.hold("POST /v1/devices/transfer");
  await user.click(submit());
  await user.keyboard("{Escape}");
  expect(screen.getByText("Cancel")).toBeDisabled();
  release();
  await screen.findByText("Device successfully transferred.");
  expect(service.requests("POST /v1/devices/transfer")[0].body).toEqual({ deviceId: "switch-1" });
  expect(placeOf("switch-1")).toBeUndefined();
  await waitFor(() => expect(currentPath()).toBe("/customers/harbour/pier-7/devices"));
});

it("chooses anew when the chosen location has been deleted meanwhile", async () => {
  const { user, chooseFromMenu } = await openDeviceHeader("switch-1");
  await chooseFromMenu("Transfer");
  await user.click(await screen.findByLabelText("Customer"));
  await waitFor(() => expect(chooser("Location")).toHaveValue("Boathouse"));

  const { locations } = service.world;
  // A copy with a new id and name takes the place of Boathouse, so the form holds an id that the
  // next read no longer returns.
  locations.set("slipway", { ...(locations.get("boathouse") as Location), locationId: "slipway", name: "Slipway" });
  locations.delete("boathouse");
  // Going to the inventory and back mounts the destination fields anew. They read the locations
  // again while the old choice is still in the form.
  await user.click(screen.getByLabelText("Inventory"));
  await user.click(screen.getByLabelText("Customer"));
  await waitFor(() => expect(chooser("Location")).toHaveValue("Slipway"));
  await user.click(submit());
  await waitFor(() => expect(placeOf("switch-1")).toBe("slipway"));
});

it("takes a device from the inventory to the chosen customer, never to the location of the one chosen before", async () => {
  const { user, chooseFromMenu } = await openDeviceHeader("spare-switch");
  await chooseFromMenu("Transfer");
  await waitFor(() => expect(submit()).toBeEnabled());
  // A device that is in the inventory already gets no choice of target.
  expect(screen.queryByLabelText("Inventory")).toBeNull();

  // While the next customer's locations are held back, the last one's location must be gone
  // already, which the disabled button shows.
  const release = service.hold("GET /v3/locations");
  await user.tripleClick(chooser("Customer"));
  await user.paste("Seven Oaks");
  await user.keyboard("{Enter}");
  await waitFor(() => expect(submit()).toBeDisabled());
  release();
  await waitFor(() => expect(submit()).toBeEnabled());
  await user.click(submit());

  await waitFor(() => expect(currentPath()).toBe("/inventory/devices"));
  expect(placeOf("spare-switch")).toBe("seven-1");
});

it("offers neither shared-in customers nor one whose only location is this, and stays on the page after a failure", async () => {
  // The only location of this customer is where the device is now, so the second field would have
  // nothing to offer.
  const solo = { customerId: "solo", name: "Sam", totalLocations: 1 };
  const shared = { customerId: "chain", name: "Cafés", totalLocations: 60, isSharedIn: true };
  service.answer("GET /v2/customers", { items: [solo, shared, { customerId: "seven", name: "Dental", totalLocations: 7 }] });
  service.refuse("POST /v1/devices/transfer");
  const { user, chooseFromMenu } = await openDeviceHeader("solo-switch");
  await chooseFromMenu("Transfer");
  await user.click(await screen.findByLabelText("Customer"));
  // The device's own customer can't be proposed here, so the first remaining one is, followed by
  // its first location.
  await waitFor(() => expect(chooser("Location")).toHaveValue("Practice 1"));
  await user.click(chooser("Customer"));
  expect(options()).toEqual(["Dental"]);

  await user.click(submit());
  await screen.findByText("Unable to transfer device, please try again.");
  // A failed transfer closes the dialog but doesn't leave the device's page.
  expect(currentPath()).toMatch(/solo-switch\/details$/);
});
