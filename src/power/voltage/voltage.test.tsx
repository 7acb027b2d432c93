/*
 * Checks the voltage settings from the pure range helpers up to the pages, against a simulated
 * service whose records can be read and changed directly. Page tests open a unit, act as a user,
 * then compare both the text on screen and the writes that the service received. Anything that
 * shapes the first read, such as outlets, flags or refused requests, is arranged before the unit
 * is opened. The widget's tests cover switching and resets, and those of the notifications page
 * cover limits and saving.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { outletsOf } from "~service/power/outlets";
import { thresholdsOf } from "~service/power/voltage.routes";
import { internationalRanges } from "~service/power/voltageRanges";
import { notificationSwitchesOf } from "~service/users/userPreferences.routes";
import { setFlags } from "~test/flags";
import { enter, openUnit } from "~test/powerUnits";
import { currentPath, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { chosenRange, shownInputVoltage } from "./voltageRanges";

const WRITE = "PUT /v1/voltaro/safevoltage";
const WRITE_THRESHOLDS = "PUT /v1/voltaro/powerthresholds";
const RESET = "POST /v1/voltaro/resetalloutlets";
const UPDATED = "Safe Voltage settings updated";

/**
 * Hands out the service's own record, not a copy: a test may assign to it to play a change made
 * elsewhere, and must spread it to keep an earlier state.
 */
const thresholds = (deviceId: string) => thresholdsOf(service.world, deviceId);
const select = async () => within(await screen.findByTestId("SafeVoltage-Select")).getByRole("combobox");
/**
 * Lists writes as method and path in the order of the request log. Reads are left out, so polling
 * cannot upset an exact comparison.
 */
const written = () =>
  service.requests().flatMap(({ method, path }) => (method !== "GET" && path.includes("voltaro") ? `${method} ${path}` : []));

// A control that is off hides even a stored 230 and gives -1. When it is on, a negative value
// means that nothing has been chosen, so both -1 and -2 give -2.
it.each([
  [{ safeVoltageControl: false, safeVoltageValue: 230 }, -1],
  [{ safeVoltageControl: true, safeVoltageValue: -1 }, -2],
  [{ safeVoltageControl: true, safeVoltageValue: -2 }, -2],
  [{ safeVoltageControl: true, safeVoltageValue: 230 }, 230],
])("shows %j as %i", (state, shown) => expect(shownInputVoltage(state)).toBe(shown));

// A unit that is not international takes the first entry, here 100. An international one looks up
// its 230, except when the control is off in the newer layout: then the entry at index 3 is taken,
// whose nominal voltage is 0.
it.each([
  { international: false, safeVoltageControl: true, isNewer: true, volts: 100 },
  { international: true, safeVoltageControl: true, isNewer: true, volts: 230 },
  { international: true, safeVoltageControl: false, isNewer: true, volts: 0 },
  { international: true, safeVoltageControl: false, isNewer: false, volts: 230 },
])("bounds the thresholds of %j", ({ isNewer, volts, ...unit }) => {
  expect(chosenRange({ ...unit, ranges: internationalRanges, safeVoltageValue: 230 }, isNewer)?.nominalVoltage).toBe(volts);
});

describe("the widget", () => {
  // Only switching off asks first, so the list of writes must still be empty while the question is
  // open.
  it("asks before it switches off, and switches on at once", async () => {
    const { user, press } = await openUnit("pdu-1/configure", "Safe Voltage");
    await user.click(await screen.findByLabelText("Safe Voltage"));
    expect(screen.queryByText(/All outlets will be reset/)).toBeNull();
    expect(written()).toEqual([]);
    await press("Confirm");
    await waitFor(() => expect(screen.getByLabelText("Safe Voltage")).not.toBeChecked());
    await user.click(screen.getByLabelText("Safe Voltage"));
    await waitFor(() => expect(screen.getByLabelText("Safe Voltage")).toBeChecked());
    // Both writes carry the same 120: switching off sends the stored value along instead of
    // clearing it.
    expect(service.bodies(WRITE)).toEqual(
      [false, true].map((on) => ({ deviceId: "pdu-1", safeVoltageControl: on, safeVoltageValue: 120 })),
    );
    // The exact list also proves that this unit's switch sends neither thresholds nor a reset of
    // the outlets.
    expect(written()).toEqual([WRITE, WRITE]);
  });

  it("takes the second click of a double click on its fading question, and writes once", async () => {
    // With the answer held back, both clicks land while the first write is still under way.
    const release = service.hold(WRITE);
    const { user } = await openUnit("pdu-1/configure", "Safe Voltage");
    await user.click(await screen.findByLabelText("Safe Voltage"));
    // `fireEvent` dispatches synchronously, so nothing is awaited between the two clicks and the
    // button is still in the document for the second.
    fireEvent.click(screen.getByText("Confirm"));
    fireEvent.click(screen.getByText("Confirm"));
    release();
    await waitFor(() => expect(screen.getByLabelText("Safe Voltage")).not.toBeChecked());
    expect(written()).toEqual([WRITE]);
  });

  it("sets a first input voltage with its full bands, resets the outlets, and ends the header's banner", async () => {
    // The ranges can be chosen only while all outlets are on; with one off, just "Disabled" is
    // offered.
    for (const outlet of outletsOf(service.world, "kiln-international")) outlet.isOn = true;
    const { press, choose } = await openUnit("kiln-international/configure", "No Voltage Selected");
    expect(screen.getByText("Voltaro Needs Attention")).toBeVisible();
    // Set on the service after the page has opened. It must outlast the write of the thresholds,
    // which is to change the limits and leave the switches alone.
    thresholds("kiln-international").setSafeCurrent = true;
    await choose(await select(), "195V - 253V");
    await press("Confirm and Reset All Outlets");
    // The order matters here: the setting goes first, then the thresholds that follow from it, and
    // the reset of the outlets last.
    await waitFor(() => expect(written()).toEqual([WRITE, WRITE_THRESHOLDS, RESET]));
    expect(thresholds("kiln-international")).toMatchObject({ voltageUnder: 195, voltageOver: 253, powerOver: 2300, setSafeCurrent: true });
    // Success is not announced as soon as the writes are done: the text must still be absent after
    // 25,000 and is looked for after 30,000 in all.
    await passTime(25_000);
    expect(screen.queryByText(UPDATED)).toBeNull();
    await passTime(5000);
    await screen.findByText(UPDATED);
    expect(await select()).toHaveTextContent("195V - 253V");
    expect(screen.queryByText("Voltaro Needs Attention")).toBeNull();
  });

  it("says that the outlets may be restarting when the answer to their reset is missing", async () => {
    for (const outlet of outletsOf(service.world, "kiln-international")) outlet.isOn = true;
    // A lost answer differs from a refusal. The reset may have been carried out, so the message
    // goes on to say that there was no answer, which the refused reset in the next test does not
    // add.
    service.loseAnswer(RESET);
    const { press, choose } = await openUnit("kiln-international/configure", "No Voltage Selected");
    await choose(await select(), "195V - 253V");
    await press("Confirm and Reset All Outlets");
    await screen.findByText(/^Unable to update Safe Voltage settings\. Please try again\. There was no answer/);
  });

  it("with an outlet off offers only Disabled, tells of the reset, and writes no thresholds without a range", async () => {
    // Cutting the list to three entries drops the one at index 3, the fallback for a disabled
    // international unit. No bands are left to set the thresholds to, so their write must be left
    // out.
    changeDevice("ups-1", { ranges: internationalRanges.slice(0, 3) });
    service.refuse(RESET);
    const { user, press } = await openUnit("ups-1/configure", "195V - 253V");
    await within(screen.getByTestId("widget-safe-voltage-international")).findByLabelText("More information");
    await user.click(await select());
    expect(screen.getByText("90V - 136V")).toHaveAttribute("aria-disabled", "true");
    // The selector confines the match to the option in the list, in case the same word stands
    // elsewhere on the page.
    await user.click(screen.getByText("Disabled", { selector: "li" }));
    expect(screen.getByText(/All outlets will be reset/)).toBeVisible();
    await press("Confirm");
    await screen.findByText("Unable to update Safe Voltage settings. Please try again.");
    // After the failure the question is open again, so the user can retry from there.
    expect(await screen.findByText("Disable Safe Voltage?")).toBeVisible();
    // The setting had already been written when the reset was refused, and no write follows to
    // take it back.
    expect(written()).toEqual([WRITE, RESET]);
    expect(service.bodies(WRITE)).toEqual([{ deviceId: "ups-1", safeVoltageControl: false, safeVoltageValue: -1 }]);
  });

  it("offers no input voltage before it knows whether the reset will reach every outlet", async () => {
    for (const outlet of outletsOf(service.world, "kiln-international")) outlet.isOn = true;
    // The outlets are on in the service, but the page cannot learn that. Unknown has to count as
    // not ready, so the range stays disabled.
    service.refuse("GET /v1/voltaro/alloutletsconfig");
    const { user } = await openUnit("kiln-international/configure", "The outlets could not be read.");
    await user.click(await select());
    expect(screen.getByText("195V - 253V")).toHaveAttribute("aria-disabled", "true");
  });

  it("says that the setting could not be read, and offers no switching", async () => {
    // Without a setting that was read, the page cannot tell which way a click would switch, so the
    // control is disabled.
    service.refuse("GET /v1/voltaro/safevoltage");
    await openUnit("pdu-1/configure", "The safe voltage setting could not be read.");
    expect(screen.getByLabelText("Safe Voltage")).toBeDisabled();
  });
});

describe("the notifications page", () => {
  const limit = (name: string) => screen.getByLabelText(`${name} threshold`);

  // `findByText` fails on a second match, and that is what holds the page to a single link.
  it.each(["pdu-1", "ups-1"])("is reached by one link from %s", async (deviceId) => {
    const { user } = await openUnit(`${deviceId}/configure`, "Safe Voltage");
    await user.click(await screen.findByText(/^Power Performance Notifications/));
    await screen.findByText("Threshold Notification Settings");
  });

  it("checks the limits against the band and each other, and saves numbers", async () => {
    // With this notification off the page would be read-only, as the last test shows.
    notificationSwitchesOf(service.world, "dealer").deviceDegraded = true;
    // A copy, because saving changes the service's record in place.
    const before = { ...thresholds("ups-1") };
    const { user, press } = await openUnit("ups-1/configure-input-voltage", "Input Voltage: Enabled at 195v - 253v");
    expect(limit("Current low")).toBeDisabled();
    // One above the band's upper limit of 253.
    enter(limit("Voltage high"), "254");
    await screen.findByText("Value should be at most 253");
    enter(limit("Voltage low"), "230");
    await passTime(0);
    // 230 and 220 both lie within 195 to 253, so only the comparison of the two can fail, and it
    // has to mark both fields.
    enter(limit("Voltage high"), "220");
    await screen.findByText("Low must not exceed High");
    expect(screen.getByText("High must not be below Low")).toBeVisible();
    expect(screen.getByText("Save")).toBeDisabled();
    // 200 is in the band and not above 220, which settles both messages at once.
    enter(limit("Voltage low"), "200");
    enter(limit("Power low"), "");
    await screen.findByText("This field is required");
    enter(limit("Power low"), "50");
    await user.click(screen.getByLabelText("Notify when running on battery"));
    // A colleague's change.
    thresholds("ups-1").currentOver = 8;
    await press("Save");
    await waitFor(() => expect(currentPath()).toMatch(/ups-1\/configure$/));
    // The typed texts must arrive as numbers. `currentOver` keeps the 8 that was set while the
    // page was open, so saving must not put back the value read earlier.
    expect(thresholds("ups-1")).toEqual({
      ...before,
      voltageUnder: 200,
      voltageOver: 220,
      powerUnder: 50,
      currentOver: 8,
      setPowerType: true,
    });
  });

  // Both layouts are expected to behave alike and differ in wording, so each row holds the flag,
  // the notice and the status text.
  it.each([
    [true, /^Limited Device Event Notifications are/, "SAFE VOLTAGE"],
    [false, /^Limited Device Events notification is/, "Safe Voltage: Enabled"],
  ] as const)(
    "with the newer layout %s is read-only for a user who would not be told, and saves what it read",
    async (flag, notice, status) => {
      setFlags({ voltaroPPNV3: flag });
      // The user would not be told of a degraded device, which is what makes the limits read-only.
      notificationSwitchesOf(service.world, "dealer").deviceDegraded = false;
      const before = { ...thresholds("pdu-1") };
      const { press } = await openUnit("pdu-1/configure-input-voltage", notice);
      expect(screen.getByText(status)).toBeVisible();
      expect(screen.getByText("Acceptable Range: 90 - 136 Volts")).toBeVisible();
      expect(screen.queryByText("UPS Notification Settings")).toBeNull();
      expect(limit("Voltage low")).toBeDisabled();
      // Save still works with the fields disabled, and must send the record unchanged.
      await press("Save");
      await screen.findByText("Your Power Performance Notifications settings updated.");
      // The unit names are the same as the defaults that the thresholds query fills in, so they
      // belong to the record as the page read it.
      expect(service.bodies(WRITE_THRESHOLDS)).toEqual([
        { ...before, deviceId: "pdu-1", powerUnit: "Watts", currentUnit: "Amps", voltageUnit: "Volts" },
      ]);
    },
  );
});
