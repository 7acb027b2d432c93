/*
 * Calls the snackbar hooks from a small component inside the rendered application and reads the
 * alerts that appear. Where durations matter, the clock is controlled and moved on by hand.
 */
import { act, screen, waitFor } from "@testing-library/react";
import { use } from "react";
import { expect, it } from "vitest";
import { controlTime, passTime, renderInApp } from "~test/render";
import { SnackbarQueueContext } from "./SnackbarQueueProvider";
import { useApiErrorSnackbar } from "./useApiErrorSnackbar";
import { useSnackbar } from "./useSnackbar";

function Caller({ onRender }: { onRender: () => void }) {
  onRender();
  return null;
}

/**
 * Hands back what the hook returned on the first render. The tests go on using that value after
 * later renders.
 */
function renderSnackbars<Hook>(callHook: () => Hook) {
  const results: Hook[] = [];
  const { user } = renderInApp(<Caller onRender={() => results.push(callHook())} />);
  return { user, hook: results[0] };
}

const shown = () => screen.queryAllByRole("alert").map((alert) => alert.textContent);

it("shows an equal message once, in the variant of the call, until it is clicked", async () => {
  const { user, hook } = renderSnackbars(useSnackbar);
  // The variant in the options is meant to lose against the method's own, so this must come out as
  // an error.
  act(() => void hook.enqueueErrorSnackbar("Failed", { variant: "success", persist: true }));
  act(() => void hook.enqueueErrorSnackbar("Failed"));
  // `getByRole` throws when it finds two, so this line also proves that the second message was
  // left out.
  expect(screen.getByRole("alert")).toHaveClass("MuiAlert-colorError");

  await user.click(screen.getByLabelText("Close Snackbar"));
  await waitFor(() => expect(shown()).toEqual([]));
  // Once closed by hand, the same text counts as news and is shown at once.
  act(() => void hook.enqueueErrorSnackbar("Failed"));
  expect(shown()).toEqual(["Failed"]);
});

it("shows a later equal error anew, for its whole time", async () => {
  controlTime();
  const { hook } = renderSnackbars(useSnackbar);
  const refuse = () => act(() => void hook.enqueueErrorSnackbar("Refused"));
  refuse();
  const first = screen.getByRole("alert");
  await passTime(3000);
  // Three seconds lie between the calls, more than the one second that counts as the same try, so
  // the first alert is replaced. At 5000 the first would have run out, yet the text is still
  // there; at 7500 the second, begun at 3000, has passed its 4000.
  refuse();
  await passTime(2000);
  expect(shown()).toEqual(["Refused"]);
  // The text is equal, so only the element's identity tells the new alert from the old one.
  expect(screen.getByRole("alert")).not.toBe(first);
  await passTime(2000);
  await passTime(500);
  expect(shown()).toEqual([]);
});

/**
 * The spaces around the technical text are there to show that the report trims them.
 */
const both = { data: { message: { description: "For people", internalError: " For engineers " } } };

// The answer is found directly or under `response`. An error without either shows its own message
// only when the description is asked for, and otherwise the general sentence.
it.each([
  { failure: both, useDescription: false, text: "For engineers" },
  { failure: { response: both }, useDescription: true, text: "For people" },
  { failure: new Error("Network Error"), useDescription: true, text: "Network Error" },
  { failure: new Error("Network Error"), useDescription: false, text: "An unexpected error has occurred. Please try again later." },
])("reports a failed call as $text", ({ failure, useDescription, text }) => {
  const { hook: report } = renderSnackbars(useApiErrorSnackbar);
  act(() => report(failure, undefined, undefined, useDescription));
  expect(shown()).toEqual([text]);
});

it("lets the older queue show three at a time, each for its own lifespan", async () => {
  controlTime();
  const { hook: queue } = renderSnackbars(() => use(SnackbarQueueContext));
  act(() => {
    queue.enqueue({ content: "stays", lifespan: 0 });
    for (const content of ["2", "3", "4", "5"]) queue.enqueue({ content });
  });
  // "4" and "5" wait without using up time. They appear when "2" and "3" expire at 3000, and last
  // until 6000.
  expect(shown()).toEqual(["stays", "2", "3"]);
  await passTime(3000);
  expect(shown()).toEqual(["stays", "4", "5"]);
  await passTime(3000);
  expect(shown()).toEqual(["stays"]);
});
