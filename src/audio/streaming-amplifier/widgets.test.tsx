/*
 * Opens the pages of one amplifier against a simulated service and checks what is drawn and which
 * requests went out. Flags, refusals and changes to the stored amplifier come before the page
 * opens where its first reads must already meet them. The stored record is then compared with the
 * screen.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { streamingAmplifierOf } from "~service/audio/streamingAmplifiers";
import { openAtHouse } from "~test/amplifiers";
import { setFlags } from "~test/flags";
import { columnTexts, headerTexts } from "~test/grid";
import { service } from "~test/service";

const AMP = "/v1/orrin/zone-amp";
const amplifier = () => streamingAmplifierOf(service.world, "zone-amp");

it("lists every output, also those without a room, and a resolution only where there is one", async () => {
  setFlags({ lyrathStreamingAudioPoc: true });
  amplifier().tvAudio.currentBindingId = 0;
  openAtHouse("zone-amp/details");
  const outputs = await screen.findByTestId("Outputs");
  // Only one of the three outputs has a room; the other two must still have a row.
  await waitFor(() => expect(columnTexts("room", outputs)).toEqual(["Kitchen", "Unassigned", "Unassigned"]));
  expect(columnTexts("volume", outputs)).toEqual(["55%", "0%", "0%"]);
  expect(columnTexts("volume", screen.getByTestId("Zones"))).toEqual(["55", "--", "--"]);
  expect(headerTexts(screen.getByTestId("Local Inputs"))).toEqual(["Source", "Input Type", "State"]);
  expect(within(screen.getByTestId("WIDGET_ORRIN_IO")).getByText("Sources")).toBeVisible();
});

it("warns when the overview can't be read", async () => {
  setFlags({ lyrathStreamingAudioPoc: true });
  service.refuse(`GET ${AMP}/io`);
  openAtHouse("zone-amp/details");
  await screen.findByText("The device is either updating or offline, check back later");
  expect(screen.queryByTestId("Local Inputs")).toBeNull();
});

it("draws no overview without its flag", async () => {
  openAtHouse("zone-amp/details");
  // The request goes out even without the flag, so waiting for it keeps the next check from
  // passing merely because nothing was drawn yet.
  await waitFor(() => expect(service.requests(`GET ${AMP}/io`)).not.toHaveLength(0));
  expect(screen.queryByTestId("WIDGET_ORRIN_IO")).toBeNull();
});

it("saves named settings as texts, each read apart from the other", async () => {
  const { user } = openAtHouse("zone-amp/configure");
  const delay = await screen.findByLabelText("After");
  await user.click(await screen.findByLabelText("Status Light"));
  // The second request is the read that follows the write, so the stored value can be checked
  // after it.
  await waitFor(() => expect(service.requests(`GET ${AMP}/settings/statusLight`)).toHaveLength(2));
  expect(amplifier().named.statusLight).toBe("false");
  // One entry means that the delay was not read again when the light was written.
  expect(service.requests(`GET ${AMP}/settings/standbyDelay`).map(({ headers }) => headers.get("Cache-Control"))).toEqual([null]);

  service.refuse(`PUT ${AMP}/settings/standbyDelay`);
  await user.selectOptions(delay, "1 hour");
  await screen.findByText("Failed to update setting");
  // The refused hour is gone and the stored delay shows again.
  expect(delay).toHaveDisplayValue("15 minutes");
});
