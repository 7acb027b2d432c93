/*
 * Drives the routines list, a routine's page and the gallery through a whole workspace, and checks
 * both what the screen shows and which requests reach the test service. Most cases open an
 * address, act as a user, then compare request bodies or texts. Records changed before the
 * workspace opens come with its first read, and later changes only with a further read. A hold has
 * to be set before the action whose request it is to catch, and its release is called once the
 * state in between has been checked. The two tables at the top test plain functions without a
 * page.
 */
import { act, screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { describe, expect, it } from "vitest";
import { routinesOf } from "~service/automation/routines.routes";
import { browserClocks, setBrowserClock } from "~test/clock";
import { columnTexts } from "~test/grid";
import { controlTime, passTime } from "~test/render";
import { siteOf } from "~test/rooms";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { truncateSeparatedList } from "./list/truncateSeparatedList";
import { parseMoment } from "./page/controlRules";
import type { RoutineSectionRecord } from "./routine";

/**
 * The first two make up the workspace address of the list, while PATH is the service's address for
 * the same controller's routines. A single routine adds its number to PATH, as in PATH/1, and its
 * commands go to PATH/1/command.
 */
const MANOR = "/customers/ashgrove/manor";
const LIST = "categories/control-automation/routines";
const PATH = "/v1/keystead/routines/manor-main";
/**
 * Looks the button up at once and throws when it is not there yet, so a caller first waits for
 * something that appears along with it.
 */
const press = (user: UserEvent, name: string) => user.click(screen.getByRole("button", { name }));

/**
 * Takes part of the select's name, as a regular expression, but the option's full name. The option
 * is awaited because the menu is only rendered after the click.
 */
async function choose(user: UserEvent, select: string, option: string) {
  await user.click(screen.getByRole("combobox", { name: new RegExp(select) }));
  await user.click(await screen.findByRole("option", { name: option }));
}

// At font size 10 a character counts as 6 wide, so 11 characters give a column of 66, which just
// holds "Lamp,Fan,TV". With 10 characters "Lamp,Fan" still fits, and ", +1" is added without being
// counted against the width. The first entry stays whole even where it is too long, as "Lamp" in 3
// characters shows.
it.each([
  ["Lamp,Fan,TV", 6, "Lamp, +2"],
  ["Lamp,Fan,TV", 3, "Lamp, +2"],
  ["Lamp,Fan,TV", 10, "Lamp,Fan, +1"],
  ["Lamp,Fan,TV", 11, "Lamp,Fan,TV"],
  ["Chandelier", 3, "Chandelier"],
])("%s in %i characters is %s", (input, characters, text) =>
  expect(truncateSeparatedList({ input, fontSize: 10, columnWidth: characters * 6 })).toBe(text),
);

// The number of digits has to match the kind: a date takes eight and a datetime twelve. Seven
// digits, or a datetime without its time, give undefined and not a guessed moment.
it.each([
  ["date", "2026015", undefined],
  ["date", "20260105", "01-05 00:00"],
  ["datetime", "20260105", undefined],
  ["datetime", "202601052230", "01-05 22:30"],
] as const)("reads the %s %s as %s", (kind, value, text) => expect(parseMoment(kind, value)?.format("MM-DD HH:mm")).toBe(text));

describe("the list", () => {
  it("switches and deletes routines, and tells of it in the feed", async () => {
    const { user } = await openWorkspace(`${MANOR}/${LIST}`);
    const feed = await screen.findByText("Activity Feed");
    // The list has already been read by now, so this holds back the read that follows the switch.
    // Everything up to the release happens while the page waits for that answer.
    const release = service.hold(`GET ${PATH}`);
    // The second click of the pair lands while the first change is under way and must not switch
    // the routine back, hence exactly one PATCH below.
    await user.dblClick(await screen.findByLabelText("Enable Good Night"));
    await screen.findByText("Good Night was disabled");
    expect(service.requests(`PATCH ${PATH}`)).toHaveLength(1);
    expect(feed).toBeVisible();
    release();
    // The gallery button serves as the sign that the page has finished reading, so the deletion
    // starts from a settled list.
    await waitFor(() => expect(screen.getByText("Routines Gallery")).toBeEnabled());

    // Refuses only routine 2 and lets the other deletion through. The refusal is an error in the
    // body of an answer with status 200, so the page has to look into the body and not only at the
    // status.
    service.intercept(`DELETE ${PATH}`, ({ body }, pass) =>
      (body as { routineId: number }).routineId === 2 ? Response.json({ error: "busy" }) : pass(),
    );
    await user.click(screen.getByLabelText("Select all routines"));
    await choose(user, "Bulk Actions", "Delete Routines");
    await user.click(await screen.findByRole("button", { name: "Apply" }));
    const question = screen.getByRole("dialog", { name: "Delete Routines" });
    expect(question).toHaveTextContent("Good Night and Welcome Home");
    await user.click(within(question).getByText("Confirm"));

    await screen.findByText("There was an error deleting selected routines. Welcome Home");
    await screen.findByText("Good Night was deleted");
    // The refused routine stays in the table, but its selection is gone, so a second bulk action
    // would not include it unnoticed.
    expect(columnTexts("name")).toEqual(["Welcome Home"]);
    expect(screen.getByLabelText("Select Welcome Home")).not.toBeChecked();
  });

  it("switches only what the search shows, and does not switch back while the controller reports its old state", async () => {
    // For 20 seconds after a change the controller still reports the old state, so the reads that
    // follow the PATCH say that the routine is enabled.
    service.pace.reportSeconds = 20;
    const { user } = await openWorkspace(`${MANOR}/${LIST}`);
    await screen.findByLabelText("Enable Good Night");
    // Both routines are selected before the search narrows the table to one. The single PATCH for
    // routine 2 at the end proves that hidden rows are left out of the bulk action.
    await user.click(screen.getByLabelText("Select all routines"));
    await user.type(screen.getByPlaceholderText("Search"), "welcome");
    await waitFor(() => expect(screen.queryByLabelText("Enable Good Night")).toBeNull());
    await choose(user, "Bulk Actions", "Disable Routines");
    await user.click(screen.getByRole("button", { name: "Apply" }));
    await waitFor(() => expect(screen.getByLabelText("Enable Welcome Home")).not.toBeChecked());
    // The switch is checked a second time after the page has settled, because it is the late read
    // with the old state that could turn it back.
    await waitFor(() => expect(screen.getByText("Routines Gallery")).toBeEnabled());
    expect(screen.getByLabelText("Enable Welcome Home")).not.toBeChecked();
    expect(service.bodies(`PATCH ${PATH}`)).toEqual([{ routineId: 2, enabled: false }]);
  });

  // The routine has four devices, and the count after the plus sign makes up for those not named:
  // one name and 3, or two names and 2.
  it.each([
    { width: 1360, text: "Hall light, +3" },
    { width: 1700, text: "Hall light,Porch light, +2" },
  ])("names the devices that a table $width wide has room for", async ({ width, text }) => {
    window.happyDOM.setViewport({ width, height: 800 });
    openWorkspace(`${MANOR}/${LIST}`);
    await screen.findByText(text);
  });

  it("changes between cards and table on a phone", async () => {
    // The viewport is set before the workspace opens, so that the first rendering already has the
    // phone's width.
    window.happyDOM.setViewport({ width: 390, height: 800 });
    const { user } = await openWorkspace(`${MANOR}/${LIST}`);
    await screen.findByLabelText("Enable Good Night");
    await press(user, "Table View Button");
    // The checkbox for selecting a row shows that the table has come, and the two category texts
    // below show that the cards are back, one for each routine.
    await screen.findByLabelText("Select Good Night");
    await press(user, "Card View Button");
    expect(await screen.findAllByText("CATEGORY: Comfort")).toHaveLength(2);
  });

  // Each place lacks routines for a different reason and has to name its own. The gallery is
  // disabled in all three, and neither the feed nor a general error may appear beside the reason.
  it.each([
    ["wystow/old-mill", /operating system does not support the Convenience/],
    ["wystow/gatehouse", /Routines Agent has been uninstalled/],
    ["ashgrove/duplex", /does not allow for the Convenience/],
  ])("says why %s has no routines", async (place, message) => {
    await openWorkspace(`/customers/${place}/${LIST}`);
    await screen.findByText(message);
    expect(screen.getByText("Routines Gallery")).toBeDisabled();
    expect(screen.queryByText(/Activity Feed|Unexpected error/)).toBeNull();
  });

  // A failed read says nothing about what the controller can do, so the page must show an error
  // with a reload and not the text for an empty or unsuitable controller. The two paths are
  // separate steps of the same chain of reads, each with its own message.
  it.each([
    { path: PATH, message: "Unexpected error fetching routines" },
    { path: "/v1/automation/controllers", message: "The routines could not be read." },
  ])("does not take a lost read of $path for a controller without routines", async ({ path, message }) => {
    const mend = service.disconnect(`GET ${path}`);
    const { user } = await openWorkspace(`${MANOR}/${LIST}`);
    await screen.findByText(message);
    expect(screen.queryByText(/No Routines loaded|does not allow|Activity Feed/)).toBeNull();
    // The connection has to be restored before the reload is pressed, or the second read would
    // fail like the first.
    mend();
    await press(user, "Reload");
    await screen.findByLabelText("Enable Good Night");
  });
});

describe("a routine's page", () => {
  const commands = () => service.bodies(`POST ${PATH}/1/command`);
  // Waits for exactly this many commands since the test began, then for the name field to be
  // enabled again, and returns the last body. The second wait keeps a test from going on while the
  // page is still busy with the command.
  async function sent(count: number) {
    await waitFor(() => expect(commands()).toHaveLength(count));
    await waitFor(() => expect(screen.getByLabelText("Routine Name")).toBeEnabled());
    return commands().at(-1);
  }

  // Returns the service's own control objects by their label, not copies, so assigning to one
  // changes what the next read delivers. If two controls had the same label, the later one would
  // win.
  const controlsOf = (sections: RoutineSectionRecord[] = []) =>
    Object.fromEntries(sections.flatMap(({ objects = [] }) => objects).map((control) => [control.label, control]));

  it("sends each control's value, with those that it is linked to", async () => {
    const { user } = await openWorkspace(`${MANOR}/routines/manor-main/1`);
    await user.click(await screen.findByLabelText("Also at weekends"));
    expect(await sent(1)).toEqual({
      id: "weekends",
      command: "SET_WEEKENDS",
      value: true,
      extraParameters: [{ name: "ZONE", value: "Local" }],
    });
    // With the weekends switched on, these parts must not be on the page, although the ZONE value
    // still went along as a linked parameter.
    expect(screen.queryByText(/Time zone|Diagnostics/)).toBeNull();

    // The field holds 15, so typing a 0 makes 150, which is brought down to the limit of 20 both
    // in the command and in the field.
    await user.type(screen.getByLabelText("Fade in seconds"), "0{Tab}");
    expect(await sent(2)).toMatchObject({ value: 20 });
    expect(screen.getByLabelText("Fade in seconds")).toHaveValue(20);

    // The typed text follows the existing "Front". The hyphen and the space are dropped, which
    // leaves "Frontabc".
    await user.type(screen.getByLabelText("Panel name"), "a-b c{Tab}");
    expect(await sent(3)).toMatchObject({ value: "Frontabc" });
  });

  it("takes the click that leaves a field, and sends that field's new value along", async () => {
    const release = service.hold(`POST ${PATH}/1/command`);
    const { user } = await openWorkspace(`${MANOR}/routines/manor-main/1`);
    // Backspace turns 15 into 1 and the 8 makes it 18. The click on the list then leaves the
    // field, which sends 18 as the first command, and that one is held.
    await user.type(await screen.findByLabelText("Fade in seconds"), "{Backspace}8");
    await user.click(screen.getByLabelText("Lights to dim"));
    await user.click(screen.getByText("Study"));
    await user.keyboard("{Escape}");
    release();
    // The list's command must carry FADE 18, though the answer to the first command had not
    // arrived when the list was changed. A parameter taken from the last read would still be 15.
    expect(await sent(2)).toMatchObject({ value: "1,3,5", extraParameters: [{ name: "FADE", value: 18 }] });
  });

  it("keeps a selected item that is no longer offered, and a number outside the limits that nobody has changed", async () => {
    const controls = controlsOf(routinesOf(siteOf("manor")).routines.get(1)?.sections);
    // Set before the workspace opens, so that the page starts from a number above the limit of 20
    // and a selection with an item 99 that is not among those offered.
    Object.assign(controls["Fade in seconds"], { value: 90 });
    Object.assign(controls["Lights to dim"], { value: "1,99,3" });
    const { user } = await openWorkspace(`${MANOR}/routines/manor-main/1`);
    await user.click(await screen.findByLabelText("Fade in seconds"));
    await user.tab();
    // Passing through the field sends the 90 as it was. The limit applies to what a user types,
    // not to a value that was there before.
    expect(await sent(1)).toMatchObject({ value: 90 });
    await user.click(screen.getByLabelText("Lights to dim"));
    await user.click(screen.getByText("Study"));
    await user.keyboard("{Escape}");
    // Study adds 5 to the selection. The offered items come first and 99 follows them, so "1,99,3"
    // becomes "1,3,5,99" and nothing is lost.
    expect(await sent(2)).toMatchObject({ value: "1,3,5,99" });
  });

  it("does not type over the user when it reads their last value back", async () => {
    const { user } = await openWorkspace(`${MANOR}/routines/manor-main/1`);
    const panelName = await screen.findByLabelText("Panel name");
    // Holds the read that follows the command, so that the user can type on before it arrives with
    // the older "Front1".
    const release = service.hold(`GET ${PATH}/1`);
    await user.type(panelName, "1{Tab}");
    await waitFor(() => expect(commands()).toHaveLength(1));
    await user.type(panelName, "2");
    // The new routine name marks the held read: once "Bedtime" is on the screen, its values have
    // been applied, and only then does the check of the field mean anything.
    Object.assign(routinesOf(siteOf("manor")).routines.get(1) ?? {}, { name: "Bedtime" });
    release();
    await screen.findByText("Bedtime");
    expect(panelName).toHaveValue("Front12");
  });

  // Entering and leaving the code field must not send anything. If it did, its command would come
  // first, and the single one expected here could not be that of the weekends.
  it("leaves a code alone that the controller keeps to itself", async () => {
    const { user } = await openWorkspace(`${MANOR}/routines/manor-main/1`);
    await user.click(await screen.findByLabelText("Panel code"));
    await user.click(screen.getByLabelText("Also at weekends"));
    expect(await sent(1)).toMatchObject({ id: "weekends" });
  });

  it("moves a slider by each press of an arrow key, also while the first is on the way", async () => {
    const release = service.hold(`POST ${PATH}/1/command`);
    const { user } = await openWorkspace(`${MANOR}/routines/manor-main/1`);
    const level = await screen.findByLabelText("Level");
    act(() => level.focus());
    await user.keyboard("{ArrowRight}{ArrowRight}");
    // The first two presses are gathered into one command with 30, and no second command leaves
    // while it is held.
    await waitFor(() => expect(commands()).toMatchObject([{ value: 30 }]));
    await user.keyboard("{ArrowRight}{ArrowRight}");
    release();
    // The next two presses raise the level from 30 to 40, 5 for each, and go out together after
    // the release. The slider also has to keep its focus, or further arrow keys would have no
    // effect.
    expect(await sent(2)).toMatchObject({ id: "level", value: 40, extraParameters: [] });
    expect(level).toHaveFocus();
  });

  it("lets a date be typed to its end while its first digit is on the way", async () => {
    const release = service.hold(`POST ${PATH}/1/command`);
    const { user } = await openWorkspace(`${MANOR}/routines/manor-main/1`);
    await user.click(within(await screen.findByRole("group", { name: "First day" })).getByLabelText("Day"));
    await user.keyboard("24");
    // The first digit already makes a full date, the 2nd, which is sent at once and held. The 4
    // must still join it to make the 24th.
    expect(commands()).toMatchObject([{ value: "20260102" }]);
    await user.click(screen.getByLabelText("Also at weekends"));
    release();
    expect(await sent(3)).toMatchObject({ id: "weekends", value: true });
    // Commands keep their order: the finished date goes second and the switch third, although the
    // switch was clicked before the first answer arrived.
    expect(commands()[1]).toMatchObject({ value: "20260124" });
  });

  it.each(browserClocks)("in $zone at $now shows $skipped, and takes half past", async (clock) => {
    setBrowserClock(clock);
    // Strips the separators to get the digits that the service stores. A datetime control takes
    // all of them, and a time control only the last four, the hour and the minute.
    const digits = clock.skipped.replace(/\D/g, "");
    const controls =
      routinesOf(siteOf("manor"))
        .routines.get(1)
        ?.sections.flatMap(({ objects = [] }) => objects) ?? [];
    for (const control of controls.filter(({ type }) => type === "datetime")) control.value = digits;
    for (const control of controls.filter(({ type }) => type === "time")) control.value = digits.slice(-4);

    const { user } = await openWorkspace(`${MANOR}/routines/manor-main/1`);
    const part = async (label: string, name: string) => within(await screen.findByRole("group", { name: label })).getByLabelText(name);
    // The hour has to show as 02 even where the browser's own clock skips it, since a conversion
    // through local time would move it to another hour.
    expect(await part("Start time", "Hours")).toHaveTextContent("02");
    expect(await part("Pause until", "Hours")).toHaveTextContent("02");
    await user.click(await part("Pause until", "Minutes"));
    await user.keyboard("30");
    await user.click(document.body);
    // Only the last two digits change, so a value ending in 0200 is sent ending in 0230. Just the
    // last command is compared, as typing may send an earlier value after the first digit.
    await waitFor(() => expect(commands().at(-1)).toMatchObject({ id: "pause", value: `${digits.slice(0, -2)}30` }));
  });

  it("shows a lock as it is after a refused command, and keeps a keyboard's place", async () => {
    // The command is refused in the body of an answer that otherwise looks successful, and this
    // applies to both attempts in this test.
    service.intercept(`POST ${PATH}/1/command`, () => Response.json({ error: "jammed" }));
    const { user } = await openWorkspace(`${MANOR}/routines/manor-main/1`);
    const lock = await screen.findByLabelText("Lock the doors");
    const release = service.hold(`GET ${PATH}/1`);
    act(() => lock.focus());
    await user.keyboard(" ");
    await screen.findByText("There was an issue updating the routine.");
    // While the read is held, the lock still shows the attempted state. Only the answer from the
    // controller puts it back to checked.
    expect(lock).not.toBeChecked();
    release();
    await waitFor(() => expect(lock).toBeChecked());
    expect(lock).toHaveFocus();
    // The second attempt sends false again, which shows that the switch works from the restored
    // state and not from the refused one.
    await user.keyboard(" ");
    await waitFor(() => expect(commands()).toMatchObject([{ value: false }, { value: false }]));
  });

  it("undoes neither a colleague's name by its switch, nor that switch by leaving the name field", async () => {
    const { user } = await openWorkspace(`${MANOR}/routines/manor-main/1`);
    const enable = await screen.findByLabelText("Enable");
    // Changes the name in the service after the page has read the old one. "Bedtime" in the first
    // PATCH therefore means that the page has read again before sending.
    Object.assign(routinesOf(siteOf("manor")).routines.get(1) ?? {}, { name: "Bedtime" });
    const release = service.hold(`PATCH ${PATH}`);
    await user.click(enable);
    await user.click(screen.getByLabelText("Routine Name"));
    await user.click(document.body);
    release();
    await waitFor(() => expect(enable).not.toBeChecked());
    // A PATCH carries name and switch together, so a stale half would undo somebody's change.
    // Leaving the untouched name field must repeat the new name and the switched-off state.
    const kept = { routineId: 1, enabled: false, name: "Bedtime" };
    await waitFor(() => expect(service.bodies(`PATCH ${PATH}`)).toEqual([kept, kept]));
  });

  it("brings back the old name while the new one is on its way", async () => {
    const { user } = await openWorkspace(`${MANOR}/routines/manor-main/1`);
    const name = await screen.findByLabelText("Routine Name");
    const release = service.hold(`PATCH ${PATH}`);
    await user.type(name, "!{Tab}");
    // The name is now the same as the one last read, yet it has to be sent, because "Good Night!"
    // is already on its way and would otherwise remain.
    await user.type(name, "{Backspace}{Tab}");
    release();
    await waitFor(() => expect(service.bodies(`PATCH ${PATH}`)).toMatchObject([{ name: "Good Night!" }, { name: "Good Night" }]));
  });

  it("keeps a list within its limits, and sends it on closing", async () => {
    const { user } = await openWorkspace(`${MANOR}/routines/manor-main/1`);
    await user.click(await screen.findByLabelText("Lights to dim"));
    // Two lights are selected at the start, so Study is the third and Stairs would be the fourth,
    // which is refused with the message. Nothing is sent until Escape closes the list.
    await user.click(screen.getByText("Study"));
    await user.click(screen.getByText("Stairs"));
    await screen.findByText("A maximum of 3 items can be selected.");
    expect(commands()).toEqual([]);
    await user.keyboard("{Escape}");
    expect(await sent(1)).toMatchObject({ value: "1,3,5", extraParameters: [{ name: "FADE", value: 15 }] });
  });

  it("offers name and switch only once it has been read, and returns to the list after a deletion", async () => {
    const mend = service.refuse(`GET ${PATH}/1`);
    const { user } = await openWorkspace(`${MANOR}/routines/manor-main/1`);
    await screen.findByText("Failed to load routine configuration");
    // Without a read there is no name or state to show, and a PATCH needs both, so neither field
    // is offered.
    expect(screen.queryByLabelText(/Routine Name|Enable/)).toBeNull();

    mend();
    await press(user, "Reload");
    await user.type(await screen.findByLabelText("Routine Name"), "!{Tab}");
    await screen.findByText("Good Night!");
    expect(service.bodies(`PATCH ${PATH}`)).toEqual([{ routineId: 1, enabled: true, name: "Good Night!" }]);

    await user.click(screen.getByText("Delete Routine"));
    await user.click(screen.getByText("Confirm"));
    // The message shows that the deletion went through under the new name, read after the change
    // and not at the first load.
    expect(await screen.findByText("Good Night! was deleted")).toBeVisible();
  });
});

describe("the gallery", () => {
  it("installs what is selected, also where the search hides it", async () => {
    const { user } = await openWorkspace(`${MANOR}/routines/manor-main/gallery`);
    await user.click(await screen.findByLabelText("Select Away Lighting"));
    // The search ignores case, so "SUN" finds the sunrise routine, while Away Lighting stays
    // selected although it does not match.
    await user.type(screen.getByLabelText("Search"), "SUN");
    await user.click(screen.getByLabelText("Select Lights Off at Sunrise"));
    await choose(user, "Bulk Actions", "Download");
    await user.click(screen.getByText("Apply"));
    // Skips the two routines that were installed from the start and compares only the new ones.
    await waitFor(() => expect(columnTexts("name").slice(2)).toEqual(["Away Lighting", "Lights Off at Sunrise"]));
  });

  it("waits for a controller that lists its new routine late", async () => {
    // The clock has to be under control before the workspace opens, so that the timers of the page
    // follow it too.
    controlTime();
    service.pace.reportSeconds = 20;
    const { user } = await openWorkspace(`${MANOR}/routines/manor-main/gallery`);
    await user.click(within(await screen.findByRole("group", { name: "Away Lighting" })).getByText("Download"));
    // At 10 seconds the controller does not list the routine yet and the page must still wait. The
    // next step brings the total to 25, past the 20 that the report takes.
    await passTime(10_000);
    expect(screen.getByRole("status")).toHaveTextContent("Downloading");
    await passTime(15_000);
    expect(await screen.findByLabelText("Routine Name")).toHaveValue("Away Lighting");
  });

  it("opens a single routine once it is installed", async () => {
    const mend = service.answer(`POST ${PATH}`, { error: "The controller is busy." });
    const { user } = await openWorkspace(`${MANOR}/routines/manor-main/gallery`);
    const download = within(await screen.findByRole("group", { name: "Away Lighting" })).getByText("Download");
    await user.click(download);
    await screen.findByText("Failed to download routine");
    // The same button is used again after the failure, so it must have stayed on the page and
    // become usable once more.
    mend();
    await user.click(download);
    expect(await screen.findByLabelText("Routine Name")).toHaveValue("Away Lighting");
  });
});
