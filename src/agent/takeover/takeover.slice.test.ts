import { act } from "@testing-library/react";
import { expect, it } from "vitest";
import { useGetLocationsHeaderV1Query } from "~/services/slices/locationsHeaderV1.slice";
import { useGetLocationsTakeoverstatusV1Query } from "~/services/slices/locationsTakeoverstatusV1.slice";
import { service } from "~test/service";
import { watchHook } from "~test/watchHook";
import { usePutDevicesTakeoverV1Mutation } from "./takeover.slice";

it("shows a takeover as running at once, and takes that back when it is refused", async () => {
  const place = { locationId: "pier-7" };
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
  const idle = { header: { isHubIdle: true, isScanning: false }, status: { isRunning: false, found: {} } };
  await until(idle);

  act(() => void result.current.start({ ...place, deviceId: "hub-1" }));
  await until({ header: { isHubIdle: false, isScanning: true, isTakeoverRunning: true } });
  expect(result.current.status).not.toHaveProperty("found");
  refuse();
  await until(idle);
});
