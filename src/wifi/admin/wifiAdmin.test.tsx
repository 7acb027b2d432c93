/*
 * Checks the Wi-Fi admin tab, in the page tests by opening it for a location, acting as a user
 * would and comparing the state that the test service holds with what a save should have left
 * there. Two further tests call the schedule and country helpers directly. Requests can be held,
 * refused or intercepted on the way, which shows what happens during a running save and after a
 * partly failed one. Saves that make a location rebuild also leave a mark in localStorage.
 */
import { screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect, it } from "vitest";
import { adminSettingsOf } from "~service/wifi/wifiAdmin.routes";
import { answerDialog } from "~test/accessPoints";
import { button, press } from "~test/buttons";
import { currentPath } from "~test/render";
import { changeDevice, service } from "~test/service";
import { openWifi, wifiAt, wifiPath } from "~test/wifi";
import { toSchedule, toScheduleValues } from "./optimizationSchedule";
import { sharedCountries } from "./useCountryCodeOptions";

/**
 * Looks the settings up in the service's world on each call. Tests also assign to the fields of
 * the result to set up a location, so it has to be the stored object itself.
 */
const settingsAt = (locationId: string) => adminSettingsOf(service.world, locationId);
/**
 * Monday stays set when a test swaps the frequency, so this also shows that daily and monthly
 * schedules aren't narrowed to it.
 */
const weekly = { ...toScheduleValues(), autoOptimizeChannels: true, channelOptFrequency: "weekly" as const, channelOptDays: ["monday"] };

async function choose(user: UserEvent, label: RegExp, option: string) {
  await user.click(await screen.findByRole("combobox", { name: label }));
  await user.click(await screen.findByRole("option", { name: option }));
}

// Daily and monthly both switch on seven days, so of the two parts checked here only monthDays
// tells them apart; weekly keeps just Monday.
it.each([
  ["daily", 7, undefined],
  ["weekly", 1, undefined],
  ["monthly", 7, [1]],
] as const)("sends a %s schedule and reads it back", (channelOptFrequency, dayCount, monthDays) => {
  const schedule = toSchedule({ ...weekly, channelOptFrequency });
  expect(Object.values(schedule.runInfo.days).filter(Boolean)).toHaveLength(dayCount);
  expect(schedule.monthDays).toEqual(monthDays);
  expect(toScheduleValues(schedule).channelOptFrequency).toBe(channelOptFrequency);
});

it("asks before mesh, turns the switch back on Cancel, and enables it with the save", async () => {
  const { user } = openWifi("villa", "admin");
  await user.click(await screen.findByRole("button", { name: "Mesh Settings section" }));
  const mesh = await screen.findByRole("switch", { name: "Mesh Capability" });
  await user.click(mesh);
  await answerDialog(user, "Cancel");
  expect(mesh).not.toBeChecked();

  await user.click(mesh);
  await answerDialog(user, "Confirm");
  // Confirm only changes the form: the service still holds false until Apply Changes sends it.
  expect(settingsAt("villa").mesh.enabled).toBe(false);
  await press(user, "Apply Changes");
  await screen.findByText("Changes applied successfully");
  expect(settingsAt("villa").mesh.enabled).toBe(true);
  // A saved mesh change marks the location as rebuilding; the next test checks that a save without
  // one doesn't.
  expect(localStorage.getItem("rebuild-location-villa")).not.toBeNull();
});

it("saves a preferred controller without repeating mesh or country, or touching the login", async () => {
  // Mesh is on before the page opens, so a save that sent it again could be told by the rebuild
  // mark checked at the end.
  settingsAt("villa").mesh.enabled = true;
  changeDevice("villa-pool", { international: true });
  const { orb } = wifiAt("villa");
  const { login } = orb;
  const { user } = openWifi("villa", "admin");
  await choose(user, /^Primary Preferred/, "Study AP");
  await press(user, "Apply Changes");
  await waitFor(() => expect(currentPath()).toBe(wifiPath("villa", "networks")));
  expect(orb.preferred).toEqual({ masterMac: orb.entries[1].mac, secondMasterMac: "" });
  // toBe compares the object itself, not its content, so even equal credentials written as a new
  // object would fail here.
  expect(orb.login).toBe(login);
  expect(localStorage.getItem("rebuild-location-villa")).toBeNull();
});

it("refuses a weak new password beside a valid name, and stays open after a wrong current one", async () => {
  wifiAt("villa").orb.login.password = "old";
  const { user } = openWifi("villa", "admin");
  await user.click(await screen.findByRole("button", { name: "Change Username or Password" }));
  await user.type(screen.getByLabelText(/^Current Admin/), "admin");
  // Wrong on purpose: the "d" typed near the end completes it to "old", which works only if the
  // field keeps its text after the refusal.
  await user.type(screen.getByLabelText(/^Current Password/), "ol");
  await user.type(screen.getByLabelText(/^New Admin/), "ines");
  await user.type(screen.getByLabelText(/^Enter New/), "x");
  await user.type(screen.getByLabelText(/^Confirm New/), "x");
  expect(button("Save Credentials")).toBeDisabled();

  await user.clear(screen.getByLabelText(/^Enter New/));
  await user.clear(screen.getByLabelText(/^Confirm New/));
  // The request is held so that Escape arrives while it is under way. The dialog has to survive
  // that key, since the test goes on typing in it.
  const release = service.hold("PUT /v1/orb/credentials");
  await press(user, "Save Credentials");
  await user.keyboard("{Escape}");
  release();
  await screen.findByText("Incorrect password provided. Please try again.");
  await user.type(screen.getByLabelText(/^Current Password/), "d");
  await press(user, "Save Credentials");
  await waitFor(() => expect(wifiAt("villa").orb.login).toEqual({ username: "ines", password: "old" }));
});

it("changes only the password when the current name was mistyped", async () => {
  const { username, password } = wifiAt("villa").orb.login;
  const { user } = openWifi("villa", "admin");
  await user.click(await screen.findByRole("button", { name: "Change Username or Password" }));
  // The extra letter makes the current name wrong. The save still goes through, and the stored
  // name must stay as it was rather than take the typed one.
  await user.type(screen.getByLabelText(/^Current Admin/), `${username}n`);
  await user.type(screen.getByLabelText(/^Current Password/), password);
  await user.type(screen.getByLabelText(/^Enter New/), "Second-22!");
  await user.type(screen.getByLabelText(/^Confirm New/), "Second-22!");
  await press(user, "Save Credentials");
  await waitFor(() => expect(wifiAt("villa").orb.login).toEqual({ username, password: "Second-22!" }));
});

it("restores the factory state after the typed word, and forgets what the controller held", async () => {
  settingsAt("villa").mesh.enabled = true;
  const { user } = openWifi("villa", "admin");
  await user.click(await screen.findByRole("button", { name: "Reset" }));
  await press(user, "Yes, Continue");
  await user.type(screen.getByPlaceholderText("RESET"), "RESET{Enter}");
  await waitFor(() => expect(currentPath()).toBe(wifiPath("villa", "networks")));
  expect(wifiAt("villa").orb.isFactory).toBe(true);
  await screen.findByRole("link", { name: "Configure Network" });
  // queryAllByText gives an empty list instead of throwing, so waitFor can wait until the texts
  // from before the reset have gone.
  await waitFor(() => expect(screen.queryAllByText(/Villa Guests|Wi-Fi Controller|Change Mode/)).toEqual([]));
});

it("puts the former schedule back when the new one is refused, and says so", async () => {
  settingsAt("hotel").schedule = toSchedule(weekly);
  // Only a body with monthDays is refused. The weekly schedule has none, so the request that puts
  // it back passes.
  service.intercept("PUT /v1/wifi/optimizationschedule", ({ body }, pass) =>
    (body as { monthDays?: number[] }).monthDays ? Response.json({}, { status: 400 }) : pass(),
  );
  const { user } = openWifi("hotel", "admin");
  await user.click(await screen.findByRole("radio", { name: "Monthly" }));
  expect(button("Force Optimization")).toBeDisabled();
  await press(user, "Apply Changes");
  await answerDialog(user, "Confirm");
  await screen.findByText("Failed to apply changes.");
  expect(settingsAt("hotel").schedule).toEqual(toSchedule(weekly));
  expect(wifiAt("hotel").work).toBeUndefined();
});

// Only the frequency is edited in the test. The first case must keep both its times; the second
// has none and ends up with [3].
it.each([
  { name: "a second time", runInfo: { enabled: true, times: [4, 16], days: toSchedule(weekly).runInfo.days }, kept: { times: [4, 16] } },
  { name: "neither times nor days", runInfo: { enabled: true }, kept: { times: [3] } },
])("opens a schedule with $name, and changes only what was edited", async ({ runInfo, kept }) => {
  Object.assign(settingsAt("hotel"), { schedule: { enabled: true, runInfo } });
  const { user } = openWifi("hotel", "admin");
  await user.click(await screen.findByRole("radio", { name: "Monthly" }));
  await applyAndConfirm(user);
  await screen.findByText("Changes applied");
  expect(settingsAt("hotel").schedule).toMatchObject({ enabled: true, monthDays: [1], runInfo: kept });
});

const isRebuilding = (locationId: string) => localStorage.getItem(`rebuild-location-${locationId}`) !== null;

/**
 * Being a function declaration it is hoisted, so the test above can use it already.
 */
async function applyAndConfirm(user: UserEvent) {
  await press(user, "Apply Changes");
  await answerDialog(user, "Confirm");
}

it("keeps the tab after a refused country, and leaves a colleague's schedule alone", async () => {
  const mend = service.refuse("PUT /v1/orb/country");
  const { user } = openWifi("chalet", "admin");
  await choose(user, /^Country Code/, "Canada");
  const schedule = toSchedule(weekly);
  // Set after the page has opened, so the form doesn't know this schedule. The save may send the
  // country only, or it would overwrite it.
  settingsAt("chalet").schedule = schedule;
  await applyAndConfirm(user);
  await screen.findByText("Failed to apply changes.");
  expect(isRebuilding("chalet")).toBe(false);

  mend();
  // Canada isn't chosen a second time: the failed save must have kept the edit.
  await applyAndConfirm(user);
  await screen.findByText("Changes applied");
  expect([wifiAt("chalet").orb.countryCode, wifiAt("chalet").countryCode, isRebuilding("chalet")]).toEqual(["CA", "US", true]);
  expect(settingsAt("chalet").schedule).toEqual(schedule);
});

it("sets the country of the chosen family only", async () => {
  const { user } = openWifi("chalet", "admin");
  await choose(user, /^Country Code/, "Canada");
  // Changing the family drops the country picked for the former one, so nothing is left to apply
  // and Canada is not sent.
  await choose(user, /^Select Family/, "Tarnel Wi-Fi 6/7");
  expect(button("Apply Changes")).toBeDisabled();
  await choose(user, /^Country Code/, "United Kingdom");
  await applyAndConfirm(user);
  await screen.findByText("Changes applied");
  expect([wifiAt("chalet").orb.countryCode, wifiAt("chalet").countryCode]).toEqual(["US", "GB"]);
});

it("waits for the reboot of a dedicated controller also when another step fails, and sends it no preferred controllers", async () => {
  // This step is refused throughout while the switch to dedicated mode gets through, so the save
  // fails only in part.
  service.refuse("PUT /v1/orb/compatibility");
  const { user } = openWifi("chalet", "admin");
  await choose(user, /^Primary Preferred/, "Sauna AP");
  await user.click(screen.getByRole("switch", { name: "Dedicated Controller Mode" }));
  await answerDialog(user, "Confirm");
  await applyAndConfirm(user);
  await screen.findByText("Failed to apply changes.");
  // The access point picked as primary must not be sent once the mode is dedicated, so masterMac
  // stays empty.
  expect(wifiAt("chalet").orb).toMatchObject({ hasDedicatedMaster: true, preferred: { masterMac: "" } });
  expect(isRebuilding("chalet")).toBe(true);
});

it("opens after a running save, not in the moment without a schedule", async () => {
  // The save removes the stored schedule before it puts the new one. Holding the PUT keeps the
  // service in the gap between the two.
  const release = service.hold("PUT /v1/wifi/optimizationschedule");
  const { user } = openWifi("chalet", "admin");
  await user.click(await screen.findByRole("radio", { name: "Monthly" }));
  await applyAndConfirm(user);
  await waitFor(() => expect(settingsAt("chalet").schedule).toBeUndefined());
  // Leaving and coming back opens the tab again during that gap. It has to wait for the save, or
  // it would show a location without a schedule.
  await user.click(screen.getByRole("tab", { name: "Client List" }));
  await screen.findByText("Wireless Client List");
  await user.click(screen.getByRole("tab", { name: "Admin" }));
  release();
  expect(await screen.findByRole("radio", { name: "Monthly" })).toBeChecked();
});

it("does not discard what is just being applied", async () => {
  wifiAt("hotel").networks[0].isPendingDelete = true;
  // The work is still running when the page opens, so the pending deletion is already being
  // applied.
  wifiAt("hotel").runWork("push", 10_000, () => {});
  openWifi("hotel", "admin");
  expect(await screen.findByRole("button", { name: "Discard Changes" })).toBeDisabled();
});

it("offers the countries that all access points of the family share", () => {
  const item = (deviceFamily: "AX" | "AX7" | "QVA", ...codes: string[]) => ({
    deviceFamily,
    metadata: { countries: codes.map((code) => ({ requestValue: code, displayName: code })) },
  });
  const items = [item("AX", "US", "CA", "GB"), item("AX7", "CA", "US"), item("QVA", "US")];
  // AXMIXED takes in AX and AX7: GB drops out because the AX7 item lacks it, and US stays before
  // CA as in the first item. QVA, with US alone, is left out, or CA would go too.
  expect(sharedCountries(items, "AXMIXED").map(({ id }) => id)).toEqual(["US", "CA"]);
  expect(sharedCountries(items, "AX")).toHaveLength(3);
});
