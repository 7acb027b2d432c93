import Supercluster from "supercluster";
import type { LocationSummary } from "~/services/slices/Location";
import type { MapPosition } from "~/ui/map/MapContext";
import { needsAttention } from "./locationGroups";

/** The map's last zoom step. What is still one cluster there cannot be told apart. */
export const MAX_ZOOM = 22;

/** Degrees. */
export type Bounds = [west: number, south: number, east: number, north: number];

export type LocationCluster = { key: string; position: MapPosition; count: number; attentionCount: number; members(): LocationSummary[] };
export type LocationPin = { key: string; position: MapPosition; locationInfo: LocationSummary };

/** Sorts the locations once, and then answers what stands within any bounds at any zoom. */
export function clusterLocations(locations: LocationSummary[]) {
  const index = new Supercluster<{ locationInfo: LocationSummary }, { attentionCount: number }>({
    maxZoom: MAX_ZOOM,
    radius: 70,
    map: ({ locationInfo }) => ({ attentionCount: Number(needsAttention(locationInfo)) }),
    reduce(sum, { attentionCount }) {
      sum.attentionCount += attentionCount;
    },
  });
  index.load(
    locations.flatMap((locationInfo) => {
      if (!locationInfo.geometry) return [];
      const { lng, lat } = locationInfo.geometry;
      return { type: "Feature", geometry: { type: "Point", coordinates: [lng, lat] }, properties: { locationInfo } };
    }),
  );

  return (bounds: Bounds, zoom: number) =>
    index.getClusters(bounds, zoom).map(({ geometry, properties }): LocationCluster | LocationPin => {
      const [lng, lat] = geometry.coordinates;
      const position = { lat, lng };
      if (!("cluster" in properties)) return { key: properties.locationInfo.locationId, position, locationInfo: properties.locationInfo };
      const { cluster_id: id, point_count: count, attentionCount } = properties;
      const members = () => index.getLeaves(id, count).map((leaf) => leaf.properties.locationInfo);
      return { key: `cluster-${id}`, position, count, attentionCount, members };
    });
}

/** Where most of the locations stand, as far as they can be told apart at the zoom. */
export function largestMarker(findMarkers: ReturnType<typeof clusterLocations>, zoom: number): MapPosition {
  const countOf = (marker: LocationCluster | LocationPin) => ("count" in marker ? marker.count : 1);
  return findMarkers([-180, -90, 180, 90], zoom).reduce((one, other) => (countOf(other) > countOf(one) ? other : one)).position;
}

export function boundsOf(locations: LocationSummary[]): Bounds | undefined {
  const points = locations.flatMap(({ geometry }) => geometry ?? []);
  if (points.length === 0) return undefined;
  const lngs = points.map(({ lng }) => lng);
  const lats = points.map(({ lat }) => lat);
  return [Math.min(...lngs), Math.min(...lats), Math.max(...lngs), Math.max(...lats)];
}

const CIRCUMFERENCE = 45 * Math.PI;

/** The address of a picture of the count, in a ring whose orange arc is the share that needs attention. */
export function clusterImage(count: number, attentionCount: number): string {
  const circle = 'cx="25" cy="25" r="22.5" stroke-width="0.25rem"';
  const dashes = `stroke-dasharray="${CIRCUMFERENCE}" stroke-dashoffset="${(1 - attentionCount / count) * CIRCUMFERENCE}"`;
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" width="50" height="50" viewBox="0 0 50 50">
    <circle ${circle} fill="black" fill-opacity="0.8" stroke="#085694"/>
    <circle ${circle} fill="none" stroke="#FF5722" ${dashes}/>
    <text x="25" y="25" fill="white" font-family="Arial, sans-serif" font-size="16" text-anchor="middle" dominant-baseline="central">${count}</text>
  </svg>`;
  return `data:image/svg+xml,${encodeURIComponent(drawing)}`;
}
