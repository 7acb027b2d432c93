import { beforeEach, describe, expect, it, vi } from "vitest";
import { loadTabAnew } from "~test/tabs";
import { difference } from "./keepWrite";
import { forgetWrites, keepAnswer, lastAnswer, onAwaitedSecrets, rememberWrite, upToDate } from "./lateReports";
import { readWithSecrets } from "./readWithSecrets";
import { settle } from "./settle";

describe("what still reads as before a write has what was written", () => {
  const rules = (...ports: (number | string)[]) => ports.map((port) => ({ id: Number.parseInt(String(port), 10), state: port }));

  it.each([
    { what: "a field", now: { a: 1, b: 1 }, before: { a: 1, b: 1 }, after: { a: 2, b: 1 }, settled: { a: 2, b: 1 } },
    { what: "a colleague's other field", now: { a: 1, b: 9 }, before: { a: 1, b: 1 }, after: { a: 2, b: 1 }, settled: { a: 2, b: 9 } },
    { what: "a value of the device's own", now: { a: 5 }, before: { a: 1 }, after: { a: 2 }, settled: { a: 5 } },
    { what: "a field that is new", now: { a: 1 }, before: { a: 1 }, after: { a: 1, b: 2 }, settled: { a: 1, b: 2 } },
    {
      what: "a field that is gone",
      now: { a: 1, b: 2, c: 4 },
      before: { a: 1, b: 2, c: 3 },
      after: { a: 1, c: 3 },
      settled: { a: 1, c: 4 },
    },
    { what: "bands by their place", now: [0, 1, 0], before: [0, 0, 0], after: [3, 0, 0], settled: [3, 1, 0] },
    { what: "hosts by themselves", now: ["a", "b", "x"], before: ["a", "b"], after: ["b", "c"], settled: ["b", "c", "x"] },
    {
      what: "an item that was added beside a colleague's",
      now: rules(1, 3),
      before: rules(1),
      after: rules(1, 2),
      settled: rules(1, 2, 3),
    },
    { what: "an added item, where the device puts it", now: rules(2, 1), before: rules(1), after: rules(1, 2), settled: rules(2, 1) },
    { what: "an item that was deleted", now: rules(1, 2, 3), before: rules(1, 2), after: rules(2), settled: rules(2, 3) },
    {
      what: "an item that was deleted, not another that was given its number",
      now: [
        { id: 2, name: "Lab", clients: 0 },
        { id: 3, name: "Shop", clients: 1 },
      ],
      before: [
        { id: 2, name: "Home", clients: 4 },
        { id: 3, name: "Shop", clients: 0 },
      ],
      after: [],
      settled: [{ id: 2, name: "Lab", clients: 0 }],
    },
    {
      what: "an item that was deleted, of which the device tells less than was known",
      now: [{ id: 2, name: "Gate" }],
      before: [{ id: 2, name: "Gate", channelNumber: 5 }],
      after: [],
      settled: [],
    },
    { what: "an item that the device has lost meanwhile", now: rules(1), before: rules(1, 2), after: rules(1, "2 on"), settled: rules(1) },
    { what: "an item's field", now: rules(1, 2, 3), before: rules(1, 2), after: rules(1, "2 on"), settled: rules(1, "2 on", 3) },
    { what: "an order", now: rules(1, 2, 3, 4), before: rules(1, 2, 3), after: rules(3, 1, 2), settled: rules(3, 1, 2, 4) },
    { what: "a colleague's order", now: rules(2, 1, 3), before: rules(1, 2, 3), after: rules(1, 2, "3 on"), settled: rules(2, 1, "3 on") },
  ])("$what", ({ now, before, after, settled }) => {
    expect(settle(now, before, after)).toEqual(settled);
    // What is kept of it for the other tabs says the same.
    expect(settle(now, ...difference(before, after))).toEqual(settled);
  });

  it("also where a rule is known by its ports", () => {
    const rule = (port: number, enabled: boolean, more = {}) => ({ port, enabled, ...more });
    const now = [rule(80, false, { hits: 3 }), rule(22, true)];
    expect(settle(now, [rule(80, false)], [rule(80, true)], { itemKey: ["port"] })).toEqual([rule(80, true, { hits: 3 }), rule(22, true)]);
  });

  it("also where the device has yet to number what was added", () => {
    const [home, lab, shop] = [{ id: 1, name: "Home" }, { name: "Lab" }, { id: 2, name: "Shop" }];
    const settled = (now: object[], before: object[], after: object[]) => settle(now, before, after, { itemKey: ["id", "name"] });
    expect(settled([home], [home], [home, lab])).toEqual([home, lab]);
    expect(settled([shop, home], [home], [home, lab])).toEqual([shop, home, lab]);
    expect(settled([home, { id: 2, ...lab }], [home], [home, lab])).toEqual([home, { id: 2, ...lab }]);
    // The next write and a refusal, while it still has none.
    expect(settled([home, shop, lab], [home, shop, lab], [home, lab])).toEqual([home, lab]);
    expect(settled([home, shop, lab], [home, lab], [home])).toEqual([home, shop]);
  });
});

describe("a remembered write", () => {
  beforeEach(() => {
    vi.useFakeTimers();
    forgetWrites();
  });

  const write = (before: unknown, after: unknown) => {
    const remembered = rememberWrite("light", before, after);
    return { ...remembered, accepted: () => remembered.accept({ seconds: 30 }) };
  };
  const read = (reported: unknown) => upToDate("light", reported);

  it("stands until the device reports it, also where two lead back to the first state", () => {
    write("off", "on").accepted();
    write("on", "off").accepted();
    expect(["off", "on", "off"].map(read)).toEqual(["off", "off", "off"]);
    // Both have been reported by now: what follows is somebody else's.
    expect(read("on")).toBe("on");
  });

  it("ends when the device reports something else, and after its time", () => {
    write("off", "on").accepted();
    expect(["off", "dimmed", "off"].map(read)).toEqual(["on", "dimmed", "off"]);
    write("off", "on").accepted();
    vi.advanceTimersByTime(29_000);
    expect(read("off")).toBe("on");
    vi.advanceTimersByTime(2000);
    expect(read("off")).toBe("off");
  });

  it("leaves nothing behind when it is refused, not even under a later one", () => {
    keepAnswer("light", { a: 1, b: 1 });
    const first = write({ a: 1, b: 1 }, { a: 2, b: 1 });
    write({ a: 2, b: 1 }, { a: 2, b: 2 }).accepted();
    first.refuse();
    expect(lastAnswer("light")).toEqual({ a: 1, b: 2 });
    expect(read({ a: 1, b: 1 })).toEqual({ a: 1, b: 2 });
  });
});

describe("in another tab, and after a reload", () => {
  const ports = Array.from({ length: 2000 }, (_, id) => ({ id, name: `Port ${id}`, isOn: true, speed: "1 Gbit/s" }));
  const renamed = ports.map((port) => (port.id === 1200 ? { ...port, name: "Stage" } : port));
  const kept = () => Object.values(localStorage).join();
  async function write(before: unknown, after: unknown) {
    rememberWrite("switch", before, after).accept({ seconds: 30 });
    await vi.dynamicImportSettled();
  }

  beforeEach(() => forgetWrites());

  it("a write holds, of which no more is kept than it has changed", async () => {
    await write({ ports }, { ports: renamed });
    expect(kept().length).toBeLessThan(300);
    loadTabAnew();
    expect(upToDate("switch", { ports })).toEqual({ ports: renamed });
  });

  it("no write holds that one without an answer may have undone", async () => {
    const read = (reported: string) => upToDate("switch", reported);
    await write("off", "on");
    rememberWrite("switch", "on", "off");
    loadTabAnew();
    expect(read("off")).toBe("off");

    await write("off", "on");
    await write("on", "off");
    loadTabAnew();
    expect(["off", "on", "off"].map(read)).toEqual(["off", "off", "off"]);

    await write("off", "on");
    rememberWrite("switch", "on", "off").refuse();
    await vi.dynamicImportSettled();
    loadTabAnew();
    expect(read("off")).toBe("on");
  });

  it("a reset ends it, and so does its time", async () => {
    vi.useFakeTimers();
    await write("off", "on");
    // As another tab does it.
    localStorage.clear();
    window.dispatchEvent(new StorageEvent("storage", { key: null }));
    await vi.dynamicImportSettled();
    expect(upToDate("switch", "off")).toBe("off");
    await write("off", "on");
    vi.advanceTimersByTime(31_000);
    loadTabAnew();
    expect(upToDate("switch", "off")).toBe("off");
    expect(kept()).toBe("");
  });

  it("storage that is full costs only this", async () => {
    vi.spyOn(Storage.prototype, "setItem").mockImplementation(() => {
      throw new Error("QuotaExceededError");
    });
    await write("off", "on");
    expect(upToDate("switch", "off")).toBe("on");
  });

  it.each([
    { what: "a changed passphrase", before: { ssid: "Home", passphrase: "old-one" }, after: { ssid: "Home", passphrase: "new-one" } },
    { what: "a first one", before: { ssid: "Home", security: "open" }, after: { ssid: "Home", security: "wpa2", passphrase: "new-one" } },
    { what: "that of a new network", before: [], after: [{ ssid: "Home", passphrase: "new-one" }] },
    {
      what: "one in a list of properties",
      before: [{ id: 1, property: "Password", value: "old-one" }],
      after: [{ id: 1, property: "Password", value: "new-one" }],
    },
    { what: "one in an address", before: { url: "rtsp://a:old-one@cam/1" }, after: { url: "rtsp://a:new-one@cam/1" } },
  ])("$what is not kept, and a form waits for the device to report it", async ({ before, after }) => {
    vi.useFakeTimers();
    await write(before, after);
    expect(kept()).not.toMatch(/old-one|new-one/);
    loadTabAnew();

    const tell = vi.fn();
    onAwaitedSecrets(tell);
    const answers = [before, before, after];
    const read = vi.fn(async () => upToDate("switch", answers.shift()));
    const outcome = readWithSecrets("switch", read);
    await vi.advanceTimersByTimeAsync(10_000);
    expect(await outcome).toEqual(after);
    expect(read).toHaveBeenCalledTimes(3);
    expect(tell.mock.calls).toEqual([[true], [true], [false]]);
  });
});
