/*
 * Defines the React Query reads for a controller's lists and diagnostic mode, and turns its
 * receivers into options for a choice field. Each read takes its key from `systemKey`, under which
 * the stored records also publish their changes, so open screens follow a write without asking
 * again.
 */
import { queryOptions, useQuery } from "@tanstack/react-query";
import type { CastlineReceiver } from "./castlineRecords";
import { getReceivers, getTransmitters, getVideoWallDetails, systemKey } from "./controllerLists";
import { getDiagMode } from "./system";

/** These reads feed forms: a failure is told at once, and coming back to the window changes nothing. */
export const castlineQueryOptions = { retry: false, refetchOnWindowFocus: false } as const;

/**
 * With an empty controller id the query stays disabled and sends nothing until the id is known.
 */
function systemQuery<Answer>(subject: string, controllerId: string, read: (deviceId: string) => Promise<Answer>) {
  return queryOptions({
    ...castlineQueryOptions,
    queryKey: systemKey(subject, controllerId),
    queryFn: () => read(controllerId),
    enabled: Boolean(controllerId),
  });
}

export const receiversQuery = (controllerId: string) => systemQuery("receivers", controllerId, getReceivers);
export const transmittersQuery = (controllerId: string) => systemQuery("transmitters", controllerId, getTransmitters);
/**
 * Walls leave the cache half a second after their last user has gone, so a later visit loads them
 * anew.
 */
export const videoWallsQuery = (controllerId: string) => ({ ...systemQuery("vidwalls", controllerId, getVideoWallDetails), gcTime: 500 });
export const diagModeQuery = (controllerId: string) => systemQuery("system", controllerId, getDiagMode);

/**
 * The first three fields are required because the made-up entries below have nothing else.
 */
export type CastlineReceiverOption = Pick<CastlineReceiver, "endpointId" | "name" | "videoEndpointId"> & Partial<CastlineReceiver>;

/**
 * Endpoint 0 stands for no receiver, as in a wall's cells. Null, an unavailable list, gives one
 * explanatory entry; an empty list gives just "None"; one "Video" receiver and one of another type
 * give "None" and the first.
 */
function toReceiverOptions(receivers: CastlineReceiver[] | null): CastlineReceiverOption[] {
  if (!receivers) return [{ endpointId: 0, name: "No Receivers Available", videoEndpointId: 0 }];
  return [{ endpointId: 0, name: "None", videoEndpointId: 0 }, ...receivers.filter(({ type }) => type === "Video")];
}

/** The displays to choose from. While there are no options, the third element is for `WaitOrFailure`. */
export function useReceivers(controllerId: string) {
  // `select` shapes only what this hook returns; the cache keeps the plain list, which `patchList`
  // changes and other readers share.
  const read = useQuery({ ...receiversQuery(controllerId), select: toReceiverOptions });
  return [read.data, read.isLoading, read] as const;
}
