/*
 * Drives the video wall pages through the rendered app against a simulated service, then checks
 * the requests sent and the records stored. openWall opens a stored wall, or a new one for an
 * empty id, and returns a save that waits for a given message; enter and place fill in the fields.
 * Many tests first make the service refuse, hold or delay a route and let it go on later, so the
 * order of these calls is part of what they test.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { queryClient } from "~/services/queryClient";
import { barSystem, CONTROLLER, castlineWrites, findGroup, openSportsBar, SPORTS_BAR, storedDisplay, storedGroup } from "~test/castline";
import { fakePhoneShell } from "~test/phoneShell";
import { controlTime, currentPath, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";

const STORED_BEZEL = [1210, 1230, 680, 700];

/**
 * Looked up at each call, so a check after a save sees the wall as it is then.
 */
const storedWall = () => barSystem().config.walls[0];
const bezelOf = (name: string) => storedDisplay(name).settings.vidwall.moninfo;
const enter = (field: HTMLElement, value: string | number) => fireEvent.change(field, { target: { value: String(value) } });
/**
 * A receiver is chosen by its group's id, not by its name.
 */
const place = async (position: string, name: string) => enter((await findGroup(position)).getByLabelText("Receiver"), storedGroup(name).id);

async function openWall(id: number | "" = storedWall().id) {
  const { user } = openSportsBar(`settings/castline/video-walls/${id}`);
  await screen.findByText("a1");
  async function save(message: string) {
    const button = screen.getByText("Save").closest("button") as HTMLElement;
    // A click on a disabled button would do nothing, and the test would then wait in vain for the
    // message.
    await waitFor(() => expect(button).toBeEnabled());
    await user.click(button);
    await screen.findByText(message);
  }
  return { user, save };
}

it("builds a wall with a bezel correction, and refuses one receiver at two positions", async () => {
  const { user, save } = await openWall("");
  enter(screen.getByLabelText(/Video Wall Name/), "Side wall");
  enter(screen.getByLabelText("Layout"), 3);
  await place("a1", "Bar TV");
  await place("c3", "Bar TV");
  await save("Cannot have the same receiver in different positions");
  // The duplicate is found before any request, so nothing has been written.
  expect(castlineWrites()).toEqual([]);

  await place("c3", "Booth TV");
  await user.click(screen.getByLabelText("Enable Bezel Correction"));
  enter((await findGroup("TV Outer Dimensions")).getByLabelText("WIDTH (mm)"), 1000);
  enter((await findGroup("TV Screen Dimensions")).getByLabelText("HEIGHT (mm)"), 550);
  await save("Video Wall created");
  // The cells go out row by row: c3 of a 3x3 wall is 2 * 3 + 2 = 8, the last of nine. Positions
  // that were never filled go out as 0.
  expect(barSystem().config.walls[1]).toMatchObject({
    settings: { name: "Side wall", width: 3, height: 3 },
    associations: { group_rx: [storedGroup("Bar TV").id, 0, 0, 0, 0, 0, 0, 0, storedGroup("Booth TV").id] },
  });
  // The outer width stands second and the screen height third; the two dimensions left blank
  // become 0.
  expect(bezelOf("Booth TV")).toEqual([0, 1000, 550, 0]);
  await waitFor(() => expect(currentPath()).toBe(`${SPORTS_BAR}/settings/castline`));
});

it("keeps the layout being edited through a refresh, and sends back what was not touched", async () => {
  // Makes b2 null rather than 0, to show that the save keeps the two apart.
  storedWall().associations.group_rx[3] = null;
  const [first, , third] = storedWall().associations.group_rx;
  const { user, save } = await openWall();
  // The stored bezel has to arrive before the edit, or the test would not cover its being sent
  // back.
  await screen.findByDisplayValue("1230");
  await user.click((await findGroup("a2")).getByLabelText("Enable Display"));
  // Changes the name behind the form's back. The page's read is static, so invalidating must not
  // replace what is being edited.
  storedWall().settings.name = "Renamed";
  await queryClient.invalidateQueries();

  await save("Video Wall updated");
  // The name is the form's own, not "Renamed", and the unchanged size is left out. a2, switched
  // off, becomes 0 while b2 stays null.
  expect(service.bodies("PUT /v1/castline/vidwall")).toEqual([
    {
      deviceId: CONTROLLER,
      vidwallId: storedWall().id,
      settings: { name: "Main wall" },
      associations: { group_rx: [first, 0, third, null] },
    },
  ]);
  expect(bezelOf("Wall 1")).toEqual(STORED_BEZEL);
});

it.each([
  { read: "has failed", disturb: service.refuse },
  { read: "still runs", disturb: service.hold },
])("leaves the bezel alone while its read $read", async ({ disturb }) => {
  // Set before the page opens, so that the first read of the bezel is already hit. A correction
  // that isn't known must not be overwritten with zeros.
  disturb("GET /v1/castline/video_rx");
  const { save } = await openWall();
  await save("Video Wall updated");
  expect(castlineWrites()).toEqual(["PUT vidwall"]);
});

it("clears the bezel when it is switched off", async () => {
  const { user, save } = await openWall();
  await user.click(await screen.findByLabelText("Enable Bezel Correction"));
  await save("Video Wall updated");
  // Two displays with four numbers each make eight zeros.
  expect(["Wall 1", "Wall 4"].flatMap(bezelOf)).toEqual(Array(8).fill(0));
});

it("creates a wall without a correction in one write, and lists it at once, to be opened when the controller reports it", async () => {
  controlTime();
  // The controller reports the new wall only after 20 seconds, so the list has to show it from
  // what was sent.
  service.pace.reportSeconds = 20;
  const { save } = await openWall("");
  enter(screen.getByLabelText(/Video Wall Name/), "Side wall");
  await place("a1", "Bar TV");
  await save("Video Wall created");
  expect(castlineWrites()).toEqual(["POST vidwall"]);
  expect((await findGroup("Side wall")).getByText("2x2")).toBeVisible();
  // Until the report there is no edit link for the new wall.
  expect(screen.queryByLabelText("Edit Side wall")).toBeNull();
  await passTime(61_000);
  await screen.findByLabelText("Edit Side wall");
  // The reported wall has to replace the entry made at creation, not stand beside it.
  expect(screen.getAllByLabelText("Side wall")).toHaveLength(1);
});

it("frees a receiver of the correction that it brings to an existing wall without one", async () => {
  // With all four positions off, Wall 2 becomes the only receiver, and the wall has no correction
  // of its own to give it.
  storedWall().associations.group_rx = [0, 0, 0, 0];
  const { save } = await openWall();
  await place("a1", "Wall 2");
  await save("Video Wall updated");
  expect(bezelOf("Wall 2")).toEqual([0, 0, 0, 0]);
});

it("leaves the wall alone that a receiver came from, while the new one is not listed", async () => {
  service.pace.reportSeconds = 20;
  // The wall is created, but writing the bezel fails, so the first save ends halfway.
  const accept = service.refuse("PUT /v1/castline/video_rx");
  const { user, save } = await openWall("");
  enter(screen.getByLabelText(/Video Wall Name/), "Side wall");
  await place("a2", "Wall 1");
  await user.click(screen.getByLabelText("Enable Bezel Correction"));
  enter((await findGroup("TV Outer Dimensions")).getByLabelText("WIDTH (mm)"), 1000);
  await save("Video Wall creation failed");
  // The bezel could be written now, yet the save still fails, because the controller has not
  // reported the new wall.
  accept();
  await save("Video Wall creation failed");
  service.world.clock.advance(20_000);
  await save("Video Wall created");
  // Three saves have made only one new wall, and the old one is still there.
  expect(barSystem().config.walls.map(({ settings }) => settings.name)).toEqual(["Main wall", "Side wall"]);
  expect(bezelOf("Wall 1")).toEqual([0, 1000, 0, 0]);
});

// The first route fails before the wall exists, the second after. In both cases trying again must
// end with one new wall.
it.each(["POST /v1/castline/vidwall", "PUT /v1/castline/video_rx"])(
  "keeps a new wall's layout after a refused %s, and creates it once",
  async (route) => {
    const accept = service.refuse(route);
    const { user, save } = await openWall("");
    enter(screen.getByLabelText(/Video Wall Name/), "Side wall");
    await place("a2", "Bar TV");
    await user.click(screen.getByLabelText("Enable Bezel Correction"));
    enter((await findGroup("TV Outer Dimensions")).getByLabelText("WIDTH (mm)"), 1000);
    await save("Video Wall creation failed");
    accept();
    await save("Video Wall created");
    // Leaves out the wall that was there from the start; a2 is the second cell.
    expect(barSystem().config.walls.slice(1)).toMatchObject([{ associations: { group_rx: [0, storedGroup("Bar TV").id, 0, 0] } }]);
    expect(bezelOf("Bar TV")).toEqual([0, 1000, 0, 0]);
  },
);

it("opens a wall that is being saved only when the save has ended", async () => {
  const { user } = openSportsBar("settings/castline");
  await user.click(await screen.findByLabelText("Edit Main wall"));
  await screen.findByDisplayValue("1230");
  enter(screen.getByLabelText(/Video Wall Name/), "Big wall");
  // Held only after the page has loaded, so that just the save is stuck.
  const release = service.hold("PUT /v1/castline/vidwall");
  const button = screen.getByText("Save").closest("button") as HTMLElement;
  await waitFor(() => expect(button).toBeEnabled());
  await user.click(button);
  await waitFor(() => expect(castlineWrites()).toEqual(["PUT vidwall"]));
  await user.click(screen.getByLabelText("navigate back"));
  await user.click(await screen.findByLabelText("Edit Main wall"));
  // The heading is there while the save still runs; the form follows after the release, and so
  // starts from the new name.
  await screen.findByText("Video Wall Settings");
  release();
  await screen.findByText("a1");
  expect(screen.getByLabelText(/Video Wall Name/)).toHaveValue("Big wall");
});

it("shows a large wall by quarters, and leaves a quarter that is gone", async () => {
  // This version gets number fields for rows and columns instead of the presets.
  changeDevice(CONTROLLER, { castlineVersion: "mixed" });
  const { user, save } = await openWall();
  enter(screen.getByLabelText("Rows"), 6);
  enter(screen.getByLabelText("Columns"), 5);
  await user.click(await screen.findByText("Bottom Right"));
  await place("f5", "Bar TV");
  // 9 is out of range, so the message appears and the grid stays at five columns, with f5 in view.
  enter(screen.getByLabelText("Columns"), 9);
  await screen.findByText("1-8");
  expect(screen.getByText("f5")).toBeVisible();

  // One column leaves no right half, so the view returns to the top left quarter.
  enter(screen.getByLabelText("Columns"), 1);
  await screen.findByText("a1");
  expect(screen.queryByText("Top Right")).toBeNull();
  await save("Video Wall updated");
  // Six rows of one column: a1 and b1 keep their receivers, the four new rows are 0, and Bar TV
  // went with column five.
  expect(storedWall().associations.group_rx).toEqual([storedGroup("Wall 1").id, storedGroup("Wall 3").id, 0, 0, 0, 0]);
});

it.each([
  { means: "a refusal", hinder: service.refuse },
  { means: "a lost answer", hinder: service.loseAnswer },
])("stays when the wall can't be deleted for $means, and frees its receivers when it can", async ({ hinder }) => {
  // After a lost answer the wall is already gone, so the second try meets a 404, which
  // deleteVideoWall takes as done.
  const mend = hinder("DELETE /v1/castline/vidwall");
  const { user } = await openWall();
  for (const message of [/^Unable to delete video wall/, "Video Wall deleted"]) {
    await user.click(await screen.findByText("delete"));
    // The page and the dialog both say "delete"; the selector picks the dialog's submit button.
    await user.click(await screen.findByText("delete", { selector: "[type=submit], [type=submit] *" }));
    await screen.findByText(message);
    await waitFor(() => expect(screen.queryByText("Delete Video Wall?")).toBeNull());
    mend();
  }
  await screen.findByText("No Video Walls have been created");
  expect(storedGroup("Wall 1").associations.vidwall).toBe(0);
});

it("keeps a wall id from the address out of the other query fields", async () => {
  openSportsBar(`settings/castline/video-walls/${encodeURIComponent("1&deviceId=other")}`);
  await screen.findByText("The video wall could not be read.");
  // The whole text has to arrive as the wall's id, without its "&" starting a second deviceId.
  expect(service.requests("GET /v1/castline/vidwall")[0].query).toEqual({ deviceId: CONTROLLER, vidwallId: "1&deviceId=other" });
});

it("edits a position in a dialog in the phone shell", async () => {
  // The shell has to be in place before the page renders.
  fakePhoneShell("ios");
  const { user, save } = await openWall();
  await user.click(screen.getByText("b1"));
  await screen.findByText("b1 settings");
  await user.click(screen.getByLabelText("Enable Display"));
  await user.click(screen.getByText("close"));
  await save("Video Wall updated");
  // b1 is cell 1 * 2 + 0 = 2 in a wall two columns wide.
  expect(storedWall().associations.group_rx[2]).toBe(0);
});
