/*
 * Drives `GroupSelect` inside a `LegacyForm` with real clicks and typing, and judges it by the
 * tile order on screen and by what the form hands over when saved. `openForm` draws `Page` and
 * returns the simulated user with `expectSaved`, which presses "Save" itself. `Page` keeps the
 * items in state, so that "Refresh" can swap them under a mounted field.
 */
import Chip from "@mui/material/Chip";
import { screen, waitFor } from "@testing-library/react";
import { useState } from "react";
import { expect, it, vi } from "vitest";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { controlTime, passTime, renderInApp } from "~test/render";
import { LegacyForm } from "../../older/form/LegacyForm";
import { GroupSelect } from "./GroupSelect";
import type { GroupItem } from "./groupItems";

const person = (name: string, more?: Partial<GroupItem>): GroupItem => ({ value: name, name, content: name, ...more });
const tiles = () => screen.queryAllByRole("checkbox").map((box) => box.closest("label")?.textContent);

function Page({ first, later, saved }: { first: GroupItem[]; later: GroupItem[]; saved: (users: unknown) => void }) {
  const [items, setItems] = useState(first);
  return (
    <LegacyForm onSubmit={(values) => saved(values.users)}>
      <GroupSelect name="users" displayName="Users" items={items} required />
      <SubmitButton>Save</SubmitButton>
      <button type="button" onClick={() => setItems(later)}>
        Refresh
      </button>
    </LegacyForm>
  );
}

function openForm(first: GroupItem[], later = first) {
  const saved = vi.fn();
  const { user } = renderInApp(<Page first={first} later={later} saved={saved} />);
  async function expectSaved(values: string[]) {
    await user.click(screen.getByText("Save"));
    // Looks at the last call alone, so one test can save several times.
    await waitFor(() => expect(saved).toHaveBeenLastCalledWith(values));
  }
  return { user, expectSaved };
}

// Zed ranks 1 (ticked, disabled), bea and Cy 2, Abe 3. "Cy" precedes "bea" because names compare
// by character code, capitals first. The tick on bea moves nothing, as order follows the ticks of
// the last search.
it("orders tiles once, and reports a ticked disabled item only until the first change", async () => {
  const { user, expectSaved } = openForm([
    person("Abe", { disabled: true }),
    person("bea"),
    person("Cy"),
    person("Zed", { selected: true, disabled: true }),
  ]);
  await expectSaved(["Zed"]);
  await user.click(screen.getByText("bea"));
  expect(tiles()).toEqual(["Zed", "Cy", "bea", "Abe"]);
  await expectSaved(["bea"]);
});

it("adds only what the search found, and lists it first afterwards", async () => {
  controlTime();
  const onChange = vi.fn();
  const { user, expectSaved } = openForm([person("Abe", { onChange }), person("Zed", { email: "z@Harbour.test", onChange })]);
  expect(screen.getByText("Save")).toBeDisabled();
  const search = screen.getByPlaceholderText("Search Users");
  await user.type(search, "hARB");
  await passTime(500);
  await user.click(screen.getByText("Add All"));
  // One call without arguments: Zed was found by its email whatever the case, and Abe, filtered
  // out, heard nothing.
  expect(onChange.mock.calls).toEqual([[]]);

  // Adds to the text already there, making "hARBx".
  await user.type(search, "x");
  await passTime(500);
  expect(screen.getByText("No Results")).toBeVisible();
  await user.clear(search);
  await passTime(500);
  expect(tiles()).toEqual(["Zed", "Abe"]);
  await expectSaved(["Zed"]);
});

// No time passes between typing and click, so a pending search that was not flushed would leave
// Abe shown and ticked too.
it("adds only what the typed text finds, also before the search has run", async () => {
  controlTime();
  const { user, expectSaved } = openForm([person("Abe"), person("Zed")]);
  await user.type(screen.getByPlaceholderText("Search Users"), "z");
  await user.click(screen.getByText("Add All"));
  await expectSaved(["Zed"]);
});

it("keeps the items and ticks that it began with, and draws their latest content", async () => {
  const { user, expectSaved } = openForm(
    [person("Abe"), person("Bea")],
    [person("Bea", { content: "Bea Roth", selected: true }), person("Cy")],
  );
  await user.click(screen.getByText("Abe"));
  await user.click(screen.getByText("Refresh"));
  // Abe stays though the new list lacks him, Cy never enters, and Bea's new `selected` is ignored.
  expect(tiles()).toEqual(["Abe", "Bea Roth"]);
  await expectSaved(["Abe"]);
});

it("leaves a control inside a tile its click", async () => {
  const edit = vi.fn();
  // A clickable `Chip` is a div with the button role, which a label does not spare by itself.
  const { user } = openForm([person("Abe", { content: <Chip label="Edit" onClick={edit} /> })]);
  await user.click(screen.getByText("Edit"));
  expect(edit).toHaveBeenCalledOnce();
  expect(screen.getByRole("checkbox")).not.toBeChecked();
});
