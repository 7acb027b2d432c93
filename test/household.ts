/*
 * Opens client service pages of one home and works their controls, found by element id, by row
 * text or inside a dialog.
 */
import { screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect } from "vitest";
import { openWorkspace } from "./workspace";

export const HOME = "/customers/underhill/underhill-home";

/** A page below the client services of the sample family's home. */
export const openHousehold = (page: string) => openWorkspace(`${HOME}/client-services${page}`);

/**
 * Throwing instead of returning null lets `waitFor` in `clickId` try again until the element
 * appears.
 */
export function byId(id: string) {
  const element = document.getElementById(id);
  if (!element) throw new Error(`Nothing has the id ${id}`);
  return element;
}

/** Waits until it is there and enabled. */
export async function clickId(user: UserEvent, id: string) {
  await waitFor(() => expect(byId(id)).toBeEnabled());
  // Looked up afresh, since a redraw may have replaced the element that passed the wait.
  await user.click(byId(id));
}

export const rowOf = async (text: string) => within((await screen.findByText(text)).closest("tr") as HTMLElement);

export async function answerDialog(user: UserEvent, button = /confirm|yes|ok/i) {
  // Exactly one button of the dialog may match the pattern; with two matches the query fails, and
  // the caller must pass a narrower one.
  await user.click(await within(await screen.findByRole("dialog")).findByRole("button", { name: button }));
  // Returns once the question is gone, so the next step does not meet the old dialog.
  await waitFor(() => expect(screen.queryByText(/^Are you sure|^Run Command/)).toBeNull());
}
