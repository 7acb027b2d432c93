/*
 * Drives the amplifier pages against a simulated service and checks both what the screen shows and
 * what was stored or sent. Most cases use the hall amplifier with its two zones, Foyer and Cinema;
 * one uses an amplifier without zones. Changes made directly to the simulated system or its
 * answers stand for other users and other firmware.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { findLabelled, hallSystem, hallUnit, openAtHall } from "~test/amplifiers";
import { columnTexts, gridRow } from "~test/grid";
import { currentPath } from "~test/render";
import { changeDevice, service } from "~test/service";

const UNIT_WRITE = "PUT /v1/castline/unit";

type User = ReturnType<typeof openAtHall>["user"];

/**
 * The menu is the last button of a row, behind any control in the other cells. The rowId is the
 * grid's key: an index from 0 on the details page, but the zone number from 1 on the configuration
 * page.
 */
async function openMenu(user: User, rowId: number) {
  await user.click(within(gridRow(rowId)).getAllByRole("button").at(-1) as HTMLElement);
  await screen.findByText("Edit Zone");
}

it("shows channels, zones and inputs, and changes their sources", async () => {
  const { user } = openAtHall("hall-amp/details");
  const cinema = await findLabelled("Cinema");
  expect(cinema.getByText("RRight").parentElement).toHaveTextContent("7");
  expect((await cinema.findByText("Unused")).parentElement).toHaveTextContent("5");
  expect(screen.getByTestId("sub-out-card-1")).toHaveAccessibleName("Sub out 1, in use");
  expect(screen.getByTestId("sub-out-card-2")).toHaveAccessibleName("Sub out 2, free");
  await waitFor(() => expect(columnTexts("zoneConfiguration")).toEqual(["2.1", "4.1"]));

  await user.click(screen.getByRole("combobox", { name: "Source of Foyer" }));
  await user.click(await screen.findByRole("option", { name: "Hall amplifier input 2" }));
  await screen.findByText("Receiver source updated.");
  // The screen's message alone would not prove the write, so the pairing is also looked up in the
  // system.
  expect(hallSystem().all("group_rx")[0].associations.paired_tx).toBe(hallSystem().all("group_tx")[1].id);

  await user.click(await screen.findByRole("combobox", { name: "Type of input 2" }));
  await user.click(await screen.findByRole("option", { name: "Optical" }));
  await screen.findByText("Settings updated");
  expect(hallSystem().all("audio_tx")[1].settings.source).toEqual(["optical"]);
});

it("edits and deletes the zone of the row, in whatever order the controller lists them", async () => {
  // Reversing the receivers makes a row's index differ from its zone's position in the unit.
  service.intercept("GET /v1/castline/receivers", async (_request, pass) => {
    const { receivers } = await (await pass()).json();
    return Response.json({ receivers: receivers.reverse() });
  });
  const { user } = openAtHall("hall-amp/details");
  await waitFor(() => expect(columnTexts("zoneName")).toEqual(["Cinema", "Foyer"]));
  // Row 0 is now Cinema, the last zone of the unit, so it may be deleted. Matching by index would
  // have offered no deletion here, since Foyer stands at position 0.
  await openMenu(user, 0);
  await user.click(screen.getByText("Delete Zone"));
  await waitFor(() => expect(columnTexts("zoneName")).toEqual(["Foyer"]));
  // One write, which keeps the remaining type.
  expect(service.bodies(UNIT_WRITE)).toEqual([{ deviceId: "hall-controller", unitId: hallUnit().id, settings: { zoneconfig: ["2p1"] } }]);

  await openMenu(user, 0);
  await user.click(screen.getByText("Edit Zone"));
  expect(currentPath()).toMatch(new RegExp(`/amp-zone/${hallSystem().all("audio_rx")[0].id}$`));
});

it("deletes nothing when a colleague has added a zone behind the last", async () => {
  const { user } = openAtHall("hall-amp/zone-configuration");
  await waitFor(() => expect(columnTexts("channelsUsed")).toEqual(["1 - 2", "3 - 8"]));
  // Changed only after the page has shown two zones, so its menu still offers to delete zone 2.
  // The deletion reads the unit afresh, finds that zone at position 1 while the last is now 2, and
  // throws before it writes.
  hallSystem().setZones(hallUnit(), ["2p1", "5p1sub", "bridge2p0"]);
  await openMenu(user, 2);
  await user.click(screen.getByText("Delete Zone"));
  await screen.findByText("Unable to delete zone");
  expect(service.bodies(UNIT_WRITE)).toEqual([]);
  // The failed command still reads the unit again, which brings in the colleague's zone.
  expect(columnTexts("zone")).toEqual(["1", "2", "3"]);
  expect(screen.getByText("Create Zone")).toHaveAttribute("aria-disabled", "true");
});

// Follows the whole path: the link card, the empty prompt, then the editor.
it("leads from an amplifier without zones to the editor", async () => {
  const { user } = openAtHall("spare-amp/configure");
  await user.click(await screen.findByText("Create, edit and delete zones"));
  await user.click(await screen.findByText("add zone"));
  await screen.findByText("Select an Amplifier");
});

it("asks for a newer controller firmware in place of the zones", async () => {
  // Just below 4.2.0, the minimum that applies when the widget names none.
  changeDevice("hall-controller", { firmware: "4.1.9" });
  openAtHall("hall-amp/details");
  expect(await screen.findByText("Update Now")).toHaveAttribute("href", expect.stringContaining("hall-controller/update-firmware"));
  expect(screen.queryByText("Amp Channels")).toBeNull();
  // Nor were they drawn while the firmware was still unknown.
  expect(service.requests("GET /v1/castline/unit")).toEqual([]);
});
