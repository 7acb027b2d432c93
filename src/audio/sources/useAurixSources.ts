/*
 * Gives a page the sources of one device, ready to show and to edit. The query's current answer
 * goes into the shared list editing, which returns the items to show and the last id; edits go
 * back through the save mutation, and the rows, the used inputs and the right to add a source are
 * worked out again on each render.
 */
import { ON_OPENING } from "~/services/useReadOnOpening";
import { type Changes, useListEditing } from "../setup/useListEditing";
import { type AurixSource, aurixNoSelectionSource, sourceCount, toSourceRow } from "./source";
import { storedSources, useGetAurixSourcesV1Query, useSaveAurixSourceMutation } from "./sources.slice";

export function useAurixSources(deviceId: string) {
  const read = useGetAurixSourcesV1Query({ deviceId }, ON_OPENING);
  const [saveAurixSource] = useSaveAurixSourceMutation();
  const list = useListEditing({
    answer: read.currentData,
    itemsOf: ({ sources }) => sources,
    stored: storedSources(deviceId),
    // `unwrap` turns a refused save into a rejected promise; without it the mutation would resolve
    // with an error object instead.
    send: (id, fields) => saveAurixSource({ id, deviceId, ...fields }).unwrap(),
  });
  const { items: sources, lastId: lastSourceId } = list;
  const usedInputs = new Set(sources.map(({ physicalInput }) => physicalInput));

  const postAURIXSource = (sourceId: number, changes: Changes<AurixSource>) =>
    list.write(sourceId, changes, { success: "Successfully updated zone", failure: "Unable to updated zone" });

  return {
    /** For `WaitOrFailure`: until it has `currentData`, `sources` is empty. */
    read,
    isLoading: read.isLoading,
    sources,
    rows: sources.map(toSourceRow),
    postAURIXSource,
    canAddSource: Boolean(read.currentData) && !list.isAdding && lastSourceId < sourceCount - 1,
    // The new id is one above the last, and `canAddSource` is true only while that is at most
    // `sourceCount - 1`. Sending `isActive` first is what lets the save add the missing entry to
    // the cached list early.
    addAnotherSource: () => postAURIXSource(lastSourceId + 1, { isActive: true }),
    // The "no selection" choice stays open however many sources use it. Other inputs are closed
    // once a source has them, the asking source's own input included.
    calculateIsInputDisabled: (input: number) => input !== aurixNoSelectionSource.id && usedInputs.has(input),
  };
}
