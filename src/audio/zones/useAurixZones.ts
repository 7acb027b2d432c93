/*
 * Joins the reading and writing of a device's zones for the screens that show them. The query's
 * answer goes into `useListEditing`, whose `items` are what the screens draw and whose `write`
 * sends their changes through the mutation. Both ways of writing a zone go through that list and
 * differ only in what the user is told.
 */
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useBurst } from "~/ui/fields/useWaitingReport";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type Changes, useListEditing } from "../setup/useListEditing";
import { type AurixZone, determineOptionsOutput, zoneCount } from "./zone";
import { storedZones, useGetAurixZonesV1Query, usePostAurixZoneV1Mutation } from "./zones.slice";

/** Answers whether the write succeeded; the user has been told either way. */
export type PostZone = (zoneId: number, changes: Changes<AurixZone>) => Promise<boolean>;

/** Successes that follow one another this closely are told once. */
const BURST_MS = 500;

export function useAurixZones(deviceId: string) {
  const read = useGetAurixZonesV1Query({ deviceId }, ON_OPENING);
  const [postZone] = usePostAurixZoneV1Mutation();
  const list = useListEditing({
    answer: read.currentData,
    itemsOf: ({ zones }) => zones,
    stored: storedZones(deviceId),
    // `unwrap` makes a refused write reject. Without it the promise would resolve with an `error`
    // inside, and look like a success.
    send: (id, fields) => postZone({ deviceId, id, ...fields }).unwrap(),
  });
  // Ids count from 0, so with no zones the last id is -1 and the first zone added gets id 0. None
  // can be added after id 7.
  const { items: zones, lastId: lastZoneId } = list;

  const isStillShown = useIsStillShown();
  const { enqueueSuccessSnackbar } = useSnackbar();
  const success = useBurst(() => enqueueSuccessSnackbar("Successfully updated zone"), BURST_MS);

  // While the page is shown, successes wait to be told together. After it has been left, a success
  // is told at once.
  const postAURIXZones: PostZone = (zoneId, changes) =>
    list.write(zoneId, changes, { onSaved: () => (isStillShown() ? success.later() : success.now()), failure: "Unable to update zone" });

  const postAURIXZone = (zoneId: number, source: number) =>
    list.write(zoneId, { source }, { success: "Successfully updated source", failure: "Unable to updated source" });

  return {
    /** For `WaitOrFailure`: until it has `currentData`, `zones` is empty. */
    read,
    isLoading: read.isLoading,
    zones,
    rows: zones.map(({ id, name, outputGain, source, isMuted }) => ({
      id,
      zoneName: name,
      outputs: outputGain,
      source,
      volume: isMuted ? "Muted" : "On",
      postAURIXZone,
    })),
    postAURIXZones,
    postAURIXZone,
    isAddingZone: list.isAdding,
    canAddZone: Boolean(read.currentData) && lastZoneId < zoneCount - 1,
    addAnotherZone: () => postAURIXZones(lastZoneId + 1, { isActive: true }),
    determineOptionsOutput: (zone: AurixZone) => determineOptionsOutput(zones, zone),
  };
}
