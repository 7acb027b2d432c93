/*
 * Joins the list query, the stored record and the replacing write of one stream into a single
 * object, from which the page takes the list, the read state and the writer.
 */
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useCameraRecord } from "../controls/useCameraRecord";
import { type Stream, storedRegions, useRegionsOfInterestQuery, useUpdateRegionsOfInterestMutation } from "./regions.slice";

/** A stream's areas of interest. A write replaces the whole list. */
export function useRegions(stream: Stream) {
  const query = useRegionsOfInterestQuery(stream, ON_OPENING);
  const [replace] = useUpdateRegionsOfInterestMutation();
  // A record without a list is written as an empty one.
  const { read, hasFailed, record, isWriting, writer } = useCameraRecord(query, storedRegions(stream), ({ regionsOfInterest = [] }) =>
    replace({ ...stream, regionsOfInterest }).unwrap(),
  );
  return { read, hasFailed, list: record?.regionsOfInterest, isWriting, writer };
}

export type Regions = ReturnType<typeof useRegions>;
