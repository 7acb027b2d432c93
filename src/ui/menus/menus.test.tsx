/*
 * Checks the menus by what a user sees and presses: what a choice runs and reports, what closes a
 * list and where the focus goes. The cases go through `renderInApp`, except the one that hands new
 * options to a mounted split button and the last, which computes a side from plain numbers.
 */
import Dialog from "@mui/material/Dialog";
import { fireEvent, render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { describe, expect, it, vi } from "vitest";
import { button } from "~test/buttons";
import { currentPath, renderInApp } from "~test/render";
import { ThemeModeProvider } from "../theme/ThemeModeProvider";
import { Filter, FilterOption } from "./Filter";
import { Menu } from "./Menu";
import { MenuItem } from "./MenuItem";
import { SplitButton } from "./SplitButton";
import { sideWithRoom } from "./steadySide";

const primary = () => screen.getByTestId("split-button-primary");

describe("SplitButton", () => {
  /** A leading "-" disables an option. */
  const optionsOf = (labels: string) => labels.split(" ").map((label) => ({ label: label.replace("-", ""), disabled: label[0] === "-" }));

  it("chooses by keyboard without running, then runs the choice", async () => {
    const [handleClick, onChange] = [vi.fn(), vi.fn()];
    const { user } = renderInApp(<SplitButton options={["Sine", "Pink"]} handleClick={handleClick} onChange={onChange} />);
    await user.click(button("select button option"));
    // The list opens with the focus on the selected Sine, so one arrow press reaches Pink.
    await user.keyboard("{ArrowDown}{Enter}");
    expect(onChange).toHaveBeenCalledExactlyOnceWith("Pink", 1);
    expect(screen.queryByRole("menu")).toBeNull();
    expect(button("select button option")).toHaveFocus();

    await user.click(primary());
    // The count also covers the choosing above: had that run the option, there would be two calls.
    expect(handleClick).toHaveBeenCalledExactlyOnceWith("Pink", 1);
  });

  // Each row starts with C chosen at index 2. The first finds it by label at 1; the second has
  // lost it and takes D, which stands at 2; the third keeps it though it is disabled; the fourth
  // moves the first usable place from 0 to 1, which drops the choice; the fifth has no index 2
  // left.
  it.each([
    { options: "A C B", shown: "C", isDisabled: false },
    { options: "A B D", shown: "D", isDisabled: false },
    { options: "A B -C", shown: "C", isDisabled: true },
    { options: "-A B C", shown: "B", isDisabled: false },
    { options: "A B", shown: "A", isDisabled: false },
  ])("with C chosen of A B C, shows $shown once the options are $options", async ({ options, shown, isDisabled }) => {
    const user = userEvent.setup({ delay: null });
    const { rerender } = render(<SplitButton optionsV2={optionsOf("A B C")} />, { wrapper: ThemeModeProvider });
    await user.click(button("select button option"));
    await user.click(screen.getByText("C"));
    // The same mounted button gets the new options, so its choice survives. A fresh render would
    // have none to keep.
    rerender(<SplitButton optionsV2={optionsOf(options)} />);
    expect(primary()).toHaveTextContent(shown);
    expect(primary()).toHaveProperty("disabled", isDisabled);
  });

  it("keeps its name when a phone shows only the icon, and has no arrow for one option", () => {
    renderInApp(<SplitButton iconsOnlyForMobile optionsV2={[{ label: "Reboot", startIcon: <svg /> }]} />, { phone: true });
    // `getByRole` throws when it finds two buttons, so this line also proves that there is no
    // arrow.
    expect(screen.getByRole("button")).toHaveAccessibleName("Reboot");
    expect(primary()).toBeEnabled();
    expect(screen.queryByText("Reboot")).toBeNull();
  });
});

describe("Filter", () => {
  const options = [<FilterOption key={1} label="Week" value="7d" />, <FilterOption key={2} label="All" />];

  // An option without a `value` reports an empty object, yet its label still appears on the
  // button.
  it.each([
    { label: "Week", choice: { filter: "7d", value: "Week" } },
    { label: "All", choice: {} },
  ])("reports and shows $label", async ({ label, choice }) => {
    const onChange = vi.fn();
    const { user } = renderInApp(
      <Filter defaultSelection="Day" onChange={onChange}>
        {options}
      </Filter>,
    );
    await user.click(button("filter results: Day"));
    await user.click(screen.getByText(label));
    expect(onChange).toHaveBeenCalledExactlyOnceWith(choice);
    expect(button(`filter results: ${label}`)).toHaveTextContent(label);
  });

  it("closes on Escape, on a press outside and by its button, and leaves its dialog open", async () => {
    const closeDialog = vi.fn();
    const { user } = renderInApp(
      <Dialog open onClose={closeDialog}>
        <p>Elsewhere</p>
        <Filter defaultSelection="Day">{options}</Filter>
      </Dialog>,
    );
    // Functions, so that each way runs in its own turn, after the list has been opened again. The
    // last presses the opening button: a list that closed on the press alone would be opened again
    // by the click.
    const ways = [
      () => user.keyboard("{Escape}"),
      () => user.click(screen.getByText("Elsewhere")),
      () => user.click(button("filter results: Day")),
    ];
    for (const close of ways) {
      await user.click(button("filter results: Day"));
      // Keys go to the focused element, so Escape starts from inside the list.
      expect(screen.getByRole("menuitem", { name: "Week" })).toHaveFocus();
      await close();
      expect(screen.queryByRole("menu")).toBeNull();
    }
    expect(closeDialog).not.toHaveBeenCalled();
  });
});

it("Menu closes for an item and follows its link, but not for a disabled one", async () => {
  const [edit, remove] = [vi.fn(), vi.fn()];
  const { user } = renderInApp(
    <Menu>
      <MenuItem label="Delete" disabled onClick={remove} />
      <MenuItem label="Edit" linkTo="/edit" onClick={edit} />
    </Menu>,
  );
  await user.click(button("More Actions"));
  // `fireEvent` sends the click straight to the element, where user-event refuses one whose style
  // has `pointer-events: none`.
  fireEvent.click(screen.getByText("Delete"));
  // The menu is still open and the focus has passed over Delete, so Enter acts on Edit.
  expect(screen.getByText("Edit")).toHaveFocus();

  await user.keyboard("{Enter}");
  expect(currentPath()).toBe("/edit");
  // `getByText` throws if the item is gone, so this expects it hidden but still in the document.
  expect(screen.getByText("Edit")).not.toBeVisible();
  expect(edit).toHaveBeenCalledOnce();
  expect(remove).not.toHaveBeenCalled();
});

// In a window of 800 a list wants 320 below the field. A field at 440 ends at 480 and leaves
// exactly 320, which is enough; one at 500 leaves 260, less than the 500 above it.
it.each([
  { top: 100, side: "bottom" },
  { top: 440, side: "bottom" },
  { top: 500, side: "top" },
])("a list that is picked from while one types stands at the $side of a field at $top, however long it is", ({ top, side }) => {
  expect(sideWithRoom({ top, bottom: top + 40 }, 800)).toBe(side);
});
