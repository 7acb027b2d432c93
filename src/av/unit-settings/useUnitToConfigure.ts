import { useState } from "react";
import { type UnitWithEndpoints, useCastlineUnitEndpoints } from "../endpoints/useCastlineUnitEndpoints";

type Read = { isFetchedAfterMount: boolean; isSuccess: boolean };

/** Whether all the reads have answered since the screen opened: a form must not start from the last visit's. Once true it stays so. */
export function useHaveAnswered(reads: Read[]) {
  const [haveAnswered, setHaveAnswered] = useState(false);
  if (!haveAnswered && reads.every(({ isFetchedAfterMount, isSuccess }) => isFetchedAfterMount && isSuccess)) setHaveAnswered(true);
  return haveAnswered;
}

export type UnitToConfigure = UnitWithEndpoints & { controllerDeviceId: string };

/** The unit once it has been read for this page. Until then, `reads` is for `WaitOrFailure`. */
export function useUnitToConfigure(deviceId: string, queryName: string) {
  const [, merged, , reads] = useCastlineUnitEndpoints(deviceId, queryName);
  const unit: UnitToConfigure = { ...merged, controllerDeviceId: merged.controllerDeviceId ?? "" };
  return { unit: useHaveAnswered(reads) ? unit : undefined, reads };
}
