/*
 * Joins, for each kind of zone, the query and the mutation of one camera into a single record
 * through `useCameraRecord`. The three hooks differ only in their endpoints, and each also passes
 * the accessor for the stored record of the same device.
 */
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useCameraRecord } from "../controls/useCameraRecord";
import {
  storedActivityZones,
  storedIntrusionZone,
  storedLineCrossing,
  useActivityZonesQuery,
  useIntrusionZoneQuery,
  useLineCrossingQuery,
  useUpdateActivityZonesMutation,
  useUpdateIntrusionZoneMutation,
  useUpdateLineCrossingMutation,
} from "./zones.slice";

export function useActivityZones(deviceId: string) {
  const query = useActivityZonesQuery({ deviceId }, ON_OPENING);
  const [update] = useUpdateActivityZonesMutation();
  // `unwrap()` makes a refused write reject; without it the mutation's promise would resolve with
  // an error object and pass for a success.
  return useCameraRecord(query, storedActivityZones(deviceId), (changes) => update({ deviceId, ...changes }).unwrap());
}

export function useIntrusionZones(deviceId: string) {
  const query = useIntrusionZoneQuery({ deviceId }, ON_OPENING);
  const [update] = useUpdateIntrusionZoneMutation();
  return useCameraRecord(query, storedIntrusionZone(deviceId), (changes) => update({ deviceId, ...changes }).unwrap());
}

export function useLineCrossings(deviceId: string) {
  const query = useLineCrossingQuery({ deviceId }, ON_OPENING);
  const [update] = useUpdateLineCrossingMutation();
  return useCameraRecord(query, storedLineCrossing(deviceId), (changes) => update({ deviceId, ...changes }).unwrap());
}
