import "@testing-library/jest-dom/vitest";
import { cleanup, configure, getConfig } from "@testing-library/react";
import { afterAll, afterEach, beforeEach, expect, vi } from "vitest";
import { loadEnvironment } from "~/services/environment";
import { queryClient } from "~/services/queryClient";
import { removeRetryPolicy } from "~/services/retryPolicy";
import { API_RESET, store } from "~/services/store";
import "./endpointClashes";
import { forgetStyles } from "./forgetStyles";
import "./phoneShell";
import "./sanitizerSupport";
import { fetchInProcess, resetService, WebSocketInProcess } from "./service";

// The first test of a screen also waits for its modules to be compiled.
configure({ asyncUtilTimeout: 60_000 });

// What a test was waiting for can be drawn before its effects have run: on a crowded machine an event would miss its listener.
const { setImmediate } = globalThis;
const { asyncWrapper } = getConfig();
configure({
  asyncWrapper: (search) =>
    asyncWrapper(async () => {
      const found = await search();
      for (let turn = 0; turn < 2; turn++) await new Promise((resolve) => setImmediate(resolve));
      return found;
    }),
});

// happy-dom lays nothing out; without a size the grid would draw three rows of one column.
Object.defineProperties(HTMLElement.prototype, {
  clientHeight: { get: () => 600, configurable: true },
  clientWidth: { get: () => 1000, configurable: true },
});
// Nor does it know the "&" by which react-data-grid finds its active cell.
HTMLDivElement.prototype.querySelector = function (selector: string) {
  return Element.prototype.querySelector.call(this, selector.replace(/^&/, ":scope"));
};

// Popper asks each element for its class, and happy-dom would answer with the element's whole HTML.
Element.prototype.toString = Object.prototype.toString;

// Outside scripts are neither fetched nor run; a test stubs the global that a script would define.
window.happyDOM.settings.handleDisabledFileLoadingAsSuccess = true;

const ORIGIN = "http://localhost:3000";

// The test files of one worker share modules and document, so each test starts clean.
beforeEach(() => {
  resetService();
  localStorage.clear();
  sessionStorage.clear();
  // A link that a test has followed may have led to another host.
  if (location.origin !== ORIGIN) window.happyDOM.setURL(ORIGIN);
  history.replaceState(null, "", "/");
  // The last test may have closed its page a moment ago.
  window.dispatchEvent(new Event("pageshow"));
  document.body.removeAttribute("class");
  document.body.removeAttribute("style");
  window.happyDOM.setViewport({ width: 1280, height: 800 });
  loadEnvironment("local");
  vi.stubGlobal("fetch", fetchInProcess);
  vi.stubGlobal("WebSocket", WebSocketInProcess);
  vi.spyOn(location, "reload").mockImplementation(() => {});
});

afterEach(() => {
  cleanup();
  document.body.replaceChildren();
  store.dispatch(API_RESET);
  queryClient.clear();
  removeRetryPolicy();
  vi.useRealTimers();
  expect(resetService(), "faults of the local service").toEqual([]);
});

// Test files share their modules: one whose loading is cut off by the end of a file would stay broken for the next files.
afterAll(() => vi.dynamicImportSettled());
afterAll(forgetStyles);

declare global {
  interface Window {
    happyDOM: {
      settings: { handleDisabledFileLoadingAsSuccess: boolean };
      setURL(url: string): void;
      setViewport(size: { width: number; height: number }): void;
    };
  }
}
