/*
 * Reads a controller's stored lists with one query per path and merges them into a single object,
 * next to flags for loading, failure and reloading. The two pairing functions only fill in the
 * device id and pass the write on; they start no reload themselves.
 */
import { useQueries } from "@tanstack/react-query";
import type { CastlineReceiver } from "../controller/castlineRecords";
import { type ControllerLists, controllerSourceKey, storedLists } from "../controller/controllerLists";
import { updatePairedTx } from "../endpoints/group";
import { updateVideoWall } from "../video-walls/vidwall";

export type ControllerSources = ReturnType<typeof useControllerSources>;

/** The controller's lists, merged from the paths that the widget's node names, and the two ways to change a source in them. */
export function useControllerSources(deviceId: string, paths: string[] = []) {
  // With `retry` off, one failed attempt settles a read, so `hasFailed` turns true without waiting
  // for React Query's default retries.
  const reads = useQueries({
    queries: paths.map((path) => ({
      queryKey: controllerSourceKey(path, deviceId),
      queryFn: storedLists(path, deviceId).readNow,
      retry: false,
    })),
  });
  // `Object.assign` skips undefined, so a path without data adds no fields; where two paths bring
  // the same field, the later path wins.
  const lists: ControllerLists = Object.assign({}, ...reads.map(({ data }) => data));

  return {
    ...lists,
    isLoading: reads.some(({ isFetched }) => !isFetched),
    hasFailed: reads.some(({ isFetched, data }) => isFetched && !data),
    isReloading: reads.some(({ isFetching }) => isFetching),
    // By default `refetch` resolves even when its read fails. Data from an earlier read is kept
    // then, so `hasFailed` stays false.
    reload: () => Promise.all(reads.map(({ refetch }) => refetch())),

    pairReceiver: ({ endpointId, videoEndpointId }: CastlineReceiver, txId: number, vidwallTx?: number) =>
      updatePairedTx({ deviceId, endpointId, txId, videoEndpointId, vidwallTx }),

    pairWall: (vidwallId: number, paired_tx: number) => updateVideoWall({ deviceId, vidwallId, associations: { paired_tx } }),
  };
}
