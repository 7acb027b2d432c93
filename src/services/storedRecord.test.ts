import { waitFor } from "@testing-library/react";
import { beforeEach, expect, it, vi } from "vitest";
import { service } from "~test/service";
import { devicesDetailsV1Api } from "./slices/devicesDetailsV1.slice";
import { devicesUpdateV1Api } from "./slices/devicesUpdateV1.slice";
import { API_RESET, store } from "./store";
import { storedRecord } from "./storedRecord";

const READ = "GET /v1/devices/details";
const WRITE = "PUT /v1/devices";
const endpoint = devicesDetailsV1Api.endpoints.getDevicesDetailsV1;

const record = (deviceId = "hub-1") => storedRecord(endpoint, { deviceId });
const rename = (name: string, deviceId = "hub-1") =>
  store.dispatch(devicesUpdateV1Api.endpoints.putDevicesV1.initiate({ deviceId, name })).unwrap();
const append = (letter: string) => record().change(({ name }) => rename(name + letter));

beforeEach(() => service.signIn());

it("starts each change from the one before it, also after a refusal", async () => {
  await rename("A");
  service.intercept(WRITE, ({ body }, pass) =>
    (body as { name: string }).name.endsWith("x") ? Response.json({}, { status: 500 }) : pass(),
  );
  const outcomes = Promise.allSettled(["b", "x", "c"].map(append));
  expect(await record().read()).toMatchObject({ name: "Abc" });
  expect((await outcomes).map(({ status }) => status)).toEqual(["fulfilled", "rejected", "fulfilled"]);
});

it("sends nothing when the fresh read fails, although the cache has an answer", async () => {
  await store.dispatch(endpoint.initiate({ deviceId: "hub-1" }));
  service.refuse(READ, 503);
  await expect(append("b")).rejects.toMatchObject({ status: 503 });
  expect(service.requests(WRITE)).toEqual([]);
});

it("does not take the answer of a poll that a write has overtaken", async () => {
  const deliver = vi.fn();
  const stop = service.intercept(READ, async (_request, pass) => {
    const answer = await pass();
    return new Promise((resolve) => deliver.mockImplementation(() => resolve(answer)));
  });
  store.dispatch(endpoint.initiate({ deviceId: "hub-1" }));
  await waitFor(() => expect(deliver.getMockImplementation()).toBeDefined());
  stop();

  await record().write(() => rename("Cellar"));
  const read = record().read();
  deliver();
  expect(await read).toMatchObject({ name: "Cellar" });
  expect(service.requests(READ)).toHaveLength(2);
});

it("shares the read that the write itself has caused", async () => {
  await store.dispatch(endpoint.initiate({ deviceId: "hub-1" }));
  await record().write(() => rename("Cellar"));
  expect(await record().read()).toMatchObject({ name: "Cellar" });
  expect(service.requests(READ)).toHaveLength(2);
});

it("holds up no other record, and drops what waits when the cache is emptied", async () => {
  const release = service.hold(WRITE);
  record()
    .write(() => rename("First"))
    .catch(() => {});
  const waiting = record().write(() => rename("Second"));
  expect(await record("pdu-1").read()).toMatchObject({ deviceId: "pdu-1" });

  store.dispatch(API_RESET);
  release();
  await expect(waiting).rejects.toThrow("emptied");
  expect(service.bodies(WRITE)).toMatchObject([{ name: "First" }]);
});
