import type { Map as MapView } from "maplibre-gl";
import { useEffect, useState } from "react";
import type { Bounds } from "./clusters";

type Area = { bounds: Bounds; zoom: number };

/** As a share of the view: markers are drawn this far beyond each edge, so that not every frame of a pan changes them. */
const MARGIN = 0.2;

function viewOf(map: MapView, margin: number): Area {
  const [[west, south], [east, north]] = map.getBounds().toArray();
  const [across, down] = [(east - west) * margin, (north - south) * margin];
  return { bounds: [west - across, south - down, east + across, north + down], zoom: Math.floor(map.getZoom()) };
}

function covers(drawn: Area, view: Area) {
  const [west, south, east, north] = drawn.bounds;
  const [left, bottom, right, top] = view.bounds;
  return drawn.zoom === view.zoom && west <= left && south <= bottom && east >= right && north >= top;
}

/** The part of the map for which markers exist. It follows the view. */
export function useDrawnArea(map: MapView | null): Area | undefined {
  const [area, setArea] = useState<Area>();
  useEffect(() => {
    if (!map) return;
    let drawn = viewOf(map, MARGIN);
    setArea(drawn);
    return map.on("move", () => {
      if (covers(drawn, viewOf(map, 0))) return;
      drawn = viewOf(map, MARGIN);
      setArea(drawn);
    }).unsubscribe;
  }, [map]);
  return area;
}
