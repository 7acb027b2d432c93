import { type SnapshotQuery, useGetOculinSnapshotV1Query } from "./snapshot.slice";
import { useSnapshotRight } from "./useSurveillanceAccess";

/** The camera's current still picture. Without the right none is asked for; the last one outlasts a failed refresh. */
export function useCameraSnapshotQuery(query: SnapshotQuery) {
  const right = useSnapshotRight();
  const skip = right !== "granted" || !query.deviceId;
  const { currentData, isFetching, refetch } = useGetOculinSnapshotV1Query(query, { skip });
  return {
    data: currentData,
    isLoading: isFetching || right === "unknown",
    refetch() {
      if (!skip) refetch();
    },
  };
}

export const useCameraStreamSnapshotQuery = (query: Required<SnapshotQuery>) => useCameraSnapshotQuery(query);
