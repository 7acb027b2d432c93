/*
 * Tests the registry as a whole: the state hook, the host that draws the dialog for a key, and the
 * match between keys and files. `Terms` is a small screen that joins hook and host the way a real
 * one does. The touch action test runs the hooks without any host, since the count of open dialogs
 * is shared across the page.
 */
import { act, renderHook, screen, waitFor } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, it } from "vitest";
import { useGetTermsofserviceV1Query } from "~/auth/terms/terms.slice";
import { renderInApp } from "~test/render";
import { usePersistedDialogState } from "../usePersistedDialogState";
import { DialogHost } from "./DialogHost";
import { type DialogKey, registryKeys } from "./DialogKey";
import { useDialogState } from "./useDialogState";

/**
 * Passes loading state, title and content as further props, so the tests also cover their way
 * through the host.
 */
function Terms({ isDisabledClickingBackground = false }) {
  const { dialog, openDialog, closeDialog } = useDialogState();
  // Asks for the terms only once the dialog is open.
  const terms = useGetTermsofserviceV1Query(undefined, { skip: !dialog[0] });
  return (
    <>
      <button type="button" onClick={() => openDialog([true, "rawHTMLDialog"])}>
        Read
      </button>
      <DialogHost
        dialog={dialog}
        closeDialog={closeDialog}
        isDisabledClickingBackground={isDisabledClickingBackground}
        isLoading={terms.isLoading}
        title="Our Terms"
        content={terms.currentData?.items[0]?.html}
      />
    </>
  );
}

it("draws the dialog of a key with the host's further props, also before signing in", async () => {
  const { user } = renderInApp(<Terms />, { as: null });
  await user.click(screen.getByText("Read"));
  expect(await screen.findByRole("dialog", { name: "Our Terms" })).toHaveTextContent("Keep your password to yourself.");

  await user.keyboard("{Escape}");
  // Needs no waiting, because the host drops its window as soon as the key is back to "default".
  expect(screen.queryByRole("dialog")).not.toBeInTheDocument();
  // The focus goes back to the button that opened the dialog.
  expect(screen.getByText("Read")).toHaveFocus();
});

it("closes only by its own button when the background is disabled", async () => {
  const { user } = renderInApp(<Terms isDisabledClickingBackground />);
  await user.click(screen.getByText("Read"));
  const dialog = await screen.findByRole("dialog", { name: "Our Terms" });
  await user.keyboard("{Escape}");
  // The parent of the dialog element is the container that receives clicks beside the window.
  await user.click(dialog.parentElement as HTMLElement);
  expect(dialog).toBeInTheDocument();

  await user.click(screen.getByText("Close"));
  await waitFor(() => expect(dialog).not.toBeInTheDocument());
});

// The cast lets a key through that the type forbids. For either one the host finds no file and
// must not leave an empty window.
it.each(["default", "unheardOf"])("draws nothing for the key %s", (key) => {
  renderInApp(<DialogHost dialog={[true, key as DialogKey]} closeDialog={() => {}} />);
  expect(screen.queryByRole("dialog")).not.toBeInTheDocument();
});

it("has one file for each key, and no other", () => {
  // Strips the folders and the ending, so `/src/ui/dialogs/registry/rawHTMLDialog.dialog.tsx`
  // becomes "rawHTMLDialog". A missing file fails the comparison just as a file without a key
  // does.
  const builtKeys = Object.keys(import.meta.glob("/src/**/*.dialog.tsx")).map((path) => path.replace(/^.*\/|\.dialog\.tsx$/g, ""));
  expect(builtKeys.toSorted()).toEqual(registryKeys.toSorted());
});

it("gives the page its touch action back when the last dialog goes, however it goes", () => {
  const { style } = document.body;
  style.touchAction = "pan-y";
  // Two screens and a persisted dialog share one count. Each may add one to it at most, however
  // often it opens.
  const [first, second] = [1, 2].map(() => renderHook(useDialogState, { wrapper: MemoryRouter }));
  const persisted = renderHook(() => usePersistedDialogState());

  // The first screen counts once for its two dialogs, since it stays open in between, and the
  // second makes it 2. Closing the first twice takes off one, so 1 is left and panning stays off.
  act(() => first.result.current.openDialog([true, "deleteCustomer"]));
  act(() => first.result.current.openDialog([true, "deleteLocation"]));
  act(() => second.result.current.openDialog([true, "rawHTMLDialog"]));
  act(() => first.result.current.closeDialog());
  act(() => first.result.current.closeDialog());
  expect(style.touchAction).toBe("none");

  // The count goes up to 2, the unmounting brings it down to 1, and the last closing to 0, which
  // restores "pan-y".
  act(() => persisted.result.current.open());
  second.unmount();
  expect(style.touchAction).toBe("none");
  act(() => persisted.result.current.close());
  expect(style.touchAction).toBe("pan-y");
});

it("closes when the path changes below a screen that stays", async () => {
  const { user, goTo } = renderInApp(<Terms />);
  await user.click(screen.getByText("Read"));
  await screen.findByText("Our Terms");
  // The screen itself stays mounted here, so it is the change of path that closes the dialog.
  await goTo("/elsewhere");
  expect(screen.queryByRole("dialog")).toBeNull();
});
