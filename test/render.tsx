import { act, fireEvent, render, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { type ReactNode, StrictMode } from "react";
import { expect, onTestFinished, vi } from "vitest";
import { AppProviders, createAppRouter } from "~/app/AppProviders";
import { guardHands } from "~/app/hands/guardHands";
import { service } from "./service";
import { loadTabAnew } from "./tabs";

export type RenderOptions = {
  /** The id of the sample user who is signed in; null for nobody. */
  as?: string | null;
  path?: string;
  /** A window of a phone's width. */
  phone?: boolean;
};

/** A search would take what the last press has brought for the answer to the next one. */
async function closeMessages() {
  for (const closer of screen.queryAllByLabelText("Close Snackbar")) fireEvent.click(closer);
  await waitFor(() => expect(screen.queryByLabelText("Close Snackbar")).toBeNull());
}

/** A form enables its button a moment after the last key. Like a person, this user waits for that. */
function createUser() {
  const user = userEvent.setup({ delay: null });
  async function click(element: Element) {
    if (!element.closest("[role=alert]")) await closeMessages();
    const isBarred = () => element.closest("button:disabled") !== null && getComputedStyle(element).pointerEvents === "none";
    if (isBarred()) await waitFor(() => expect(element.closest("button")).toBeEnabled());
    await user.click(element);
  }
  return { ...user, click };
}

let stopGuarding: (() => void) | undefined;

function guardHandsOnce() {
  if (stopGuarding) return;
  stopGuarding = guardHands();
  onTestFinished(() => {
    stopGuarding?.();
    stopGuarding = undefined;
  });
}

/** Draws `ui` inside the application's outer providers. Reloading the page draws it anew, with empty caches. */
export function renderInApp(ui: ReactNode, { as = "dealer", path = "/", phone = false }: RenderOptions = {}) {
  if (as) service.signIn(as);
  if (phone) window.happyDOM.setViewport({ width: 390, height: 844 });
  history.replaceState(null, "", `#${path}`);
  guardHandsOnce();

  function loadPage() {
    const router = createAppRouter(ui);
    const view = render(
      <StrictMode>
        <AppProviders router={router} />
      </StrictMode>,
    );
    return { router, view };
  }

  let page = loadPage();
  let isOver = false;

  function reload() {
    if (isOver) return;
    page.view.unmount();
    page.router.dispose();
    loadTabAnew();
    page = loadPage();
  }

  vi.mocked(location.reload).mockImplementation(() => queueMicrotask(reload));
  onTestFinished(() => {
    isOver = true;
    page.router.dispose();
  });

  return {
    user: createUser(),
    reload,
    unmount: () => page.view.unmount(),
    goTo: (to: string, state?: unknown) => act(() => page.router.navigate(to, { state })),
  };
}

/** The application's address, without the "#". */
export const currentPath = () => location.hash.slice(1);

/** From here on the test moves the browser's time and the service's with `passTime`. Call it before drawing. */
export function controlTime() {
  vi.useFakeTimers({ shouldAdvanceTime: true, toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval", "Date"] });
}

export const passTime = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
