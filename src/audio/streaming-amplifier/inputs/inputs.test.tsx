/*
 * Opens the inputs and outputs page of a test amplifier and checks what the user sees, which
 * values are sent and what the amplifier holds afterwards. The helpers at the top read the state
 * of the test service and the requests it has recorded. Tests that need a refusal or a late report
 * set it on the service first, and those that depend on timed reads control the clock. One table
 * checks canNameHdmi without a page.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { streamingAmplifierOf } from "~service/audio/streamingAmplifiers";
import { enter, findLabelled, numberBox, openAtHouse } from "~test/amplifiers";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { canNameHdmi, sortInputs } from "./inputSettings";

/**
 * Tests also use this to alter the stored settings before the page opens.
 */
const amplifier = () => streamingAmplifierOf(service.world, "lounge-amp");
const route = (name: string) => `PUT /v1/orrin/lounge-amp/settings/inputs/${name}`;
/**
 * Strips the envelope of each recorded body, so that tests compare only the values, in the order
 * they were sent.
 */
const sent = (name: string) => service.bodies(route(name)).map((body) => (body as { setting: { value: unknown } }).setting.value);
const openPage = () => openAtHouse("lounge-amp/inputs-outputs");

// Without a reported binding HDMI can be named, and with 0 it can't, since no binding matches.
// 3004 is the HDMI binding itself, while 3003 is the optical one.
it.each([
  [undefined, true],
  [0, false],
  [3004, true],
  [3003, false],
])("with TV audio on binding %s, the HDMI input can be named: %s", (currentBindingId, expected) => {
  const { inputs, tvAudio } = amplifier();
  expect(canNameHdmi(sortInputs({ inputs, tvAudio: { ...tvAudio, currentBindingId } }))).toBe(expected);
});

it("moves the section of the input that TV audio follows, and switches TV audio off", async () => {
  controlTime();
  const { user } = openPage();
  const tv = await findLabelled("TV audio settings");
  expect(tv.getByText("HDMI In")).toBeVisible();
  await user.selectOptions(tv.getByLabelText("Select Input"), "Optical");
  expect(await tv.findByText("Digital In")).toBeInTheDocument();
  // A single match shows that the section was moved, not copied: it is gone from the list below.
  expect(screen.getAllByText("Digital In")).toHaveLength(1);
  await passTime(1100);
  // The switch is disabled and the card covered while TV audio is being written, so the test waits
  // before it clicks.
  await waitFor(() => expect(screen.queryByLabelText("Loading")).toBeNull());

  // Set only now, so that the change to Optical succeeds and just the switching off is refused.
  service.refuse(route("tvaudio"));
  await user.click(tv.getByLabelText("TV Audio"));
  await screen.findByText("An unexpected error occurred, please try again in a few moments.");
  expect(tv.getByLabelText("TV Audio")).toBeChecked();
  // The refused request is recorded as well, and it carries no binding.
  expect(sent("tvaudio")).toEqual([{ bindingId: 3003, bindingClass: "DIGITAL_OPTICAL", enabled: true }, { enabled: false }]);
});

it("keeps TV audio on while the amplifier still reports it off, and shows the input that it has chosen", async () => {
  controlTime();
  // The change is reported 20 seconds late, so a read soon after the click still says that TV
  // audio is off.
  service.pace.reportSeconds = 20;
  amplifier().tvAudio.currentBindingId = 0;
  const { user } = openPage();
  const toggle = await screen.findByLabelText("TV Audio");
  const reads = () => service.requests("GET /v1/orrin/lounge-amp/settings/inputs").length;
  // Counted before the click, so that the wait below proves a new read took place and did not turn
  // the switch back.
  const readsBefore = reads();
  await user.click(toggle);
  await passTime(1100);
  await waitFor(() => expect(reads()).toBeGreaterThan(readsBefore));
  await waitFor(() => expect(screen.queryByLabelText("Loading")).toBeNull());
  expect(toggle).toBeChecked();
  // Takes the clock past the planned reads at 10 and 30 seconds. The second of them comes after
  // the 20 seconds of delay and so brings the amplifier's choice.
  await passTime(31_000);
  await waitFor(() => expect(screen.getByLabelText("Select Input")).toHaveDisplayValue("Analog"));
});

it("names an input, which opens its gain, and deletes a name", async () => {
  const { user } = openPage();
  const digital = await findLabelled("Digital In");
  // This input has no current binding yet, so its gain is locked until a name is saved.
  expect(numberBox(digital, "Gain")).toBeDisabled();
  expect(digital.queryByLabelText("Mode")).toBeNull();
  await user.type(digital.getByLabelText("Name"), "CD");
  // A name alone is not enough: with two bindings and none current, a connector has to be picked
  // too.
  expect(digital.getByText("Update")).toBeDisabled();
  await user.click(digital.getByLabelText("Digital Coax"));
  await user.click(digital.getByText("Update"));
  await screen.findByText("Input settings updated successfully.");
  enter(numberBox(digital, "Gain"), -4);
  await waitFor(() => expect(amplifier().inputs[1]).toMatchObject({ name: "CD", currentBindingId: 3002, gain: -4 }));

  await user.clear(digital.getByLabelText("Name"));
  await user.click(digital.getByText("Update"));
  // Index 1 is the second name write, after the one that stored "CD".
  await waitFor(() => expect(sent("name")[1]).toEqual({ bindingId: 3002, bindingClass: "DIGITAL_COAX", name: "", delete: true }));
  // Deleting the name detached the binding, which locks the gain again.
  expect(numberBox(digital, "Gain")).toBeDisabled();

  const hdmi = await findLabelled("HDMI In");
  await user.clear(hdmi.getByLabelText("Name"));
  // This input may not be left without a name, so an emptied field can't be sent.
  expect(hdmi.getByText("Update")).toBeDisabled();
});

it("keeps the name of what feeds TV audio on the HDMI binding, and shows a fixed empty name as not connected", async () => {
  service.pace.reportSeconds = 20;
  amplifier().tvAudio.currentBindingId = 3001;
  // Empty metadata falls back to read-only for the name and for the bindings, so both the button
  // and the connector choice are missing below.
  Object.assign(amplifier().inputs[1], { metadata: {} });
  const { user } = openPage();
  const digital = await findLabelled("Digital In");
  expect(digital.getByLabelText("Name")).toHaveValue("[Not Connected]");
  expect(digital.queryByText("Update")).toBeNull();
  expect(digital.queryByLabelText("Digital Coax")).toBeNull();

  const analog = await findLabelled("Analog In");
  // The text is added to the stored "Turntable", and Enter submits the form without a click on
  // Update.
  await user.type(analog.getByLabelText("Name"), " 2{Enter}");
  await screen.findByText("Input settings updated successfully.");
  // The analog input is on 3001, but that binding feeds TV audio, so the name goes out under the
  // HDMI binding.
  expect(sent("name")).toEqual([{ bindingId: 3004, bindingClass: "HDMI", name: "Turntable 2" }]);
  // Update is disabled again only once the stored name equals the typed one, which the patch must
  // bring about while the amplifier's report is still late.
  await waitFor(() => expect(analog.getByText("Update").closest("button")).toBeDisabled());
  expect(analog.getByLabelText("Name")).toHaveValue("Turntable 2");
});

it("stores mode, delay, ARC and CEC, and takes back what is refused", async () => {
  const { user } = openPage();
  const [analog, hdmi] = [await findLabelled("Analog In"), await findLabelled("HDMI In")];
  await user.selectOptions(analog.getByLabelText("Mode"), "Mono");
  enter(numberBox(hdmi, "Delay"), 60);
  await user.selectOptions(hdmi.getByLabelText("ARC/eARC Configuration"), "eARC");
  await user.click(hdmi.getByLabelText("Enable CEC Control"));
  // An empty object matches any input, so only the analog and HDMI entries are compared here.
  await waitFor(() => expect(amplifier().inputs).toMatchObject([{ mode: 2 }, {}, { delay: 60, arc: { currentValue: 2 }, cec: false }, {}]));

  service.refuse(route("gain"));
  service.refuse(route("name"));
  enter(numberBox(analog, "Gain"), 9);
  await user.type(analog.getByLabelText("Name"), "s{Enter}");
  // The two refusals have different texts: this one comes from api.report for the gain, the next
  // from the name editor.
  await screen.findByText("Unable to update Input settings. Please try again.");
  await screen.findByText("Unable to update Input settings. Reverting changes.");
  // The refused 9 is taken back to the stored gain of 3.
  expect(numberBox(analog, "Gain")).toHaveValue(3);
});

it("says when TV audio can't follow the chosen input", async () => {
  service.refuse(route("tvaudio"));
  const { user } = openPage();
  await user.selectOptions(await screen.findByLabelText("Select Input"), "Optical");
  await screen.findByText("An unexpected error occurred, please try again in a few moments.");
  // The select had moved to Optical with the patch and must return to the input that TV audio
  // still follows.
  expect(screen.getByLabelText("Select Input")).toHaveDisplayValue("HDMI ARC");
});
