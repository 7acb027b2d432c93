/*
 * Reads a location's client lists at once and then every 30 seconds while they are wanted. A young
 * enough record in browser storage is shown without a request; otherwise the service is asked, and
 * a usable answer goes to storage and to the screen. A failure or an answer without lists leaves
 * the shown lists as they were.
 */
import { useCallback, useEffect, useMemo, useState } from "react";
import { api } from "~/services/api";
import { post } from "~/services/requests";
import { restOfWait } from "~/services/storage/restOfWait";
import { localJson } from "~/services/storage/useStorage";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { NetworkClientLists } from "./NetworkClientLists";

const STORAGE_KEY = "locationNetworkClientLists";
/** Both the time between refreshes and the age at which the stored lists are stale. */
const REFRESH_MS = 30_000;

/** The browser keeps one, of the location that was asked for last. */
type StoredLists = { data: NetworkClientLists; lastCalled: number; locationId: string };

const locationClientsApi = api.injectEndpoints({
  endpoints: (build) => ({
    postLocationsNetworkclientlistsV1: build.query<NetworkClientLists, { locationId: string }>({
      query: post("v1/locations/networkclientlists"),
    }),
  }),
});

/**
 * One array is enough, even an empty one: `{ wireless: [] }` is an answer, `{ message: "..." }` is
 * not.
 */
const hasLists = (data?: NetworkClientLists) => [data?.wireless, data?.wired, data?.networkDevices].some(Array.isArray);

/** Drops a record that is another location's or can't be read. */
function readStoredLists(locationId: string): StoredLists | undefined {
  const record = localJson.read<StoredLists>(STORAGE_KEY);
  if (record?.locationId === locationId && hasLists(record.data)) return record;
  localJson.remove(STORAGE_KEY);
  return undefined;
}

/** With `hasFailed` the lists are empty only because they could not be read. */
export function useNetworkClientLists(locationId = "", { skip = false } = {}) {
  const { enqueueErrorSnackbar } = useSnackbar();
  const [fetchLists, { isFetching, error }] = locationClientsApi.useLazyPostLocationsNetworkclientlistsV1Query();
  const [shown, setShown] = useState<StoredLists>();
  const isWanted = Boolean(locationId) && !skip;

  const refresh = useCallback(async () => {
    // Taken before the request. Were it taken after an answer that took 2 seconds, the record
    // would be 28 seconds old at the next tick, which would then show it again instead of asking.
    const now = Date.now();
    const stored = readStoredLists(locationId);
    if (stored && restOfWait(stored.lastCalled, REFRESH_MS) > 0) return setShown(stored);

    const { data, isError } = await fetchLists({ locationId });
    if (isError) return void enqueueErrorSnackbar("Failed to fetch Network Client List");
    if (!data || !hasLists(data)) return;
    const record = { data, lastCalled: now, locationId };
    localJson.write(STORAGE_KEY, record);
    setShown(record);
  }, [locationId, fetchLists, enqueueErrorSnackbar]);

  useEffect(() => {
    if (!isWanted) return;
    refresh();
    const timer = setInterval(refresh, REFRESH_MS);
    return () => clearInterval(timer);
  }, [isWanted, refresh]);

  // After a change of location the state holds the former location's lists until the refresh is
  // through.
  const lists = isWanted && shown?.locationId === locationId ? shown.data : undefined;
  // Keeps the empty arrays the same between renders, so that memos built on them do not run again.
  const clientList = useMemo(
    () => ({ wireless: lists?.wireless ?? [], wired: lists?.wired ?? [], networkDevices: lists?.networkDevices ?? [] }),
    [lists],
  );

  return { clientList, isLoading: isFetching, hasFailed: !lists && Boolean(error), refresh };
}
