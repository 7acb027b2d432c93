/*
 * Drives the zone editor through its page against a simulated controller and amplifier, then
 * checks both what the screen shows and what the system has stored. The hall starts with two
 * zones, Foyer and Cinema, at positions 0 and 1, so a zone created in a test is found at position
 * 2. Where order or silence matters, the list of writes is compared as a whole, so a surplus write
 * fails the test as well.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { zoneDetails } from "~service/audio/amplifierZones";
import { enter, findLabelled, hallSystem, hallUnit, numberBox, openAtHall, type } from "~test/amplifiers";
import { castlineWrites } from "~test/castline";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { DEFAULT_ERROR } from "../ampRecords";

const REBOOT_NOTICE = "Configuring zone. Castline amp will now reboot.";
/**
 * Looked up anew on each call, so an expectation that is retried sees the current state. Positions
 * run across the amplifiers of the hall, not within one.
 */
const receiver = (position: number) => hallSystem().all("audio_rx")[position];
const details = (position: number) => zoneDetails(hallSystem(), receiver(position).id);

/**
 * The heading appears only when all of the zone's own records have been read, so tests can use the
 * controls right after this.
 */
async function openZone(position: number) {
  const page = openAtHall(`hall-amp/amp-zone/${receiver(position).id}`);
  await screen.findByText("Volume Settings");
  return page;
}

it("creates a zone without a centre, sets it up once, and opens its settings", async () => {
  controlTime();
  const { user } = openAtHall("spare-amp/amp-zone");
  await user.type(await screen.findByLabelText("Zone Name"), "Patio");
  // This cover is drawn only when presets have arrived, so the wait makes sure they are loaded
  // before the zone is created.
  await screen.findByTestId("disabled-component-two");
  await user.click(screen.getByLabelText("4.1"));
  await user.click(screen.getByLabelText("Subwoofer-Passive-radio-option"));
  await user.click(screen.getByText("Set and Configure"));
  await screen.findByText(REBOOT_NOTICE);
  await user.click(screen.getByText("OK"));
  await screen.findByText("EQ6");

  // The test id sits on the overlay and not on the content, so its absence means that the settings
  // are open.
  expect(screen.queryByTestId("disabled-component-one")).toBeNull();
  // The layout 4.1 has no configuration name of its own here: it is sent as "5p1sub", and
  // center_present: false below tells it from a 5.1 zone.
  expect(hallUnit("spare-amp").settings.zoneconfig).toEqual(["5p1sub"]);
  expect(hallSystem().all("group_rx")[2].settings.name).toBe("Patio");
  expect(receiver(2).settings).toMatchObject({ center_present: false, bass_mgmt: true });
  expect(screen.getByLabelText("Room Preset")).toHaveDisplayValue("Flat");

  await user.click(screen.getByLabelText("Mute"));
  await passTime(20_000);
  // Muting sends the zone's whole list of supported outputs, six in this layout.
  expect(receiver(2).settings.mute).toEqual([1, 2, 3, 4, 5, 6]);
  // The order is that of the setup: zone list, missing centre, name, bass management, then the six
  // bands of the first preset. The last audio_rx write is the Mute click. Twenty seconds have
  // passed by now, so a setup that ran twice would show up here.
  const setUp = ["PUT unit", "PUT audio_rx", "PUT group_rx", "PUT audio_rx", ...Array(6).fill("PUT biquad")];
  expect(castlineWrites()).toEqual([...setUp, "PUT audio_rx"]);
});

it("waits for the new zone, also when the page is left, and leaves the one before it alone", async () => {
  controlTime();
  // The request is accepted but changes nothing, so the zone list stays as it was, like that of an
  // amplifier that is not back yet.
  const stop = service.answer("PUT /v1/castline/unit", {});
  const { user, unmount } = openAtHall("hall-amp/amp-zone");
  await user.type(await screen.findByLabelText("Zone Name"), "Bar");
  await user.click(screen.getByLabelText("Stereo / 2.0"));
  await user.click(screen.getByText("Set and Configure"));
  await screen.findByText(REBOOT_NOTICE);
  await passTime(7000);
  // The whole list is sent, with the two existing zones in front of the new one.
  expect(service.bodies("PUT /v1/castline/unit")).toMatchObject([{ settings: { zoneconfig: ["2p1", "5p1sub", "2p0"] } }]);
  // After seven seconds without the new zone nothing else may have been written, since the name or
  // bands could only have gone to a wrong zone.
  expect(castlineWrites()).toEqual(["PUT unit"]);

  unmount();
  stop();
  // Only now does the zone appear, with the page already gone: the setup has to go on without it.
  hallSystem().setZones(hallUnit(), ["2p1", "5p1sub", "2p0"]);
  await passTime(4000);
  // The bands are the last step of the setup, so once the sixth one has its new frequency, the
  // name has been sent too.
  await waitFor(() => expect(details(2).bands[5].freq).toBe(12_000));
  const names = hallSystem().all("group_rx");
  expect(names.map(({ settings }) => settings.name)).toEqual(["Foyer", "Cinema", "Bar"]);
});

it("announces no reboot for a refused zone, and keeps the configuration open", async () => {
  service.refuse("PUT /v1/castline/unit");
  const { user } = openAtHall("hall-amp/amp-zone");
  await user.click(await screen.findByText("Set and Configure"));
  await screen.findByText(DEFAULT_ERROR);
  expect(screen.queryByText(REBOOT_NOTICE)).toBeNull();
  // No overlay means that the zone does not count as created, so the user can change the choice
  // and try again.
  expect(screen.queryByLabelText("disabled-zone-config-overlay")).toBeNull();
});

it("changes a zone's name, volume, tone and crossover", async () => {
  const { user } = await openZone(0);
  expect(screen.getByLabelText("disabled-zone-config-overlay")).toBeInTheDocument();
  // Greyed as well as covered, the choices could not be read.
  for (const choice of screen.getAllByRole("radio", { hidden: true })) expect(choice).toBeEnabled();
  // The text is added to the stored "Foyer", and Enter submits the form without the Save button.
  await user.type(screen.getByLabelText("Zone Name"), " 2{Enter}");
  enter(numberBox(screen, "Output"), 35);
  enter(numberBox(screen, "Max"), 90);
  enter(numberBox(screen, "Treble"), -3);
  await user.click((await findLabelled("Volume Settings")).getByText("Test Tone"));
  await user.selectOptions(screen.getByLabelText("Crossover"), "None");

  const sub = { crossover_type: "none", crossover_freq: 250, crossover_slope: 24 };
  await waitFor(() => expect(receiver(0).settings).toMatchObject({ volume: 35, maxvolume: 90, test: { enabled: true }, sub }));
  // The whole band is compared, to show that a change of gain leaves type, frequency and q as they
  // were.
  expect(details(0).bands[7]).toEqual({ biquadId: 7, type: "highshelf", freq: 10_000, q: 0.7, gain: -3 });
  expect(hallSystem().all("group_rx")[0].settings.name).toBe("Foyer 2");
  expect(screen.queryByLabelText("Crossover Slope")).toBeNull();
});

it("sends a speaker with its model, to all channels of its group, and levels within the amplifier's range", async () => {
  const { user } = await openZone(1);
  const rears = await findLabelled("Rears (L + R) Preset");
  await waitFor(() => expect(rears.getByLabelText("Speaker Brand")).toBeEnabled());
  await user.selectOptions(rears.getByLabelText("Speaker Brand"), "Halden");
  // A brand alone is not enough to send: the write waits for the model.
  expect(castlineWrites()).toEqual([]);
  await user.selectOptions(rears.getByLabelText("Speaker Model"), "Ceiling 8");
  // The rears are the fourth and fifth of six speakers. Both must change from one choice, and the
  // other four must keep "Other".
  await waitFor(() =>
    expect(
      details(1)
        .speakers.map(({ brand }) => brand)
        .join(),
    ).toBe("Other,Other,Other,Halden,Halden,Other"),
  );

  const rearLeft = await findLabelled("r_left level");
  // The level can only be lowered from 0, so the slider ends there.
  expect(rearLeft.getByRole("slider")).toHaveAttribute("max", "0");
  enter(numberBox(rearLeft, "r_left"), -6);
  await user.click(rearLeft.getByText("Test Tone"));
  await waitFor(() => expect(details(1).channels[3]).toMatchObject({ volume_offset: -6, test_enabled: true }));
});

it("opens a zone without a centre as what it was created as", async () => {
  await openZone(1);
  await waitFor(() => expect(screen.getByLabelText("4.1")).toBeChecked());
  // Six speakers less the centre leave five distances.
  expect(screen.getAllByLabelText("distance-text-field")).toHaveLength(5);
  expect(screen.queryByLabelText(/^center/i)).toBeNull();
});

it("turns distances into delays, and sends nothing of a number that ends out of range", async () => {
  controlTime();
  const { user } = await openZone(0);
  const left = async () => (await findLabelled("left distance")).getByLabelText("distance-text-field");
  expect(await left()).toHaveValue(11);
  await user.selectOptions(screen.getByLabelText("Unit"), "Meters");
  expect(await left()).toHaveValue(3);
  // Eight metres is over the limit of 7.6, so the complaint shows and no delay may be sent.
  type(await left(), 8);
  expect(screen.getByText("Must be in range of 7.6 meters")).toBeVisible();
  // 25 is in range on its own, but it is only the way to 251, which is not. The second entry has
  // to call off the pending write of the first.
  for (const text of ["25", "251"]) type(screen.getByTestId("zone-delay-input"), text);
  await passTime(1100);
  expect(castlineWrites()).toEqual([]);

  type(await left(), 6.86);
  type(screen.getByTestId("zone-delay-input"), 250);
  await passTime(1100);
  // Sound covers 6.86 metres in 20 ms at 343 metres a second, which is the channel delay expected.
  // The zone delay of 250 is taken as it is, just below the refused 251.
  await waitFor(() => expect([details(0).channels[0].delay, receiver(0).settings.delay]).toEqual([20, 250]));
});

it("lists one channel of a bridged pair", async () => {
  // The third zone is put in place before the page opens, so the editor reads it as an existing
  // one.
  hallSystem().setZones(hallUnit(), ["2p1", "5p1sub", "bridge1p0"]);
  await openZone(2);
  expect(screen.getAllByLabelText("mono level")).toHaveLength(1);
  expect(screen.getAllByLabelText("distance-text-field")).toHaveLength(1);
});

it("offers no settings that could not be read", async () => {
  const stop = service.refuse("GET /v1/castline/channel");
  const { user } = openAtHall(`hall-amp/amp-zone/${receiver(0).id}`);
  await screen.findByText("Unable to get settings");
  expect(screen.queryByText("Volume Settings")).toBeNull();
  // Reads must be answered again before Reload is clicked, or the retry would fail like the first
  // attempt.
  stop();
  await user.click(screen.getByText("Reload"));
  await screen.findByText("Volume Settings");
});

it("shows what is still being written when the zone is opened again", async () => {
  controlTime();
  const { unmount } = await openZone(0);
  // The write stays unanswered until release is called, so the page can be closed and opened again
  // while it is under way.
  const release = service.hold("PUT /v1/castline/audio_rx");
  enter(numberBox(screen, "Output"), 35);
  unmount();
  await passTime(100);
  openAtHall(`hall-amp/amp-zone/${receiver(0).id}`);
  await screen.findByDisplayValue("Foyer");
  release();
  await screen.findByText("Volume Settings");
  // The reopened page has to show the new volume and not the one stored before the write.
  expect(numberBox(screen, "Output")).toHaveValue(35);
});

it("offers no muting while the amplifier does not tell the zone's outputs", async () => {
  // Removed before the page opens. With nothing muted and no outputs known, the switch would have
  // nothing to send.
  delete receiver(0).settings.supported_output;
  await openZone(0);
  expect(screen.getByLabelText("Mute")).toBeDisabled();
});
