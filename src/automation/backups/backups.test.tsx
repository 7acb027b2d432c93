/*
 * Drives the backup screens as a user would and checks both the messages shown and the request
 * bodies that reach the fake service. The first group covers the schedule in its location and
 * controller forms, the second the manual backup and the restore. Tests set refusals, answers and
 * flags before opening the page where its first read depends on them.
 */
import { screen, waitFor } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { backupsOf } from "~service/automation/projectBackups";
import { setFlags } from "~test/flags";
import { clickWhenOpen, openCategory } from "~test/projects";
import { service } from "~test/service";

/**
 * Looked up anew at each call, so a test sees the state of the fake world at that moment.
 */
const stored = () => backupsOf(service.world, "manor-main");

describe("the schedule", () => {
  const PUT = "PUT /v1/keystead/backupschedule";
  const open = () => openCategory("manor", "control-automation/automation-project-settings/manor-main/backup_schedule").user;

  it("can't be saved before it is read, and is left as it was by an unchanged save", async () => {
    // A copy is needed: if the save changed the stored object in place, the comparison at the end
    // would be of the object with itself.
    const before = structuredClone(stored().schedule);
    const stop = service.refuse("GET /v1/keystead/backupschedule");
    const user = open();
    await screen.findByText("The backup schedule could not be read.");
    // ScheduleForm returns the failure view before it renders the form, so there is no button that
    // could overwrite an unread schedule with blanks.
    expect(screen.queryByText("Save")).toBeNull();
    stop();
    await user.click(screen.getByText("Reload"));
    await clickWhenOpen(user, "Save");
    await screen.findByText("Backup schedule saved successfully.");
    expect(service.bodies(PUT)).toMatchObject([{ locationId: "manor", backupSettings: { backupTime: "03:00:00" } }]);
    expect(stored().schedule).toEqual(before);
  });

  // Each case clicks Monday and Media Artwork on a sparse answer. The first two store half past
  // three and expect the 30 minutes back, since the hour is not touched; the first also keeps the
  // unknown day "holiday". The third has no time, so the required select stops the save.
  it.each([
    {
      stored: { backupSettings: { backupTime: "03:30:00", backupDays: { holiday: true } } },
      sent: [{ backupSettings: { backupTime: "03:30:00", backupDays: { holiday: true, monday: true, tuesday: false } } }],
    },
    {
      stored: { schedule: { hour: 3, minute: 30 } },
      sent: [{ schedule: { hour: 3, minute: 30, days: "mon" }, includeOptions: { media: true } }],
    },
    { stored: { backupSettings: {} }, says: "This field is required", sent: [] },
  ])("keeps what it doesn't offer, and opens without days or contents, but needs a time: $stored", async ({ stored, says, sent }) => {
    // The flag is set to fit the answer, because the flag decides the owner's id while the
    // answer's form decides the body.
    setFlags({ ktOrrinUpgrades: "backupSettings" in stored });
    service.answer("GET /v1/keystead/backupschedule", stored);
    const user = open();
    await user.click(await screen.findByText("Mon"));
    await user.click(screen.getByLabelText(/^Media Artwork/));
    await clickWhenOpen(user, "Save");
    await screen.findByText(says ?? "Backup schedule saved successfully.");
    // toMatchObject also compares the length of arrays, so the empty `sent` proves that no PUT
    // went out.
    expect(service.bodies(PUT)).toMatchObject(sent);
  });

  it("goes by controller on the older screens, and keeps the choices through a failure", async () => {
    setFlags({ ktOrrinUpgrades: false });
    service.refuse(PUT, 500, "Not now.");
    const user = open();
    await user.click(await screen.findByText("Mon"));
    await user.click(screen.getByText("Sun"));
    await user.click(screen.getByLabelText(/^Media Artwork/));
    await user.click(screen.getByText("3:00 AM"));
    // Midnight is the telling choice: its hour is 0, which a check for falsiness would drop.
    await user.click(screen.getByText("12:00 AM"));
    expect(screen.queryByLabelText(/^CoverArt/)).toBeNull();
    await clickWhenOpen(user, "Save");
    await screen.findByText("Not now.");
    // toEqual, unlike toMatchObject, also fails on extra defined keys, so this shows that neither
    // a locationId nor cover art goes out for a controller. Sunday follows Thursday because it was
    // clicked later.
    expect(service.bodies(PUT)).toEqual([
      {
        deviceId: "manor-main",
        enabled: true,
        schedule: { days: "thu,sun", hour: 0, minute: 0, second: 0 },
        includeOptions: { personalInfo: true, media: true, announcements: true, wallpaper: true },
      },
    ]);
    // The refusal neither remounts nor resets the form, so the user can save again at once.
    expect(screen.getByLabelText(/^Media Artwork/)).toBeChecked();
  });
});

describe("by hand", () => {
  const open = () => openCategory("manor", "control-automation/automation_management/manor-main/configuration_troubleshooting").user;

  it("takes a backup with the chosen contents, and restores it", async () => {
    const user = open();
    await clickWhenOpen(user, "Manual Backup");
    await user.click(screen.getByLabelText(/^Wallpaper/));
    await user.click(screen.getByText("Start Backup"));
    await screen.findByText("Manual Backup initiated.");
    expect(service.bodies("POST /v1/keystead/projectbackups")).toMatchObject([
      { locationId: "manor", hasDrivers: true, hasWallpaper: false, hasCoverArt: true },
    ]);

    // Nothing is chosen yet, so backupId is empty and the button is disabled.
    expect(screen.getByText("Restore from Backup")).toBeDisabled();
    await user.click(await screen.findByRole("combobox", { name: "Backup" }));
    const { backups } = stored();
    // The text must match in full, so this backup is listed by its time alone, without a type.
    expect(screen.getByText(backups[4].createdAt)).toBeInTheDocument();
    await user.click(await screen.findByText(`${backups[0].createdAt} - Manual`));
    await clickWhenOpen(user, "Restore from Backup");
    expect(await screen.findByRole("dialog")).toHaveTextContent(`${backups[0].createdAt} - Manual`);
    await user.click(screen.getByText("Yes, Continue"));
    await screen.findByText("Restore Backup initiated.");
    expect(service.bodies("POST /v1/keystead/projectbackups/restore")).toEqual([{ locationId: "manor", backupId: backups[0].backupId }]);
  });

  it("tells of an unread list and of a refused backup", async () => {
    service.refuse("GET /v1/keystead/projectbackups");
    // This backup is taken directly in the fake world, so that the one started in the dialog goes
    // beyond the maximum and is refused.
    stored().takeManual();
    const user = open();
    await screen.findByText("Could not fetch backups. Please try again later.");
    await clickWhenOpen(user, "Manual Backup");
    await user.click(screen.getByText("Start Backup"));
    await screen.findByText("The maximum number of backups has been reached.");
    // The dialog closes after a refusal too, and waitFor gives it time to leave the page.
    await waitFor(() => expect(screen.queryByText("Start Backup")).toBeNull());
  });
});
