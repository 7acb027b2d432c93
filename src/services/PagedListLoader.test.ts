/*
 * Checks which pages the loader asks for, by reading the offsets that a fake read method received.
 * The cases cover the page size and the end of a list, the retry after a failure, the sharing of
 * pending requests, and a search that overtakes an older page.
 */
import { expect, it, vi } from "vitest";
import { PagedListLoader, type PageRequest } from "./PagedListLoader";

/**
 * Each answer repeats its offset, so a test can tell which page it got.
 */
const listOf = (totalCount: number) => vi.fn(async ({ offset }: PageRequest) => ({ data: { totalCount, offset } }));
const offsetsAsked = (read: ReturnType<typeof listOf>) => read.mock.calls.map(([request]) => request.offset);

// A limit of 0 falls back to 100, and 5000 is cut to 2000. An empty list still costs one request,
// because its total is unknown until then.
it.each([
  { total: 250, limit: undefined, offsets: [0, 100, 200] },
  { total: 200, limit: 0, offsets: [0, 100] },
  { total: 0, limit: 10, offsets: [0] },
  { total: 2001, limit: 5000, offsets: [0, 2000] },
])("reads $total rows with limit $limit at $offsets", async ({ total, limit, offsets }) => {
  const readMethod = listOf(total);
  const loader = new PagedListLoader({ readMethod, limit });
  expect(await loader.loadAll()).toBe(true);
  expect(await loader.loadNext()).toBeNull();
  expect(offsetsAsked(readMethod)).toEqual(offsets);
});

// A failure puts the place back. After one good page, offset 100 fails, is asked for again, and
// 200 follows.
it.each([
  { pagesRead: 0, offsets: [0, 0, 100, 200] },
  { pagesRead: 1, offsets: [0, 100, 100, 200] },
])("reads a page again that failed after $pagesRead good ones", async ({ pagesRead, offsets }) => {
  const readMethod = listOf(250);
  const loader = new PagedListLoader({ readMethod });
  for (let page = 0; page < pagesRead; page++) await loader.loadNext();
  readMethod.mockRejectedValueOnce(new Error("offline"));

  await expect(loader.loadAll()).rejects.toThrow("offline");
  await loader.loadAll();
  expect(offsetsAsked(readMethod)).toEqual(offsets);
});

it("shares a pending page and a pending reload", async () => {
  const readMethod = listOf(900);
  const loader = new PagedListLoader({ readMethod, params: { companyId: "c1" }, sort: "name:asc" });
  // The second call comes before the first is answered and gets the same promise, so offset 0 is
  // asked for once.
  await Promise.all([loader.loadNext(), loader.loadNext()]);
  await loader.loadNext();
  await Promise.all([loader.reload(), loader.reload()]);
  // Two pages of 100 were asked for, so the reload reads 200 rows from the start. It leaves the
  // place alone: the next page begins at 200.
  expect(readMethod).toHaveBeenLastCalledWith({ companyId: "c1", limit: 200, offset: 0, sort: "name:asc", filter: "" });

  await loader.loadNext();
  expect(offsetsAsked(readMethod)).toEqual([0, 100, 0, 200]);
});

it.each([
  { outcome: "answer", settle: async () => ({ data: { totalCount: 0, offset: 100 } }) },
  { outcome: "failure", settle: () => Promise.reject(new Error("offline")) },
])("starts over on a search, whatever the late $outcome of the old query", async ({ settle }) => {
  const readMethod = listOf(250);
  const loader = new PagedListLoader({ readMethod, filter: "role:admin" });
  await loader.loadNext();
  await loader.loadNext();
  let arrive = () => {};
  // The old page, at offset 200, stays open until `arrive` is called; only then does it settle as
  // the case says.
  readMethod.mockReturnValueOnce(new Promise<void>((resolve) => (arrive = resolve)).then(settle));
  const stale = loader.loadNext();

  await loader.search("fullName", "Ada,role:any").loadNext();
  // The comma in the text is gone, so it cannot add a second filter.
  expect(readMethod).toHaveBeenLastCalledWith({ limit: 100, offset: 0, sort: "", filter: "role:admin,fullName:*Adarole:any" });
  arrive();
  await expect(stale).rejects.toBeDefined();
  // The late outcome must not touch the new query. An accepted total of 0 would end the list, and
  // an accepted failure would set the place back to 200.
  expect((await loader.loadNext())?.data.offset).toBe(100);
});
