import { beforeEach, describe, expect, it, vi } from "vitest";
import { forgetWrites, keepAnswer, lastAnswer, rememberWrite, settle, upToDate } from "./lateReports";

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
    { what: "an item that the device has lost meanwhile", now: rules(1), before: rules(1, 2), after: rules(1, "2 on"), settled: rules(1) },
    { what: "an item's field", now: rules(1, 2, 3), before: rules(1, 2), after: rules(1, "2 on"), settled: rules(1, "2 on", 3) },
    { what: "an order", now: rules(1, 2, 3, 4), before: rules(1, 2, 3), after: rules(3, 1, 2), settled: rules(3, 1, 2, 4) },
    { what: "a colleague's order", now: rules(2, 1, 3), before: rules(1, 2, 3), after: rules(1, 2, "3 on"), settled: rules(2, 1, "3 on") },
  ])("$what", ({ now, before, after, settled }) => expect(settle(now, before, after)).toEqual(settled));

  it("also where a rule is known by its ports", () => {
    const rule = (port: number, enabled: boolean, more = {}) => ({ port, enabled, ...more });
    const itemKey = ({ port }: { port: number }) => port;
    const now = [rule(80, false, { hits: 3 }), rule(22, true)];
    expect(settle(now, [rule(80, false)], [rule(80, true)], itemKey)).toEqual([rule(80, true, { hits: 3 }), rule(22, true)]);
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
