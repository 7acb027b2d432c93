import { useQueries, useQuery } from "@tanstack/react-query";
import { castlineQueryOptions } from "../controller/systemQueries";
import { type CastlineUnit, getCastlineUnit } from "../units/castlineUnit";
import { type CastlineEndpoint, type EndpointKind, endpointKey, storedEndpoint } from "./castlineEndpoint";

/** Of several endpoints of one kind, the last. */
export type UnitWithEndpoints = Partial<CastlineUnit> & { [Kind in EndpointKind]?: CastlineEndpoint<Kind> };

/**
 * A unit, by its own device id, with all its endpoints. Callers that give the same `name` share their reads.
 * The third element lists the reads that have not answered, for `WaitOrFailure`; the fourth lists all of them.
 */
export function useCastlineUnitEndpoints(deviceId: string, name: string) {
  const unitRead = useQuery({ ...castlineQueryOptions, queryKey: [name, deviceId], queryFn: () => getCastlineUnit(deviceId) });
  const unit = unitRead.data;
  const controllerDeviceId = unit?.controllerDeviceId ?? "";

  const endpoints = Object.entries(unit?.associations ?? {}).flatMap(([type, ids]) =>
    ids.map((endpoint) => ({ controllerDeviceId, endpoint, type: type as EndpointKind })),
  );
  const endpointReads = useQueries({
    queries: endpoints.map((address) => ({
      ...castlineQueryOptions,
      queryKey: endpointKey(name, address),
      queryFn: storedEndpoint(address, deviceId).read,
    })),
  });

  const byKind = Object.fromEntries(endpointReads.flatMap(({ data }) => (data ? [[data.type, data]] : [])));
  const merged: UnitWithEndpoints = endpoints.length > 0 ? { ...byKind, ...unit } : {};
  const reads = [unitRead, ...endpointReads];
  const unanswered = reads.filter(({ data }) => !data);
  return [unanswered.some(({ isLoading }) => isLoading), merged, unanswered, reads] as const;
}
