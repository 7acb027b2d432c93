import { waitFor } from "@testing-library/react";
import { expect } from "vitest";
import { queryClient } from "~/services/queryClient";
import { API_RESET, store } from "~/services/store";

type Stored = [Storage, Record<string, string>][];

const storedNow = (): Stored => [localStorage, sessionStorage].map((area) => [area, { ...area }]);

/** What a write has replaced in a record that nobody has read is found out by a read of its own. */
const allIsKept = () =>
  waitFor(() => expect(Object.values(store.getState().api.queries).filter((read) => read?.status === "pending")).toEqual([]));

/** Empties what the application remembers, and starts it with this in the browser's storage. */
function startWith(stored: Stored) {
  store.dispatch(API_RESET);
  queryClient.clear();
  for (const [area, entries] of stored) {
    area.clear();
    for (const [name, text] of Object.entries(entries)) area.setItem(name, text);
  }
  window.dispatchEvent(new Event("pageshow"));
}

/** What is left of a tab that is loaded anew: the browser's storage. */
export const loadTabAnew = () => startWith(storedNow());

/** Does `work`, and loads the tab anew as soon as nothing is on its way. */
export async function thenLoadAnew(work: () => Promise<unknown>) {
  await work();
  await allIsKept();
  loadTabAnew();
}

/**
 * Does `work` in a second tab. This one has made its `read` before, goes on with that answer, and hears of the other only what
 * browsers tell.
 */
export async function inSecondTab(read: () => Promise<unknown>, work: () => Promise<unknown>) {
  const before = storedNow();
  loadTabAnew();
  await work();
  await allIsKept();
  const after = storedNow();

  startWith(before);
  await read();
  for (const [area, entries] of after) for (const [name, text] of Object.entries(entries)) area.setItem(name, text);
  window.dispatchEvent(new StorageEvent("storage", { key: null }));
}
