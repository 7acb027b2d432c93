import { isFirstLoad } from "~/services/isFirstLoad";
import { useGetDevicesDetailsV1Query } from "~/services/slices/devicesDetailsV1.slice";
import { deviceFacts } from "./stamps";
import { useSteadyData } from "./useSteadyData";

type Options = { skip?: boolean; pollingInterval?: number; skipPollingIfUnfocused?: boolean; refetchOnMountOrArgChange?: number };

/** The cached record without its stamps. It outlasts a failed refresh. */
export function useDeviceFacts(deviceId: string, options: Options = {}) {
  const read = useGetDevicesDetailsV1Query({ deviceId }, { ...options, skip: options.skip || !deviceId });
  const { currentData, isFetching, refetch } = read;
  return { data: useSteadyData(currentData && deviceFacts(currentData)), isLoading: isFirstLoad(read), isFetching, refetch };
}
