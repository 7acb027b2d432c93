/*
 * Runs `MultiSelectElement` inside a `FormV2` and checks two outcomes: the ids passed to
 * `onChange`, and whether the form gets saved. `openForm` mounts both with the same three options
 * and returns a spy for each outcome.
 */
import { screen, waitFor, within } from "@testing-library/react";
import type { ComponentProps } from "react";
import { expect, it, vi } from "vitest";
import { FormV2 } from "~/ui/form/FormV2";
import { renderInApp } from "~test/render";
import { MultiSelectElement } from "./MultiSelectElement";
import type { SelectOption } from "./selection";

/**
 * "up" is split by "down", so grouping has something to gather, and the disabled option sits in
 * the group of an enabled one.
 */
const options: SelectOption[] = [
  { id: "a", value: "a", label: "Attic", groupId: "up" },
  { id: "b", value: "b", label: "Basement", groupId: "down" },
  { id: "c", value: "c", label: "Closet", groupId: "up", disabled: true },
];

/**
 * `rooms` may hold bare ids or whole entries. `props` are spread last and so override the
 * defaults.
 */
function openForm(rooms: unknown[], props: Partial<ComponentProps<typeof MultiSelectElement>> = {}) {
  const changed = vi.fn();
  const saved = vi.fn();
  const { user } = renderInApp(
    <FormV2 defaultValues={{ rooms }} onSuccess={saved}>
      <MultiSelectElement name="rooms" label="Rooms" options={options} onChange={(all) => changed(all.map(({ id }) => id))} {...props} />
      <button type="submit">Save</button>
    </FormV2>,
  );
  return { user, changed, saved };
}

// "Select all" fills only an empty selection: with ["a"] it clears, even though "b" is still free.
// The disabled "c" stays when "a" is added to it and can be removed by a click, but with
// `disabledValues` it is not added.
it.each([
  { before: [], click: "select-all", disabledValues: false, after: ["a", "b", "c"] },
  { before: [], click: "select-all", disabledValues: true, after: ["a", "b"] },
  { before: ["a"], click: "select-all", disabledValues: true, after: [] },
  { before: ["c"], click: "a", disabledValues: true, after: ["c", "a"] },
  { before: ["a", "c"], click: "c", disabledValues: true, after: ["a"] },
])("$before with a click on $click becomes $after", async ({ before, click, disabledValues, after }) => {
  const { user, changed } = openForm(before, { disabledValues });
  await user.click(screen.getByLabelText("Rooms"));
  await user.click(screen.getByTestId(`MultiSelectOption-${click}`));
  expect(changed.mock.calls).toEqual([[after]]);
  // The list stays open after a choice, so that several can follow.
  expect(screen.getByRole("listbox")).toBeVisible();
});

it("gathers each group under one header, and the keyboard passes over disabled options", async () => {
  const groups = [
    { id: "up", label: "Upstairs" },
    { id: "down", label: "Downstairs" },
  ];
  // "Select all" would otherwise be the first entry and take one of the two arrow presses below.
  const { user, changed } = openForm([], { groups, selectAll: false });
  await user.click(screen.getByLabelText("Rooms"));
  expect(within(screen.getByRole("group", { name: "Upstairs" })).getAllByRole("option")).toHaveLength(2);
  // The gathered order is a, c, b: the first press lands on "a", the second skips "c" and lands on
  // "b".
  await user.keyboard("{ArrowDown}{ArrowDown}{Enter}");
  expect(changed).toHaveBeenLastCalledWith(["b"]);
  expect(screen.getByText("1 groups selected")).toBeVisible();
});

// Of the four values, "gone" gets no chip, "a" fills the limit of one, and "b" and "c" make up the
// "+2". The only cancel icon belongs to "a", which is at index 1 of the value but first among the
// chips, so counting chips would remove "gone".
it("counts the chips beyond the limit and removes the right entry past one that is no option", async () => {
  const { user, changed } = openForm([{ id: "gone", label: "Gone" }, ...options], { expandTags: true, limitTags: 1 });
  expect(screen.queryByText("Gone")).toBeNull();
  expect(screen.getByText("+2")).toBeVisible();
  await user.click(screen.getByTestId("CancelIcon"));
  expect(changed).toHaveBeenLastCalledWith(["gone", "b", "c"]);
});

it("refuses an empty required field", async () => {
  const { user, saved } = openForm([], { required: true });
  await user.click(screen.getByText("Save"));
  expect(await screen.findByText("This field is required")).toBeVisible();
  // Checked after the message has appeared, when the refusal is already known.
  expect(saved).not.toHaveBeenCalled();
});

it("lets it pass with disableEmptyValidation", async () => {
  const { user, saved } = openForm([], { required: true, disableEmptyValidation: true });
  await user.click(screen.getByText("Save"));
  await waitFor(() => expect(saved).toHaveBeenCalled());
});

it("saves nothing while an entry is being chosen, and forgets a text that is left", async () => {
  const { user, changed, saved } = openForm([]);
  const field = screen.getByLabelText("Rooms");
  // The list is open but nothing is highlighted, so Enter neither chooses Attic nor sends the
  // form.
  await user.type(field, "attic{Enter}");
  expect(saved).not.toHaveBeenCalled();
  await user.tab();
  expect(field).toHaveValue("");
  expect(changed).not.toHaveBeenCalled();
  // Typing starts with a click, which opens the list. Escape closes it, and with no text left
  // Enter may send the form again.
  await user.type(field, "{Escape}{Enter}");
  await waitFor(() => expect(saved).toHaveBeenCalled());
});
