import { acceptsPoint, type Point } from "../drawing/outline";

/** `id` counts from 0. The points are fractions of the picture; the service may add fields of its own. */
export type RegionOfInterest = { id: number; name?: string; points: Point[] };

export const DETECTIONS = [
  "identifyPackageDetected",
  "identifyPackageRemoved",
  "personDetection",
  "vehicleDetection",
  "animalDetection",
] as const;
export type RegionDetections = Record<(typeof DETECTIONS)[number], boolean>;

/** `animalDetectionEnabled`: the camera offers animal detection. */
export type RegionDetectionConfig = Partial<RegionDetections> & { regionName?: string; animalDetectionEnabled?: boolean };

export const REGION_IDS = [0, 1, 2, 3];

export const defaultRegionName = (id: number) => `Area of Interest ${id + 1}`;

export const pointsOf = (regions: RegionOfInterest[] | undefined, id: number) => regions?.find((region) => region.id === id)?.points ?? [];

const toStoredFraction = (fraction: number) => Math.max(0.001, Number(fraction.toFixed(4)));

/** The outline with the picked point as its last, or as it was where it does not take the point. */
export function withPickedPoint(points: Point[], picked: Point): Point[] {
  const point = { x: toStoredFraction(picked.x), y: toStoredFraction(picked.y) };
  return acceptsPoint(points, point) ? [...points, point] : points;
}
