/** As a `sourceId`. */
export const KEEPS_SOURCE = -1;

/** What a scene does to the zone `id`. */
export type SceneZoneConfig = { id: number; enabled: boolean; sourceId: number; volume: number };

export type AurixScene = { id: number; name: string; zoneConfigs: SceneZoneConfig[] };

export function summarizeSceneVolume(zones: { volume: number }[]) {
  if (zones.every(({ volume }) => volume === 0)) return "Muted";
  return zones.every(({ volume }) => volume === zones[0].volume) ? "Leveled" : "Mixed";
}

/** `names` holds the zones' ids, which the caller turns into names. */
export function summarizeSceneZones(zones: { id: number }[]) {
  return { type: ["None", "One"][zones.length] ?? "Multiple", names: zones.map(({ id }) => id) };
}
