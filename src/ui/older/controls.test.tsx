/*
 * Tests the older controls as a user meets them, through clicks, keys and the resulting path or
 * style. Each test renders through `renderInApp`. Those about ripples call `controlTime` before
 * rendering and then move the clock on with `passTime`, so that the timers can be checked at exact
 * moments.
 */
import Box from "@mui/material/Box";
import { fireEvent, screen } from "@testing-library/react";
import type { SyntheticEvent } from "react";
import { expect, it, vi } from "vitest";
import { controlTime, currentPath, passTime, renderInApp } from "~test/render";
import { IconButton } from "./IconButton";
import { LegacyButton } from "./LegacyButton";
import { LinkCardv2 } from "./LinkCardv2";
import { Type } from "./Type";

it("a button submits its form only when its type says so", async () => {
  // Stops the browser's own form submission, leaving just the call to count.
  const submit = vi.fn((event: SyntheticEvent) => event.preventDefault());
  const { user } = renderInApp(
    <form onSubmit={submit}>
      <LegacyButton>Add</LegacyButton>
      <IconButton iconVariant="trash" aria-label="Remove" />
      <LegacyButton type="submit">Save</LegacyButton>
    </form>,
  );
  // HTML makes a button without a type a submit button, so the first two would count as well if
  // the controls set no type of their own.
  for (const button of screen.getAllByRole("button")) await user.click(button);
  expect(submit).toHaveBeenCalledOnce();
});

it("a loading button shows progress in place of its content, and only looks disabled but can't be pressed", async () => {
  const save = vi.fn();
  const { user } = renderInApp(
    <LegacyButton isLoading onClick={save}>
      Save
    </LegacyButton>,
  );
  await user.keyboard("{Tab}{Enter}");
  expect(screen.getByRole("button")).toHaveFocus();
  expect(save).not.toHaveBeenCalled();
  expect(screen.queryByText("Save")).toBeNull();
  expect(screen.getByRole("button")).toContainElement(screen.getByTestId("progress"));
  // The disabled look is a class on the wrapper; the button element itself stays enabled, which
  // lets it keep the focus.
  expect(screen.getByRole("button")).toBeEnabled();
  expect(screen.getByRole("button").parentElement).toHaveClass("Button", "disabled");
});

it.each([
  { name: "a link button", link: <LegacyButton linkTo="/next">Go</LegacyButton>, path: "/next" },
  {
    name: "a disabled link button",
    link: (
      <LegacyButton linkTo="/next" disabled>
        Go
      </LegacyButton>
    ),
    path: "/",
  },
  { name: "an icon link", link: <IconButton linkTo="/next">Go</IconButton>, path: "/next" },
  { name: "a link card", link: <LinkCardv2 linkTo={{ pathname: "/next", state: 1 }}>Go</LinkCardv2>, path: "/next" },
  { name: "a disabled link card", link: <LinkCardv2 linkTo="disabled">Go</LinkCardv2>, path: "/" },
])("$name leads to $path", ({ link, path }) => {
  renderInApp(link);
  // `fireEvent` dispatches the click whatever `pointer-events` says, so the disabled rows show
  // that the element itself leads nowhere.
  fireEvent.click(screen.getByText("Go"));
  expect(currentPath()).toBe(path);
});

it("ripples go together, two seconds after the last release", async () => {
  controlTime();
  const { user } = renderInApp(<LegacyButton>Add</LegacyButton>);
  const ripples = () => document.querySelectorAll(".Ripple > span");
  await user.click(screen.getByText("Add"));
  await passTime(1500);
  await user.click(screen.getByText("Add"));
  await passTime(1000);
  // At 2500ms the first release is more than two seconds old, but the second, at 1500ms, restarted
  // the wait, so both circles are still there. They go at 3500ms.
  expect(ripples()).toHaveLength(2);
  await passTime(1000);
  expect(ripples()).toHaveLength(0);
});

it("an icon button keeps its click from the row, and ripples for a second from the first click", async () => {
  controlTime();
  const [openRow, remove] = [vi.fn(), vi.fn()];
  renderInApp(
    <Box onClick={openRow}>
      <IconButton iconVariant="trash" aria-label="Remove" onClick={remove} />
    </Box>,
  );
  const ripple = () => document.querySelector(".IconButton__ripple");
  fireEvent.click(screen.getByLabelText("Remove"));
  await passTime(500);
  fireEvent.click(screen.getByLabelText("Remove"));
  expect(ripple()).not.toBeNull();
  // This brings the clock to 1000ms. Had the second click restarted the timer, the ripple would
  // stay until 1500ms.
  await passTime(500);
  expect(ripple()).toBeNull();
  expect(remove).toHaveBeenCalledTimes(2);
  expect(openRow).not.toHaveBeenCalled();
});

it.each([
  { props: { weight: "x-bold", size: "xx-large" }, style: { fontWeight: "700", fontSize: "32px" } },
  { props: { variant: "h2", weight: "light" }, style: { fontWeight: "300", fontSize: "24px" } },
  { props: { variant: "h9", weight: "heavy", size: "huge" }, style: { fontWeight: "300", fontSize: "16px" } },
])("type with $props is set in $style", ({ props, style }) => {
  // In the last row none of the names is known, so the text keeps the default weight and size.
  renderInApp(<Type {...props}>Rack</Type>);
  expect(screen.getByText("Rack")).toHaveStyle(style);
});
