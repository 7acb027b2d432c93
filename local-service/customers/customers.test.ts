/*
 * Tests the customer routes through the client code of the app, with requests to the local
 * service. What was changed is mostly read back with further requests, by the two helpers below.
 * The service's world is used directly where a test needs a registered controller or has to see
 * what became of a device.
 */
import { beforeEach, expect, it } from "vitest";
import { apiClient } from "~/services/apiClient";
import { CustomersActions } from "~/services/facades/CustomersActions";
import { service } from "~test/service";
import { addDevice } from "../deviceKinds";
import { zoneIdOf } from "../locations/timeZones.routes";

// The routes read the user of the call, so each test needs somebody signed in. Several cases use
// the customer "solo" after another has deleted it, so they rely on the world being set up anew in
// between.
beforeEach(() => service.signIn());

/**
 * Gives undefined when no customer is found, which is how the tests see that one is hidden. A
 * `loclimit` left out gives the default of five.
 */
const customer = async (id: string, loclimit?: number) =>
  (await CustomersActions.readv2({ filter: `customerId:${id}`, loclimit })).data.items[0];
const location = async (locationId: string) => (await apiClient.get("/v3/locations", { params: { locationId } })).data.items[0];

it("lists five locations of a customer unless asked for all, and nothing of another company", async () => {
  expect((await customer("seven")).locations).toHaveLength(5);
  expect((await customer("seven", 0)).locations).toHaveLength(7);
  // The total covers all seven locations although five are listed, and one of them has no
  // coordinates.
  expect(await customer("seven")).toMatchObject({ name: "Seven Oaks Dental", totalLocations: 7, unverifiedLocationCount: 1 });
  expect(await customer("foreign")).toBeUndefined();
  expect(await location("foreign-lodge")).toBeUndefined();
});

it("keeps a new customer with its location, and what is changed later", async () => {
  const addressV2 = { address1: "1 Quay", address2: "", city: "Bath", state: "-", postalCode: "-", country: "United Kingdom" };
  // `notifyMe` is the only notification setting sent in this test, and the customer is expected to
  // have notifications enabled afterwards.
  const site = { name: "Mill", notifyMe: true, timeZoneId: zoneIdOf("Europe/London"), addressV2: { ...addressV2, countryShortCode: "GB" } };
  const { customerId, locationId } = (await apiClient.post("/v2/customers", { displayAs: "Nia", location: site })).data;
  await apiClient.put("/v2/customers", { customerId, displayAs: "Nia Roe" });
  // The address is sent without its `countryShortCode`, and the "GB" given at first is expected to
  // remain.
  await apiClient.put("/v2/locations", { locationId, addressV2: { ...addressV2, address1: "2 Quay" } });
  await CustomersActions.update({ items: [{ customerId, hasCommandsEnabled: true }] });

  expect(await customer(customerId)).toMatchObject({ name: "Nia Roe", hasNotificationsEnabled: true, hasCommandsEnabled: true });
  // The dashes sent as state and postal code do not show up in the address line.
  expect(await location(locationId)).toMatchObject({
    name: "Mill",
    address: "2 Quay, Bath, United Kingdom",
    addressV2: { countryShortCode: "GB" },
    timeZoneId: zoneIdOf("Europe/London"),
  });
});

// Leaving `unclaimDevices` out has to act like true: the device is gone. Only an explicit false
// keeps it, without a location.
it.each([
  { unclaimDevices: false, left: ["solo-switch"] },
  { unclaimDevices: true, left: [] },
  { unclaimDevices: undefined, left: [] },
])("deletes a customer with unclaimDevices $unclaimDevices", async ({ unclaimDevices, left }) => {
  await CustomersActions.delete({ customerId: "solo", confirmDelete: "DELETE CUSTOMER", unclaimDevices });
  expect(await location("solo-home")).toBeUndefined();
  // Holds for both outcomes, a device that is gone and one that is kept without a location; the
  // next line tells them apart.
  expect(service.world.devices.get("solo-switch")?.locationId).toBeUndefined();
  expect([...service.world.devices.keys()].filter((id) => id === "solo-switch")).toEqual(left);
});

// In the first case the wrong word is refused before the controller is looked at. The other two
// send the right word and meet the controller check of the customer and of the location.
it.each([
  ["/v2/customers", "delete", ""],
  ["/v2/customers", "DELETE CUSTOMER", "one or more locations has a registered keystead controller"],
  ["/v2/locations", "DELETE LOCATION", "locations with an Velmora-registered automation controller can not be deleted"],
])("refuses DELETE %s with the word %s where a controller is registered", async (path, confirmDelete, internalError) => {
  // Put straight into the world, at the location that both paths are asked to delete.
  addDevice(service.world, "hub", { deviceId: "kt", companyId: "brightwire", locationId: "solo-home", type: "KEYSTEAD", registered: true });
  // Both ids are sent each time, so that the same parameters serve either path.
  const deletion = apiClient.delete(path, { params: { customerId: "solo", locationId: "solo-home", confirmDelete } });
  await expect(deletion).rejects.toMatchObject({ response: { status: 400, data: { message: { internalError } } } });
  // A refusal must leave the location in place.
  expect(await location("solo-home")).toBeDefined();
});
