/*
 * Tests the request layer against a fake service that records what reaches it. Much of it runs
 * twice, through `apiClient` and through the store's `api`, since both have to treat credentials,
 * refusals and unusable answers alike. The later parts cover optimistic changes to cached answers,
 * the collecting of a list page by page, and server events. Counting the recorded requests also
 * shows what was not sent: retries, refreshes and refused addresses.
 */
import { waitFor } from "@testing-library/react";
import { describe, expect, it, vi } from "vitest";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { readAllPages } from "./allPages";
import { api } from "./api";
import { apiClient } from "./apiClient";
import { optimistically, patchAll, refreshLater } from "./cachePatches";
import { serverEvents } from "./eventStream";
import { CustomersActions } from "./facades/CustomersActions";
import { failureKind, failureText } from "./failure";
import { del, delByQuery, get, put } from "./requests";
import { customersApi } from "./slices/customers.slice";
import { API_RESET, store } from "./store";

/**
 * Made-up endpoints, injected into the real `api`, so their requests take the same path through
 * the store as those of the application.
 */
const lampsApi = api.enhanceEndpoints({ addTagTypes: ["lamps"] }).injectEndpoints({
  endpoints: (build) => ({
    getLamps: build.query<{ isOn: boolean }, { room: string; sort?: string | null }>({
      query: get("v1/lamps/{room}"),
      providesTags: ["lamps"],
    }),
    putLamps: build.mutation<unknown, { isOn: boolean }>({
      query: put("v1/lamps"),
      onQueryStarted({ isOn }, mutation) {
        optimistically(
          mutation,
          patchAll(lampsApi.endpoints.getLamps, (lamps) => {
            lamps.isOn = isOn;
          }),
        );
        // Waits 10 s before the read, the span that the tests of optimistic changes below step
        // through.
        refreshLater(mutation, ["lamps"], 10_000);
      },
    }),
  }),
});
const { getLamps, putLamps } = lampsApi.endpoints;

const doors = {
  apiClient: async () => (await apiClient.get("/v1/lamps/hall", { params: { sort: null } })).data,
  // `forceRefetch` makes a second read go to the service, as it does with `apiClient`.
  api: () => store.dispatch(getLamps.initiate({ room: "hall", sort: null }, { forceRefetch: true })).unwrap(),
};

describe.each(Object.entries(doors))("%s", (_door, readLamps) => {
  it("asks for address, key and tokens at each request", async () => {
    service.answer("GET /v1/lamps/hall", {});
    await readLamps();
    // The address ends in a slash, and the request must still have a single one before "v1".
    sessionStorage.setItem("baseURL", "https://other.example/");
    sessionStorage.setItem("X_API_KEY", "other-key");
    localStorage.setItem("accessToken", "access");
    localStorage.setItem("deviceToken", "device");
    await readLamps();

    const [before, after] = service.requests();
    expect(before.headers.has("Authorization")).toBe(false);
    // The whole address is compared, so this also shows that `sort: null` leaves no query behind.
    expect(after.url).toBe("https://other.example/v1/lamps/hall");
    expect(["X-API-KEY", "Authorization", "X-Device-Token"].map((name) => after.headers.get(name))).toEqual([
      "other-key",
      "Bearer access",
      "device",
    ]);
  });

  // A 401 alone does not end the session. The user's details are the second opinion: only when
  // they are refused too is the token dropped. No answer to them proves nothing, so the user stays
  // signed in.
  it.each([
    { details: "answered", endsSession: false },
    { details: "unreachable", endsSession: false },
    { details: "refused", endsSession: true },
  ])("after a 401, with the user's details $details, the session ends: $endsSession", async ({ details, endsSession }) => {
    service.signIn();
    service.refuse("GET /v1/lamps/hall", 401, "Token revoked.");
    if (details === "refused") service.world.sessions.clear();
    if (details === "unreachable") service.disconnect("GET /v1/users/mydetails");

    // The caller gets the text of its own 401, whatever became of the details.
    expect(failureText(await readLamps().catch((failure) => failure))).toBe("Token revoked.");
    expect(localStorage.getItem("accessToken") === null).toBe(endsSession);
    expect(localStorage.getItem("unauthorizedResponse")).toBe(endsSession ? "Token revoked." : null);
    expect(location.reload).toHaveBeenCalledTimes(endsSession ? 1 : 0);
  });

  // The bare word "Unauthorized" carries no message for the user, so a general sentence is kept
  // for the login page instead.
  it("ends an expired session whose 401 is a gateway's plain text", async () => {
    localStorage.setItem("accessToken", "stale");
    service.intercept("GET /v1/lamps/hall", () => new Response("Unauthorized", { status: 401 }));
    await readLamps().catch(() => {});
    expect(localStorage.getItem("unauthorizedResponse")).toBe("Your session has expired. Please log in again.");
  });

  // A status of 200 is not enough. The second row calls itself plain text, so the content type
  // can't decide alone, and `null` is valid JSON but no usable answer to a read.
  it.each([
    { answer: "a hotel's page", body: "<!doctype html><p>Welcome", type: "text/html" },
    { answer: "an unlabelled page", body: " <html>Welcome</html>", type: "text/plain" },
    { answer: "null", body: "null", type: "application/json" },
    { answer: "nothing", body: "", type: "application/json" },
  ])("fails a read that is answered with 200 and $answer", async ({ body, type }) => {
    service.intercept("GET /v1/lamps/hall", () => new Response(body, { headers: { "Content-Type": type } }));
    // The failure goes straight to `failureKind`, which says "answered" because the service did
    // reply.
    expect(await readLamps().then(() => "success", failureKind)).toBe("answered");
  });

  // A property that is null disappears at any depth, here `isOn` and the inner `name`. A null
  // inside a list stays, since removing it would move the later cells to other positions.
  it("takes null for absent, but keeps the places of a list", async () => {
    service.answer("GET /v1/lamps/hall", { isOn: null, cells: [4, null, { name: null }] });
    expect(JSON.stringify(await readLamps())).toBe('{"cells":[4,null,{}]}');
  });

  it("tells a refusal from a lost request, and retries neither", async () => {
    service.refuse("GET /v1/lamps/hall", 503);
    expect(await readLamps().catch(failureKind)).toBe("answered");
    service.disconnect("GET /v1/lamps/hall");
    expect(await readLamps().catch(failureKind)).toBe("unanswered");
    // Two reads, two requests: neither the 503 nor the broken line led to another attempt.
    expect(service.requests()).toHaveLength(2);
  });
});

it("takes an empty answer to a change for a success, but not a page", async () => {
  service.intercept("PUT /v1/lamps", () => new Response(""));
  // Needs no `expect`: a failure would reject here and end the test.
  await apiClient.put("/v1/lamps");
  await store.dispatch(putLamps.initiate({ isOn: true })).unwrap();

  service.intercept("PUT /v1/lamps", () => new Response("<p>Welcome</p>", { headers: { "Content-Type": "text/html" } }));
  await expect(apiClient.put("/v1/lamps")).rejects.toBeDefined();
  await expect(store.dispatch(putLamps.initiate({ isOn: true })).unwrap()).rejects.toBeDefined();
});

describe.each([
  { door: "apiClient", readCustomers: async () => (await CustomersActions.read()).data },
  { door: "api", readCustomers: () => store.dispatch(customersApi.endpoints.getCustomersV2.initiate({})).unwrap() },
])("a list through $door", ({ readCustomers }) => {
  // A list may lack its `items` only if something else explains it: a code of 200, an explicit
  // null, or an offset that has reached the total, as with 3 of 3. A total of 3 without an offset
  // promises rows that did not come, so it fails rather than pass for an empty list.
  it.each([
    { answer: { message: { code: 200 } }, outcome: [] },
    { answer: { items: null }, outcome: [] },
    { answer: { totalCount: 3, offset: 3 }, outcome: [] },
    { answer: {}, outcome: "failure" },
    { answer: { totalCount: 3 }, outcome: "failure" },
    { answer: { message: { code: 503 } }, outcome: "failure" },
    { answer: { items: "none" }, outcome: "failure" },
  ])("that is answered with $answer is $outcome", async ({ answer, outcome }) => {
    service.answer("GET /v2/customers", answer);
    // Folds success and failure into one value, so that one comparison serves both kinds of row.
    expect(
      await readCustomers().then(
        ({ items }) => items,
        () => "failure",
      ),
    ).toEqual(outcome);
  });

  it("gives a customer without locations an empty list of them", async () => {
    service.answer("GET /v2/customers", { items: [{ customerId: "bare" }] });
    expect((await readCustomers()).items).toMatchObject([{ customerId: "bare", locations: [] }]);
  });
});

it("keeps a new session when the details asked for with the old token are refused", async () => {
  localStorage.setItem("accessToken", "replaced");
  const release = service.hold("GET /v1/users/mydetails");
  const reading = apiClient.get("/v1/users/mydetails");
  // The request must have left with the old token before the new session begins.
  await expect.poll(() => service.requests()).toHaveLength(1);
  service.signIn();
  release();

  await expect(reading).rejects.toMatchObject({ status: 401 });
  // The late 401 belongs to the token that was replaced, so it must not remove the one that took
  // its place.
  expect(localStorage.getItem("accessToken")).not.toBeNull();
});

// Key and token go to the service's own address and to the second one, once that is set. An
// address that starts with "//" names another host although it looks like a path. `anonymous`
// withholds both even from the own host.
it.each([
  { address: "https://evil.example/x", options: {}, isTrusted: false },
  { address: "//evil.example/x", options: {}, isTrusted: false },
  { address: "https://second.example/x", options: {}, isTrusted: true },
  { address: "/x", options: { anonymous: true }, isTrusted: false },
])("$address $options gets key and token: $isTrusted", async ({ address, options, isTrusted }) => {
  service.signIn();
  sessionStorage.setItem("SECONDARY_API_URL", "https://second.example");
  service.answer("GET /x", {});
  await apiClient.get(address, options);

  const [{ headers }] = service.requests();
  expect([headers.has("X-API-KEY"), headers.has("Authorization")]).toEqual([isTrusted, isTrusted]);
});

it("places path parameters and sends the rest as the verb demands", () => {
  const noCache = { "Cache-Control": "no-cache" };
  // The slash and the question mark are encoded, so the id stays one segment of the path. The cast
  // lets `limit` through, which the type does not name; what has no place in the path becomes a
  // query parameter.
  expect(get("v1/a/{id}")({ id: "x/y?", limit: 1 } as { id: string })).toEqual({
    method: "GET",
    url: "v1/a/x%2Fy%3F",
    params: { limit: 1 },
    headers: noCache,
  });
  // `del` sends its arguments as a body, `delByQuery` in the address.
  expect(del("v1/a")({ id: 1 })).toEqual({ method: "DELETE", url: "v1/a", body: { id: 1 } });
  expect(delByQuery("v2/a")({ id: 1 })).toEqual({ method: "DELETE", url: "v2/a", params: { id: 1 }, headers: noCache });
});

// A URL resolves "." and ".." away, so "v1/lamps/.." would address "v1/", and encoding does not
// change dots. An empty value would likewise name the list instead of one room.
it.each(["..", ".", ""])("sends nothing for the path parameter '%s'", async (room) => {
  expect((await store.dispatch(getLamps.initiate({ room }))).error).toMatchObject({ status: "CUSTOM_ERROR" });
  expect(service.requests()).toEqual([]);
});

describe("an optimistic change", () => {
  // Different arguments make two cache entries for one address, and a change has to reach both.
  const reads = [{ room: "hall" }, { room: "hall", sort: "name:asc" }];
  const cached = () => reads.map((read) => getLamps.select(read)(store.getState() as never).data?.isOn);

  async function readLamps() {
    controlTime();
    service.answer("GET /v1/lamps/hall", { isOn: false });
    await Promise.all(reads.map((read) => store.dispatch(getLamps.initiate(read))));
  }

  it("leaves no trace when refused", async () => {
    await readLamps();
    service.refuse("PUT /v1/lamps");
    await store.dispatch(putLamps.initiate({ isOn: true }));
    await passTime(10_000);

    expect(cached()).toEqual([false, false]);
    // Still the two requests from the start: a refused change also calls off its delayed refresh.
    expect(service.requests("GET /v1/lamps/hall")).toHaveLength(2);
  });

  // The first write sets true, the second false. If each were undone by putting back the value it
  // had found, the first to end would restore false and the second then true, which the service
  // never reported. Both orders must end at false.
  it.each(["first", "second"])("that is refused while another runs leaves no trace either (the %s ends last)", async (last) => {
    await readLamps();
    const refusals: Record<string, () => void> = {};
    const writes: PromiseLike<unknown>[] = [];
    for (const name of ["first", "second"]) {
      const refusal = new Promise<Response>((resolve) => {
        refusals[name] = () => resolve(Response.json({}, { status: 400 }));
      });
      service.intercept("PUT /v1/lamps", () => refusal);
      writes.push(store.dispatch(putLamps.initiate({ isOn: name === "first" })));
      // Each write must have reached its own held answer before the next one is set up.
      await expect.poll(() => service.requests("PUT /v1/lamps")).toHaveLength(writes.length);
    }
    for (const name of last === "first" ? ["second", "first"] : ["first", "second"]) refusals[name]();
    await Promise.all(writes);
    expect(cached()).toEqual([false, false]);
  });

  it("shows in every cached answer, and is read again once the device has had its time", async () => {
    await readLamps();
    // The service goes on answering false to reads, so true can only come from the change, and the
    // return to false only from a new read.
    service.answer("PUT /v1/lamps", {});
    await store.dispatch(putLamps.initiate({ isOn: true }));
    await passTime(9_000);
    expect(cached()).toEqual([true, true]);

    await passTime(1_000);
    await expect.poll(cached).toEqual([false, false]);
  });

  it("is forgotten with the cache", async () => {
    await readLamps();
    service.answer("PUT /v1/lamps", {});
    await store.dispatch(putLamps.initiate({ isOn: true }));
    store.dispatch(API_RESET);
    expect(cached()).toEqual([undefined, undefined]);

    await store.dispatch(getLamps.initiate(reads[0]));
    await passTime(10_000);
    // Two reads at the start and one after the reset. The refresh that was due after 10 s went
    // with the cache.
    expect(service.requests("GET /v1/lamps/hall")).toHaveLength(3);
  });
});

describe("reading a whole list", () => {
  function pagedList(totalCount: number, failingOffset?: number) {
    const asked: string[] = [];
    const rows = Array.from({ length: totalCount }, (_, row) => row);
    // Notes each page as "offset+limit" and, like an endpoint, answers with `data` or `error`
    // instead of throwing.
    const readPage = async ({ offset, limit }: { offset: number; limit: number }) => {
      asked.push(`${offset}+${limit}`);
      if (offset === failingOffset) return { error: { status: 500, data: {} } };
      return { data: { totalCount, items: rows.slice(offset, offset + limit) } };
    };
    return { asked, rows, readPage };
  }

  // A request for one row comes first and tells the total; an empty list needs no more. Pages of 2
  // follow from offset 0, so 5 rows take three, the last of them with a single row.
  it.each([
    { total: 0, pages: ["0+1"] },
    { total: 4, pages: ["0+1", "0+2", "2+2"] },
    { total: 5, pages: ["0+1", "0+2", "2+2", "4+2"] },
  ])("of $total asks for $pages", async ({ total, pages }) => {
    const { asked, rows, readPage } = pagedList(total);
    // The limit of 9 gives way to the cap of 2, for the pages and in the answer.
    expect(await readAllPages(readPage, { limit: 9, cap: 2 })).toEqual({
      data: { items: rows, totalCount: total, updateType: "NONE", offset: 0, limit: 2 },
    });
    expect(asked).toEqual(pages);
  });

  // No partial list is given out. A failing first request keeps its status of 500, a later page
  // ends as "FETCH_ERROR".
  it.each([
    { failingOffset: 0, status: 500 },
    { failingOffset: 2, status: "FETCH_ERROR" },
  ])("fails whole when the page at $failingOffset does", async ({ failingOffset, status }) => {
    expect(await readAllPages(pagedList(5, failingOffset).readPage, { cap: 2 })).toMatchObject({ error: { status } });
  });
});

const AS_EVENTS = { headers: { "Content-Type": "text/event-stream" } };

it("reads server events with the token until the caller aborts", async () => {
  service.signIn();
  // All three events arrive in one piece, so "three" is already there when the caller aborts at
  // "two", and still must not be handed out.
  service.intercept("GET /v1/events", () => new Response("data: one\n\ndata: two\n\ndata: three\n\n", AS_EVENTS));
  const reading = new AbortController();
  const seen = [];
  for await (const { data } of serverEvents("v1/events", reading.signal)) {
    seen.push(data);
    if (data === "two") reading.abort();
  }

  expect(seen).toEqual(["one", "two"]);
  expect(service.requests()[0].headers.get("Authorization")).toMatch(/^Bearer /);
});

it("takes no other kind of answer for an event stream", async () => {
  // A `Response` made from a string is labelled as plain text, which is what gives this page away.
  service.intercept("GET /v1/events", () => new Response("<html>Sign in to the hotel's network</html>"));
  await expect(serverEvents("v1/events", new AbortController().signal).next()).rejects.toThrow("no event stream");
});

it("hangs up when the caller stops reading server events", async () => {
  const cancel = vi.fn();
  // Never closes by itself, so `cancel` is called only if the reader lets go. The signal is not
  // aborted here: leaving the loop has to be enough.
  const endless = new ReadableStream({ start: (stream) => stream.enqueue(new TextEncoder().encode("data: one\n\n")), cancel });
  service.intercept("GET /v1/events", () => new Response(endless, AS_EVENTS));
  for await (const _event of serverEvents("v1/events", new AbortController().signal)) break;
  await waitFor(() => expect(cancel).toHaveBeenCalled());
});
