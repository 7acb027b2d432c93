import { useLocationIds } from "~/locations/useLocationIds";
import { isFailedRead } from "~/services/failure";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import type { Bulb } from "../bulb";
import { useGetMeshBulbsQuery } from "../bulbReads.slice";
import { useZigbeeMeshScan } from "../mesh/useZigbeeMeshScan";

const NO_BULBS: Bulb[] = [];

/** The read pauses during a scan, and is made again when that has ended. */
export function useUngroupedBulbs() {
  const { locationId } = useLocationIds();
  const { isScanning, isScanningComplete } = useZigbeeMeshScan();
  const read = useGetMeshBulbsQuery({ locationId, provisionalOnly: true }, { skip: !locationId || isScanning, ...ON_OPENING });
  useReadFailureMessage(isScanningComplete ? read : {}, "There was an issue retrieving bulbs. Please try again.");
  return {
    bulbs: read.currentData?.get_devices?.devices ?? NO_BULBS,
    // The read's own flag stays false after a pause, by when the cache may have dropped the list.
    isLoading: read.isFetching && !read.currentData,
    isError: isFailedRead(read),
    refetch: read.refetch,
    isFetching: read.isFetching,
  };
}
