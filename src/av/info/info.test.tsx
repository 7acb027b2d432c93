/*
 * Drives the controller's details page against a fake service that holds a sports bar's system,
 * and checks both what the page shows and what was written. `openInfo` opens the page and unfolds
 * the main wall; its `pair` then chooses a source in a given select. Replies are shaped with
 * `service.hold`, `service.refuse` and `service.answer` before the action that needs them. Tests
 * that want another starting state change the stored system before they open the page.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { ResponseCode } from "~/services/serviceAnswer";
import { barSystem, CONTROLLER, castlineWrites, findGroup, openSportsBar, SPORTS_BAR, storedDisplay, storedGroup } from "~test/castline";
import { currentPath } from "~test/render";
import { service } from "~test/service";

const PAGE = `device/${CONTROLLER}/details`;

/**
 * A receiver of the unfolded wall has two selects, in page order: [0] is in the receivers' section
 * and [1] under the wall.
 */
const sourcesOf = (name: string) => screen.getAllByLabelText(`Source of ${name}`);
const shownSources = (name: string) => sourcesOf(name).map(({ textContent }) => textContent);

async function openInfo() {
  const { user } = openSportsBar(PAGE);
  // The wall's receivers are mounted only once it is unfolded, so without this click they would
  // have one select each.
  await user.click(await screen.findByLabelText("Main wall receivers"));
  async function pair(select: HTMLElement, source: string) {
    await user.click(select);
    await user.click(await screen.findByText(source, { selector: "[role=option], [role=option] *" }));
    // Waits until the menu has gone, so that its options cannot be matched by a later search.
    await waitFor(() => expect(document.querySelector("[role=listbox]")).toBeNull());
  }
  return { user, pair };
}

it("shows a receiver's new source at once, and takes it back when it is refused", async () => {
  const { pair } = await openInfo();
  // The answer is held back until `release()`, which proves that the label below changes before
  // the service replies.
  const release = service.hold("PUT /v1/castline/group_rx");
  await pair(sourcesOf("Booth TV")[0], "None");
  expect(shownSources("Booth TV")).toEqual(["None"]);
  release();
  await screen.findByText("Receiver source updated");
  expect(storedGroup("Booth TV").associations.paired_tx).toBe(0);

  service.refuse("PUT /v1/castline/group_rx");
  await pair(sourcesOf("Booth TV")[0], "Signage player");
  await screen.findByText("Receiver source update failed");
  await waitFor(() => expect(shownSources("Booth TV")).toEqual(["None"]));
  // Choosing from the menus must not have opened the receiver's page, although React passes those
  // clicks on to the row.
  expect(currentPath()).toBe(`${SPORTS_BAR}/${PAGE}`);
});

it("gives a wall's source to its receivers, and judges their wall mode by the new source", async () => {
  const { pair } = await openInfo();
  await pair(sourcesOf("Main wall")[0], "Signage player");
  await screen.findByText("Video Wall updated");
  await waitFor(() => expect(shownSources("Wall 2")).toEqual(["Signage player", "Signage player"]));
  // Booth TV is not on the wall, so it keeps its source.
  expect(shownSources("Booth TV")).toEqual(["Cable box"]);

  await pair(sourcesOf("Wall 2")[1], "Cable box");
  await waitFor(() => expect(shownSources("Wall 2")).toEqual(["Cable box", "Cable box"]));
  // The cable box is no longer the wall's source, so wall mode is switched off, and that write
  // must come before the new pairing.
  expect(castlineWrites()).toEqual(["PUT vidwall", "PUT video_rx", "PUT group_rx"]);
  expect(storedDisplay("Wall 2").settings.vidwall.enabled).toBe(false);

  await pair(sourcesOf("Wall 2")[0], "Signage player");
  await waitFor(() => expect(shownSources("Wall 2")).toEqual(["Signage player", "Signage player"]));
  // The source matches the wall's again, which switches wall mode back on.
  expect(storedDisplay("Wall 2").settings.vidwall.enabled).toBe(true);
});

it("labels a wall's receivers by their positions, past an empty one", async () => {
  // Empties the second of four cells. With two columns, positions 0, 2 and 3 remain as a1, b1 and
  // b2; closing the gap would wrongly give a1, a2 and b1.
  barSystem().config.walls[0].associations.group_rx[1] = 0;
  await openInfo();
  const labels = (await findGroup("Main wall")).getAllByText(/^[a-h]\d$/);
  expect(labels.map(({ textContent }) => textContent)).toEqual(["a1", "b1", "b2"]);
  // While the wall has a source, its own rows leave this note out, so three receivers give three
  // notes and not six.
  expect(screen.getAllByText("Video Wall: Main wall")).toHaveLength(3);
});

it("filters by state, and leaves an unconnected unit inert", async () => {
  // An index of -1 makes the unit unconnected, and the page shows it as ID 0.
  storedGroup("Patio TV").settings.index = -1;
  const { user } = await openInfo();
  await user.click(screen.getByLabelText("filter results: All"));
  await user.click(await screen.findByText("Offline"));
  expect(screen.queryByText("Booth TV")).toBeNull();
  expect(screen.getByText("ID: 0")).toBeVisible();
  expect(screen.getByLabelText("Reboot Patio TV")).toBeDisabled();
  expect(sourcesOf("Patio TV")[0]).toHaveAttribute("aria-disabled", "true");
});

it("reboots a unit the way its own page does, says a failure, and opens that page", async () => {
  const { user } = await openInfo();
  service.refuse("POST /v1/castline/unit/reboot");
  await user.click(screen.getByLabelText("Reboot Booth TV"));
  expect(await screen.findByRole("dialog")).toHaveTextContent("Booth TV");
  await user.click(screen.getByText("Yes"));
  await screen.findByText("Device couldn't be rebooted, please try again.");
  // The request carries the unit's own device id, not the controller's.
  expect(service.bodies("POST /v1/castline/unit/reboot")).toEqual([{ deviceId: "sports-bar-booth" }]);
  // The dialog closes after a failure too.
  await waitFor(() => expect(screen.queryByText("Reboot Unit?")).toBeNull());

  // The status text is a bare part of the row, so this click goes through the row's handler and
  // not the name's link.
  await user.click((await findGroup("Booth TV")).getByText("connected"));
  expect(currentPath()).toBe(`${SPORTS_BAR}/device/sports-bar-booth/details`);
});

// A reply without walls means that there are none, null means a failed read, and a wall without
// settings must not keep the next one from showing.
it.each([
  [{}, "No Video Walls have been created"],
  [{ vidWalls: null }, "Unable to talk to the device"],
  [{ vidWalls: [{ id: 8 }, { id: 9, settings: { name: "Big wall" } }] }, "Big wall"],
])("with the walls %j says %s", async (walls, text) => {
  service.answer("GET /v1/castline/vidwalldetails", { message: { code: ResponseCode.SUCCESS }, ...walls });
  openSportsBar(PAGE);
  expect(await screen.findByText(text)).toBeInTheDocument();
});

it("does not take a failed read of the walls for having none", async () => {
  // `refuse` returns a function that ends the refusal, so that the reload can succeed.
  const mend = service.refuse("GET /v1/castline/vidwalldetails");
  const { user } = openSportsBar(PAGE);
  await screen.findByText("Unable to talk to the device");
  mend();
  await user.click(screen.getByText("Reload"));
  await findGroup("Main wall");
});

it("sends two quick choices one after the other", async () => {
  const { pair } = await openInfo();
  const release = service.hold("PUT /v1/castline/group_rx");
  await pair(sourcesOf("Booth TV")[0], "None");
  await pair(sourcesOf("Booth TV")[0], "Signage player");
  // The second choice is already made, but its write waits for the answer to the first.
  expect(castlineWrites()).toHaveLength(1);
  release();
  // The later choice has to be the one that is stored in the end.
  await waitFor(() => expect(storedGroup("Booth TV").associations.paired_tx).toBe(storedGroup("Signage player").id));
});
