/*
 * Opens addresses under one location that point at records of another, in the whole workspace. A
 * routine or a settings page is expected to lead to the location that owns it, while a command is
 * expected to stay unopened.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { currentPath } from "~test/render";
import { openWorkspace } from "~test/workspace";

const PIER = "/customers/harbour/pier-7";
const MANOR = "/customers/ashgrove/manor";
const SCHEDULE = "categories/control-automation/automation-project-settings/manor-main/backup_schedule";

// The first two cases keep the rest of the path and change only customer and location. The room
// case stays in the location and falls back to its unassigned rooms.
it.each([
  { page: "routines/manor-main/1", leadsTo: `${MANOR}/routines/manor-main/1` },
  { page: SCHEDULE, leadsTo: `${MANOR}/${SCHEDULE}` },
  { page: "room-management/gallery", leadsTo: `${PIER}/room-management/unassigned` },
])("leads from $page, which belongs to another location, to $leadsTo", async ({ page, leadsTo }) => {
  openWorkspace(`${PIER}/${page}`);
  await waitFor(() => expect(currentPath()).toBe(leadsTo));
});

it("doesn't open another location's command", async () => {
  openWorkspace(`${PIER}/client-services/commands/fix-music/edit`);
  await screen.findByText("The command could not be found.");
});
