/*
 * Helpers for tests that work through rows, buttons and menus, and then check what reached the
 * local service. The first half acts on the drawn page; `storedEndUser`, `followLetter` and
 * `writes` look at the service behind it.
 */
import { screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect } from "vitest";
import { endUsersOf } from "~service/client-services/endUsers.routes";
import { gridRow } from "./grid";
import { service } from "./service";

export const USERS = "/v1/connect/velmoraconnectusers";
export const INVITATIONS = "/v1/accounts/automation/invitations";

/** A user of the sample customer "wrenfield", by the first part of the address. */
export const storedEndUser = (name: string) =>
  endUsersOf(service.world, "wrenfield").find(({ username }) => username.startsWith(`${name}@`));

export const button = (name: string | RegExp) => screen.getByRole("button", { name });
export const box = (name: string) => screen.getByRole("checkbox", { name });
export const dialogGone = () => waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());

/**
 * The button is looked up afresh for the click, since a render during the wait may have replaced
 * it.
 */
export async function pressWhenEnabled(user: UserEvent, name: string) {
  await waitFor(() => expect(button(name)).toBeEnabled());
  await user.click(button(name));
}

export async function chooseRowAction(user: UserEvent, rowId: string, label: string) {
  await user.click(await waitFor(() => within(gridRow(rowId)).getByRole("button", { name: "More" })));
  // A menu item can be drawn while it is still marked as disabled, so its presence alone isn't
  // enough for the click.
  await waitFor(() => expect(screen.getByRole("menuitem", { name: label })).not.toHaveAttribute("aria-disabled", "true"));
  await user.click(screen.getByRole("menuitem", { name: label }));
}

export async function rowActions(user: UserEvent, rowId: string) {
  const more = within(await waitFor(() => gridRow(rowId))).queryByRole("button", { name: "More" });
  // A row without a "More" button offers no actions, which is an answer and not an error.
  if (!more) return [];
  await user.click(more);
  const labels = screen.getAllByRole("menuitem").map((entry) => entry.textContent);
  // Closes the menu again, so that its items aren't found by a later query.
  await user.keyboard("{Escape}");
  return labels;
}

/** Opens the link of a letter, the latest unless told otherwise, and answers the HTTP status. */
export async function followLetter(position = -1) {
  // A negative position counts from the end: 0 is the first letter, -1 the latest.
  return (await fetch(service.world.outbox.at(position)?.link ?? "")).status;
}

/** The writes sent so far, in their order. */
export const writes = () =>
  service.requests().flatMap(({ method, path }) => (method === "GET" || !path.startsWith("/v") ? [] : `${method} ${path}`));
