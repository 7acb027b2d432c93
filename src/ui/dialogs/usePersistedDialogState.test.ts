/*
 * Tests what a dialog's state keeps across a reload, what it makes of odd or refused storage, and
 * its hold on the page's touch action. A reload is played by unmounting the hook and mounting it
 * again with the same key, since storage is read on mounting.
 */
import { act, renderHook } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { usePersistedDialogState } from "./usePersistedDialogState";

/**
 * Starts closed with the data "initial", so a test can tell restored data from the fallback.
 */
const mount = (key?: string, restoreIdle = false) =>
  renderHook(() => usePersistedDialogState<unknown>(false, key, "initial", { restoreIdle }));

it.each([
  { restoreIdle: false, loading: true },
  { restoreIdle: true, loading: false },
])("comes back after a reload with loading $loading when restoreIdle is $restoreIdle", ({ restoreIdle, loading }) => {
  const before = mount("move");
  act(() => {
    before.result.current.open(["lamp"]);
    before.result.current.updateMetadata((metadata) => ({ ...metadata, room: "hall" }));
    before.result.current.setLoading(true);
  });
  // Leaving without closing keeps the entries in storage, as a reload would.
  before.unmount();

  const { result } = mount("move", restoreIdle);
  expect(result.current).toMatchObject({ isOpen: true, data: ["lamp"], loading });
  // `loading` is stored inside the metadata entry and must be taken out again on the way back.
  expect(result.current.metadata).toEqual({ room: "hall" });

  // Closing removes all three entries but keeps the data in memory, so opening again without an
  // argument still shows "lamp". It also resets `loading`.
  act(() => result.current.close());
  expect(Object.keys(localStorage)).toEqual([]);
  act(() => result.current.open());
  expect(result.current).toMatchObject({ isOpen: true, data: ["lamp"], loading: false });
});

// Only the exact word "open" counts, so "true" leaves the dialog closed and its stored data
// unread. Broken data falls back to the initial value without closing the dialog, while a stored
// null is a value of its own and is kept.
it.each([
  { open: "true", data: '"stored"', state: { isOpen: false, data: "initial" } },
  { open: "open", data: "{broken", state: { isOpen: true, data: "initial" } },
  { open: "open", data: "null", state: { isOpen: true, data: null } },
])("reads $open with $data as $state", ({ open, data, state }) => {
  localStorage.setItem("dialog-move", open);
  localStorage.setItem("dialog-data-move", data);
  expect(mount("move").result.current).toMatchObject(state);
});

it("tells null from absent data", () => {
  const { result } = mount("move");
  act(() => result.current.open(null));
  expect([result.current.data, localStorage.getItem("dialog-data-move")]).toEqual([null, "null"]);
  // Undefined has no JSON form, so its entry is removed instead of written.
  act(() => result.current.updateData(undefined));
  expect([result.current.data, localStorage.getItem("dialog-data-move")]).toEqual([undefined, null]);
});

it("stops the page panning while open, also without a key, and gives it back on closing or leaving", () => {
  const { style } = document.body;
  style.touchAction = "pan-y";
  const { result, unmount } = mount();
  act(() => result.current.open());
  // The second opening must not count again, or the single toggle below would not give panning
  // back.
  act(() => result.current.open());
  expect([style.touchAction, localStorage.length]).toEqual(["none", 0]);

  act(() => result.current.toggle());
  expect(style.touchAction).toBe("pan-y");
  act(() => result.current.toggle());
  // Unmounted while open, so the cleanup of the effect has to restore the value.
  unmount();
  expect(style.touchAction).toBe("pan-y");
});

it("works in memory when storage refuses", () => {
  const refuse = () => {
    throw new Error("SecurityError");
  };
  // Reading fails on mounting and removing fails on opening. Both are caught, and the state in
  // memory goes on regardless.
  vi.stubGlobal("localStorage", { getItem: refuse, setItem: refuse, removeItem: refuse });
  const { result } = mount("move");
  act(() => result.current.open(1));
  expect(result.current).toMatchObject({ isOpen: true, data: 1 });
});
