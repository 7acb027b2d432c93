/*
 * Checks the temperature conversions by themselves, then the settings page and the widget against
 * a simulated service. The page and widget tests change the service's records before opening the
 * unit, because the screen is built from what is read then, and compare the records afterwards.
 * Temperatures are stored in tenths of a degree Celsius, and many of the numbers here are chosen
 * where converting or rounding could go wrong.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { temperatureActionsOf, temperatureSensorsOf } from "~service/power/temperatureSensors.routes";
import { enter, openUnit } from "~test/powerUnits";
import { currentPath } from "~test/render";
import { service } from "~test/service";
import { durationText, isConfigured, toAlarms, toFormValues } from "./temperatureActions";
import { readingText, toShownThreshold, toStoredThreshold } from "./temperatureSensor";

const PAGE = "pdu-1/configure-temperature-sensor";
const SAVED = "Temperature sensor has been updated successfully";

/**
 * Functions and not constants, so each call sees the service's records as they are at that moment.
 */
const sensors = () => temperatureSensorsOf(service.world, "pdu-1");
const slots = () => temperatureActionsOf(service.world, "pdu-1").alarms;
const card = (number: number) => within(screen.getByLabelText(`Sensor ${number}`));

it.each(["C", "F"] as const)("every stored threshold survives the form in °%s", (unit) => {
  // The tenths from -200 to 800, that is -20 to 80 °C.
  const all = Array.from({ length: 1001 }, (_, index) => index - 200);
  // Rounding can yield -0, which `toEqual` tells apart from 0. Adding 0 turns it into 0.
  expect(all.map((tenths) => toStoredThreshold(toShownThreshold(tenths, unit), unit) + 0)).toEqual(all);
});

// 80 °F is 26.67 °C, which whole tenths can hold only as 267, or 80.06 °F. The way back has to
// round that away.
it("gives whole degrees Fahrenheit back as they were entered", () => expect(toShownThreshold(toStoredThreshold(80, "F"), "F")).toBe(80));

// -200 is the mark of a missing sensor and no temperature. Halves go upwards, so 23.5 reads 24 and
// -19.5 reads -19, while 27.4 °C is 81.3 °F and reads 81.
it.each([
  [-200, "F", "Disconnected"],
  [235, "C", "24°C"],
  [-195, "C", "-19°C"],
  [274, "F", "81°F"],
] as const)("a reading of %i in °%s is %s", (tenths, unit, text) => expect(readingText(tenths, unit)).toBe(text));

it.each([
  [45, "45 seconds"],
  [60, "1 minute"],
  [90, "1.5 minutes"],
])("%i seconds read %s", (seconds, text) => expect(durationText(seconds)).toBe(text));

describe("the page", () => {
  it.each(["C", "F"])("saved unchanged in °%s stores what it shows, and changes nothing that it can't show", async (displayUnits) => {
    Object.assign(sensors(), { displayUnits, nameSensor2: "" });
    // One outlet differs from its neighbours, so a save that gave all outlets the same action
    // would show up.
    slots()[0].activeActionConfig.outlets[1].outletAction = "reset";
    // -195 tenths are -19.5 °C or -3.1 °F, outside the range in either unit. A value that the unit
    // already holds must not block the save.
    slots()[2].threshold = -195;
    // The save changes the service's records themselves, so the comparison needs a copy taken
    // beforehand.
    const before = structuredClone({ sensors: sensors(), actions: slots().filter(isConfigured) });
    const { press } = await openUnit(PAGE, "Actions Used: 2/6");
    await press("Apply Settings");
    await screen.findByText(SAVED);
    expect({ sensors: sensors(), actions: slots().filter(isConfigured) }).toEqual(before);
    await waitFor(() => expect(currentPath()).toMatch(/details$/));
  });

  it("leaves the other outlets their own actions when one is taken out", () => {
    const [stored] = slots();
    // Outlet 3 is switched off and outlet 4 reset within the same action, a mixture that the
    // form's single action type can't express.
    const outlets = [3, 4].map((number) => ({ number, outletAction: number === 4 ? "reset" : "off" }));
    stored.activeActionConfig = { ...stored.activeActionConfig, actionType: "outlet", outlets } as typeof stored.activeActionConfig;
    const records = { sensorRecord: sensors(), alarmSet: { alarms: [stored], uuid: "", deviceId: "pdu-1" }, outlets: [] };
    const values = toFormValues(records as never);
    const [action] = values.actionsDataSensor1;
    // Takes out outlet 3. Outlet 4 must then keep its own reset, which `toAlarms` can only know
    // from the stored alarm it is given.
    action.activeActionConfig.outlets = action.activeActionConfig.outlets.slice(1);
    expect(toAlarms(values, [stored])[0].activeActionConfig?.outlets).toEqual([outlets[1]]);
  });

  it("converts the thresholds with the unit, and checks names and degrees", async () => {
    const { user, press } = await openUnit(PAGE, "Degrees");
    const degrees = () => card(1).getByLabelText(/Degrees/);
    expect(degrees()).toHaveValue("101.3");
    await user.click(screen.getByLabelText("Celsius (°C)"));
    // 101.3 °F is 38.5 °C, converted as soon as the unit is chosen and before anything is saved.
    expect(degrees()).toHaveValue("38.5");
    expect(card(1).getByText("27°C")).toBeVisible();
    // Half a degree above the highest value, and not what the unit holds, so it is refused. 79
    // itself is still allowed.
    enter(degrees(), "79.5");
    await screen.findByText("Range: -19 to 79°C");
    enter(degrees(), "79");
    enter(card(1).getByLabelText(/Sensor Name/), "rack_top");
    await screen.findByText(/^Cannot contain: _/);
    enter(card(1).getByLabelText(/Sensor Name/), "Top");
    await press("Apply Settings");
    await screen.findByText(SAVED);
    expect(sensors()).toMatchObject({ displayUnits: "C", nameSensor1: "Top", nameSensor2: "Room" });
    // 79 °C is stored as 790 tenths. The other action's 40 comes through unchanged, although it
    // was first shown in °F and then converted to °C.
    expect(slots().map(({ threshold }) => threshold)).toEqual([790, 40, 0, 0, 0, 0]);
  });

  it("adds an action with outlets, warns of a Reset Only outlet, and deletes another", async () => {
    const { user, press, choose } = await openUnit(PAGE, "Degrees");
    await user.click(card(2).getByText("Add new sensor action"));
    // The card now holds the stored action and the added one, and the first button belongs to the
    // stored one.
    await user.click(card(2).getAllByText("Delete sensor action")[0]);
    // `detail: 2` marks the second click of a double click. By then the added action has moved up
    // under the pointer, and it has to survive.
    fireEvent.click(card(2).getByText("Delete sensor action"), { detail: 2 });
    const [action] = card(2).getAllByLabelText(/^Action\W*$/, { selector: "[role=combobox]" });
    await choose(action, "Turn Off");
    await choose(card(2).getAllByLabelText("Outlets")[0], "Router");
    // Turning off conflicts with this outlet's mode, so the warning with its link appears. A reset
    // suits the mode, and the warning goes.
    expect(screen.getByText("CHANGE OUTLET MODE")).toHaveAttribute("href", expect.stringMatching(/pdu-1\/configure-outlets$/));
    await choose(action, "Reset");
    expect(screen.queryByText("CHANGE OUTLET MODE")).toBeNull();
    await press("Apply Settings");
    await screen.findByText(SAVED);
    // The threshold was never entered: a new action starts at 0 °F, which is -17.8 °C or -178
    // tenths.
    expect(slots().filter(isConfigured)).toMatchObject([
      { name: "Rack too hot" },
      {
        name: "Action",
        sensor: 2,
        threshold: -178,
        activeActionConfig: { actionType: "outlet", outlets: [{ number: 1, outletAction: "reset" }] },
      },
    ]);
  });

  it("allows six actions for both sensors together, and keeps the form after a refusal", async () => {
    service.refuse("PUT /v1/voltaro/tempsensor");
    const { user, press } = await openUnit(PAGE, "Degrees");
    // Two actions are stored, so four more reach the limit of six.
    for (let added = 0; added < 4; added++) await user.click(card(1).getByText("Add new sensor action"));
    // The actions were added in the first card, yet the second can't add any either.
    expect(card(2).getByText("Add new sensor action")).toBeDisabled();
    await press("Apply Settings");
    await screen.findByText("Unable to update Temperature sensor. Please try again.");
    expect(screen.getByText("Actions Used: 6/6")).toBeVisible();
  });

  // The sensors and outlets can be read here, but one failed read of the three is enough to
  // withhold the form.
  it("has no form without the actions", async () => {
    service.refuse("GET /v1/voltaro/temperatureactions");
    await openUnit(PAGE, "The temperature sensors could not be read.");
    expect(screen.queryByText("Apply Settings")).toBeNull();
  });
});

describe("the widget", () => {
  const row = (name: string) => screen.getByText(name).closest("[role=row]");

  it("lines the states up with the slots, the free ones too, and sums up many outlets", async () => {
    Object.assign(sensors(), { displayUnits: "C", sensor2: 20 });
    // Five outlets are more than the cell names. It shows three and "+2", whose title lists the
    // rest.
    slots()[0].activeActionConfig.outlets = [2, 3, 4, 5, 9].map((number) => ({ number, outletAction: "off" }));
    await openUnit("pdu-1/details", "Frost warning");
    // The two actions have different states, so a state taken from the wrong slot would show.
    await waitFor(() => expect(row("Frost warning")).toHaveTextContent("Temperature is below 4 °C for 15 secondsAlert Only—Active"));
    expect(row("Rack too hot")).toHaveTextContent("Temperature is above 39 °C for 1 minuteTurn OffRack switch, Pump, Amplifier+2Inactive");
    expect(screen.getByText("+2")).toHaveAttribute("title", "Cameras and recorder, Outlet 9");
  });

  it("leads to the page from a unit without actions, where the first card stands open", async () => {
    // An action counts as absent by its type alone; the slots themselves stay in the list.
    for (const slot of slots()) slot.type = "unconfigured";
    const { user } = await openUnit("pdu-1/details", "Add new sensor action");
    await user.click(screen.getByText("Add new sensor action"));
    await screen.findByText("Actions Used: 0/6");
    // `getByLabelText` throws if it finds several matches, so this also shows that just one card
    // offers its name field.
    expect(screen.getByLabelText(/Sensor Name/)).toHaveValue("Rack top");
  });
});
