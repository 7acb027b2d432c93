/*
 * Runs the app against a simulated service and follows backups through it: which ones are offered,
 * when a new one needs a question, how a restore is confirmed and waited for, and how templates
 * are renamed and deleted. Many tests put records straight into the service's store before a page
 * opens, so the page has to read them like any others. Refused and held requests play the part of
 * failures and slow answers. Where polling or the wait after a restore matters, the test moves the
 * clock itself.
 */
import { screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { describe, expect, it } from "vitest";
import { addDevice } from "~service/deviceKinds";
import { backupsOf } from "~service/devices/configBackups.routes";
import { outletsOf } from "~service/power/outlets";
import { DEALER_COMPANY } from "~service/seed/people";
import type { Device } from "~service/world";
import { setBrowserClock } from "~test/clock";
import { selectedIds } from "~test/deviceList";
import { PIER_DEVICES } from "~test/devicePage";
import { send } from "~test/endpoints";
import { setFlags } from "~test/flags";
import { columnTexts, gridRow } from "~test/grid";
import { openApp } from "~test/openApp";
import { controlTime, currentPath, passTime } from "~test/render";
import { service } from "~test/service";
import { DEVICE_POLL_MS } from "../record/deviceQueryOptions";
import { configOf, isTemplate, newestTemplates, offeredBackups } from "./backups";
import { restoreDevices } from "./restore.slice";

const PAGE = `${PIER_DEVICES}/pdu-1/backup-restore`;
const RESTORE = "POST /v1/devices/config/bulkrestore";
/**
 * A backup has to agree with the unit in both values to be offered for it, so the helpers below
 * use them unless a test overrides one.
 */
const UNIT = { model: "VT-800-IPVM-6", firmware: "2.8.0" };

/**
 * The id is also the name, which is why tests can look for "first" on the page. The day fills a
 * single digit, so only 1 to 9 give a valid date.
 */
function backup(id: string, day: number, config: object = {}) {
  const deviceConfig = { ...UNIT, deviceId: "pdu-1", isTemplate: false, macAddress: "", manufacturer: "", platform: "voltaro", ...config };
  return { id, notes: id, createdDate: `2026-03-0${day}T12:00:00Z`, locationId: "pier-7", metadata: { deviceConfig } };
}
/**
 * Made on another device, so a template can't be offered merely because the device id matches.
 */
const template = (id: string, day: number, config?: object) => backup(id, day, { isTemplate: true, deviceId: "elsewhere", ...config });
/**
 * Gives the service's own array, so a push into it adds a record to the service.
 */
const stored = () => backupsOf(service.world, DEALER_COMPANY);
/**
 * Joins the ids of all stored entries; where nothing was stored the result is empty.
 */
const markedIds = () => Object.values(JSON.parse(localStorage.getItem("deviceIdsInConfigBulkRestore") ?? "{}")).flat();

const press = async (user: UserEvent, text: string) => user.click(await screen.findByText(text));

it("offers each device's newest backup, then the five newest templates of the same model and firmware", () => {
  // Of these six, `t1` is the oldest and falls out of the five. Template "x" is newer than all of
  // them but of another model, so it must not take a place.
  const templates = [1, 2, 3, 4, 5, 6].map((day) => template(`t${day}`, day));
  // `old` gives way to `new`, which is from the same device, and firmware "3" doesn't fit the
  // unit. `t6` is among the location's records as well as the templates, and must still be offered
  // once.
  const atLocation = [backup("old", 1), backup("new", 7), backup("other firmware", 8, { firmware: "3" }), templates[5]];
  const offered = offeredBackups(atLocation, newestTemplates([...templates, template("x", 9, { model: "X" })]), {
    ...UNIT,
    deviceId: "pdu-1",
  });
  expect(offered.items.map(({ id }) => id)).toEqual(["new", "t6", "t5", "t4", "t3", "t2"]);
  // The last backup is found without regard to firmware: day 8 wins over day 7, although that
  // record isn't offered for a restore.
  expect(offered).toMatchObject({ hasReachedTemplateLimit: true, lastBackupForDevice: { id: "other firmware" }, canKeepLastBackup: false });
});

describe("a device's backups", () => {
  it("are listed beside one of which only the id is known", async () => {
    // The bare record has no model or firmware that could match, and "first" is older than
    // "second" on the same device, so one row remains. The point is that the bare one doesn't
    // break the page.
    const list = [{ id: "bare" }, backup("first", 1), backup("second", 2)];
    service.answer("GET /v1/devices/config/backups", { list });
    openApp(PAGE);
    await screen.findByLabelText("Select Backup");
    expect(columnTexts("notes")).toEqual(["second"]);
  });

  it("are none where the service leaves out the list", async () => {
    service.answer("GET /v1/devices/config/backups", { message: { code: 200 } });
    openApp(PAGE);
    await screen.findByText("This device hasn't been backed up yet.");
  });

  it("are named and dated by the site's clock", async () => {
    // Browser and site are in different zones, so a date by the wrong clock would show. In July
    // the site is four hours behind UTC, so 20:20 becomes 16:20; on 1 March it is five behind, so
    // 12:00 becomes 07:00.
    setBrowserClock({ zone: "Asia/Tokyo", now: "2026-07-15T20:20:00Z" });
    stored().push(backup("first", 1));
    openApp(PAGE);
    await screen.findByText(/^Harbour-Marina - Pier-7 - 2026-07-15 16:20/);
    // The date is expected twice, in the details of the last backup and in the table.
    expect(await screen.findAllByText("2026-03-01 07:00:00")).toHaveLength(2);
  });

  // Overwriting leaves no template behind, while converting keeps "first" as one. Either way a
  // single plain backup remains, under its generated name.
  it.each([
    { choice: "Overwrite Existing with New", templates: [] },
    { choice: "Convert Existing and Create New", templates: ["first"] },
  ])("asks before a second one: $choice", async ({ choice, templates }) => {
    stored().push(backup("first", 1));
    const { user } = openApp(PAGE);
    await press(user, "Create Backup");
    await press(user, choice);
    await screen.findByText(/^(Backup created|Successfully converted)/);
    expect(
      stored()
        .filter(isTemplate)
        .map(({ id }) => id),
    ).toEqual(templates);
    expect(stored().filter((made) => !isTemplate(made))).toMatchObject([
      { notes: expect.stringMatching(/^Harbour-Marina - Pier-7 - \d{4}-/) },
    ]);
  });

  it("asks before it overwrites one that a colleague has made meanwhile", async () => {
    const { user } = openApp(PAGE);
    await screen.findByText("This device hasn't been backed up yet.");
    // Added after the page has read an empty list, so the question can appear only if the press
    // looks at the service again. That "first" is still alone at the end shows that nothing was
    // written before an answer.
    stored().push(backup("first", 1));
    await press(user, "Create Backup");
    await screen.findByText("Overwrite or Replace Existing Backup?");
    expect(stored()).toMatchObject([{ id: "first" }]);
  });

  // A new backup would replace either of these, so the search for the last one must not be
  // narrowed by firmware or location.
  it.each([
    { of: "an older firmware", made: backup("first", 1, { firmware: "2.7.0" }) },
    { of: "the site where the device was before", made: { ...backup("first", 1), locationId: "elsewhere" } },
  ])("asks before it overwrites one of $of", async ({ made }) => {
    stored().push(made);
    const { user } = openApp(PAGE);
    await screen.findByText("2026-03-01 07:00:00");
    await press(user, "Create Backup");
    await screen.findByText("Overwrite or Replace Existing Backup?");
  });

  it("are made once their site's name and hour are known", async () => {
    // The name of a new backup holds the site's name and local time, so none can be made without
    // the zones. The returned function ends the refusal, and Reload then reads them again.
    const readZones = service.refuse("GET /v1/timezones");
    const { user } = openApp(PAGE);
    await screen.findByText("The site's name and time zone could not be read.");
    expect(screen.queryByText("Create Backup")).toBeNull();
    readZones();
    await press(user, "Reload");
    await screen.findByText(/^Harbour-Marina - Pier-7 - /);
  });

  // This device was added without a location, so its backup has to be found in another way. The
  // first press makes one without a question, as there is none yet; the second press has to find
  // it.
  it("knows the backup of a device in the inventory, and asks before it overwrites that one", async () => {
    addDevice(service.world, "pdu", { deviceId: "spare-pdu", name: "Spare", companyId: DEALER_COMPANY });
    const { user } = openApp("/inventory/device/spare-pdu/backup-restore");
    await press(user, "Create Backup");
    await screen.findByLabelText("Select Backup");
    await press(user, "Create Backup");
    await screen.findByText("Overwrite or Replace Existing Backup?");
  });

  // The chosen row is a backup, so filtering for templates hides it. The choice must go with it,
  // or a row out of sight could be applied. Phones show cards with other labels, hence the two
  // cases.
  it.each([{ phone: false }, { phone: true }])("applies none that the filter hides, phone: $phone", async ({ phone }) => {
    stored().push(backup("first", 1));
    const { user } = openApp(PAGE, { phone });
    await user.click(await screen.findByLabelText(phone ? "Select row" : "Select Backup"));
    await waitFor(() => expect(screen.getByText("Apply to device")).toBeEnabled());
    await user.click(screen.getByLabelText(phone ? "Filter table data" : "Filter By"));
    await user.click(screen.getByRole("radio", { name: "Templates" }));
    await waitFor(() => expect(screen.getByText("Apply to device")).toBeDisabled());
  });

  it("waits for a restore that is answered after the page was opened again", async () => {
    stored().push(backup("first", 1));
    const { user, goTo } = openApp(PAGE);
    await user.click(await screen.findByLabelText("Select Backup"));
    await press(user, "Apply to device");
    // Holds the answer while the user leaves the page and comes back, so that it arrives when the
    // page which sent the request is gone.
    const release = service.hold(RESTORE);
    await user.type(within(screen.getByRole("dialog")).getByRole("textbox"), "overwrite{Enter}");
    await goTo(`${PIER_DEVICES}/pdu-1/notes`);
    await goTo(PAGE);
    await screen.findByText("Create Backup");
    release();
    // The wait has to reach the newly opened page too. The path is checked because the old page's
    // way of leaving must not carry the user off this one.
    await waitFor(() => expect(screen.getByText("Create Backup")).toBeDisabled());
    expect(currentPath()).toBe(PAGE);
  });

  // Without the list nobody could tell whether a backup is about to be replaced, so the button is
  // missing altogether and not just disabled.
  it("offers no backup while it doesn't know what that would overwrite", async () => {
    service.refuse("GET /v1/devices/config/backups");
    openApp(PAGE);
    await screen.findByText("The backups could not be read.");
    expect(screen.queryByText("Create Backup")).toBeNull();
  });

  it("restores after the typed word, and waits until the unit answers again", async () => {
    // Taken over before the page opens, so that polls and the wait move on with `passTime`.
    controlTime();
    stored().push(backup("first", 1));
    const { user, goTo } = openApp(PAGE);
    await user.click(await screen.findByLabelText("Select Backup"));
    await press(user, "Apply to device");
    const question = within(screen.getByRole("dialog"));
    for (const name of ["Rack power", "first"]) expect(question.getByText(name)).toBeVisible();
    // One letter short, so Enter must send nothing; the "e" that follows completes the word. Small
    // letters are typed although the dialog compares with capitals, so the field has to hand on
    // capitals.
    await user.type(question.getByRole("textbox"), "overwrit{Enter}");
    expect(service.requests(RESTORE)).toEqual([]);
    await user.keyboard("e{Enter}");
    await screen.findByText("Successfully applied settings to device.");
    expect(markedIds()).toEqual(["pdu-1"]);

    // The unit doesn't answer its status yet, so a minute alone must not end the wait. Once it
    // answers, one more minute has to be enough to enable the button.
    const answerAgain = service.refuse("GET /v1/voltaro/status");
    await goTo(PAGE);
    expect(await screen.findByText("Create Backup")).toBeDisabled();
    await passTime(60_000);
    expect(localStorage.getItem("useConfigureBackupRestore-waitEndTime-pdu-1")).not.toBe("0");
    answerAgain();
    await passTime(60_000);
    await waitFor(() => expect(screen.getByText("Create Backup")).toBeEnabled());
  });

  it("put back what the unit held", async () => {
    // No page is opened in this test, so it signs in by itself.
    service.signIn();
    const unit = service.world.devices.get("pdu-1") as Device;
    await send("postDevicesConfigExportV1", { deviceId: "pdu-1", notes: "first" });
    // Changed after the export, so "Router" and 120 can come back only from what the backup holds.
    outletsOf(service.world, "pdu-1")[0].config.name = "Modem";
    unit.safeVoltageValue = 131;
    await restoreDevices({ backupId: stored()[0].id, deviceIds: ["pdu-1"] });
    expect([outletsOf(service.world, "pdu-1")[0].config.name, unit.safeVoltageValue]).toEqual(["Router", 120]);
  });

  it("says that a new one could not be listed", async () => {
    // Refuses the list only when the export arrives. The first read therefore succeeds and just
    // the one after the write fails, which must be told apart from a failed write.
    service.intercept("POST /v1/devices/config/export", (_request, pass) => {
      service.refuse("GET /v1/devices/config/backups");
      return pass();
    });
    const { user } = openApp(PAGE);
    await press(user, "Create Backup");
    await screen.findByText(/The change was saved, but the present state could not be read/);
  });

  it("is open again after a power unit has missed an answer", async () => {
    controlTime();
    const answerAgain = service.refuse("GET /v1/voltaro/status");
    openApp(PAGE);
    await waitFor(() => expect(screen.getByText("Create Backup")).toBeDisabled());
    answerAgain();
    // One second more than the polling interval leaves room for the next poll to be answered.
    await passTime(DEVICE_POLL_MS + 1000);
    await waitFor(() => expect(screen.getByText("Create Backup")).toBeEnabled());
  });

  it("leads from the limit to the templates of its kind, where one is renamed and deleted", async () => {
    // Five templates of the unit's kind reach the limit and bring up the banner. The sixth is the
    // newest but of model "X", so the filter set by the banner has to hide it.
    stored().push(...[1, 2, 3, 4, 5].map((day) => template(`t${day}`, day)), template("other", 6, { model: "X" }));
    const { user } = openApp(PAGE);
    await press(user, "View Templates");
    await screen.findByText("Configuration Templates");
    await waitFor(() => expect(columnTexts("notes")).toEqual(["t5", "t4", "t3", "t2", "t1"]));

    await user.click(screen.getAllByLabelText("More")[0]);
    await press(user, "Edit Template Name");
    await user.click(screen.getByLabelText("Edit name"));
    await user.clear(screen.getByRole("textbox", { name: /Template Name/ }));
    // A name of spaces only counts as empty. They are still in the field, which is why two
    // backspaces come before the new name.
    await user.keyboard("  {Enter}");
    await screen.findByText("This field is required");
    // The first save is refused, and the second Enter has to send the same text again without new
    // typing.
    const accept = service.refuse("PUT /v1/devices/config/templateflag", 409, "Another template has this name.");
    await user.keyboard("{Backspace>2/}t5 rack");
    await waitFor(() => expect(screen.getByText("Save")).toBeEnabled());
    await user.keyboard("{Enter}");
    await screen.findByText("Another template has this name.");
    accept();
    await user.keyboard("{Enter}");
    await screen.findByText("Template Name updated successfully.");
    // The newest is on top, so index 1 is "t4", the one missing from the list below.
    await user.click(screen.getAllByLabelText("More")[1]);
    await press(user, "Delete File");
    await screen.findByText("Successfully deleted template.");
    expect(columnTexts("notes")).toEqual(["t5 rack", "t3", "t2", "t1"]);
    // Four of the five are left; the template of model "X" is excluded from the count.
    expect(stored().filter((one) => isTemplate(one) && configOf(one).model !== "X")).toHaveLength(4);
  });

  it("are not for a switch without the flag", async () => {
    // Without the flag the page sends the user back to the device, which opens on its details.
    setFlags({ networkingBackupRestore: false });
    openApp(`${PIER_DEVICES}/switch-1/backup-restore`);
    await waitFor(() => expect(currentPath()).toBe(`${PIER_DEVICES}/switch-1/details`));
  });
});

it("a restore of many names the device that failed, marks none, and tries only that one again", async () => {
  stored().push(template("Rack standard", 1));
  const second = addDevice(service.world, "pdu", {
    deviceId: "pdu-2",
    name: "Second rack",
    companyId: DEALER_COMPANY,
    locationId: "pier-7",
  });
  const { user } = openApp("/customers/harbour/pier-7/categories/power");
  await screen.findByText("Second rack");
  for (const id of ["pdu-1", "pdu-2"]) await user.click(within(gridRow(id)).getByRole("checkbox"));
  await user.click(await screen.findByRole("combobox", { name: /^Bulk Actions/ }));
  await press(user, "Restore from Template");
  // Changed after both devices were selected, so both are still in the first request and one of
  // them fails.
  second.connectionState = "STATE4";
  await press(user, "Rack standard");
  const dialog = within(screen.getByRole("dialog"));
  expect(dialog.getByText("Apply")).toBeDisabled();
  // Apply stays disabled until the number of chosen devices, here 2, has been typed.
  await user.type(screen.getByPlaceholderText("Device count"), "2");
  await user.click(dialog.getByText("Apply"));
  await dialog.findByText("Restore Summary");
  expect(dialog.queryAllByRole("listitem").map((line) => line.firstChild?.textContent)).toEqual(["Second rack"]);
  // A partial failure marks neither device, not even "pdu-1", which isn't among those listed as
  // failed, and both remain selected.
  expect([markedIds(), selectedIds()]).toEqual([[], ["pdu-1", "pdu-2"]]);

  second.connectionState = "STATE1";
  await press(user, "Apply Again");
  await screen.findByText("Successfully applied settings to device.");
  // Two requests in all: the first with both devices, the second with "pdu-2" alone and the same
  // template.
  expect(service.bodies(RESTORE)).toMatchObject([{ deviceIds: { length: 2 } }, { deviceIds: ["pdu-2"], backupId: "Rack standard" }]);
});
