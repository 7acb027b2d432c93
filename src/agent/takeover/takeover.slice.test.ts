/*
 * Checks the takeover endpoints against the test service. The first case watches hooks to see the
 * cached records change and change back; the others send requests directly and look up where a
 * device ends up. The discovered devices slice is imported for its side effect, which registers
 * the endpoint that they call by name.
 */
import { act } from "@testing-library/react";
import { expect, it } from "vitest";
import { useGetLocationsHeaderV1Query } from "~/services/slices/locationHeader.slice";
import { send } from "~test/endpoints";
import { service } from "~test/service";
import "~/services/slices/discoveredDevices.slice";
import { watchHook } from "~test/watchHook";
import { useGetLocationsTakeoverstatusV1Query, usePutDevicesTakeoverV1Mutation } from "./takeover.slice";

it("shows a takeover as running at once, and takes that back when it is refused", async () => {
  const place = { locationId: "pier-7" };
  // Keeps the answer pending until the test calls refuse, so the early state can be seen first.
  // The Promise runs its function at once, so refuse is replaced before it is used.
  let refuse = () => {};
  const refusal = new Promise<Response>((resolve) => {
    refuse = () => resolve(Response.json({}, { status: 500 }));
  });
  service.intercept("PUT /v1/devices/takeover", () => refusal);
  const { result, until } = watchHook("/customers/harbour/pier-7", () => ({
    header: useGetLocationsHeaderV1Query(place).data,
    status: useGetLocationsTakeoverstatusV1Query(place).data,
    start: usePutDevicesTakeoverV1Mutation()[0],
  }));
  // Awaited before the start and after the refusal, which proves that the removed found comes back
  // too.
  const idle = { header: { isHubIdle: true, isScanning: false }, status: { isRunning: false, found: {} } };
  await until(idle);

  act(() => void result.current.start({ ...place, deviceId: "hub-1" }));
  await until({ header: { isHubIdle: false, isScanning: true, isTakeoverRunning: true } });
  expect(result.current.status).not.toHaveProperty("found");
  refuse();
  await until(idle);
});

it("brings over the devices of the chosen location only", async () => {
  service.signIn();
  const here = { locationId: "seven-3" };
  await send("putLocationsTakeoverfinishV1", { ...here, fromLocationIds: ["seven-4"] });
  expect(service.world.devices.get("seven-4-1")).toMatchObject(here);
  expect(await send("getLocationsTakeoverstatusV1", here)).toMatchObject({
    found: { locations: [{ locationId: "seven-5" }], deviceTotal: 4 },
  });
  expect(await send("getLocationsLocationIdDiscoveredDevicesV1", here)).toMatchObject({ claimedDevicesNumber: 4 });
});

it("takes a choice made by the status, also a repeated one, for a takeover, and one made by the discovered devices for theirs", async () => {
  service.signIn();
  const here = { locationId: "seven-3" };
  const finish = () => send("putLocationsTakeoverfinishV1", { ...here, fromLocationIds: ["seven-4"] });
  const placeOfDevice = () => service.world.devices.get("seven-4-1")?.locationId;
  // The last list read decides what a choice means. After the status, two finishes leave the
  // device in seven-4; after the discovered devices, the same request moves it to seven-3.
  await send("getLocationsTakeoverstatusV1", here);
  await finish();
  await finish();
  expect(placeOfDevice()).toBe("seven-4");
  await send("getLocationsLocationIdDiscoveredDevicesV1", here);
  await finish();
  expect(placeOfDevice()).toBe("seven-3");
});
