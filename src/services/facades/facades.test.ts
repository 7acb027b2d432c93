/*
 * Checks which HTTP request each listed facade operation sends. A table pairs an operation with
 * its expected method, path, query and body; `sentBy` runs the operation against the test service
 * and hands back the request that arrived, and one parameterised test compares the two. Two
 * further tests cover the cache header and the default list query, which need more than one call
 * each.
 */
import { expect, it, vi } from "vitest";
import { service } from "~test/service";
import type { CustomerDeletion, NewCustomer } from "../slices/customers.slice";
import type { NewLocation } from "../slices/Location";
import type { LocationUpdate } from "../slices/locations.slice";
import { CustomersActions } from "./CustomersActions";
import { DevicesActions } from "./DevicesActions";
import { getDevices } from "./getDevices";
import { LocationsActions } from "./LocationsActions";

/**
 * Sets the answer before it runs the operation, since the request goes out during the call. The
 * last request on the route is returned, so a test may use the same route twice. If the operation
 * went elsewhere the result is undefined, and reading its `query` fails the case.
 */
async function sentBy(route: string, operation: () => Promise<unknown>) {
  service.answer(route, { items: [] });
  await operation();
  return service.requests(route).slice(-1)[0];
}

/**
 * The fixtures below serve both as the argument and as the expected body, so a field that is
 * dropped or renamed on the way shows up as a difference.
 */
const device = { deviceId: "d" };
/**
 * Names every field that a confirmation may send apart from `attemptId`. The cases show that an
 * empty `attemptId` is left out of the body, while "a" is sent.
 */
const confirmation = { ...device, macAddress: "m", serviceTag: "t", serialNumber: "s", lanAddress: "l" };
const connection = { targetDeviceId: "d", proxyDeviceId: "p", protocol: "http", port: 80, user: "u" };
const time = { ...device, name: "n", notes: "o", offset: -300, currentTime: "now" };
const claim = { locationId: "l", items: [device] };
const customer = { customerId: "c" };
const place = { locationId: "l" };
/**
 * No value here equals a default of the list calls, such as offset 0, limit 100 or `name:asc`, so
 * a default that wrongly wins over the caller's value is noticed.
 */
const page = { offset: 5, limit: 7, filter: "a:b", sort: "c:desc" };
/**
 * Has to say the same as `page`. The order of the pairs does not matter, because the query is
 * compared as an object.
 */
const PAGE = "offset=5&limit=7&filter=a:b&sort=c:desc";
/** A record with a field that must not be sent. */
const withMore = <Fields>(fields: Fields) => ({ ...fields, stray: true });

/**
 * `request` is the method, the path and, after a "?", the query; without `body` the request must
 * carry none. The rows also pin down where the two device lists differ: `getDevices` turns a limit
 * of 0 into 200 and sends both `monitored` and `degraded`, while `DevicesActions.getDevices` turns
 * it into 100 and sends `degraded` only when `monitored` is not set.
 */
type Case = [operation: () => Promise<unknown>, request: string, body?: object];

// biome-ignore format: one case a line
const cases: Case[] = [
  [() => getDevices({ limit: 0 }), "GET /v1/devices?offset=0&limit=200"],
  [() => getDevices({ ...page, monitored: true, degraded: true }), `GET /v1/devices?${PAGE}&monitored=true&degraded=true`],

  [() => DevicesActions.getDevices(), "GET /v1/devices?offset=0&limit=256&sort=name:asc"],
  [() => DevicesActions.getDevices({ limit: 0 }), "GET /v1/devices?offset=0&limit=100"],
  [() => DevicesActions.getDevices({ ...page, monitored: true, degraded: true }), `GET /v1/devices?${PAGE}&monitored=true`],
  [() => DevicesActions.getDevices({ monitored: false, degraded: true }), "GET /v1/devices?offset=0&limit=100&degraded=true"],
  [() => DevicesActions.getDeviceDetails("d"), "GET /v1/devices/details?deviceId=d"],
  [() => DevicesActions.updateNotifications(device), "PUT /v1/devices/notifications", device],
  [() => DevicesActions.resetDevice("d"), "POST /v1/devices/reset", device],
  [() => DevicesActions.getFirmwareDetails("d"), "GET /v1/firmware?deviceId=d"],
  [() => DevicesActions.queueFirmwareUpdate("d", "u", "2"), "POST /v1/devices/firmwareupdate", { ...device, url: "u", firmwareVersion: "2" }],
  [() => DevicesActions.cancelFirmwareUpdate("d"), "DELETE /v1/devices/firmwareupdate", device],
  [() => DevicesActions.getKeysteadUpdate("d"), "GET /v1/devices/details?deviceId=d&t=1000"],
  [() => DevicesActions.getKeysteadDevicesInfo("d"), "GET /v1/keystead/updatedevices?deviceId=d"],
  [() => DevicesActions.getKeysteadBackupInfo("d"), "GET /v1/keystead/backupinfo?deviceId=d"],
  [() => DevicesActions.getKeysteadBackupAvailable("d"), "GET /v1/keystead/backupavailable?deviceId=d"],
  [() => DevicesActions.getKeysteadDirectorInfo("d"), "GET /v1/keystead/directorinfo?deviceId=d"],
  [() => DevicesActions.getKeysteadRegistrationInfo("d"), "GET /v1/keystead/registrationinfo?deviceId=d"],
  [() => DevicesActions.getKeysteadStatusInfo("d"), "GET /v1/keystead/status?deviceId=d"],
  [() => DevicesActions.queueKeysteadUpdate("d", true, "u", "3"), "POST /v1/keystead/update", { ...device, backupProject: true, url: "u", osVersion: "3" }],
  [() => DevicesActions.cancelKeysteadUpdate("d"), "DELETE /v1/keystead/update", device],
  [() => DevicesActions.getDeviceActivities(), "GET /v1/devices/activities?offset=0&limit=100&sort=name:asc"],
  [() => DevicesActions.getDeviceActivities({ filter: "a:b" }), "GET /v1/devices/activities?offset=0&limit=100&filter=a:b"],
  [() => DevicesActions.updateDeviceNotes("d", "{}"), "PUT /v1/devices", { ...device, notes: "{}" }],
  [() => DevicesActions.updateDeviceName("d", "n"), "PUT /v1/devices", { ...device, name: "n" }],
  [() => DevicesActions.transferDevice("d", "l"), "POST /v1/devices/transfer", { ...device, locationId: "l" }],
  [() => DevicesActions.findDevices("m"), "GET /v1/devices/find?macAddress=m"],
  [() => DevicesActions.confirmDevices(withMore({ ...confirmation, attemptId: "" })), "POST /v1/devices/confirm", confirmation],
  [() => DevicesActions.confirmDevices({ macAddress: "m", attemptId: "a" }), "POST /v1/devices/confirm", { macAddress: "m", attemptId: "a" }],
  [() => DevicesActions.confirmDeviceStatus(withMore({ macAddress: "m", attemptId: "a" })), "GET /v1/devices/confirm/status?macAddress=m&attemptId=a"],
  [() => DevicesActions.claimDevices(withMore(claim)), "POST /v1/devices/claim", claim],
  [() => DevicesActions.unclaimDevices("d"), "POST /v1/devices/unclaim", device],
  [() => DevicesActions.webconnect(withMore(connection)), "POST /v1/devices/webconnect", connection],
  [() => DevicesActions.readDeviceTime("d"), "GET /v1/devices/timesettings?deviceId=d"],
  [() => DevicesActions.setDeviceSettings(withMore(time)), "PUT /v1/devices/timesettings", time],
  [() => DevicesActions.forgetDevice("d"), "POST /v1/hub/forgetdevice", device],
  [() => DevicesActions.getSnapshot({ ...device, channel: 2 }), "GET /v1/devices/snapshot?deviceId=d&channel=2"],
  [() => DevicesActions.getContentFiltering(device), "GET /v1/devices/contentfiltering?deviceId=d"],
  [() => DevicesActions.setContentFiltering(device), "PUT /v1/devices/contentfiltering", device],
  [() => DevicesActions.getNetworkClientLists(device), "POST /v1/devices/networkclientlists", device],

  [() => CustomersActions.create({ displayAs: "Nia" } as NewCustomer), "POST /v2/customers", { displayAs: "Nia" }],
  [() => CustomersActions.read(), "GET /v2/customers?limit=100&offset=0&sort=name:asc"],
  [() => CustomersActions.readv2({ loclimit: 0, filter: "isSharedIn:false" }), "GET /v2/customers?loclimit=0&filter=isSharedIn:false"],
  [() => CustomersActions.update({ items: [customer] }), "PUT /v1/customers", { items: [customer] }],
  [() => CustomersActions.delete(customer as CustomerDeletion), "DELETE /v2/customers?customerId=c"],
  [() => CustomersActions.locationAccess(customer), "PUT /v1/customers/locationaccess", customer],
  [() => CustomersActions.updateNotifications({ ...customer, enable: false }), "PUT /v1/customers/notifications", { ...customer, enable: false }],
  [() => CustomersActions.setGroups(customer), "PUT /v1/customers/groups", customer],
  [() => CustomersActions.getNetworkClientLists(customer), "POST /v1/customers/networkclientlists", customer],

  [() => LocationsActions.create(customer as NewLocation), "POST /v3/locations", customer],
  [() => LocationsActions.read(), "GET /v1/locations?limit=100&offset=0&sort=name:asc"],
  [() => LocationsActions.readSimple(page), `GET /v1/locations/simple?${PAGE}`],
  [() => LocationsActions.readMoreLocations(customer), "GET /v1/locations/morelocations?customerId=c"],
  [() => LocationsActions.header(place), "GET /v1/locations/header?locationId=l"],
  [() => LocationsActions.update(place as LocationUpdate), "PUT /v2/locations", place],
  [() => LocationsActions.updateNotifications({ ...place, enable: false }), "PUT /v1/locations/notifications", { ...place, enable: false }],
  [() => LocationsActions.forgetInactiveDevices(place), "POST /v1/locations/forgetinactivedevices", place],
  [() => LocationsActions.getNetworkClientLists(place), "POST /v1/locations/networkclientlists", place],
  [() => LocationsActions.getSpeedtestData(place), "GET /v1/locations/speedtest?locationId=l"],
  [() => LocationsActions.runSpeedtest(place), "POST /v1/locations/speedtest", place],
  [() => LocationsActions.readProSettings(place), "GET /v1/locations/prosettings?locationId=l"],
  [() => LocationsActions.updateProSettings(place), "PUT /v1/locations/prosettings", place],
];

// The tuples become objects because `$request` in the title is filled from a field of that name.
// Rows with the same method, path and query share a title, such as the two for `PUT /v1/devices`.
it.each(cases.map(([operation, request, body]) => ({ operation, request, body })))(
  "sends $request",
  async ({ operation, request, body }) => {
    // Fixes the clock for `getKeysteadUpdate`, whose query carries the time as `t=1000`. Only the
    // date is replaced; timers stay real, so requests still complete.
    vi.setSystemTime(1000);
    // "GET /v1/firmware?deviceId=d" gives the route "GET /v1/firmware" and the query "deviceId=d".
    // Without a "?" the query is undefined, which parses to an empty object, so a stray query on a
    // POST fails too.
    const [route, query] = request.split("?");
    const sent = await sentBy(route, operation);
    // Parsing turns the expected values into strings, as they arrive in an address: `limit=7` is
    // compared as "7". Query and body are checked together, so a failure shows both.
    expect([sent.query, sent.body]).toEqual([Object.fromEntries(new URLSearchParams(query)), body]);
  },
);

// Covers `getDevices` alone, since the table above does not look at headers.
it("passes caches by only when asked to", async () => {
  const header = async (ignoreCache: boolean) =>
    (await sentBy("GET /v1/devices", () => getDevices({ ignoreCache }))).headers.get("Cache-Control");
  // The two calls run one after the other. Side by side, `sentBy` could pick up the other call's
  // request as the latest one. `get` gives null for a header that was not sent.
  expect([await header(false), await header(true)]).toEqual([null, "no-cache"]);
});

// Uses `readSimpleV2` as the example; the other readers built by `readList` share the behaviour.
it("replaces the default list query with the caller's as a whole", async () => {
  service.signIn();
  await LocationsActions.readSimpleV2();
  // Goes without `sentBy`, whose empty answer would leave no rows to check.
  const { data } = await LocationsActions.readSimpleV2({ filter: "hasVerifiedAddress:false" });
  // The test service applies the filter, so a single location remains.
  expect(data.items.map(({ locationId }) => locationId)).toEqual(["seven-1"]);
  // Lists every request of the test, in order. A merge with the default would add limit, offset
  // and sort to the second query.
  expect(service.requests().map(({ query }) => query)).toEqual([
    { limit: "100", offset: "0", sort: "name:asc" },
    { filter: "hasVerifiedAddress:false" },
  ]);
});
