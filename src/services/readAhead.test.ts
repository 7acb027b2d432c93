/*
 * Sends reads ahead and then asks for the same through the request cache or the client. The number
 * of requests the fake service saw tells whether the early answer was used.
 */
import { expect, it } from "vitest";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { apiClient } from "./apiClient";
import { readAhead } from "./readAhead";
import { devicesApi } from "./slices/devices.slice";
import { store } from "./store";

const DETAILS = "GET /v1/devices/details";

function readThroughCache(deviceId = "pdu-1") {
  // Without `forceRefetch` a second read could be answered by the cache and never reach the fetch
  // under test.
  const reading = devicesApi.endpoints.getDevicesDetailsV1.initiate({ deviceId }, { forceRefetch: true, subscribe: false });
  return store.dispatch(reading).unwrap();
}
const readThroughClient = async () => (await apiClient.get("/v1/devices/details", { params: { deviceId: "pdu-1" } })).data;

it.each([
  ["the request cache", readThroughCache],
  ["the client", readThroughClient],
])("hands what was read ahead to %s, once", async (_door, read) => {
  service.signIn();
  const ahead = readAhead("/v1/devices/details", { deviceId: "pdu-1" });
  // Asked while the early request may still be running: the read joins it instead of sending its
  // own.
  expect(await read()).toMatchObject({ name: "Rack power" });
  expect(await ahead).toMatchObject({ name: "Rack power" });
  expect(service.requests(DETAILS)).toHaveLength(1);

  await read();
  expect(service.requests(DETAILS)).toHaveLength(2);
});

it("asks again when the line broke, and hands a refusal on", async () => {
  service.signIn();
  const reconnect = service.disconnect(DETAILS);
  await readAhead("/v1/devices/details", { deviceId: "pdu-1" });
  reconnect();
  expect(await readThroughCache()).toMatchObject({ name: "Rack power" });

  readAhead("/v1/devices/details", { deviceId: "none" });
  await expect(readThroughCache("none")).rejects.toMatchObject({ status: 404 });
  // One request that broke, one sent in its place, and one refused with 404, which is not
  // repeated.
  expect(service.requests(DETAILS)).toHaveLength(3);
});

it("keeps an answer for as long as it may be asked for, whenever the same was read before", async () => {
  controlTime();
  service.signIn();
  // The first answer's timer ends at 20 s, when the second, sent at 15 s, is waiting. It must
  // spare that one, which is taken at 30 s; otherwise a third request would follow.
  for (const _visit of [1, 2]) {
    await readAhead("/v1/devices/details", { deviceId: "pdu-1" });
    await passTime(15_000);
    await readThroughCache();
  }
  expect(service.requests(DETAILS)).toHaveLength(2);
});
