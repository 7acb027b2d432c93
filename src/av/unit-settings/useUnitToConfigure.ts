import { useState } from "react";
import { type EndpointKind, getCastlineEndpoint } from "../endpoints/castlineEndpoint";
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

/** The same unit with its endpoints as its controller holds them by now. */
export async function readUnitAgain(unit: UnitToConfigure): Promise<UnitToConfigure> {
  const { controllerDeviceId, associations = {} } = unit;
  const kinds = Object.keys(associations) as EndpointKind[];
  const records = await Promise.all(
    kinds.flatMap((type) => (unit[type] ? getCastlineEndpoint({ controllerDeviceId, endpoint: unit[type].id, type }) : [])),
  );
  return { ...unit, ...Object.fromEntries(records.map((record) => [record.type, record])) };
}
