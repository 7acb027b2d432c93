import { useEffect } from "react";
import { useDispatch } from "react-redux";
import { restOfWait } from "~/services/storage/restOfWait";
import { useLocalStorage } from "~/services/storage/useStorage";
import { controllerTags, managedControllerApi } from "./managedController.slice";

/** All times in ms. */
export type RebuildRecord = {
  isRebuilding: boolean;
  /** The controller may not even have gone down yet, so its being connected says nothing. */
  isInTimeout: boolean;
  rebuildTimeout: number;
  rebuildPollingInterval: number;
  startedTimeStamp: number;
};

export const useRebuildRecord = (locationId: string) =>
  useLocalStorage<RebuildRecord | undefined>(`rebuild-location-${locationId}`, undefined);

/** A controller that has not come back by then is away like any other device, and no longer locks its site. */
const GIVE_UP_MS = 30 * 60_000;

/** A rebuild of the controller's group lasts its time-out, and then until the controller is connected. It outlives a reload. */
export function useControllerRebuild({ isControllerOnline = false, locationId = "" } = {}) {
  const dispatch = useDispatch();
  const [record, setRecord, removeRecord] = useRebuildRecord(locationId);
  const isRebuilding = Boolean(record?.isRebuilding);

  useEffect(() => {
    if (!record?.isInTimeout) return;
    const remainingMs = restOfWait(record.startedTimeStamp, record.rebuildTimeout);
    const timer = setTimeout(() => setRecord((last) => last && { ...last, isInTimeout: false }), remainingMs);
    return () => clearTimeout(timer);
  }, [record, setRecord]);

  useEffect(() => {
    if (!record) return;
    const timer = setTimeout(removeRecord, restOfWait(record.startedTimeStamp, record.rebuildTimeout + GIVE_UP_MS));
    return () => clearTimeout(timer);
  }, [record, removeRecord]);

  const isOver = isRebuilding && !record?.isInTimeout && isControllerOnline;
  useEffect(() => {
    if (!isOver) return;
    removeRecord();
    dispatch(managedControllerApi.util.invalidateTags([...controllerTags]));
  }, [isOver, removeRecord, dispatch]);

  function startRebuild({ timeout = 180_000, pollingInterval = 15_000 } = {}) {
    if (!locationId) return;
    const started = { rebuildTimeout: timeout, rebuildPollingInterval: pollingInterval, startedTimeStamp: Date.now() };
    setRecord((running) => (running?.isRebuilding ? running : { isRebuilding: true, isInTimeout: true, ...started }));
  }

  return { isRebuilding, startRebuild };
}
