/*
 * Hands the map from `GoogleMapWrapper` down to its children; the hook throws outside a provider,
 * so callers need only check `map` for null.
 */
import type { Map as MapView } from "maplibre-gl";
import { createContext, use } from "react";

/** Degrees. */
export type MapPosition = { lat: number; lng: number };

export type MapContextValue = { map: MapView | null; isLoaded: boolean };

export const MapContext = createContext<MapContextValue | null>(null);

export function useMapContext(): MapContextValue {
  const value = use(MapContext);
  if (!value) throw new Error("useMapContext must be used within a GoogleMapWrapper");
  return value;
}
