import { expect, it, vi } from "vitest";
import { service } from "~test/service";
import { CustomersActions } from "./CustomersActions";
import { DevicesActions } from "./DevicesActions";
import { getDevices } from "./getDevices";

async function sentBy(route: string, operation: () => Promise<unknown>) {
  service.answer(route, {});
  await operation();
  return service.requests(route).slice(-1)[0];
}

// biome-ignore format: one case a line
it.each<[query: string, route: string, operation: () => Promise<unknown>]>([
  ["offset=0&limit=200", "GET /v1/devices", () => getDevices({ limit: 0 })],
  ["offset=5&limit=200&monitored=true&degraded=true", "GET /v1/devices", () => getDevices({ offset: 5, monitored: true, degraded: true })],
  ["offset=0&limit=256&sort=name:asc", "GET /v1/devices", () => DevicesActions.getDevices()],
  ["offset=0&limit=100", "GET /v1/devices", () => DevicesActions.getDevices({ limit: 0 })],
  ["offset=0&limit=100&monitored=true", "GET /v1/devices", () => DevicesActions.getDevices({ monitored: true, degraded: true })],
  ["offset=0&limit=100&degraded=true", "GET /v1/devices", () => DevicesActions.getDevices({ monitored: false, degraded: true })],
  ["offset=0&limit=100&sort=name:asc", "GET /v1/devices/activities", () => DevicesActions.getDeviceActivities()],
  ["offset=0&limit=100&sort=name:asc", "GET /v2/customers", () => CustomersActions.read()],
  ["deviceId=d", "GET /v1/keystead/status", () => DevicesActions.getKeysteadStatusInfo("d")],
])("asks ?%s of %s", async (query, route, operation) => {
  expect((await sentBy(route, operation)).query).toEqual(Object.fromEntries(new URLSearchParams(query)));
});

// biome-ignore format: one case a line
it.each<[route: string, body: object, operation: () => Promise<unknown>]>([
  ["DELETE /v1/devices/firmwareupdate", { deviceId: "d" }, () => DevicesActions.cancelFirmwareUpdate("d")],
  ["POST /v1/hub/forgetdevice", { deviceId: "d" }, () => DevicesActions.forgetDevice("d")],
  ["POST /v1/devices/confirm", { macAddress: "m" }, () => DevicesActions.confirmDevices({ macAddress: "m", attemptId: "" })],
  ["POST /v1/devices/confirm", { macAddress: "m", attemptId: "a" }, () => DevicesActions.confirmDevices({ macAddress: "m", attemptId: "a" })],
])("sends %s with %o", async (route, body, operation) => expect((await sentBy(route, operation)).body).toEqual(body));

it("passes caches by only when asked to", async () => {
  const header = async (ignoreCache: boolean) =>
    (await sentBy("GET /v1/devices", () => getDevices({ ignoreCache }))).headers.get("Cache-Control");
  expect([await header(false), await header(true)]).toEqual([null, "no-cache"]);
});

it("stamps each poll of a controller's update with the time", async () => {
  for (const now of [1000, 2000]) {
    vi.setSystemTime(now);
    expect((await sentBy("GET /v1/devices/details", () => DevicesActions.getKeysteadUpdate("d"))).query.t).toBe(String(now));
  }
});
