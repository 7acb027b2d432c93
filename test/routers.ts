/*
 * Opens a router's page among the device screens and works its forms and row menus as a user
 * would. Fields are found by label and filled at once by change events, while options, buttons and
 * menu entries go through clicks of the `user` that the opened page returns.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect } from "vitest";
import { deviceScreens } from "./devicePage";
import { openScreens } from "./screens";

/** A page of the router at one of the cidery's locations: `openRouter("farmhouse", "configure-lan")`. */
export function openRouter(location: "farmhouse" | "press-house" | "farm-shop", page: string) {
  return openScreens(deviceScreens, { path: `/customers/cidery/${location}/device/${location}-router/${page}` });
}

/** By its label, whether or not that is marked as required. */
export function field(label: string, scope = document.body) {
  // A label reading "Name *" is compared as "Name".
  return within(scope).getByLabelText((text) => text.replace(/\s*\*$/, "") === label, { selector: "input, [role=combobox]" });
}

export function fill(values: Record<string, string>, scope?: HTMLElement) {
  // Nothing is awaited here, so the fields must already be drawn: `field` throws if no label
  // matches, or several.
  for (const [label, value] of Object.entries(values)) fireEvent.change(field(label, scope), { target: { value } });
}

export async function choose(user: UserEvent, label: string, option: string, scope?: HTMLElement) {
  await user.click(field(label, scope));
  // The option is sought on the whole screen, not in `scope`, as its list may open elsewhere.
  await user.click(await screen.findByRole("option", { name: option }));
}

/**
 * The text may stand in an element inside the button, hence the climb.
 */
export const buttonReading = (text: string) => screen.getByText(text, { selector: "button, button *" }).closest("button") as HTMLElement;

/** Waits until the button is there and enabled. */
export async function pressButton(user: UserEvent, text: string) {
  await waitFor(() => expect(buttonReading(text)).toBeEnabled());
  await user.click(buttonReading(text));
}

export async function openRowMenu(user: UserEvent, cellText: string) {
  const row = (await screen.findByText(cellText)).closest("[role=row]") as HTMLElement;
  // Throws unless the row holds exactly one button.
  await user.click(within(row).getByRole("button"));
}

export async function chooseInRow(user: UserEvent, cellText: string, action: string) {
  await openRowMenu(user, cellText);
  await user.click(await screen.findByRole("menuitem", { name: action }));
}
