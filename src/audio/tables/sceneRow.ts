/*
 * Sums up a scene as texts for one table row, from its enabled zones only.
 */
import { type AurixScene, KEEPS_SOURCE, summarizeSceneVolume, summarizeSceneZones } from "../scenes/scene";

type Named = { id: number; name: string };

export function toSceneRow({ id, name, zoneConfigs }: AurixScene, zones: Named[], sources: Named[]) {
  const enabled = zoneConfigs.filter((config) => config.enabled);
  const zone = summarizeSceneZones(enabled);
  // Zones that share a source count once, so the ids 1, 1 and -1 leave two entries.
  const sourceIds = [...new Set(enabled.map(({ sourceId }) => sourceId))];
  const sourceNames = sourceIds
    .map((sourceId) => sources.find((source) => source.id === sourceId)?.name)
    .filter((text) => typeof text === "string");
  // Comes after the lookup by name, so "No Change" leads the list and counts as a source: beside
  // "Radio" it makes "Multiple".
  if (sourceIds.includes(KEEPS_SOURCE)) sourceNames.unshift("No Change");

  return {
    id,
    sceneName: name,
    zone,
    zoneName: zone.names
      .map((zoneId) => zones[zoneId]?.name)
      .filter(Boolean)
      .join(", "),
    volume: summarizeSceneVolume(enabled),
    source: ["None", "One"][sourceNames.length] ?? "Multiple",
    sourceName: sourceNames.length > 1 ? "Multiple" : (sourceNames[0] ?? ""),
    sourceNamesList: sourceNames.join(", "),
  };
}
