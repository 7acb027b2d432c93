import { useState } from "react";
import { shallowEqual, useSelector } from "react-redux";
import { maxListLimit } from "../allPages";
import { filterPair } from "../filters";
import { type DevicesQuery, getDevicesV1, useGetDevicesV1Query } from "../slices/devices.slice";

type CacheState = Parameters<ReturnType<typeof getDevicesV1.select>>[0];

/** The arguments under which all screens share the cached devices of a location. */
export function locationDevicesQuery(locationId: string): DevicesQuery {
  return { filter: filterPair("locationId", locationId), limit: maxListLimit };
}

/** For `useSelector`. Nothing before the first answer. */
export const selectDeviceItems = (query: DevicesQuery) => (state: CacheState) => getDevicesV1.select(query)(state).data?.items;

const NOTHING = {};

/** Keeps the location's devices read and polled, and answers the arguments by which to select them. */
export function useLocationDevicesQueryArgs(locationId: string | undefined, extra?: DevicesQuery): DevicesQuery {
  const wanted = { ...locationDevicesQuery(locationId ?? ""), ...extra };
  const [query, setQuery] = useState(wanted);
  const isSame = shallowEqual(query, wanted);
  if (!isSame) setQuery(wanted);

  useGetDevicesV1Query(wanted, {
    skip: !locationId,
    refetchOnMountOrArgChange: 10,
    pollingInterval: 120_000,
    selectFromResult: () => NOTHING,
  });
  return isSame ? query : wanted;
}

/** `skip` only keeps the two loading flags false: the list is still read, polled and answered. */
export function useLocationDevices(locationId: string | undefined, skip = false) {
  const query = useLocationDevicesQueryArgs(locationId);
  const data = useSelector(selectDeviceItems(query));
  const { isLoading, isFetching, refetch } = useGetDevicesV1Query(query, {
    skip: !locationId,
    selectFromResult: ({ currentData, isFetching, isUninitialized }) => {
      // On the first render the read is still to be asked for.
      const isRunning = !skip && (isFetching || (isUninitialized && Boolean(locationId)));
      return { isLoading: isRunning && !currentData, isFetching: isRunning };
    },
  });
  return { data, isLoading, isFetching, refetch };
}
