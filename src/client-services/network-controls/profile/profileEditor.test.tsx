/*
 * Works the profile form from end to end against a simulated service: creating, editing, deleting,
 * and leaving with or without saving. Several tests change the service's data behind the open
 * page, as a colleague would, and check that a save sends on what the user touched and leaves the
 * rest alone. Others refuse or hold a request to see what the page does on failure or while it
 * waits.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { profilesOf, schedulesOf, storeSchedule } from "~service/client-services/wirelessProfiles";
import { answerDialog, byId, clickId, HOME, openHousehold } from "~test/household";
import { currentPath } from "~test/render";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import type { WirelessSchedule } from "../schedules/WirelessSchedule";

const SAVE = "confirmFooter__button";
const openMia = () => openHousehold("/network-controls/mia/edit-profile");
/**
 * Gives undefined once the profile is gone, which the deletion test relies on.
 */
const deviceNames = (profileId: string) =>
  profilesOf(service.world)
    .get(profileId)
    ?.devices.map(({ name }) => name);
/**
 * Looks the schedule up anew at each call, so it shows the service's present state. Despite the
 * cast it is undefined after a deletion.
 */
const bedtime = () => schedulesOf(service.world).get("mia-bedtime") as WirelessSchedule;

it("creates a profile from the free clients and goes on to its first schedule", async () => {
  const { user } = openHousehold("/network-controls/add-profile");
  await user.type(await screen.findByLabelText("Profile First Name"), "Nora");
  // The laptop belongs to Theodore James, whose shortened name is part of its label, so a new
  // profile can't take it.
  expect(await screen.findByLabelText(/laptop-7f3a.*Theodore Jam\.\.\./)).toBeDisabled();
  // The name has been typed, but without a device the form is not complete.
  expect(byId("addScheduleSubmit__button")).toBeDisabled();
  await user.click(screen.getByLabelText(/^Unspecified.*OS Unspecified/));
  // Even with name and device the footer's button stays closed for a new profile; Add Schedule is
  // the way to store it.
  expect(byId(SAVE)).toBeDisabled();
  await clickId(user, "addScheduleSubmit__button");

  await screen.findByText("Schedule Settings");
  // A Map keeps the order of insertion, so the last entry is the profile just created.
  const created = [...profilesOf(service.world).values()].at(-1);
  expect(created).toMatchObject({ name: "Nora", devices: [{ macAddress: "02:C1:00:00:00:03" }] });
  expect(currentPath()).toBe(`${HOME}/client-services/network-controls/${created?.wirelessProfileId}/add-schedule`);
});

// The phone starts unticked and is added; the game console starts ticked and is removed. The
// phone's name looks like a formula with markup and has to be stored unchanged, as plain text.
it.each([
  { toggled: /phone/, kept: ["Kitchen tablet", "=1+1 <b>phone</b>", "Game console"] },
  { toggled: /Game console/, kept: ["Kitchen tablet"] },
])("stores each ticked device once, connected or not, after toggling $toggled", async ({ toggled, kept }) => {
  // Gives the stored tablet a text that the client list would not report, so a save that rebuilt
  // the device from the connected client would be noticed.
  const tablet = Object.assign(profilesOf(service.world).get("mia")?.devices[0] ?? {}, { os: "as it was stored" });
  const { user } = openMia();
  // The tablet is listed twice, yet the stored names must hold it once.
  expect(await screen.findAllByLabelText(/Kitchen tablet/)).toHaveLength(2);
  await user.click(screen.getByLabelText(toggled));
  await clickId(user, SAVE);
  await screen.findByText("The profile has been saved.");
  expect(deviceNames("mia")).toEqual(kept);
  expect(profilesOf(service.world).get("mia")?.devices[0]).toEqual(tablet);
});

it.each(["edit-profile", "add-schedule", "edit-schedule/mia-bedtime"])(
  "opens no %s of a profile that another customer has",
  async (page) => {
    // The id exists, but under another customer; none of the three pages may show as much as an
    // input for it.
    openWorkspace(`/customers/harbour/pier-7/client-services/network-controls/mia/${page}`);
    await screen.findByText("The profile could not be found.");
    expect(document.querySelector("input")).toBeNull();
  },
);

it("opens no paused profile, which the list does not let edit either", async () => {
  openHousehold("/network-controls/theo/edit-profile");
  await screen.findByText("A paused wireless profile cannot be edited.");
  expect(byId(SAVE)).toBeDisabled();
  expect(screen.queryByText("Delete Profile")).toBeNull();
});

it("switches a schedule off without undoing a colleague's new time", async () => {
  const { user } = openMia();
  await user.click(await screen.findByLabelText("Enable Bedtime"));
  // Changed after the page has read the schedule. The save must bring the user's switch and keep
  // the new time, so sending back the whole schedule as first read would fail here.
  storeSchedule(service.world, { ...bedtime(), weekdays: { ...bedtime().weekdays, pauseTime: 2015 } });
  await clickId(user, SAVE);
  await screen.findByText("The profile has been saved.");
  expect(bedtime()).toMatchObject({ isEnabled: false, weekdays: { pauseTime: 2015 } });
});

it("does not call a save done whose schedules were refused, and takes back at the next one what it had stored", async () => {
  // The profile itself is still accepted while its schedules are refused, which leaves a save half
  // done. The returned function lifts the refusal.
  const mend = service.refuse("PUT /v1/wirelessprofiles/schedules");
  const { user } = openMia();
  const name = await screen.findByDisplayValue("Mia");
  await user.type(name, "mi");
  await clickId(user, SAVE);
  await screen.findByText("Cannot Save Profile");
  expect(screen.queryByText("The profile has been saved.")).toBeNull();

  mend();
  await user.click(screen.getByText("Ok"));
  // Brings the name back to "Mia", the one first loaded. Compared with that, nothing has changed,
  // but the service already holds "Miami", so the next save must send the name again.
  await user.type(name, "{Backspace}{Backspace}");
  await clickId(user, SAVE);
  await screen.findByText("The profile has been saved.");
  expect(profilesOf(service.world).get("mia")?.name).toBe("Mia");
});

it("keeps the profile's devices when the clients can't be read", async () => {
  service.refuse("POST /v1/customers/networkclientlists");
  const { user } = openMia();
  await screen.findByText("The wireless clients could not be loaded.");
  await clickId(user, SAVE);
  await screen.findByText("The profile has been saved.");
  // With no clients to list, the stored devices are all the form shows; they stay ticked and
  // survive the save.
  expect(deviceNames("mia")).toEqual(["Kitchen tablet", "Game console"]);
});

it("starts from what the service holds now, not from an earlier visit", async () => {
  const { user } = openMia();
  await screen.findByDisplayValue("Mia");
  await clickId(user, "cancelFooter__button");
  const edit = await screen.findByLabelText("Edit Mia");
  // Renamed between two visits, so a page that reused its earlier read would still show "Mia".
  Object.assign(profilesOf(service.world).get("mia") ?? {}, { name: "Amelia" });
  await user.click(edit);
  await screen.findByDisplayValue("Amelia");
});

it("offers no fourth schedule until one is deleted", async () => {
  // Together with Bedtime these make three, the limit the tooltip names.
  for (const id of ["second", "third"]) storeSchedule(service.world, { ...bedtime(), wirelessScheduleId: id, scheduleName: id });
  const { user } = openMia();
  await screen.findByLabelText("The maximum number of schedules is 3");
  expect(byId("addSchedule__button")).not.toHaveAttribute("href");
  // Refused from here on, so the link can't owe its return to another successful read; the
  // deletion itself has to free the place.
  service.refuse("GET /v1/wirelessprofiles/schedules");
  await user.click(screen.getAllByLabelText("delete wireless schedule")[2]);
  await answerDialog(user);
  await waitFor(() => expect(byId("addSchedule__button")).toHaveAttribute("href"));
  expect(screen.queryByText("third")).toBeNull();
});

it.each([
  ["addSchedule__button", "add-schedule"],
  ["edit wireless schedule", "edit-schedule/mia-bedtime/"],
])("asks before %s leads away from a change, and saves nothing", async (link, page) => {
  const { user } = openMia();
  // One link is known by its id, the other by its label. While neither is drawn, getByLabelText
  // throws and waitFor tries again.
  const follow = async () => user.click(await waitFor(() => document.getElementById(link) ?? screen.getByLabelText(link)));
  await user.type(await screen.findByDisplayValue("Mia"), "mi");
  await follow();
  // Declining must leave the typed name in place, which is why "Miami" is looked for before the
  // link is followed a second time.
  await answerDialog(user, /cancel/i);
  expect(screen.getByDisplayValue("Miami")).toBeVisible();
  await follow();
  await answerDialog(user);
  await screen.findByText("Schedule Settings");
  expect(currentPath()).toBe(`${HOME}/client-services/network-controls/mia/${page}`);

  // Back on the profile, the dropped change is gone and the name is "Mia" again. With nothing
  // changed, the link now leads on without a question, and no profile was sent in the whole run.
  await user.click(await screen.findByText("Cancel"));
  await screen.findByDisplayValue("Mia");
  await follow();
  await screen.findByText("Schedule Settings");
  expect(service.requests("PUT /v1/wirelessprofiles")).toEqual([]);
});

it("deletes the profile with its schedules", async () => {
  const { user } = openMia();
  await user.click(await screen.findByText("Delete Profile"));
  await answerDialog(user);
  await screen.findByText("Theodore James");
  expect([deviceNames("mia"), bedtime()]).toEqual([undefined, undefined]);
});

it("leaves what was not touched as a colleague has set it", async () => {
  const { user } = openMia();
  await screen.findByLabelText("Enable Bedtime");
  // Both changes reach the service after the page has read the old values. The user saves without
  // touching anything, so neither may be undone.
  storeSchedule(service.world, { ...bedtime(), isEnabled: false });
  Object.assign(profilesOf(service.world).get("mia") ?? {}, { name: "Amelia" });
  await clickId(user, SAVE);
  await screen.findByText("The profile has been saved.");
  expect(bedtime().isEnabled).toBe(false);
  // The request carries "Amelia" although the form was opened with "Mia": an untouched name is
  // taken from what the service holds now.
  expect(service.bodies("PUT /v1/wirelessprofiles")).toMatchObject([{ items: [{ name: "Amelia", wirelessProfileId: "mia" }] }]);
});

it("shows a save in the list that was opened while it ran", async () => {
  // The save is kept waiting while the user goes back to the list. The list must not look empty
  // meanwhile, and it has to show the new name once the save ends, without being opened again.
  const release = service.hold("PUT /v1/wirelessprofiles");
  const { user } = openMia();
  await user.type(await screen.findByDisplayValue("Mia"), "mi");
  await clickId(user, SAVE);
  await user.click(screen.getByLabelText("navigate back"));
  await screen.findByText("Wireless Device Profiles");
  expect(screen.queryByText(/No wireless profiles/)).toBeNull();
  release();
  expect(await screen.findByText("Miami")).toBeVisible();
});
