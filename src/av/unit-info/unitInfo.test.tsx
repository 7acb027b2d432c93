/*
 * Opens the details page of units from a simulated installation and checks the cards, the texts of
 * their rows and the change of a source. Tests prepare a case by altering stored endpoints or
 * refusing a request before the page or the choice needs it. Afterwards they compare what the page
 * shows with what was stored.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { castlineWrites } from "~test/castline";
import { field, openUnit, storedEndpoint } from "~test/castlineUnits";
import { service } from "~test/service";

/**
 * Goes from a title to the element after it, which holds the value. The selector keeps out other
 * places with the same text, such as a field's label; a title found twice makes the test fail.
 */
const rowValue = (title: string) => screen.getByText(title, { selector: ".Details li > div" }).nextElementSibling?.textContent;
const cardTitles = () => [...document.querySelectorAll(".Details h3")].map(({ textContent }) => textContent);

// The bar unit has an audio return and so the inputs card; the cable unit cannot power an IR port
// and so lacks the control card.
it.each([
  { unit: "sports-bar-booth", cards: ["Receiver Outputs - Booth TV", "Control"] },
  { unit: "sports-bar-bar", cards: ["Receiver Outputs - Bar TV", "Receiver Inputs - Bar TV return", "Control"] },
  { unit: "sports-bar-cable", cards: ["Transmitter Inputs - Cable box"] },
  { unit: "sports-bar-signage", cards: ["Transmitter Inputs - Signage player HDMI", "Control"] },
])("shows the cards of $unit", async ({ unit, cards }) => {
  await openUnit(unit, "details", cards[0]);
  expect(cardTitles()).toEqual(cards);
});

it("tells a link that is off from one that follows the pairing", async () => {
  const { settings, associations } = storedEndpoint("sports-bar-booth", "ir_rx");
  // Static routing without a transmitter turns the IR link off. The serial link has no transmitter
  // either, yet stays enabled.
  settings.static_routing = true;
  associations.paired_tx = null;
  await openUnit("sports-bar-booth", "details", "IR Link");
  const rows = ["IR Link", "Serial Link", "Serial Transmitter"];
  expect(rows.map(rowValue)).toEqual(["disabled", "enabled", "No paired transmitter"]);
});

it("offers every input that fits, a unit's second one too, and tells that a transceiver's link has been turned off", async () => {
  storedEndpoint("transceiver-1", "ir_rx").associations.paired_tx = null;
  const { user, choose } = await openUnit("transceiver-1", "details", "IR Link");
  expect(rowValue("IR Link")).toBe("disabled");
  await choose("Paired Transmitter", "Chart room input");
  await screen.findByText("Receiver source updated");
  expect(field("Paired Transmitter")).toHaveTextContent("Chart room input");
  await user.click(field("Paired Transmitter"));
  // Waits for the open list first, as the check for an absent option would also pass on a closed
  // one.
  await screen.findByRole("listbox");
  expect(screen.queryByText("Turntable")).toBeNull();
});

it("cuts a level to whole volts, and shows a missing latency as 0", async () => {
  // 2.7 is rounded down to "2v", not up to 3; the removed delay becomes "0ms".
  Object.assign(storedEndpoint("sports-bar-music", "audio_tx").settings, { level: 2.7, delay: undefined });
  await openUnit("sports-bar-music", "details", "Latency");
  expect(["Max Input Level (VRMs)", "Latency", "Sample Frequency"].map(rowValue)).toEqual(["2v", "0ms", "48 kHz"]);
});

it.each(["audio-receiver-1", "video-receiver-1"])("keeps the new source of %s, and takes back a refused one", async (unit) => {
  const { choose } = await openUnit(unit, "details", "Output Index");
  await choose("Paired Transmitter", "Cable box transmitter");
  await screen.findByText("Receiver source updated");
  expect(castlineWrites()).toEqual(["PUT group_rx"]);
  expect(storedEndpoint(unit, "group_rx").associations.paired_tx).toBe(storedEndpoint("video-transmitter-1", "group_tx").id);

  // Refused only after the first choice has succeeded, so there is an earlier source to return to.
  service.refuse("PUT /v1/castline/group_rx");
  await choose("Paired Transmitter", "None");
  await screen.findByText("Receiver source update failed");
  // The field may change back a moment after the message, hence the wait.
  await waitFor(() => expect(field("Paired Transmitter")).toHaveTextContent("Cable box transmitter"));
});

it("takes a wall's receiver out of wall mode with another source, unless that is refused", async () => {
  // `refuse` returns the function that lifts the refusal.
  const accept = service.refuse("PUT /v1/castline/group_rx");
  const { choose } = await openUnit("sports-bar-wall-2", "details", "Output Index");
  await choose("Paired Transmitter", "Signage player");
  await screen.findByText("Receiver source update failed");
  // A refused source must leave wall mode as it was.
  expect(storedEndpoint("sports-bar-wall-2", "video_rx").settings.vidwall.enabled).toBe(true);
  accept();
  await choose("Paired Transmitter", "Signage player");
  await screen.findByText("Receiver source updated");
  expect(storedEndpoint("sports-bar-wall-2", "video_rx").settings.vidwall.enabled).toBe(false);
});

it("draws no zeros for an endpoint that could not be read", async () => {
  service.refuse("GET /v1/castline/audio_rx");
  await openUnit("audio-receiver-1", "details", "The receiver could not be read.");
  // "0%" is what the volume row would make of a missing endpoint.
  expect(screen.queryByText("0%")).toBeNull();
});
