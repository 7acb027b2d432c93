/*
 * Tests the page parts together inside the app's own providers: tab names, the back arrow, chips
 * by window size, title editing and key sequences. Tests that depend on the pause between keys
 * take control of time first and then let 300 ms pass, which is longer than the 225 ms that a key
 * sequence stays open.
 */
import { screen, waitFor } from "@testing-library/react";
import { useState } from "react";
import { useForm } from "react-hook-form";
import { expect, it, vi } from "vitest";
import { controlTime, currentPath, passTime, renderInApp } from "~test/render";
import { BaseLayout } from "./BaseLayout";
import { PageBase } from "./PageBase";
import { PageTitle } from "./PageTitle";
import { PageTitleEditable } from "./PageTitleEditable";
import { Placeholder } from "./Placeholder";
import { useKeySequence } from "./useKeySequence";

it("a page names the browser's tab while it is shown, and its arrow goes back", async () => {
  const { user, goTo, unmount } = renderInApp(
    <BaseLayout page="device">
      <PageBase page="outlets" title="Outlets">
        <Placeholder title="No outlets" />
      </PageBase>
    </BaseLayout>,
    { path: "/device" },
  );
  expect(document.title).toBe("Outlets · Velmora");
  // The selector also proves the nesting: layout, page and placeholder each carry their id.
  expect(document.querySelector("#layout-device #layout-outlets #Placeholder_errorTitle")).toHaveTextContent("No outlets");
  await goTo("/outlets");
  await user.click(screen.getByLabelText("navigate back"));
  await waitFor(() => expect(currentPath()).toBe("/device"));
  // Unmounting must take the page's name back out, leaving the application's name alone.
  unmount();
  expect(document.title).toBe("Velmora");
});

// Of the two plans one is never drawn, so a wide window shows a single chip; a phone shows none.
it.each([
  { phone: false, chips: ["Care"] },
  { phone: true, chips: [] },
])("with phone $phone the plan chips are $chips", ({ phone, chips }) => {
  renderInApp(<PageTitle title="Pier 7" plans={[{ name: "Orrin Connect" }, { name: "Care" }]} />, { phone });
  expect(screen.queryAllByTestId("subscription-plan-chip").map((chip) => chip.textContent)).toEqual(chips);
});

/**
 * Plays the owner of an editable title: it keeps the name and ends the edit on both save and
 * discard. With `hasOwnForm` the form lives here and outlasts each edit, which is the case where
 * an old draft could come back.
 */
function Rename({ hasOwnForm }: { hasOwnForm: boolean }) {
  const [name, setName] = useState("Router");
  const [isEditing, setIsEditing] = useState(false);
  const form = useForm<{ name: string }>({ mode: "onChange" });
  function save(values: { name: string }) {
    setName(values.name);
    setIsEditing(false);
  }
  return (
    <>
      <PageTitleEditable
        name="name"
        value={name}
        editMode={isEditing}
        methods={hasOwnForm ? form : undefined}
        onSuccess={save}
        onDiscard={() => setIsEditing(false)}
      />
      <input type="button" value="Rename" onClick={() => setIsEditing(true)} />
    </>
  );
}

it.each([{ hasOwnForm: false }, { hasOwnForm: true }])(
  "a title forgets a discarded name and saves the next (%o)",
  async ({ hasOwnForm }) => {
    controlTime();
    const { user } = renderInApp(<Rename hasOwnForm={hasOwnForm} />);
    await user.click(screen.getByDisplayValue("Rename"));
    // Typed without a click on the field, so it arrives there only if the edit took the focus.
    await user.keyboard("x");
    // Without this pause the sequence would be "x", "Escape", which doesn't match a lone Escape.
    await passTime(300);
    await user.keyboard("{Escape}");
    expect(screen.getByRole("heading")).toHaveTextContent(/^Router$/);

    await user.click(screen.getByDisplayValue("Rename"));
    expect(screen.getByRole("textbox")).toHaveFocus();
    // The text is added to what the field holds. Had the draft survived, the result would be
    // "Routerx 2", which the anchored pattern below rejects.
    await user.type(screen.getByRole("textbox"), " 2{Enter}");
    expect(await screen.findByRole("heading")).toHaveTextContent(/^Router 2$/);
  },
);

it("a title that is being saved can't be discarded, so that its end closes no later edit", async () => {
  // Replaced once saving starts, so that the test decides when the save ends.
  let endSave = () => {};
  const save = () => new Promise<void>((resolve) => (endSave = resolve));
  const onDiscard = vi.fn();
  const { user } = renderInApp(<PageTitleEditable name="name" value="Router" editMode onSuccess={save} onDiscard={onDiscard} />);
  await user.type(screen.getByRole("textbox"), " 2{Enter}");
  // A disabled cancel button shows that the save is under way; pressing Escape earlier would be a
  // normal discard.
  await waitFor(() => expect(screen.getByLabelText("Cancel")).toBeDisabled());
  await user.keyboard("{Escape}");
  expect(onDiscard).not.toHaveBeenCalled();
  endSave();
  await waitFor(() => expect(screen.getByLabelText("Cancel")).toBeEnabled());
});

/**
 * The trigger closes over `command`, so it reports an outdated text unless the newest trigger is
 * called.
 */
function Console({ run, clear }: { run: (command: string) => void; clear: () => void }) {
  const [command, setCommand] = useState("");
  useKeySequence([{ keys: ["Enter"], trigger: () => run(command) }]);
  return (
    <>
      <input aria-label="Command" value={command} onChange={(event) => setCommand(event.target.value)} />
      <button type="button" onClick={clear} />
    </>
  );
}

it("a key sequence sees the newest state, needs a pause before it, and leaves Enter to buttons", async () => {
  const [run, clear] = [vi.fn(), vi.fn()];
  controlTime();
  const { user } = renderInApp(<Console run={run} clear={clear} />);
  await user.type(screen.getByLabelText("Command"), "p");
  await passTime(300);
  // The first Enter runs the command. The second follows within the gap and makes a sequence of
  // two, which matches nothing, so `run` is called once.
  await user.keyboard("{Enter}{Enter}");
  await user.tab();
  await passTime(300);
  // The focus is now on the button, so this Enter clicks it and the key sequence ignores it.
  await user.keyboard("{Enter}");
  expect(run.mock.calls).toEqual([["p"]]);
  expect(clear).toHaveBeenCalledOnce();
});
