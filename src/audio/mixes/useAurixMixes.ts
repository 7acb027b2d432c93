/*
 * Reads a device's mixes, once there is a device id, and derives the dropdown entries from the
 * same answer.
 */
import { ON_OPENING } from "~/services/useReadOnOpening";
import type { OfDevice } from "../aurixRequests";
import { useFetchAurixMixesQuery } from "./mixes.slice";

export function useAurixMixes({ deviceId }: OfDevice) {
  const read = useFetchAurixMixesQuery({ deviceId }, { ...ON_OPENING, skip: !deviceId });
  const mixes = read.currentData?.mixes ?? [];
  // Inactive mixes are not offered, and an unnamed one with id 0 appears as "Mix 1".
  const dropdownMixesData = mixes.filter(({ isActive }) => isActive).map(({ id, name }) => ({ id, name: name || `Mix ${id + 1}` }));
  return { read, mixes, isLoading: read.isLoading, dropdownMixesData };
}
