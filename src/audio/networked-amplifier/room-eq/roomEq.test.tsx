/*
 * Tests the room equalizer from the file parser up to the opened zone page. The first tests call
 * parseBands and matchingPreset directly. The others work the page as a user would and then
 * compare the service's stored bands and the number of writes it received. Where the pause before
 * sending matters, the clock is controlled before the page is opened and moved on by hand.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { zoneDetails } from "~service/audio/amplifierZones";
import { enter, findLabelled, hallSystem, numberBox, openAtHall, type } from "~test/amplifiers";
import { castlineWrites, watchDownloads } from "~test/castline";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { DEFAULT_ERROR } from "../ampRecords";
import { matchingPreset, parseBands } from "./roomEq";

const HEADER = "biquadId,freq,q,gain\n";
const zoneId = () => hallSystem().all("audio_rx")[0].id;
/**
 * Looks the bands up at each call, so an expectation that is retried sees the present state. A
 * test may also change the result to play another user's write.
 */
const storedBands = () => zoneDetails(hallSystem(), zoneId()).bands;

/**
 * Waits for the sixth card, so the tests start with the bands already read.
 */
async function openEq() {
  const page = openAtHall(`hall-amp/amp-zone/${zoneId()}`);
  await screen.findByText("EQ6");
  return page;
}

// The refused files include an empty one, a header alone and four columns with the wrong names.
// The single lines then break one rule each, such as an unknown or fractional id, a value out of
// its range, or a cell that is empty, no number or absent. The last file uses one id twice.
it.each([
  "",
  HEADER,
  "name,room,type,state\nTV,Den,1,2",
  ...["6,100,1,0", "0.5,100,1,0", "0,5,1,0", "0,100,0,0", "0,100,1,13", "0,100,1,", "0,100,1,x", "0,100,1", "0,100,1,0\n0,200,1,0"].map(
    (lines) => HEADER + lines,
  ),
])("refuses the file %j", (csv) => expect(parseBands(csv)).toBeUndefined());

it("reads columns by their names, past blanks and empty lines", () => {
  expect(parseBands("gain, q ,freq,biquadId\r\n\r\n-3, 0.7,250,4\r\n")).toEqual([{ biquadId: 4, freq: 250, q: 0.7, gain: -3 }]);
});

// Shown Q values are rounded to two decimals before they are compared: 0.704 becomes 0.7 and
// matches, 0.71 does not. With a band fewer than the preset there is no match either, and position
// 1 is the one after the only preset.
it.each([
  { qs: [0.704, 0.7], position: 0 },
  { qs: [0.71, 0.7], position: 1 },
  { qs: [0.7], position: 1 },
])("with Q values $qs the selected preset is number $position", ({ qs, position }) => {
  const bandsWith = (values: number[]) => values.map((q, biquadId) => ({ biquadId, freq: 100, q, gain: 0 }));
  expect(matchingPreset([{ presetName: "Flat", presets: bandsWith([0.7, 0.7]) }], bandsWith(qs))).toBe(position);
});

it("sends a typed frequency, Q and gain after a pause, and keeps a colleague's value of the band", async () => {
  controlTime();
  await openEq();
  const [first, third] = [await findLabelled("EQ1"), await findLabelled("EQ3")];
  const frequency = third.getByLabelText("Frequency");
  expect(frequency).toHaveValue(1000);
  // The first number is valid and starts to wait; the second is above 20000 and must withdraw it,
  // so nothing is written after the pause.
  for (const text of ["2500", "25000"]) type(frequency, text);
  await passTime(500);
  expect(castlineWrites()).toEqual([]);

  // Changed behind the page's back. The page sends only the members that were edited, so this gain
  // must survive the write of frequency and Q.
  storedBands()[2].gain = -3;
  // Too low to be sent, yet the field must keep showing it so that typing can go on.
  type(frequency, 2);
  expect(frequency).toHaveValue(2);
  type(frequency, 250);
  enter(numberBox(third, "Q-Ratio"), 1.4);
  enter(numberBox(first, "Gain"), 4.5);
  await passTime(500);
  await waitFor(() => expect(storedBands().slice(0, 3)).toMatchObject([{ gain: 4.5 }, { freq: 0 }, { freq: 250, q: 1.4, gain: -3 }]));
  // One write for each edited band: frequency and Q of the third travel together.
  expect(castlineWrites()).toHaveLength(2);
});

it("sends a typed frequency when the page is closed, without a read that could not be answered", async () => {
  controlTime();
  await openEq();
  type((await findLabelled("EQ3")).getByLabelText("Frequency"), 250);
  // From here a read gets no answer, so a write that waited for one first would not arrive.
  service.hold("GET /v1/castline/biquad");
  fireEvent(window, new Event("pagehide"));
  await waitFor(() => expect(storedBands()[2].freq).toBe(250));
});

it("imports what it has exported, and nothing else", async () => {
  const files = watchDownloads();
  const { user } = await openEq();
  const preset = screen.getByLabelText("Room Preset");
  const upload = (text: string) => user.upload(screen.getByTestId("file-upload"), new File([text], "eq.csv", { type: "text/csv" }));
  expect(preset).toHaveDisplayValue("Custom");
  await user.selectOptions(preset, "Speech");
  await user.click(screen.getByText("Export"));
  await waitFor(() => expect(files.map(({ name }) => name)).toEqual(["FOYER-ROOM-EQ.csv"]));
  // Moves the stored bands away from the exported ones, so the import below has something to
  // restore.
  await user.selectOptions(preset, "Rock");
  await waitFor(() => expect(storedBands()[0].gain).toBe(5));

  await upload("Name,Room\nTV,Den");
  await screen.findByText("This is not a room EQ file. Nothing was imported.");
  await upload(await files[0].content.text());
  // The file holds six bands; the last two gains of the eight lie outside it and are still 0.
  await waitFor(() => expect(storedBands().map(({ gain }) => gain)).toEqual([-6, -2, 1, 4, 3, -1, 0, 0]));
  expect(preset).toHaveDisplayValue("Speech");
  // Speech, Rock and the imported file make three replacements of six bands each. The refused file
  // added no write.
  expect(castlineWrites()).toHaveLength(18);

  // A file may hold fewer bands. Only those it names stay on the page, and a single band does not
  // match a longer preset.
  await upload(`${HEADER}0,60,0.7,-6\n`);
  await waitFor(() => expect(screen.queryByText("EQ2")).toBeNull());
  expect(preset).toHaveDisplayValue("Custom");
});

// The selected preset is worked out from the shown bands and not remembered from the click, so
// after a refused write the old choice returns.
it("does not go on showing a preset that was refused", async () => {
  const { user } = await openEq();
  service.refuse("PUT /v1/castline/biquad");
  await user.selectOptions(screen.getByLabelText("Room Preset"), "Rock");
  await screen.findByText(DEFAULT_ERROR);
  expect(screen.getByLabelText("Room Preset")).toHaveDisplayValue("Custom");
});
