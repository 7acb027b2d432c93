import { failureStatus } from "~/services/failure";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { AutomationProjectType } from "../../projectTypes";
import type { Routine } from "../routine";
import { routinesQueryHooks } from "../routinesQueryHooks";

const { useGetCurrentLocation, useGetLocationAutomationDevices, useGetInstalledRoutines } = routinesQueryHooks().query;

/** Any other value is the response status of a failed read. */
export const RoutineAgentStatus = { Unknown: 0, Read: 200, Uninstalled: 404, UnsupportedOs: 405 } as const;

/** The one controller of the location that has a Keystead project. `retry` is there while the controllers could not be read. */
export function useRoutinesController(): { deviceId: string; isLoading: boolean; error?: string; retry?: () => void } {
  const locationId = useGetCurrentLocation().locationData?.locationId ?? "";
  const { currentData, isFetching, isError, refetch } = useGetLocationAutomationDevices({ locationId }, { skip: !locationId });
  const none = (error?: string) => ({ deviceId: "", isLoading: false, error });

  if (!locationId) return none();
  if (isFetching) return { deviceId: "", isLoading: true };
  if (isError) return { ...none("Failed to find KT System"), retry: refetch };
  const systems = currentData?.items.filter(({ hasProject, projectType }) => hasProject && projectType === AutomationProjectType.KT) ?? [];
  if (systems.length === 0) return none("No KT System configured or connected");
  if (systems.length > 1) return none("Multiple KT Systems detected");
  return systems[0].deviceId ? { deviceId: systems[0].deviceId, isLoading: false } : none("Invalid KT System");
}

const NO_ROUTINES: Routine[] = [];

export function useInstalledRoutines(deviceId: string) {
  const read = useGetInstalledRoutines({ deviceId }, { skip: !deviceId, ...ON_OPENING });
  const hasFailed = read.isError && !read.isFetching;
  // An answer that can't be read fails with 200, as a request does that got none.
  const endStatus = (hasFailed && failureStatus(read.error)) || RoutineAgentStatus.Read;
  // A refresh keeps what is known, or the feed below the list would come and go with each switch.
  const isUnknown = !deviceId || (read.isFetching && !read.currentData);
  const status = isUnknown ? RoutineAgentStatus.Unknown : endStatus;
  const isUnavailable = status === RoutineAgentStatus.Uninstalled || status === RoutineAgentStatus.UnsupportedOs;

  return {
    status,
    isLoading: read.isFetching,
    error: hasFailed ? "Unexpected error fetching routines" : undefined,
    /** The controller has said that it has no routines feature, which is no fault to report. */
    isUnavailable,
    data: (!isUnavailable && read.currentData?.data) || NO_ROUTINES,
    queryStatus: read.status,
    refetch: read.refetch,
  };
}
