/*
 * Drives the UPS settings pages through the rendered app against a simulated service, whose state
 * and recorded requests are then checked. The cases cover what is sent, what must survive from the
 * unit's current state, and when each page announces success, stays or leaves. Time is moved
 * forward by hand, so the ten-second wait and the stored delay can be tested at exact moments.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { upsConfigOf } from "~service/power/upsConfig.routes";
import { setFlags } from "~test/flags";
import { openUnit } from "~test/powerUnits";
import { currentPath, passTime } from "~test/render";
import { service } from "~test/service";

const WRITE_ALARM = "PUT /v1/voltaro/upsalarmsettings";
const WRITE_CONFIG = "PUT /v1/voltaro/upsconfig";
const ALARM = "UPS Alarm on Power Loss";
const SAVED = "Your UPS settings have been saved successfully.";

/**
 * Looks the configuration up anew on each call, so a test sees the service's present state and can
 * also change it.
 */
const config = (deviceId = "ups-1") => upsConfigOf(service.world, deviceId);
/**
 * Limits queries to one outlet's row, as every row has the same labels.
 */
const outlet = (number: number) => within(screen.getByLabelText(`Outlet ${number}`));
const isBack = () => waitFor(() => expect(currentPath()).toMatch(/\/configure$/));

it("saves alarm, range and priorities, keeps what a colleague changed beside them, and reports after ten seconds", async () => {
  const { user, press, choose } = await openUnit("ups-1/configure-ups", ALARM);
  // This outlet's name equals its number label, so the text must not appear twice.
  expect(outlet(6).getAllByText("Outlet 6")).toHaveLength(1);
  await user.click(screen.getByLabelText(ALARM));
  await user.click(screen.getByText("Generator Range"));
  await choose(outlet(2).getByRole("combobox"), "Disconnect at 75%");
  // These two changes happen in the service after the page has loaded, so the form still holds the
  // older values. Index 3 is outlet 4, which the user leaves alone.
  config().batteryHealthTest = false;
  config().outlets[3].disconnectOption = "25%";
  await press("Save");
  await waitFor(() => expect(config().voltageRange).toBe("G"));
  expect(config().batteryHealthTest).toBe(false);
  // Outlet 2 has the user's choice and outlet 4 the colleague's, which shows that only changed
  // rows are taken from the form.
  expect(config().outlets[1]).toEqual({ number: 2, disconnectOption: "75%" });
  expect(config().outlets[3]).toEqual({ number: 4, disconnectOption: "25%" });
  // The muted state isn't on the page, yet it has to go back with the request.
  expect(service.bodies(WRITE_ALARM)).toEqual([{ deviceId: "ups-1", enabled: false, muted: false }]);
  // Seven seconds are too few and three more complete the ten, so the message must appear between
  // these two checks.
  await passTime(7000);
  expect(screen.queryByText("UPS settings updated")).toBeNull();
  await passTime(3000);
  await screen.findByText("UPS settings updated");
  await isBack();
});

it("rests until the unit has applied the settings, and tells of it though the page has been left", async () => {
  const { press, goTo } = await openUnit("ups-1/configure-ups", ALARM);
  await press("Save");
  await waitFor(() => expect(service.bodies(WRITE_CONFIG)).toHaveLength(1));
  // While the save is still pending, the form is inert and can't be edited or sent again.
  expect(screen.getByLabelText(ALARM).closest("[inert]")).not.toBeNull();
  await goTo(currentPath().replace(/configure-ups$/, "details"));
  await passTime(10_000);
  await screen.findByText("UPS settings updated");
  // The message arrives on the other page, but finishing the save must not move the user away from
  // it.
  expect(currentPath()).toMatch(/details$/);
});

it("neither shows nor sends a range that the unit does not offer, and stays after a refusal", async () => {
  service.refuse(WRITE_CONFIG);
  const { press } = await openUnit("kiln-ups/configure-ups", ALARM);
  expect(screen.queryByText("Voltage Range Settings")).toBeNull();
  await press("Save");
  await screen.findByText("Unable to update UPS settings. Please try again.");
  // The body has no voltageRange key at all, although the form code sets it to undefined.
  expect(service.bodies(WRITE_CONFIG)).toEqual([{ deviceId: "kiln-ups", outlets: config("kiln-ups").outlets, batteryHealthTest: true }]);
  expect(currentPath()).toMatch(/configure-ups$/);
});

it("reads nothing while the stored time lies ahead", async () => {
  // The entry is stored as JSON, so the date becomes a quoted ISO string sixty seconds ahead.
  localStorage.setItem("ConfigureUPSSettingsForm-Delay", JSON.stringify(new Date(Date.now() + 60_000)));
  await openUnit("ups-1/configure-ups", "Battery power");
  // The form can't be awaited here, since it isn't rendered during the delay.
  await passTime(30_000);
  expect(service.requests("GET /v1/voltaro/upsconfig")).toEqual([]);
  // 30 and 31 seconds make 61, one past the stored time, which leaves room for the one-second tick
  // to notice.
  await passTime(31_000);
  await screen.findByText(ALARM);
});

// Without the alarm's state a form would have to invent one, so each of the three pages shows the
// failure text instead.
it.each(["configure-ups", "ups-settings", "legacy-ups-settings"])("%s has no Save without the alarm settings", async (page) => {
  service.refuse("GET /v1/voltaro/upsalarmsettings");
  await openUnit(`ups-1/${page}`, "The UPS settings could not be read.");
  expect(screen.queryByText("Save")).toBeNull();
});

it("saves the priorities alone", async () => {
  const before = structuredClone(config());
  const { press, choose } = await openUnit("ups-1/ups-priority", "Outlet 8");
  await choose(outlet(1).getByRole("combobox"), "None");
  await press("Save");
  await screen.findByText("Outlet UPS Priority Settings updated");
  // Comparing the whole configuration proves that the range and the other outlets are untouched;
  // the option labelled "None" is stored as "DISABLED".
  expect(config()).toEqual({ ...before, outlets: [{ number: 1, disconnectOption: "DISABLED" }, ...before.outlets.slice(1)] });
});

it("saves the voltage range alone", async () => {
  const { user, press } = await openUnit("ups-1/ups-voltage-range", "Wide Range");
  await user.click(screen.getByText("Wide Range"));
  await press("Save");
  await screen.findByText(SAVED);
  expect(config().voltageRange).toBe("W");
});

it("leaves the voltage range page of a unit without a choice", async () => {
  await openUnit("kiln-ups/ups-voltage-range", "Office UPS");
  await isBack();
});

it("keeps the new range on the older page when the configuration arrives last", async () => {
  setFlags({ newDeviceDetails: false });
  // Holding the configuration request lets the separate range request arrive first.
  const release = service.hold(WRITE_CONFIG);
  const { user, press } = await openUnit("ups-1/configure", "Configure Voltaro UPS settings");
  await user.click(screen.getByText("Configure Voltaro UPS settings"));
  await user.click(await screen.findByText("Wide Range"));
  await press("Save");
  // At this point "W" can only have come from the range endpoint. After the release the
  // configuration lands last and must not bring back the old range.
  await waitFor(() => expect(config().voltageRange).toBe("W"));
  release();
  await screen.findByText(SAVED);
  expect(config().voltageRange).toBe("W");
});

it("disables and enables outlets on the oldest page", async () => {
  const { user, press } = await openUnit("kiln-ups/legacy-ups-settings", ALARM);
  await user.click(outlet(1).getByLabelText("Enable"));
  await user.click(outlet(5).getByLabelText("Enable"));
  await press("Save");
  await screen.findByText("Settings Saved");
  const saved = config("kiln-ups").outlets.map(({ disconnectOption }) => disconnectOption);
  // Outlet 1 was switched off and becomes "DISABLED"; outlet 5 was switched on and takes the
  // proposed 25%. The rest keep their levels.
  expect(saved).toEqual(["DISABLED", "25%", "50%", "75%", "25%", "NEVER", "25%", "50%"]);
  await press("OK");
  await isBack();
});
