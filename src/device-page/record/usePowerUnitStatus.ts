import { useCallback, useEffect, useMemo, useState } from "react";
import { type PowerUnitStatus, powerUnitStatusApi } from "~/services/slices/powerUnitStatus.slice";
import { devicePolling } from "./deviceQueryOptions";
import { withoutStamps } from "./stamps";
import { useSteadyData } from "./useSteadyData";

export type LivePowerStatus = PowerUnitStatus & { ocpTriggered: boolean[]; isOcpTriggered: boolean };

/** A unit that is away takes long to fail each read, so it is asked seldom. */
const NEXT_TRY_MS = 120_000;

const statusRead = powerUnitStatusApi.endpoints.getVoltaroStatusV1;

function liveStatus({ uptime: _uptime, ...status }: PowerUnitStatus): LivePowerStatus {
  const ocpTriggered: boolean[] = Array.isArray(status.ocpTriggered) ? status.ocpTriggered : [];
  return { ...withoutStamps(status), ocpTriggered, isOcpTriggered: ocpTriggered.some(Boolean) };
}

/**
 * A power unit's live status. After a failed read it has no `data`, since an old status would hide what the record says, and
 * hardly asks until the unit answers. Whoever has sent the unit a command calls `releaseLatch`, which allows a read at once.
 */
export function usePowerUnitStatus(deviceId = "", skip = false, cacheKey = "") {
  const argument = useMemo(() => ({ deviceId, cacheKey: cacheKey || undefined }), [deviceId, cacheKey]);
  const read = statusRead.useQueryState(argument);
  const isWanted = Boolean(deviceId) && !skip;

  // The cache remembers a failure for a while; one from before the mount or the release does not count.
  const [latch, setLatch] = useState({ isClosed: false, isTrying: false, forgivenRequestId: read.isError ? read.requestId : undefined });
  const isAsking = isWanted && (!latch.isClosed || latch.isTrying);
  if (isAsking && read.isError && read.requestId !== latch.forgivenRequestId) {
    setLatch({ isClosed: true, isTrying: false, forgivenRequestId: read.requestId });
  }
  const releaseLatch = useCallback(() => setLatch((last) => (last.isClosed ? { ...last, isClosed: false, isTrying: false } : last)), []);
  // Whoever has asked: the parts of a page share the answer.
  if (latch.isClosed && !read.error && read.currentData) releaseLatch();

  const isResting = isWanted && !isAsking;
  useEffect(() => {
    if (!isResting) return;
    const timer = setTimeout(() => setLatch((last) => ({ ...last, isTrying: true })), NEXT_TRY_MS);
    return () => clearTimeout(timer);
  }, [isResting]);

  const isReading = isWanted && !latch.isClosed;
  // The parts of a page mount one after the other, and can share a status that has just been read.
  const refetchOnMountOrArgChange = read.error ? true : devicePolling.refetchOnMountOrArgChange;
  statusRead.useQuerySubscription(argument, { ...devicePolling, refetchOnMountOrArgChange, skip: !isAsking });

  // `error`, unlike `isError`, lasts through the next read, during which the cache still holds the status of before the failure.
  const status = isReading && !read.error ? read.currentData : undefined;
  return {
    data: useSteadyData(status && liveStatus(status)),
    isError: latch.isClosed,
    isLoading: isReading && !status,
    isFetching: isReading && (read.isFetching || !status),
    releaseLatch,
  };
}
