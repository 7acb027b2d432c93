/*
 * Drives the inputs and outputs page and the triggers page against a simulated service, and checks
 * both what is drawn and what the service stores. Requests can be held, refused or intercepted,
 * which lets a test look at the page while an answer is still due. A hold or refusal has to be in
 * place before the action that sends the request. The starting values, such as volume 55 and level
 * offset -2, come from the simulated house.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { streamingAmplifierOf } from "~service/audio/streamingAmplifiers";
import { enter, findLabelled, HOUSE_DEVICES, numberBox, openAtHouse } from "~test/amplifiers";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";

/**
 * This amplifier has a single output, so its settings stand on the page itself; the other one has
 * three zones, each with its own card.
 */
const LOUNGE = "/v1/orrin/lounge-amp/settings";
const ZONES = "/v1/orrin/zone-amp/settings";
/**
 * Looks into the service's own state, so an expectation on it proves that a write arrived and not
 * just that the page shows it.
 */
const amplifier = (deviceId = "lounge-amp") => streamingAmplifierOf(service.world, deviceId);
/**
 * Searches the whole screen, which suits the single output. In the zone tests the labels repeat on
 * every card, so the search there starts from one zone.
 */
const box = (label: string) => numberBox(screen, label);

async function openLounge() {
  const page = openAtHouse("lounge-amp/inputs-outputs");
  // Waits for visibility, not presence, because the speaker controls are in the document, hidden,
  // before their settings have been read.
  await waitFor(() => expect(screen.getByText("Speaker Distance")).toBeVisible());
  return page;
}

it("keeps the room of the speakers' settings while they are read", async () => {
  const release = service.hold(`GET ${LOUNGE}/speakers`);
  openAtHouse("lounge-amp/inputs-outputs");
  const level = await screen.findByText("Level Offset");
  // Found but not visible: the control already takes up its space while the read is held.
  expect(level).not.toBeVisible();
  release();
  await waitFor(() => expect(level).toBeVisible());
  expect(box("Level Offset")).toHaveValue(-2);
});

it("keeps the room of the outputs while they are read, above the inputs", async () => {
  const release = service.hold(`GET ${LOUNGE}/outputs/v2`);
  openAtHouse("lounge-amp/inputs-outputs");
  // The inputs appear although the outputs are still held, so the one read does not wait for the
  // other.
  await findLabelled("HDMI In");
  // Taken before the release, so that the last expectation asks about this very element.
  const room = screen.getByLabelText("Loading").parentElement as HTMLElement;
  expect(Number.parseInt(getComputedStyle(room).minHeight, 10)).toBeGreaterThan(800);
  release();
  await screen.findByText("Output Settings");
  expect(room).not.toBeInTheDocument();
});

it("lowers the volumes with their maximum at once, and restores them when that is refused", async () => {
  await openLounge();
  let refuse = () => {};
  // A promise runs its function at once, so `refuse` is already the real one when the request is
  // intercepted.
  const refusal = new Promise<Response>((resolve) => {
    refuse = () => resolve(Response.json({}, { status: 500 }));
  });
  service.intercept(`PUT ${LOUNGE}/outputs/maxVolume`, () => refusal);
  enter(box("Maximum Volume"), 40);
  // The answer is still open here, so the drop from 55 to 40 can only come from the cache patch.
  await waitFor(() => expect(box("Volume")).toHaveValue(40));
  // 30 is below the new maximum of 40 and must stay.
  expect(box("Default Volume")).toHaveValue(30);
  refuse();
  await screen.findByText("Unable to update Output settings. Please try again.");
  expect(box("Volume")).toHaveValue(55);
});

it("shows what the amplifier holds after several refused steps", async () => {
  await openLounge();
  for (const path of ["outputs/volume", "speakers"]) service.refuse(`PUT ${LOUNGE}/${path}`);
  // Two steps for each control: the second patch is laid over the first, so undoing them
  // carelessly could leave 60 or -3 behind.
  for (const [volume, level] of [
    [60, -3],
    [70, -4],
  ]) {
    enter(box("Volume"), volume);
    enter(box("Level Offset"), level);
  }
  for (const path of ["outputs/volume", "speakers"]) {
    // Both writes have to be out first. Otherwise the old value might be seen between the two
    // refusals and pass too early.
    await waitFor(() => expect(service.requests(`PUT ${LOUNGE}/${path}`)).toHaveLength(2));
  }
  await waitFor(() => expect(box("Volume")).toHaveValue(55));
  await waitFor(() => expect(box("Level Offset")).toHaveValue(-2));
});

it("stores each setting, and one setting's writes in their order", async () => {
  const { user } = await openLounge();
  // With the first volume held, the second must wait in line, while the writes for other settings
  // go ahead.
  const release = service.hold(`PUT ${LOUNGE}/outputs/volume`);
  enter(box("Volume"), 60);
  enter(box("Volume"), 70);
  enter(box("Default Volume"), 20);
  enter(box("Level Offset"), -3.5);
  await user.click(screen.getByLabelText("Mute"));
  await user.click(screen.getByLabelText("Mono Sum"));
  await user.selectOptions(screen.getByLabelText("Video resolution"), "4K");
  // 70 has been entered but not sent, as 60 is still unanswered.
  expect(service.requests(`PUT ${LOUNGE}/outputs/volume`)).toHaveLength(1);
  release();
  // A volume of 70 at the end shows that the later write also arrived later.
  await waitFor(() =>
    expect(amplifier()).toMatchObject({
      outputs: [{ volume: 70, defaultVolume: 20, muted: true, monoSum: true }],
      speakers: { gain: { sub: -3.5 } },
      hdmi: [{ videoResolution: "4K" }],
    }),
  );
});

it("renews the test tone until it is stopped or the page is left", async () => {
  // Called before the page opens, so that the renewal interval runs on the controlled clock.
  controlTime();
  const { user, goTo } = await openLounge();
  const TONE = `PUT ${LOUNGE}/outputs/testToneEnabled`;
  const tone = (testToneEnabled: boolean) => ({ setting: { value: { bindingId: 4000, testToneEnabled, channel: "sub" } } });
  await user.click(screen.getByLabelText("select button option"));
  await user.click(await screen.findByText("Sub"));
  // Picking a channel from the menu only selects it; the tone starts with the main button.
  expect(service.bodies(TONE)).toEqual([]);

  await user.click(screen.getByTestId("split-button-primary"));
  expect(screen.queryByLabelText("select button option")).toBeNull();
  // Just past one renewal period of 4000 ms, so exactly one renewal follows the start.
  await passTime(4100);
  await user.click(screen.getByTestId("split-button-primary"));
  // Long enough for two more renewals, at 4000 and 8000 ms, if the interval had outlived the stop.
  await passTime(9000);
  expect(service.bodies(TONE)).toEqual([tone(true), tone(true), tone(false)]);
  expect(amplifier().testTone).toBeUndefined();

  await user.click(screen.getByTestId("split-button-primary"));
  await goTo(`${HOUSE_DEVICES}/lounge-amp/triggers`);
  await screen.findByLabelText("Trigger 1");
  await passTime(9000);
  // The three writes from before and the new start. Leaving the page adds neither a renewal nor a
  // stop.
  expect(service.bodies(TONE)).toHaveLength(4);
});

it("does not claim to play a test tone that was refused", async () => {
  service.refuse(`PUT ${LOUNGE}/outputs/testToneEnabled`);
  const { user } = await openLounge();
  await user.click(screen.getByTestId("split-button-primary"));
  await screen.findByText("Unable to update Output settings. Please try again.");
  // The button shows Stop as soon as it is clicked, so the test waits for the refusal to take that
  // back.
  await waitFor(() => expect(screen.queryByTitle("Stop")).toBeNull());
  expect(screen.getByLabelText("select button option")).toBeVisible();
});

it("shows distances in the chosen unit, stores centimetres, and gives the amplifier's reason for a refusal", async () => {
  const { user } = await openLounge();
  // The service holds 305 cm. That is 3.05 m, 120.08 inches drawn as 120.1, and 10.007 feet drawn
  // as 10.
  expect(box("Soundbar")).toHaveValue(3.05);
  enter(box("Surround Right"), 1.15);
  await user.selectOptions(screen.getByLabelText("Surround Distance"), "Inches");
  expect(box("Soundbar")).toHaveValue(120.1);
  await user.selectOptions(screen.getByLabelText("Surround Distance"), "Feet");
  expect(box("Soundbar")).toHaveValue(10);
  enter(box("Surround Left"), 10);
  // 10 feet are stored as 304.8 cm and 1.15 m as 115. The soundbar keeps 305, as a change of unit
  // alone writes nothing back.
  await waitFor(() => expect(amplifier().speakers?.distance).toMatchObject({ soundbar: 305, surroundLeft: 304.8, surroundRight: 115 }));

  // 90 feet are 2743.2 cm, beyond the limit of 1000. The box keeps the typed number so that it can
  // be corrected.
  enter(box("Subwoofer"), 90);
  await screen.findByText("The distance in centimeters must be between 0 and 1000.");
  expect(box("Subwoofer")).toHaveValue(90);
  service.refuse(`PUT ${LOUNGE}/speakers`);
  // 4 feet, about 122 cm, are within the limits, so this failure comes from the refusal set up
  // above and shows the page's own message.
  enter(box("Surround Right"), 4);
  await screen.findByText("Failed to update surround right setting");
});

it("draws no values for a failed read, and reads again on request", async () => {
  const stop = service.refuse(`GET ${LOUNGE}/outputs/v2`);
  const { user } = openAtHouse("lounge-amp/inputs-outputs");
  await screen.findByText("An error occurred while fetching output settings.");
  expect(screen.queryByText("Output Settings")).toBeNull();
  // Ends the refusal, so that the next read can succeed.
  stop();
  await user.click(screen.getByText("Reload"));
  await screen.findByText("Output Settings");
});

it("opens a zone's sliders with its room, and takes a refused room back", async () => {
  const { user } = openAtHouse("zone-amp/inputs-outputs");
  const zone = await findLabelled("Zone 2");
  const room = () => zone.getByLabelText("Assign Room to Zone");
  async function choose(name: string) {
    // The picker is locked while an assignment or a read is running, and a click would then be
    // lost.
    await waitFor(() => expect(room()).toBeEnabled());
    await user.click(room());
    await user.click(await screen.findByRole("option", { name }));
  }
  // Zone 2 starts in no room, so its sliders are locked.
  expect(numberBox(zone, "Volume")).toBeDisabled();
  await choose("Lounge");
  await screen.findByText("Zone successfully assigned to room.");
  expect(amplifier("zone-amp").outputs.map(({ roomId }) => roomId)).toEqual(["kitchen", "lounge", ""]);

  const stop = service.refuse(`PUT ${ZONES}/outputs/room`);
  await choose("Unassigned");
  await screen.findByText("Failed to assign zone to room.");
  // The refused choice must leave both the picker and the sliders as they were with the Lounge.
  await waitFor(() => expect(room()).toHaveValue("Lounge"));
  expect(numberBox(zone, "Volume")).toBeEnabled();

  stop();
  await choose("Unassigned");
  await waitFor(() => expect(room()).toBeEnabled());
  expect(numberBox(zone, "Volume")).toBeDisabled();
});

it("keeps the zones' triggers and the triggers page alike", async () => {
  const { user, goTo } = openAtHouse("zone-amp/inputs-outputs");
  const zone = await findLabelled("Zone 3");
  // Set once the zones are drawn, so it would catch only a second read of the outputs.
  const release = service.hold(`GET ${ZONES}/outputs/v2`);
  await user.selectOptions(zone.getByLabelText("Label"), "While playing");
  await screen.findByText("Trigger modified successfully");
  // A second read would hang on the hold and lock the sliders. An enabled one shows that the
  // trigger write started none.
  expect(numberBox(await findLabelled("Zone 1"), "Volume")).toBeEnabled();
  release();
  await goTo(`${HOUSE_DEVICES}/zone-amp/triggers`);
  // The page counts from 1, so the trigger with index 2 is Trigger 3.
  expect(await screen.findByLabelText("Trigger 3")).toHaveDisplayValue("While playing");

  service.refuse(`PUT ${ZONES}/triggers`);
  await user.selectOptions(screen.getByLabelText("Trigger 1"), "Always on");
  await screen.findByText("Failed to modify trigger. Please try again later.");
  // The select goes back to its former value once the write has failed.
  expect(screen.getByLabelText("Trigger 1")).toHaveDisplayValue("Off");
});

it("sends a volume only after the higher maximum that allows it", async () => {
  controlTime();
  await openLounge();
  const release = service.hold(`PUT ${LOUNGE}/outputs/maxVolume`);
  enter(box("Maximum Volume"), 100);
  // Gives the maximum's write time to reach the hold before the volume is entered.
  await passTime(100);
  enter(box("Volume"), 95);
  await passTime(100);
  release();
  await waitFor(() => expect(amplifier().outputs[0]).toMatchObject({ maxVolume: 100, volume: 95 }));
});
