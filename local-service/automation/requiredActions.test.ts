/*
 * Checks how required actions end. The first table changes one device in the service's world and
 * expects the next read to drop the action. The second finishes a takeover through the API and
 * reads back what is left.
 */
import { expect, it } from "vitest";
import { apiClient } from "~/services/apiClient";
import { changeDevice, service } from "~test/service";
import { automationSiteOf } from "./automationSites";
import { requiredActionOf } from "./requiredActions";

// In the wren-claim row a controller from elsewhere moves in, because the seed deleted the
// location's own.
it.each([
  { locationId: "wren-loomwright", deviceId: "wren-loomwright-main", change: { firmware: "3.4.3" } },
  { locationId: "wren-offline", deviceId: "wren-offline-main", change: { connectionState: "STATE1" } },
  { locationId: "wren-register", deviceId: "wren-register-main", change: { registered: true } },
  { locationId: "wren-claim", deviceId: "new-build-main", change: { locationId: "wren-claim" } },
  { locationId: "wren-twins", deviceId: "wren-twins-second", change: { hasProject: false } },
])("the action of $locationId ends with its cause", ({ locationId, deviceId, change }) => {
  // A function, because the ending is worked out on reading; a value kept from before the change
  // would prove nothing.
  const action = () => requiredActionOf(service.world, automationSiteOf(service.world, locationId).account);
  expect(action()).toBeDefined();
  changeDevice(deviceId, change);
  expect(action()).toBeUndefined();
});

// The second row shows that finishing a takeover leaves other kinds alone.
it.each([
  { locationId: "wren-takeover", left: undefined },
  { locationId: "wren-dealer", left: "DEALER_OF_RECORD_CHANGE" },
])("a finished takeover at $locationId leaves the action $left", async ({ locationId, left }) => {
  service.signIn();
  await apiClient.put("/v1/locations/takeoverfinish", { locationId, fromLocationIds: [] });
  const { data } = await apiClient.get(`/v1/locations/${locationId}/account/required-action`);
  expect(data.requiredAction?.type).toBe(left);
});
