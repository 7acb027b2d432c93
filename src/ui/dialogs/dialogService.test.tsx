/*
 * Checks how the promise returned by `open` settles, for the newer and older sets of dialogs,
 * which the `newDialogs` flag tells apart, and for the async provider. `ask` renders both
 * providers, presses a button that opens the request, and returns the spy that records the
 * outcome. The tests then press buttons, navigate or call the operations from outside, and compare
 * the spy's whole list of calls, so a missing outcome fails as surely as a wrong one.
 */
import { act, renderHook, screen, waitFor } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { describe, expect, it, vi } from "vitest";
import { button } from "~test/buttons";
import { setFlags, withFlags } from "~test/flags";
import { renderInApp } from "~test/render";
import { DialogAsyncProvider } from "./DialogAsyncProvider";
import { DialogProvider } from "./DialogProvider";
import type { DialogOperations, DialogRecord } from "./DialogRecord";
import { useDialog } from "./useDialog";
import { useDialogAsync, useDialogContext } from "./useDialogAsync";

type DialogSet = "newer" | "older" | "async";

function AskButton({ set, onPress }: { set: DialogSet; onPress: (operations: DialogOperations) => void }) {
  // Both hooks run on each render, because hooks can't be called conditionally. The set decides
  // merely which operations the press hands over.
  const [plain, async] = [useDialog(), useDialogAsync()];
  return (
    <button type="button" onClick={() => onPress(set === "async" ? async : plain)}>
      Ask
    </button>
  );
}

/** Presses a button that opens `request`. `outcome` tells what has become of the promise. */
async function ask(set: DialogSet, request: DialogRecord) {
  const outcome = vi.fn();
  // Assigned during the click that `ask` awaits, so it is set by the time it is returned.
  let operations!: DialogOperations;

  function open(given: DialogOperations) {
    operations = given;
    // The request is spread after the default title and could replace it, but then the search for
    // "Reset Device" below would fail. Both handlers go to one `then`, so a rejection is recorded
    // and doesn't surface as an unhandled one.
    operations.open({ titleContent: "Reset Device", ...request }).then(
      (result) => outcome({ fulfilled: result }),
      (reason) => outcome({ rejected: reason }),
    );
  }

  setFlags({ newDialogs: set === "newer" });
  const { user, goTo } = renderInApp(
    withFlags(
      <DialogProvider>
        <DialogAsyncProvider>
          <AskButton set={set} onPress={open} />
        </DialogAsyncProvider>
      </DialogProvider>,
    ),
  );
  await user.click(await screen.findByText("Ask"));
  const dialog = await screen.findByRole("dialog", { name: "Reset Device" });
  return { user, goTo, dialog, outcome, operations };
}

const closed = () => waitFor(() => expect(screen.queryByRole("dialog")).not.toBeInTheDocument());

/**
 * A cancelled dialog rejects with the plain value `false`, not with an error.
 */
const CANCELLED = { rejected: false };
const ACKNOWLEDGED = { fulfilled: undefined };

describe("answers", () => {
  // The same press can mean different things. "Close" acknowledges a newer content dialog, but
  // cancels an older one unless it has `v2`. A newer content dialog with a confirm button is
  // cancelled by Escape, while an alert is acknowledged by it. In the older set `confirmText`
  // brings no typing step here: "Confirm" is answered at once.
  it.each<[DialogSet, DialogRecord, string, object]>([
    ["newer", { variant: "alert" }, "OK", ACKNOWLEDGED],
    ["newer", { variant: "alert" }, "Escape", ACKNOWLEDGED],
    ["newer", { variant: "confirm" }, "Confirm", { fulfilled: { checked: false } }],
    ["newer", { variant: "confirm", isCheckboxChecked: true }, "Confirm", { fulfilled: { checked: true } }],
    ["newer", { variant: "confirm", checkboxContent: "Erase", isCheckboxChecked: true }, "Close", CANCELLED],
    ["newer", { variant: "confirm" }, "Escape", CANCELLED],
    ["newer", { variant: "content" }, "Close", ACKNOWLEDGED],
    ["newer", { variant: "content", confirmButtonContent: "Accept" }, "Escape", CANCELLED],
    ["newer", { variant: "content", confirmButtonContent: "Accept" }, "Accept", ACKNOWLEDGED],
    ["async", { variant: "content" }, "Close", ACKNOWLEDGED],
    ["older", { variant: "content", v2: true }, "Close", ACKNOWLEDGED],
    ["older", { variant: "content" }, "Close", CANCELLED],
    ["older", { variant: "content", confirmButtonContent: "Accept" }, "Accept", { fulfilled: {} }],
    ["older", { variant: "alert", confirmButtonContent: "Fine" }, "OK", ACKNOWLEDGED],
    ["older", { variant: "confirm", confirmText: "RESET" }, "Confirm", { fulfilled: { checked: false } }],
    ["older", { variant: "confirm" }, "Close", CANCELLED],
  ])("%s %j, %s: %j, and the focus returns", async (set, request, press, expected) => {
    const { user, dialog, outcome } = await ask(set, request);
    // Focus anywhere under the modal's root will do. The Escape rows depend on it, since the
    // keyboard types into whatever has the focus.
    expect(dialog.closest(".MuiModal-root")).toContainElement(document.activeElement as HTMLElement);

    await (press === "Escape" ? user.keyboard("{Escape}") : user.click(button(press)));
    await closed();
    expect(outcome.mock.calls).toEqual([[expected]]);
    expect(button("Ask")).toHaveFocus();
  });

  it.each(["newer", "older"] as const)("%s: a ticked box is answered", async (set) => {
    const { user, outcome } = await ask(set, { variant: "confirm", checkboxContent: "Erase settings" });
    await user.click(screen.getByLabelText("Erase settings"));
    await user.click(button("Confirm"));
    expect(outcome).toHaveBeenCalledWith({ fulfilled: { checked: true } });
  });

  it.each(["newer", "older"] as const)("%s: a second request cancels the first and inherits nothing", async (set) => {
    const { user, outcome, operations } = await ask(set, { variant: "confirm", checkboxContent: "Erase", content: "First" });
    await user.click(screen.getByLabelText("Erase"));

    // `void` keeps the new promise from `act`, which would otherwise be handed something to wait
    // for that stays pending until this second dialog is answered.
    act(() => void operations.open({ variant: "confirm", checkboxContent: "Notify" }));
    // The first box was ticked, so a tick here would mean that state leaked from one request into
    // the next.
    expect(await screen.findByLabelText("Notify")).not.toBeChecked();
    expect(screen.queryByText("First")).not.toBeInTheDocument();
    expect(outcome.mock.calls).toEqual([[CANCELLED]]);
  });
});

it.each(["newer", "older", "async"] as const)("%s: a question is cancelled by another path, not by another query", async (set) => {
  const { goTo, outcome } = await ask(set, { variant: "confirm" });
  // A new query leaves the promise pending; the new path below rejects it.
  await goTo("/?tab=2");
  expect(outcome).not.toHaveBeenCalled();

  await goTo("/elsewhere");
  await closed();
  expect(outcome.mock.calls).toEqual([[CANCELLED]]);
});

describe("the extra button", () => {
  it("cancels a newer confirmation, but not the dialog that it opens", async () => {
    const { user, outcome, operations } = await ask("newer", {
      variant: "confirm",
      extraButtonContent: "Details",
      // `operations` doesn't exist yet while this object is built. The arrow function reads it on
      // the press, when `ask` has long returned.
      extraButtonOnClick: () => operations.open({ variant: "alert", titleContent: "More" }),
    });
    // With an extra button the focus starts there and not on "Confirm".
    expect(button("Details")).toHaveFocus();
    await user.click(button("Details"));
    expect(await screen.findByRole("dialog", { name: "More" })).toBeInTheDocument();
    // `outcome` follows the first request alone. The "More" dialog still being there shows that
    // the cancellation didn't hit it.
    expect(outcome.mock.calls).toEqual([[CANCELLED]]);
  });

  it("leaves an older one open, as do Escape and the dark layer", async () => {
    const extraButtonOnClick = vi.fn();
    const { user, dialog, outcome } = await ask("older", { variant: "confirm", extraButtonContent: "Details", extraButtonOnClick });
    await user.click(button("Details"));
    await user.keyboard("{Escape}");
    await user.click(dialog);
    expect(extraButtonOnClick).toHaveBeenCalledOnce();
    expect(outcome).not.toHaveBeenCalled();
  });
});

it("shows progress whatever the flag says, until the caller closes it", async () => {
  const { user, outcome, operations } = await ask("newer", { variant: "progress", v2: true });
  await user.keyboard("{Escape}");
  expect(screen.getByTestId("progress")).toBeInTheDocument();

  // Closing without arguments counts as not cancelled, so the promise is fulfilled with undefined.
  act(() => operations.close());
  await closed();
  expect(outcome.mock.calls).toEqual([[ACKNOWLEDGED]]);
});

// A `reason` becomes the start of the prompt. The empty button text in the second row counts as
// missing, so the label falls back to the title, "Reset Device".
it.each([
  { set: "newer", request: { reason: "To reset", confirmButtonContent: "Reset" }, prompt: "To reset, type 'RESET' below:", label: "Reset" },
  { set: "async", request: { confirmButtonContent: "" }, prompt: "Type 'RESET' below.", label: "Reset Device" },
] as const)("$set: confirms only once the word is typed exactly", async ({ set, request, prompt, label }) => {
  const { user, outcome } = await ask(set, { variant: "confirm", confirmText: "RESET", checkboxContent: "Erase", ...request });
  // The checkbox is held back until the typing step.
  expect(screen.queryByLabelText("Erase")).not.toBeInTheDocument();
  expect(button("Yes, Continue")).toHaveFocus();

  await user.keyboard("{Enter}");
  const field = screen.getByLabelText(prompt);
  expect(field).toHaveFocus();
  // The first Enter submits an empty field. Then " reset" appears as " RESET": letters become
  // capitals but the space stays, so it differs from "RESET" and the second Enter confirms nothing
  // either.
  await user.keyboard("{Enter} reset{Enter}");
  expect(field).toHaveValue(" RESET");
  expect(screen.getByText("Please type 'RESET'")).toBeInTheDocument();
  expect(button(label)).toBeDisabled();
  expect(outcome).not.toHaveBeenCalled();

  await user.click(screen.getByLabelText("Erase"));
  // Ticking the box moved the focus away; clearing the field brings it back, so the keys below
  // land there.
  await user.clear(field);
  await user.keyboard("reset{Enter}");
  expect(outcome.mock.calls).toEqual([[{ fulfilled: { checked: true } }]]);
});

it("gives the second provider's operations and request inside it only", () => {
  // Without a provider the context is an empty object, not an error.
  expect(renderHook(useDialogContext).result.current).toEqual({});
  const { result } = renderHook(useDialogContext, {
    wrapper: ({ children }) => (
      <MemoryRouter>
        <DialogAsyncProvider>{children}</DialogAsyncProvider>
      </MemoryRouter>
    ),
  });
  expect(result.current).toMatchObject({ apiContext: { open: expect.any(Function) }, configContext: { variant: "default" } });
});
