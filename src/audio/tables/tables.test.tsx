import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { openDevicePage } from "~test/devicePage";
import { toSceneRow } from "./sceneRow";

it.each([
  { sourceIds: [], row: { source: "None", sourceName: "", volume: "Muted" } },
  { sourceIds: [-1, -1], row: { source: "One", sourceName: "No Change" } },
  { sourceIds: [1, -1], row: { sourceName: "Multiple", sourceNamesList: "No Change, Radio" } },
])("sums up a scene with the sources $sourceIds", ({ sourceIds, row }) => {
  const zoneConfigs = sourceIds.map((sourceId, id) => ({ id, sourceId, enabled: true, volume: -10 }));
  expect(toSceneRow({ id: 0, name: "", zoneConfigs }, [], [{ id: 1, name: "Radio" }])).toMatchObject(row);
});

it("shows a scene's sources in the zones table once it has run", async () => {
  const { user } = openDevicePage("dsp-amplifier-1/details");
  expect(await screen.findByLabelText("Source of Dining room")).toHaveDisplayValue("Music player");
  await user.click(within(await screen.findByRole("row", { name: /Evening/ })).getByRole("button"));
  await user.click(await screen.findByText("Run Scene"));
  await waitFor(() => expect(screen.getByLabelText("Source of Dining room")).toHaveDisplayValue("Lounge stream"));
});
