/*
 * Checks the scene summary on its own, and then the zone, scene and transmitter tables on a device
 * page. The page tests change the simulated device before opening the page, act as a user would,
 * and compare the screen or the request sent.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { audioSystemOf } from "~service/audio/audioSystem";
import { openDevicePage } from "~test/devicePage";
import { columnTexts } from "~test/grid";
import { service } from "~test/service";
import { toSceneRow } from "./sceneRow";

// -1 means that a zone keeps its source. Two of them count as one, and in the last case "No
// Change" comes first although its id is second.
it.each([
  { sourceIds: [], row: { source: "None", sourceName: "", volume: "Muted" } },
  { sourceIds: [-1, -1], row: { source: "One", sourceName: "No Change" } },
  { sourceIds: [1, -1], row: { sourceName: "Multiple", sourceNamesList: "No Change, Radio" } },
])("sums up a scene with the sources $sourceIds", ({ sourceIds, row }) => {
  const zoneConfigs = sourceIds.map((sourceId, id) => ({ id, sourceId, enabled: true, volume: -10 }));
  expect(toSceneRow({ id: 0, name: "", zoneConfigs }, [], [{ id: 1, name: "Radio" }])).toMatchObject(row);
});

it("names the zones' output levels, and shows a scene's sources once it has run", async () => {
  // The second zone is the bar: gain 2 gives "+4 dBu", and 255 means no source.
  Object.assign(audioSystemOf(service.world, "dsp-amplifier-1").zones[1], { outputGain: 2, source: 255 });
  const { user } = openDevicePage("dsp-amplifier-1/details");
  expect(await screen.findByLabelText("Source of Dining room")).toHaveDisplayValue("Music player");
  expect(screen.getByLabelText("Source of Bar")).toHaveDisplayValue("No Selection");
  expect(columnTexts("outputs")).toEqual(["0 dBu", "+4 dBu", "0 dBu"]);
  await user.click(within(await screen.findByRole("row", { name: /Evening/ })).getByRole("button"));
  await user.click(await screen.findByText("Run Scene"));
  // The scene's source must reach the zones table without opening the page again.
  await waitFor(() => expect(screen.getByLabelText("Source of Dining room")).toHaveDisplayValue("Lounge stream"));
});

it("offers a transmitter the sources, the active mixes and none, and writes the choice", async () => {
  const { mixes } = audioSystemOf(service.world, "dsp-amplifier-1");
  // An inactive mix must not be offered, and one without a name is called by its id plus 1: id 17
  // reads "Mix 18".
  mixes[0].isActive = false;
  mixes[1].name = "";
  const { user } = openDevicePage("dsp-amplifier-1/details");
  // Looked up anew each time, so that a cell drawn again is not missed.
  const select = () => screen.getByLabelText<HTMLSelectElement>("Source of transmitter 1");
  await waitFor(() => expect([...select().options].slice(3).map(({ text }) => text)).toEqual(["Test tone", "Mix 18", "No Selection"]));
  await user.selectOptions(select(), "Mix 18");
  await waitFor(() => expect(select()).toHaveDisplayValue("Mix 18"));
  expect(service.bodies("POST /v1/aurix/castlinetx")).toEqual([{ deviceId: "dsp-amplifier-1", id: 0, source: 17 }]);
});
