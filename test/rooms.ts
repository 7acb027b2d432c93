import { screen, waitFor, within } from "@testing-library/react";
import { expect } from "vitest";
import { automationSiteOf } from "~service/automation/automationSites";
import { service } from "./service";
import { openWorkspace } from "./workspace";

export const siteOf = (locationId: string) => automationSiteOf(service.world, locationId);

export const roomPath = (locationId: string, roomId = "") => `/customers/ashgrove/${locationId}/room-management/${roomId}`;

/** The Rooms tab at one of the Ashgrove sites, once a room is shown and all is read. */
export async function openRoom(locationId: string, roomId?: string, { phone = false } = {}) {
  const app = openWorkspace(roomPath(locationId, roomId), { phone });
  await screen.findByTestId("details-room-name-input");
  await waitFor(() => expect(screen.queryByRole("progressbar")).toBeNull());

  /** Presses a button, of the dialog if one is open, as soon as it is enabled. */
  async function press(name: string) {
    const button = await waitFor(() => {
      const found = within(screen.queryByRole("dialog") ?? document.body).getByRole("button", { name });
      expect(found).toBeEnabled();
      return found;
    });
    await app.user.click(button);
  }
  return { ...app, press };
}
