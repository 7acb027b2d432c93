/*
 * Opens a site's device list in the workspace and drives it by row id, as a table or as the
 * phone's cards. `choose` and `apply` build on the functions that open a menu, while `selectedIds`
 * reads the outcome from the document.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect } from "vitest";
import { gridRow } from "./grid";
import { openWorkspace } from "./workspace";

/** The Devices tab of "harbour/boathouse" or another site, once its rows or cards are drawn. */
export async function openDeviceList(site = "harbour/boathouse", { phone = false } = {}) {
  const app = openWorkspace(`/customers/${site}/devices`, { phone });
  // One drawn row or card ends the wait, so a site without devices would time out here.
  await waitFor(() => expect(document.querySelector("[data-id]")).not.toBeNull());
  const { user } = app;

  /** Opens the menu of a row or a card. */
  async function openMenu(deviceId: string) {
    await user.click(within(gridRow(deviceId)).getByLabelText(phone ? "More" : "actions_more"));
    return within(phone ? await screen.findByRole("dialog", { name: "Actions" }) : await screen.findByRole("menu"));
  }

  async function openBulkActions() {
    await user.click(await screen.findByRole("combobox", { name: /^Bulk Actions/ }));
    return within(await screen.findByRole("listbox"));
  }

  return {
    ...app,
    openMenu,
    openBulkActions,
    choose: async (deviceId: string, entry: string) => user.click((await openMenu(deviceId)).getByText(entry)),
    apply: async (action: string) => user.click((await openBulkActions()).getByText(action)),
    selectAll: () => user.click(screen.getByLabelText("Select all rows")),
    async select(...deviceIds: string[]) {
      // `gridRow` throws for an id that is not drawn, so each row must be in view when its turn
      // comes.
      for (const id of deviceIds) await user.click(within(gridRow(id)).getByLabelText("Select row"));
    },
  };
}

/**
 * The ids come in document order, not in the order of selection, and only from rows that are
 * drawn.
 */
export const selectedIds = () => [...document.querySelectorAll<HTMLElement>("[data-id][aria-selected=true]")].map((row) => row.dataset.id);

export const findDialog = async (name: string) => within(await screen.findByRole("dialog", { name }));
