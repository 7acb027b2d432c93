/*
 * Checks which window errors bring up the recovery panel and what its buttons load. Each test
 * renders a small application, sends an error event to the window and looks at what is shown, at
 * the path or at the calls to reload.
 */
import { act, screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { controlTime, currentPath, passTime, renderInApp } from "~test/render";

/**
 * The message is the same in all cases, so the outcome can depend only on `error`. With null the
 * application stays; a thrown text counts as much as an Error.
 */
const raise = (error: unknown) => act(() => void window.dispatchEvent(new ErrorEvent("error", { error, message: "ResizeObserver loop" })));

it.each([
  { error: new Error("from a timer"), shown: "Something went wrong" },
  { error: "a thrown text", shown: "Something went wrong" },
  { error: null, shown: "The application" },
])("after the window reports $error, shows '$shown'", ({ error, shown }) => {
  renderInApp("The application");
  raise(error);
  expect(screen.getByText(shown)).toBeVisible();
});

it.each([
  { button: "Try Again", path: "/customers" },
  { button: "Reload Application", path: "/" },
])("$button loads $path anew", async ({ button, path }) => {
  const { user } = renderInApp("The application", { path: "/customers" });
  raise(new Error());
  await user.click(screen.getByRole("button", { name: button }));

  expect(await screen.findByText("The application")).toBeVisible();
  expect(currentPath()).toBe(path);
});

it("Cancel reloads only once the step back has had its time", async () => {
  controlTime();
  const { user } = renderInApp("The application");
  raise(new Error());
  await user.click(screen.getByRole("button", { name: "Cancel" }));
  // The click alone must not reload. The call is expected only after the 500 ms that goBack
  // allows.
  expect(location.reload).not.toHaveBeenCalled();

  await passTime(500);
  expect(location.reload).toHaveBeenCalledOnce();
});
