/*
 * Pins the summaries of a scene's volumes and zones, including the empty lists, which give "Muted"
 * and "None".
 */
import { expect, it } from "vitest";
import { summarizeSceneVolume, summarizeSceneZones } from "./scene";

it.each([
  [[], "Muted"],
  [[0, 0], "Muted"],
  [[30, 30], "Leveled"],
  [[0, 30], "Mixed"],
])("the volumes %j are %s", (volumes, summary) => expect(summarizeSceneVolume(volumes.map((volume) => ({ volume })))).toBe(summary));

it.each([
  [[], "None"],
  [[2], "One"],
  [[1, 4], "Multiple"],
])("the zones %j are %s", (ids, type) => expect(summarizeSceneZones(ids.map((id) => ({ id })))).toEqual({ type, names: ids }));
