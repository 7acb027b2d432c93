/*
 * Checks the storage hook where several parties meet one key: two hooks, another tab, broken JSON
 * and a store that refuses to write.
 */
import { act, renderHook } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { useLocalStorage } from "./useStorage";

it("keeps every user of a key in step, in other tabs too", () => {
  const { result } = renderHook(() => [useLocalStorage("count", 1), useLocalStorage("count", 1)]);
  act(() => result.current[0][1]((count) => count + 1));
  expect(result.current[1][0]).toBe(2);

  // A browser sends no `storage` event to the window that wrote, so the event of another tab is
  // dispatched by hand.
  localStorage.setItem("count", "7");
  act(() => void window.dispatchEvent(new StorageEvent("storage", { key: "count" })));
  expect(result.current[0][0]).toBe(7);
});

it("takes unreadable JSON as absent", () => {
  localStorage.setItem("columns", "{oops");
  expect(renderHook(() => useLocalStorage("columns", ["name"])).result.current[0]).toEqual(["name"]);
});

it("remembers what a full store refuses", () => {
  // The stub takes effect because the store looks up `localStorage` at each use. Its `getItem`
  // finds nothing, so "cards" can only come from memory.
  vi.stubGlobal("localStorage", {
    getItem: () => null,
    removeItem() {},
    setItem() {
      throw new Error("QuotaExceededError");
    },
  });
  const { result } = renderHook(() => useLocalStorage("view", "table"));
  act(() => result.current[1]("cards"));
  expect(result.current[0]).toBe("cards");
  act(() => result.current[2]());
  expect(result.current[0]).toBe("table");
});
