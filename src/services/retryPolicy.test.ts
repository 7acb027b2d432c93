/*
 * Runs the retry policy through `apiClient` against a simulated service, counting the requests
 * that arrive. Timeouts and dates are faked, so minutes of waiting pass at once, while
 * `setImmediate` stays real and lets pending promises and requests move on between steps of the
 * clock.
 */
import { isCancel } from "axios";
import { beforeEach, expect, it, vi } from "vitest";
import { service } from "~test/service";
import { apiClient } from "./apiClient";
import { installRetryPolicy } from "./retryPolicy";

const PATH = "/v1/anything";

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  installRetryPolicy();
});

/** Lets every wait pass, and answers how the call ended. */
async function runOut(call: Promise<unknown>) {
  // Stays undefined until the call settles; a success becomes `{}` and a rejection `{ failure }`,
  // so the loop below ends either way.
  let outcome: { failure?: unknown } | undefined;
  call.then(
    () => (outcome = {}),
    (failure) => (outcome = { failure }),
  );
  while (!outcome) {
    // A real turn of the event loop lets the answer arrive and the next wait be set before the
    // clock jumps.
    await new Promise(setImmediate);
    await vi.advanceTimersToNextTimerAsync();
  }
  return outcome;
}

// 21 is the first request plus 20 retries. A POST is repeated only where no answer came.
it.each([
  { method: "GET", status: 503, sent: 21 },
  { method: "PUT", status: 429, sent: 21 },
  { method: "GET", status: 404, sent: 1 },
  { method: "POST", status: 500, sent: 1 },
  { method: "POST", status: undefined, sent: 21 },
] as const)("sends a $method answered with $status $sent times", async ({ method, status, sent }) => {
  // A second installation changes nothing, because `installed` is already set.
  installRetryPolicy();
  if (status) service.refuse(`${method} ${PATH}`, status);
  else service.disconnect(`${method} ${PATH}`);
  expect((await runOut(apiClient.request({ method, url: PATH }))).failure).toBeDefined();
  expect(service.requests()).toHaveLength(sent);
});

it("waits 5 s, then 10 s, sends the same body, and hands on the first success", async () => {
  const start = Date.now();
  const times: number[] = [];
  // `push` returns the new length, so requests one and two get 503 and the third 200.
  service.intercept(`PUT ${PATH}`, () => Response.json({}, { status: times.push(Date.now() - start) < 3 ? 503 : 200 }));
  expect(await runOut(apiClient.put(PATH, { on: true }))).toEqual({});
  expect(times).toEqual([0, 5000, 15_000]);
  expect(service.bodies(`PUT ${PATH}`)).toEqual([{ on: true }, { on: true }, { on: true }]);
});

it("does not renew a call's time limit", async () => {
  service.refuse(`GET ${PATH}`, 503);
  const call = apiClient.get(PATH, { timeout: 12_000 }).catch(() => "failed");
  for (let second = 0; second < 30; second++) {
    await new Promise(setImmediate);
    await vi.advanceTimersByTimeAsync(1000);
  }
  expect(await call).toBe("failed");
  // After the first wait 7 s of the 12 s remain, too few for the next wait of 10 s.
  expect(service.requests()).toHaveLength(2);
});

it("ends a call at once that is cancelled while it waits", async () => {
  service.refuse(`GET ${PATH}`, 503);
  const caller = new AbortController();
  const call = apiClient.get(PATH, { signal: caller.signal }).catch(isCancel);
  // Holds the abort back until a timer is pending, so that it falls within the wait.
  while (vi.getTimerCount() === 0) await new Promise(setImmediate);
  caller.abort();
  expect(await call).toBe(true);
  expect(service.requests()).toHaveLength(1);
});
