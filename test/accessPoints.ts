/*
 * Opens the access points of a site, finds their cards and bands, and saves edits. The openers
 * build on each other: `editAccessPoints` goes through `openAccessPoints`, and `saveAccessPoints`
 * expects a page that is already being edited.
 */
import { screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect } from "vitest";
import { press } from "./buttons";
import { openWifi } from "./wifi";

// By selector: a query by role takes seconds among so many fields.
function group(scope: ParentNode, name: string) {
  // The name stands between double quotes in the selector, so it must not contain one. Of several
  // matches the first is taken.
  const found = scope.querySelector<HTMLElement>(`[role=group][aria-label="${name}"]`);
  if (!found) throw new Error(`No group "${name}" is drawn`);
  return found;
}

export const card = (name: string) => within(group(document, name));

/** A select of one band of a card. */
export const bandSelect = (name: string, band: string, label: string) =>
  within(group(group(document, name), band)).getByLabelText<HTMLSelectElement>(label);

export async function openAccessPoints(locationId: string, family?: string) {
  const opened = openWifi(locationId);
  await screen.findByTestId("AccessPointsFormToolbar");
  if (family) await opened.user.selectOptions(screen.getByLabelText("Wireless Family"), family);
  return opened;
}

export async function editAccessPoints(locationId: string, family?: string) {
  const opened = await openAccessPoints(locationId, family);
  await press(opened.user, "Edit Access Points");
  // Waits for the cards, so a test can call `card` or `bandSelect` at once; those don't wait.
  await screen.findAllByTestId("accessPointsCard");
  return opened;
}

export async function answerDialog(user: UserEvent, name: string) {
  await user.click(within(await screen.findByRole("dialog")).getByRole("button", { name }));
  // Until the dialog has gone, a query could still find its buttons.
  await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
}

export async function saveAccessPoints(user: UserEvent) {
  await press(user, "Save");
  await answerDialog(user, "Confirm");
}
