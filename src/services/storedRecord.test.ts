/*
 * Checks that reads and writes of one record keep their order, and that a change starts from what
 * the service really holds. The first half drives `storedRecord` through the real store against a
 * test service. The second gives `uncachedRecord` mocked functions in place of a slice, with a
 * device that goes on reporting its old state after a write.
 */
import { waitFor } from "@testing-library/react";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { service } from "~test/service";
import { forgetWrites, onUnreadRecords } from "./lateReports";
import { deviceChangesApi } from "./slices/deviceChanges.slice";
import { devicesApi } from "./slices/devices.slice";
import { API_RESET, store } from "./store";
import { storedRecord, uncachedRecord } from "./storedRecord";

const READ = "GET /v1/devices/details";
const WRITE = "PUT /v1/devices";
const endpoint = devicesApi.endpoints.getDevicesDetailsV1;

const record = (deviceId = "hub-1") => storedRecord(endpoint, { deviceId });
const rename = (name: string, deviceId = "hub-1") =>
  store.dispatch(deviceChangesApi.endpoints.putDevicesV1.initiate({ deviceId, name })).unwrap();
/**
 * The new name is built from the fresh one, so a change that started from an outdated read would
 * lose a letter.
 */
const append = (letter: string) => record().change(({ name }) => rename(name + letter));

beforeEach(() => service.signIn());

it("starts each change from the one before it, also after a refusal", async () => {
  await rename("A");
  service.intercept(WRITE, ({ body }, pass) =>
    (body as { name: string }).name.endsWith("x") ? Response.json({}, { status: 500 }) : pass(),
  );
  // The three queue up at once. "A" becomes "Ab", "Abx" is refused, and the third change reads
  // "Ab" again and sends "Abc". The `read` below waits for all three turns.
  const outcomes = Promise.allSettled(["b", "x", "c"].map(append));
  expect(await record().read()).toMatchObject({ name: "Abc" });
  expect((await outcomes).map(({ status }) => status)).toEqual(["fulfilled", "rejected", "fulfilled"]);
});

// Only on a closing page may a change start from the cached answer; otherwise a failed read ends
// it before `send` is called.
it("sends nothing when the fresh read fails, although the cache has an answer", async () => {
  await store.dispatch(endpoint.initiate({ deviceId: "hub-1" }));
  service.refuse(READ, 503);
  await expect(append("b")).rejects.toMatchObject({ status: 503 });
  expect(service.requests(WRITE)).toEqual([]);
});

it("does not take the answer of a poll that a write has overtaken", async () => {
  const deliver = vi.fn();
  // The answer is fetched at once, with the old name, but held back until `deliver` is called.
  const stop = service.intercept(READ, async (_request, pass) => {
    const answer = await pass();
    return new Promise((resolve) => deliver.mockImplementation(() => resolve(answer)));
  });
  store.dispatch(endpoint.initiate({ deviceId: "hub-1" }));
  // Once `deliver` has an implementation, the old answer has been taken and the write can overtake
  // it.
  await waitFor(() => expect(deliver.getMockImplementation()).toBeDefined());
  stop();

  await record().write(() => rename("Cellar"));
  // This joins the poll that is still out, waits for its end because it is overtaken, and then
  // reads anew: two requests in all.
  const read = record().read();
  deliver();
  expect(await read).toMatchObject({ name: "Cellar" });
  expect(service.requests(READ)).toHaveLength(2);
});

it("shares the read that the write itself has caused", async () => {
  await store.dispatch(endpoint.initiate({ deviceId: "hub-1" }));
  await record().write(() => rename("Cellar"));
  expect(await record().read()).toMatchObject({ name: "Cellar" });
  // One request filled the cache and one followed the write; `read` joined the latter instead of
  // sending a third.
  expect(service.requests(READ)).toHaveLength(2);
});

// Turns are kept by endpoint and argument, so a held write of "hub-1" does not delay "pdu-1".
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
  // "Second" was still waiting for its turn at the reset, so it was never sent.
  expect(service.bodies(WRITE)).toMatchObject([{ name: "First" }]);
});

describe("a record that no slice reads, of a device that reports late", () => {
  type Lamp = { name: string; level: number };
  const reported = { name: "Porch", level: 5 };
  const ask = vi.fn();
  const show = vi.fn();
  const lamp = () => uncachedRecord<Lamp>("lamp", ask, { show });
  const accept = async () => {};
  const dimmed = (level: number) => (before: Lamp) => ({ ...before, level });

  // Written changes are remembered by record name outside the test, so "lamp" would carry them
  // into the next one. `mockReset` also drops the implementation of `ask`, which is therefore set
  // again.
  beforeEach(() => {
    forgetWrites();
    ask.mockReset().mockImplementation(async () => reported);
    show.mockReset();
  });

  // `ask` answers level 5 both times. The second change still starts from level 7, because the
  // remembered first write is laid over the answer.
  it("starts each change from the one before, and shows it", async () => {
    await lamp().change(accept, dimmed(7));
    await lamp().change(accept, (before) => ({ ...before, name: "Deck" }));
    expect(await lamp().read()).toEqual({ name: "Deck", level: 7 });
    expect(show.mock.calls).toEqual([[{ name: "Porch", level: 7 }], [{ name: "Deck", level: 7 }]]);
  });

  it("remembers what was written before it was ever read, until the device has it", async () => {
    await lamp().write(accept, dimmed(7));
    lamp().patch((before) => ({ ...before, name: "Deck" }));
    expect(await lamp().read()).toEqual({ name: "Deck", level: 7 });
    // Here the device reports both changes, so they are no longer remembered, and the next answer,
    // again the old state, is taken as it is.
    ask.mockResolvedValueOnce({ name: "Deck", level: 7 });
    await lamp().read();
    expect(await lamp().read()).toEqual(reported);
  });

  it("takes back a refused write, and what stands on it stays", async () => {
    await lamp().read();
    // `writeNow` remembers level 9 before it sends, so the patch is made on top of it. The refusal
    // takes back the level alone: 9 returns to 5, "Deck" stays.
    const refused = lamp().writeNow(() => Promise.reject(new Error("refused")), dimmed(9));
    lamp().patch((before) => ({ ...before, name: "Deck" }));
    await expect(refused).rejects.toThrow("refused");
    expect(show).toHaveBeenLastCalledWith({ name: "Deck", level: 5 });
    expect(await lamp().read()).toEqual({ name: "Deck", level: 5 });
  });

  it("waits for what is saved together with it, but not inside that save", async () => {
    // The shared `order` puts both records in one queue. Inside the save, `second.read()` would
    // wait for the save itself, so `readNow`, which takes no turn, is used.
    const [first, second] = ["first", "second"].map((name) => uncachedRecord<Lamp>(name, ask, { order: "form" }));
    const steps: string[] = [];
    const save = first.write(async () => {
      await second.readNow();
      steps.push("saved");
    });
    await second.read();
    steps.push("read");
    await save;
    expect(steps).toEqual(["saved", "read"]);
  });

  it("shows the answer of the reload that follows a failed read", async () => {
    const tell = vi.fn();
    const stop = onUnreadRecords(tell);
    await lamp().change(accept, dimmed(7));
    ask.mockRejectedValueOnce(new Error("away"));
    await expect(lamp().read()).rejects.toThrow("away");
    ask.mockResolvedValueOnce({ name: "Attic", level: 7 });
    // The listener is called with a list of reload functions. A plain `read` does not call `show`,
    // but the reload does.
    const [[[reload]]] = tell.mock.calls;
    await reload();
    expect(show).toHaveBeenLastCalledWith({ name: "Attic", level: 7 });
    stop();
  });
});
